import { fill } from '#content/build/tables';
import { NIGHT_PEARL } from '#content/heroes/equipment/gearIds';
import { starUpCard } from '#content/heroes/heroItems';
import { jadeFeedId, jadeId } from '#content/heroes/jade/jade.data';
import { errorTexts } from '#framework/global/tables';
import { HeroConst } from '#heroes/roster/HeroConst';
import * as Id from '#items/PropsConst';
import { FAMOUS_TOKEN, RECRUIT_ORDER } from '#shop/recruit/RecruitConst';
import { named, shelf, type Ware } from './shelf';

const { SpecialItem } = Id;
const STAGE_PILL = HeroConst.HJJDAN_SGC;
const WEAPON_IRON = SpecialItem.BASE_ID_COMMON_MAGICAL;
const FIVE_STAR_SHARD = 100020;
const REALM_SHARDS = [100030, 100040, 100050, 100060];
const ARENA_TICKET = 1000110;
const TALENT_TOKEN = 1000120;
const SWAP_JADE = 1000130;
const VEIN_STONE = 1000420;
const JADE_KINDS = [1, 2, 3, 4, 5, 6, 7, 8];

/** Ten fragments of each of these heroes. */
const fragments = (heroes: number[], price: number): Ware[] => heroes.map((hero) => [hero, 10, price, { own: true }]);

/** What the shop of every fighting mode has beside its own heroes; `unit` is about the worth of ten gold there. */
const spoils = (unit: number): Ware[] => [
  [FIVE_STAR_SHARD, 10, 40 * unit, { weekly: 5, sale: [[1, 7]] }],
  [FAMOUS_TOKEN, 1, 20 * unit, { weekly: 5 }],
  [STAGE_PILL, 100, 8 * unit, { daily: 5 }],
  [starUpCard(5), 1, 120 * unit, { weekly: 1, lev: 30 }],
  [WEAPON_IRON, 1, 150 * unit, { weekly: 2, lev: 40 }],
];

// A new good goes last on its shelf, behind the `spoils` too. Saves count purchases by the place on it: anywhere else it
// would give players a second chance at what is sold once.
// biome-ignore format: one good to a line
export default [
  shelf('Normal', [
    [RECRUIT_ORDER, 1, 4000, { weekly: 20, money: 'coin', sale: [[7, 5]] }],
    [FAMOUS_TOKEN, 1, 220, { daily: 5, sale: [[1, 5], [2, 8]] }],
    [STAGE_PILL, 50, 50, { daily: 10, sale: [[2, 6]] }],
    [RECRUIT_ORDER, 10, 180, { daily: 5 }],
    [2000010, 1, 20],
    [2000030, 1, 20],
    [2000020, 1, 160, { daily: 10, lev: 10 }],
    [2000040, 1, 160, { daily: 10, lev: 10 }],
    [2000060, 1, 100, { daily: 3, sale: [[1, 7]] }],
    [2000110, 1, 150, { weekly: 10 }],
    [2000130, 1, 6000, { total: 1, sale: [[1, 5]] }],
    [TALENT_TOKEN, 1, 1200, { weekly: 3, lev: 30, sale: [[1, 8]] }],
    [2000120, 1, 2400, { weekly: 1, vip: 3 }],
    [Id.BASE_ID_WARE_SOUL, 500, 100, { daily: 10, lev: 20 }],
    [Id.BASE_ID_DESTINY, 100, 200, { daily: 10, lev: 85 }],
    [SpecialItem.BASE_ID_TACTICS, 1, 150, { daily: 20, lev: 95, sale: [[2, 5]] }],
    [SWAP_JADE, 10, 300, { weekly: 10, lev: 30 }],
    [NIGHT_PEARL, 20, 100, { daily: 10, lev: 20 }],
    [VEIN_STONE, 10, 200, { daily: 10, lev: 30 }],
    ...JADE_KINDS.map((kind): Ware => [jadeId(kind, Id.Quality.orange), 1, 800, { weekly: 2, lev: 125 }]),
    ...JADE_KINDS.map((kind): Ware => [jadeFeedId(kind), 10, 100, { daily: 10, lev: 125 }]),
  ]),
  shelf('Expedition', [...fragments([105040, 205060, 305070, 405100], 500), ...spoils(10)]),
  shelf('Arena', [...fragments([105060, 205070, 305060, 405010], 1000), ...spoils(20)]),
  shelf('Guild', [...fragments([105050, 205130, 305030, 405120], 1500), ...spoils(30)]),
  shelf('General', [
    [FIVE_STAR_SHARD, 50, 25],
    ...REALM_SHARDS.map((shard): Ware => [shard, 50, 35]),
    ...named(5).map((hero): Ware => [hero, 50, 45]),
    ...named(4).map((hero): Ware => [hero, 30, 5]),
  ]),
  shelf('Disabled', [[ARENA_TICKET, 1, 20], [SpecialItem.BASE_ID_SDGC, 1, 50]]),
  shelf('Warlords', [...fragments([105020, 205030, 305040, 405040], 600), ...spoils(10)]),
  shelf('KfLol', [...fragments([105010, 205020, 305020, 405020], 1400), ...spoils(20)]),
  shelf('fashion', [
    [Id.BASE_ID_ICON, 100_000, 10, { daily: 5 }],
    [STAGE_PILL, 100, 10, { daily: 5 }],
    [FAMOUS_TOKEN, 1, 25, { weekly: 5 }],
  ], 901),
  shelf('swd', [...fragments([105030, 205040, 305050, 405060], 1200), ...spoils(20)]),
  shelf('dzr', [...fragments([105070, 205010, 305010, 405080], 1200), ...spoils(20)]),
  shelf('hrs', [
    [Id.BASE_ID_HRS_EXP, 5000, 50, { daily: 10, sale: [[2, 6]] }],
    [Id.BASE_ID_HRS_EXP, 50_000, 450, { weekly: 10 }],
  ], 901),
  shelf('siege', [...fragments([105140, 205050, 305140, 405030], 1200), ...spoils(20)]),

  fill(errorTexts, {
    1210001: '商店不存在',
    1210002: '商品不存在',
    1210003: '超过限购数量',
    1210004: '商品已售罄',
    1210005: '今日刷新次数已用完',
  }),
];
