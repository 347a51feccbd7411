import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { beforeAll, expect, test } from 'vitest';
import { resourceRoot, tablePath } from '#content/build/paths';
import { GnrlConst } from '#heroes/office/GnrlConst';
import { HeroConst } from '#heroes/roster/HeroConst';
import { heroStars } from '#heroes/roster/tables';
import * as Id from '#items/PropsConst';
import { getWays, itemConfigs } from '#items/tables';
import { FAMOUS_TOKEN, RECRUIT_ORDER } from '#shop/recruit/RecruitConst';
import { goodsRows } from '#shop/tables';
import { useBuiltTables } from '#test/support/tables';
import { tradesByWay } from './sources';

beforeAll(useBuiltTables);

/** What the rules ask for by name, and the moneys of the shops that belong to no fighting mode. */
const NAMED_COSTS = [
  ...[RECRUIT_ORDER, FAMOUS_TOKEN, Id.BASE_ID_ENERGY, GnrlConst.ZXLID_SGC, GnrlConst.ZHYID_SGC, HeroConst.HSBOM_SGC],
  ...[Id.BASE_ID_HERO_SOUL, Id.BASE_ID_JADE, Id.BASE_ID_ARTIFACT_SOUL, Id.BASE_ID_STRATEGY],
  ...[Id.BASE_ID_FASHION, Id.BASE_ID_HRS],
];

/** Every cost in the tables other than the shops'. */
function tabledCosts(): number[] {
  const shops = join(resourceRoot, tablePath(goodsRows.table));
  const costs: number[] = [];
  for (const file of readdirSync(dirname(shops)).map((name) => join(dirname(shops), name))) {
    if (file === shops) continue;
    JSON.parse(readFileSync(file, 'utf8'), (_, value) => {
      if (value?.type === 'loss') costs.push(value.base_id);
      return value;
    });
  }
  return costs;
}

test('whatever a feature costs can be earned, starting from nothing', () => {
  const trades = tradesByWay().flatMap(([, each]) => each);
  const earned = new Set(heroStars.rows().flatMap(({ decompose }) => decompose.map(({ base_id }) => base_id)));
  for (let before = -1; before < earned.size; ) {
    before = earned.size;
    for (const { gives, takes } of trades)
      if (takes.every((id) => earned.has(id))) for (const id of gives) earned.add(id);
  }
  const costs = new Set([...NAMED_COSTS, ...tabledCosts()]);
  expect(costs.size).toBeGreaterThan(NAMED_COSTS.length);
  expect([...costs].filter((id) => !earned.has(id)).map((id) => itemConfigs.row(id)?.name)).toEqual([]);
});

test.each([
  ['兵魂', ['集市', '神兵副本']],
  ['魏军谋士碎片', ['招募']],
  ['应龙神剑', ['铁匠铺']],
  ['黄骠', ['战马商店', '道具商城', '掷骰游历']],
])('%s leads to the places that have it', (name, places) => {
  const link = itemConfigs.rows().find((row) => row.name === name)?.link ?? '';
  expect(link.split(',').map((key) => getWays.row(key)?.name)).toEqual(places);
});
