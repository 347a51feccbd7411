/*
 * Drives a client against a test server to check what the kit draw's page and its odds window show
 * a player in activity 2002.
 */
import { expect, test } from 'vitest';
import { goodsIn } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

const FESTIVAL = 'midAutumnActivityUi';

test('东汉秘宝: the odds name only what it can give, and the one kit that it features', async () => {
  const AWARDS = 'godAnimalLottoShootUpAwardInfoUi';
  const client = new TestClient(new TestServer().enter(), '设等级 140', '开启活动 2002');
  await client.openTab(FESTIVAL, '东汉秘宝');
  // Duplicates collapse in the set, so 5 means that the presented items all differ.
  expect(new Set(goodsIn(FESTIVAL, 'showcase')).size).toBe(5);
  await client.tap(FESTIVAL, 'infoBtn');
  const featured = client.texts(AWARDS, 'classList').filter((text) => text.includes('UP!'));
  // The featured kit has its own line, and the five chances add up to 100%.
  expect([featured, client.texts(AWARDS, 'classList')]).toEqual([
    ['红色锦囊 UP!'],
    // biome-ignore format: a table
    ['红色锦囊 UP!', '所向无前', '0.5%', '红色锦囊', '其他红色锦囊', '0.5%', '橙色锦囊', '4%', '紫色锦囊', '20%', '其他', '75%'],
  ]);
});
