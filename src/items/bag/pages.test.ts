/*
 * Checks that what is on screen follows new items or a changed draw count without a second visit.
 * One client works through a table of cases: it visits a place, reads something there, sends a
 * command, waits, and reads the same thing again.
 */
import { expect, test } from 'vitest';
import { equipmentId } from '#content/heroes/equipment/gearIds';
import { Item } from '#content/items/items.data';
import { EActType } from '#hub/city/NCityConst';
import { hasSideDot } from '#test/support/city';
import { textsBeside } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';

test('背包: what comes in shows at once wherever it is of use', async () => {
  const client = new TestClient(new TestServer().enter(), '设等级 160', '清空背包');
  const [HUB, SMITHY, HEROES, OFFICE, SEARCH] = [
    'relicsAdvUi',
    'combSystemUi',
    'heroSystemUi',
    'generalOfficeSystemUi',
    'gALtUi',
  ] as const;
  // The cases share one client, so what an earlier command gave may still be there later. A new
  // case needs a `before` that holds after all the commands above it.
  for (const [place, command, look, before, after] of [
    // Shovels light a red dot on the jade mine's card. The test knows the card by its text, which says that the mine is
    // open all day.
    ['adventure', `获得物品 ${Item.shovel} 5`, () => textsBeside(HUB, 'red').includes('全天开启'), false, true],
    ['attic', `获得物品 ${Item.atticTile} 5000`, () => textsBeside(HEROES, 'redPoint').includes('武阁'), false, true],
    ['smithy', `获得物品 ${equipmentId(1, 0)} 2`, () => client.texts(SMITHY)[1], '0/3', '2/3'],
    ['office', '设今日抽取次数 4 290', () => client.texts(OFFICE).includes('今日次数：290/500'), false, true],
    ['recruit', `获得物品 ${Item.recruitOrder} 5`, () => client.texts('recruitUi', 'currency')[0], '0', '5'],
    [
      'artifactSearch',
      `获得物品 ${Item.artifactCompass} 7`,
      () => client.texts(SEARCH, 'tickets').includes('7'),
      false,
      true,
    ],
    [
      'artifactSearch',
      '设今日抽取次数 5 290',
      () => client.texts(SEARCH, 'capLab').join().includes('290/'),
      false,
      true,
    ],
    ['dragonVein', `获得物品 ${Item.veinStone} 200`, () => hasSideDot(EActType.dgn), false, true],
  ] as const) {
    await client.visit(place);
    // Reading the old value first shows that the command makes the difference: the smithy must go
    // from 0/3 to 2/3, not show 2/3 from the start.
    expect(look(), place).toBe(before);
    client.command(command);
    await client.wait(300);
    expect(look(), place).toBe(after);
  }
});
