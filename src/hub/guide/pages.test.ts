/*
 * Plays two windows of the guides through a test client joined to a test server: the popup for a
 * new level and the dialog that names a role. Each test acts as a player would, then compares the
 * texts on the screen, or the role the server holds, with what is expected.
 */
import { expect, test } from 'vitest';
import { traits } from '#test/support/looks';
import { isShown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

test('主公升级: it tells what the level brings: its gold, what is open now and what comes next', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 11');
  client.command('获得经验 700');
  await client.wait(1000);
  expect([client.texts('guideRoleLevUi', 'cp5'), client.texts('guideRoleLevUi', 'cp6')]).toEqual([['11'], ['12']]);
  // Going from 11 to 12, goldBetween() leaves out the level already held, so only the row of level
  // 12 counts.
  expect(client.texts('guideRoleLevUi', 'cp10')).toEqual(['20']);
  expect(client.texts('guideRoleLevUi', 'cp15_item1').at(-2)).toBe('献祭闲置武将，换取将魂');
  expect(client.texts('guideRoleLevUi', 'cp15_cp1')).toEqual(['太庙', '历练', '军团']);
  // The last two open above level 12, so they are listed only because 12 lies within their
  // `lv_min` to `lv_max`.
  expect(client.texts('guideRoleLevUi', 'cp15_cp3')).toEqual(['已开启', '15级开启', '18级开启']);
});

test.each([
  ['cp2', 1],
  ['cp3', 0],
])('主公名讳: who picks card %s is of sex %i', async (card, sex) => {
  const server = new TestServer();
  server.enter('taken');
  const player = server.enter();
  const client = new TestClient(player);
  await client.show('guideNameUi');
  // Select the other card first, so that the later tap has to replace a choice.
  await client.tap('guideNameUi', card === 'cp2' ? 'cp3' : 'cp2');
  client.type('guideNameUi', 'cp5', '');
  await client.tap('guideNameUi', 'cp6');
  expect(traits('guideNameUi', 'cp5', 'text')).not.toEqual(['']);
  client.type('guideNameUi', 'cp5', ' ');
  await client.tap('guideNameUi', 'cp4');
  expect(client.texts()).toContain('请输入您的名字');
  // The first name belongs to another role, so the dialog must still be open when the second pass
  // begins.
  for (const text of ['taken', '新主公']) {
    expect(isShown('guideNameUi', 'cp4')).toBe(true);
    client.type('guideNameUi', 'cp5', text);
    await client.tap('guideNameUi', card);
    await client.tap('guideNameUi', 'cp4');
  }
  expect(player.role).toMatchObject({ name: '新主公', sex });
  expect(isShown('guideNameUi', 'cp4')).toBe(false);
});
