import { expect, test } from 'vitest';
import { openPlace, type ViewId, ViewMgr } from '#framework';
import { EActType } from '#hub/city/NCityConst';
import { hasSideDot } from '#test/support/city';
import { findAll, textsIn } from '#test/support/page/find';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

test('what comes into the bag shows at once wherever it is of use', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 160', '清空背包');
  const dots = (scope: ViewId, path: string) => findAll({ scope, path }).flatMap((dot) => textsIn(dot.parent!)[0]);
  const [HUB, SMITHY, HEROES, OFFICE, SEARCH] = [
    'relicsAdvUi',
    'combSystemUi',
    'heroSystemUi',
    'generalOfficeSystemUi',
    'gALtUi',
  ] as const;
  for (const [place, command, look, before, after] of [
    // The mine is open all day.
    ['adventure', '获得物品 28000010 5', () => dots(HUB, 'red').includes('全天开启'), false, true],
    ['attic', '获得物品 8001001 5000', () => dots(HEROES, 'redPoint').includes('武阁'), false, true],
    ['smithy', '获得物品 3100101 2', () => client.texts('', SMITHY)[1], '0/3', '2/3'],
    ['office', '设今日抽取次数 4 290', () => client.texts('', OFFICE).includes('今日次数：290/500'), false, true],
    ['recruit', '获得物品 1000070 5', () => client.texts('currency', 'recruitUi')[0], '0', '5'],
    ['artifactSearch', '获得物品 1000240 7', () => client.texts('tickets', SEARCH).includes('7'), false, true],
    [
      'artifactSearch',
      '设今日抽取次数 5 290',
      () => client.texts('capLab', SEARCH).join().includes('290/'),
      false,
      true,
    ],
    ['dragonVein', '获得物品 1000420 200', () => hasSideDot(EActType.dgn), false, true],
  ] as const) {
    ViewMgr.gInst().closeAllView();
    openPlace(place);
    await client.wait(800);
    expect(look(), place).toBe(before);
    client.command(command);
    await client.wait(300);
    expect(look(), place).toBe(after);
  }
});
