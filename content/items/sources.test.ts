import { readdirSync, readFileSync } from 'node:fs';
import { basename, dirname, join } from 'node:path';
import { beforeAll, expect, test } from 'vitest';
import { festivalTasks } from '#activities/festivals/tables';
import { exchanges } from '#activities/limited/tables';
import { resourceRoot, tablePath } from '#content/build/paths';
import { jadeId } from '#content/heroes/jade/jade.data';
import { heroStars } from '#heroes/roster/tables';
import { ItemGroup, Quality } from '#items/PropsConst';
import { getWays, itemConfigs } from '#items/tables';
import { goodsRows } from '#shop/tables';
import { useBuiltTables } from '#test/support/tables';
import { eventsByItem } from './events';
import { Item } from './items.data';
import { tradesByWay } from './sources';

beforeAll(useBuiltTables);

/**
 * Costs that `tabled` does not find: items that appear as a cost only in code, not in a table, and the currencies of
 * shops that belong to no fighting mode.
 */
const NAMED_COSTS = [
  ...[Item.recruitOrder, Item.heroOrder, Item.friendship, Item.summons, Item.swapJade, Item.weaponIron],
  ...[Item.heroSoul, Item.summonsJade, Item.weaponSoul, Item.strategy],
  ...[Item.brocade, Item.horseSoul],
];

/**
 * Finds all amounts in the tables for which `isWanted` holds. Returns their item ids and the names of their tables. The
 * goods of the shops are left out.
 */
function tabled(isWanted: (amount: { type?: string }) => boolean): { id: number; table: string }[] {
  const shops = join(resourceRoot, tablePath(goodsRows.table));
  return readdirSync(dirname(shops)).flatMap((table) => {
    const found: { id: number; table: string }[] = [];
    if (table === basename(shops)) return found;
    JSON.parse(readFileSync(join(dirname(shops), table), 'utf8'), (_, value) => {
      const { base_id, item_id = base_id, num, number = num } = value ?? {};
      if (item_id && number && isWanted(value)) found.push({ id: Number(item_id), table });
      return value;
    });
    return found;
  });
}

const gains = () => tabled(({ type }) => type !== 'loss');
/** The tokens of the timed exchanges, which players find while idling. */
const idleFinds = () => exchanges.rows().map(({ item_id }) => item_id);

test('whatever a feature costs can be earned, starting from nothing', () => {
  const trades = tradesByWay().flatMap(([, each]) => each);
  const earned = new Set(
    [...heroStars.rows().map(({ decompose }) => decompose), ...festivalTasks.rows().map(({ award }) => award)]
      .flat()
      .map(({ base_id }) => base_id),
  );
  for (let before = -1; before < earned.size; ) {
    before = earned.size;
    for (const { gives, takes } of trades)
      if (takes.every((id) => earned.has(id))) for (const id of gives) earned.add(id);
  }
  const costs = new Set([...NAMED_COSTS, ...tabled(({ type }) => type === 'loss').map(({ id }) => id)]);
  expect(costs.size).toBeGreaterThan(NAMED_COSTS.length);
  expect([...costs].filter((id) => !earned.has(id)).map((id) => itemConfigs.row(id)?.name)).toEqual([]);
});

/** Items that appear in no table because the rules of a feature give them. */
const BY_RULE = {
  groups: [
    // Players get most looks directly. Only some looks are also given as items.
    ...[ItemGroup.title, ItemGroup.portraitBorder],
    // Tactics are learnt, not collected as items. The experience of a pass has an item only for its icon in notices.
    ...[ItemGroup.tactic, ItemGroup.passExp],
  ],
  ids: [
    // Players get these from recharging, and from betting on the tournaments.
    ...[Item.vipExp, Item.bettingCoin],
    // The siege no longer uses its orders, so nothing gives them.
    ...[Item.siegeAttackOrder, Item.siegeMoveOrder],
    // Players make golden jade by ascending red attribute jade.
    ...[1, 2, 3, 4].map((kind) => jadeId(kind, Quality.golden)),
  ],
};

test('every item comes from somewhere', () => {
  const trades = tradesByWay().flatMap(([, each]) => each.flatMap(({ gives }) => gives));
  const sold = goodsRows.rows().map(({ base_id }) => base_id);
  const given = new Set([...trades, ...idleFinds(), ...sold, ...gains().map(({ id }) => id)]);
  const orphans = itemConfigs
    .rows()
    .filter(({ base_id, group }) => !given.has(base_id) && !BY_RULE.groups.includes(group as never));
  expect(orphans.flatMap(({ base_id, name }) => (BY_RULE.ids.includes(base_id) ? [] : name))).toEqual([]);
});

test('an item that only timed activities give leads to them', () => {
  const given = new Set(eventsByItem().keys());
  const lost = itemConfigs.rows().filter(({ base_id, group, link }) => {
    const hasTips = group !== ItemGroup.skin;
    return hasTips && link === '' && given.has(base_id);
  });
  expect(lost.map(({ name }) => name)).toEqual([]);
});

test.each([
  ['兵魂', ['集市', '神兵副本']],
  ['魏军谋士碎片', ['招募']],
  ['应龙神剑', ['铁匠铺']],
  ['黄骠', ['战马商店', '道具商城', '云游天下']],
])('%s leads to the places that have it', (name, places) => {
  const link = itemConfigs.rows().find((row) => row.name === name)?.link ?? '';
  expect(link.split(',').map((key) => getWays.row(key)?.name)).toEqual(places);
});
