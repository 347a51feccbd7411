/*
 * Plays one account through the attic page, from the first red dot to the highest master level.
 * The steps share one client and one controller, so each starts from the stars, items and windows
 * that the previous one left. The first star is earned through raises; the later five-star states
 * are written straight into the controller's attics.
 */
import { expect, test } from 'vitest';
import { Item } from '#content/items/items.data';
import type { Container } from '#engine';
import { lastAsked } from '#test/support/asked';
import { countLit, litLines } from '#test/support/looks';
import { findAll } from '#test/support/page/find';
import { pictures, shown } from '#test/support/shown';
import { TestClient } from '#test/support/TestClient';
import { TestServer } from '#test/support/TestServer';
import { backTo } from '#test/support/windows';
import { Image } from '#ui';
import { HAtticCtrl } from './HAtticCtrl';

test('武阁, 武阁大师: a new star lights its talent, and the master waits for all four', async () => {
  const VIEW = 'heroSystemUi';
  const client = new TestClient(new TestServer().enter(), '设等级 100', '一键全清元宝、铜钱');
  await client.show('mainUpUi');
  expect(shown('mainUpUi', 'funcRed2')).toEqual([]);
  client.command(`获得物品 ${Item.atticTile} 1000`, `获得物品 ${Item.atticTally} 30`);
  expect(shown('mainUpUi', 'funcRed2')).toEqual(['funcRed2']);
  HAtticCtrl.gInst().opHaMain();
  await client.wait(1000);
  // Read before the raises, because the label changes to the star's hint once all four attributes
  // are full.
  const hints = client.texts(VIEW, 'hint');
  // Each raise improves a random attribute, so the number of requests isn't fixed.
  while (!client.texts(VIEW, 'btn').includes('升星')) {
    HAtticCtrl.gInst().advance(10);
    await client.wait(100);
  }
  expect(shown(VIEW, 'entry1_fullImg', 'entry4_fullImg')).toHaveLength(2);
  expect([...hints, ...client.texts(VIEW, 'hint')]).toEqual([
    '升级随机提升一项属性，四项全满后升星需要',
    '升星可激活新的天赋，并提高四项属性的上限',
  ]);
  await client.tap(VIEW, 'btn');
  backTo(VIEW);
  expect([shown(VIEW, 'entry1_fullImg'), countLit(VIEW, 'stars_star')]).toEqual([[], 1]);
  for (const crit of [1, 2, 3]) {
    HAtticCtrl.gInst().sendEvent('EVT1', { crit, add_list: [] });
    const arts = findAll({ scope: VIEW, path: 'critGroup' }).flatMap((group) => (group as Container).children);
    expect(arts.some((art) => art instanceof Image && art.source === `wg_art_bj${crit}`)).toBe(crit > 1);
  }
  await client.tap(VIEW, 'talentBtn');
  expect(litLines('hAtticTip', 'line1')).toHaveLength(1);
  expect(litLines('hAtticTip', 'line2')).toEqual([]);
  backTo(VIEW);
  await client.tap(VIEW, 'masterBtn');
  expect(client.texts('hADsUi')).toEqual(expect.arrayContaining(['1/5', '0/5', '武阁大师0级', '(全部武阁升星至1级)']));
  backTo(VIEW);
  await client.tap(VIEW, 'itemLink');
  expect(client.texts('backpackNormalItemTips')).toContain('武阁令');
  client.command('清空背包');
  HAtticCtrl.gInst().attics[1]!.star = 5;
  // Index 1 has five stars and shows only the badge. Index 0 has one star and offers ten raises,
  // although the bag is empty.
  const steps = [1, 0].map((attic) => {
    HAtticCtrl.gInst().selectTab(attic);
    return [...pictures(VIEW, 'roleArt'), ...shown(VIEW, 'topImg', 'actionGroup'), ...client.texts(VIEW, 'goBtn')];
  });
  expect(steps).toEqual([
    ['wg_art_kz', 'topImg'],
    ['wg_art_sc', 'actionGroup', '升级10次'],
  ]);
  backTo(VIEW);
  expect(await client.ways(VIEW, 'btn')).toEqual(['backpackNormalItemTips']);
  HAtticCtrl.gInst().selectTab(2);
  client.command(`获得物品 ${Item.atticTile} 9`);
  await client.tap(VIEW, 'goBtn');
  // Index 2 is the attic with id 3. Nine tiles pay for two raises there, so the button asks for 2,
  // not 10.
  expect(lastAsked(12803)).toEqual({ id: 3, times: 2 });
  for (const attic of HAtticCtrl.gInst().attics) attic.star = 5;
  await client.tap(VIEW, 'masterBtn');
  // Nine texts come before these: four attics with a name and a star count each, then the heading.
  // The hidden needLabel adds none.
  expect(client.texts('hADsUi').slice(9, 13)).toEqual(['武阁大师5级', '已到最高等级上限', '物防加成', '100%']);
});
