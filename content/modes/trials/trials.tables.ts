/*
 * Fills the tables of the trials: dungeons and their prices, secret realms, the endless mode, the
 * hub's cards and the texts. Small helpers turn a realm, a dungeon type or a share into finished
 * rows. Many fills also pass a callback that names what a row needs, such as items, skills or icon
 * files, so that ids and paths in the rows are tied to the things they point at.
 */
import { byId, fill, fillWhole, keyed, keyedBy } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { Item } from '#content/items/items.data';
import { gain, needsItems } from '#content/items/rewards';
import { monsterGroups } from '#content/units/monsters';
import { EBuffActType } from '#fight/FightConst';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { green } from '#framework/util/StringUtil';
import {
  dailyDungeonType,
  FLOOR_BUYS,
  REALMS,
  ROAD_DAYS,
  ROAD_FLOORS_A_DAY,
  ROAD_NAMES,
  runningManOpenLev,
} from '#modes/trials/dungeons/DailyDungeonConst';
import { OLV_SGC } from '#modes/trials/endless/ETConst';
import { IType } from '#modes/trials/hub/EpncConst';
import * as table from '#modes/trials/tables';
import { buffs, skills } from '#skills/tables';
import { dungeons } from './dungeons.data';
import { BUFFS, firstAwards, stages } from './endless.data';
import { ARMIES, usedUnits } from './enemies.data';

/**
 * Drives both the attempts and the prices, so a new type gets rows in both tables: two attempts,
 * no privileged ones, and the five default prices.
 */
const TYPES = Object.values(dailyDungeonType);
const MAZE_LEVEL = 30;

/** The prices of the extra attempts that a player buys in one day, in order. */
const pricesOf = (type: number) => (type === dailyDungeonType.fairyland ? [50, 100, 150] : [20, 40, 60, 80, 100]);

/**
 * Each band starts one rank after the previous one ends, and the first starts at 1 because there
 * is no earlier end. The fifth band runs from 11 to 20 with share 4, which in the secret realms
 * gives 80 pearls and 200 gold. The ends must rise, and both lists need the same length, since an
 * end without a share falls back to 0. Ranks after 400 get no row.
 */
const bands = (awardOf: (share: number) => table.RankBandRow['award']): table.RankBandRow[] =>
  [1, 2, 3, 10, 20, 50, 100, 400].map((max, index, ends) => ({
    min: (ends[index - 1] ?? 0) + 1,
    max,
    award: awardOf([10, 8, 7, 5, 4, 3, 2, 1][index] ?? 0),
  }));

/**
 * In the order of the realm numbers, as ARMIES is: realm 1 reads index 0.
 */
const AREA_TEXTS = [
  '漳水之畔，铜雀春深。魏武的中军在此镇守魏国宝器。',
  '剑阁峥嵘，一夫当关。五虎上将在此镇守蜀国宝器。',
  '赤壁火起，江水如沸。江东水师在此镇守吴国宝器。',
  '虎牢关前，残阳似血。飞将吕布在此镇守群雄宝器。',
];

/** The secret area of a realm. It shows the rage skills of three of its guards. */
function secretArea(realm: number): table.RealmShowRow {
  // Takes the first entry of the realm's armies, skips its first value, and reads the next as the
  // leader and the rest as the other guards.
  const [, leader = 0, ...heroes] = ARMIES[realm - 1]?.[0] ?? [];
  // A rage skill's id is the unit's id times 100 plus 2, so unit 1203 would give 120302. The set
  // drops repeated units but keeps their order, which leaves the leader first. Units after the
  // third are ignored, and an unfilled place becomes 0.
  const [skill1_id = 0, skill2_id = 0, skill3_id = 0] = [...new Set([leader, ...heroes])].map((id) => id * 100 + 2);
  return { txt: AREA_TEXTS[realm - 1] ?? '', number: 3, skill1_id, skill2_id, skill3_id };
}

/**
 * Days count from 1 to 7, and the seventh character stands for Sunday, so days 1 and 4 would read
 * 一、四. The result is a single text whose id is 8814 plus the realm, so realm 1 has 8815. Realm 5
 * would collide with 8819, which is set later and would win.
 */
const roadRules = (realm: number) =>
  [
    `1.${ROAD_NAMES[realm - 1]}每周${ROAD_DAYS[realm - 1]?.map((day) => '一二三四五六日'[day - 1]).join('、')}开启，只能上阵本阵营的武将`,
    `2.首次挑战不消耗次数，每天最多通关${ROAD_FLOORS_A_DAY}层`,
    `3.已通关层每天可免费扫荡2次，另可用元宝购买${FLOOR_BUYS}次`,
    '4.可请一名好友的武将助战，每名每天只能助您通关一层',
    '5.四条路的通关层数合计，可激活宝器命格属性',
  ].join('\n');

/**
 * BUFFS feeds two tables under the same ids: the endless one holds what a buff does, its own
 * values replacing the empty defaults, and the general one holds name and description with no
 * effect type. In the prices, min_count and max_count are equal, so a row covers exactly one
 * purchase: the second for fairyland costs 100.
 */
export default [
  fill(table.dungeonRows, byId(dungeons), (row, needs) =>
    needsItems(needs, [...row.award, ...row.first_award, ...(row.show_award ?? []), ...(row.pass_award || [])]),
  ),
  fill(
    table.dungeonTypes,
    Object.fromEntries(
      TYPES.map((type) => [type, { count: 2, privilege_count: type === dailyDungeonType.fairyland ? 2 : 0 }]),
    ),
  ),
  fillWhole(
    table.dungeonCosts,
    TYPES.flatMap((type) =>
      pricesOf(type).map((gold, index) => ({ type, min_count: index + 1, max_count: index + 1, gold })),
    ),
  ),
  fill(table.secretAreas, Object.fromEntries(REALMS.map((realm) => [realm, secretArea(realm)])), (row, needs) => {
    // These ids are calculated from unit ids, so each is declared here as a row that the skills
    // table must supply.
    for (const id of [row.skill1_id, row.skill2_id, row.skill3_id]) needs.row(skills, id);
  }),
  fillWhole(
    table.secretAreaRanks,
    bands((share) => [gain(Item.nightPearl, 20 * share), gain(Item.gold, 50 * share)]),
  ),

  fill(table.endlessStages, stages),
  fill(table.endlessFirstAwards, firstAwards, ({ award }, needs) => needsItems(needs, award)),
  fill(
    table.endlessRanks,
    keyedBy(
      bands((share) => [gain(Item.exploit, 30 * share), gain(Item.gold, 10 * share)]),
      ({ min }) => min,
    ),
  ),
  fill(
    table.endlessBuffs,
    keyed(BUFFS.map(([id, , , , , does]) => [id, { id, attr: {}, heal: 0, revive: 0, ...does }] as const)),
    ({ id }, needs) => needs.file(`assets/icon/buff/${id}.png`),
  ),
  fill(
    buffs,
    keyed(
      BUFFS.map(
        ([id, name, desc]) => [id, { name, desc, eff_type: EBuffActType.none, caster_eff: 0, eft_group: '' }] as const,
      ),
    ),
  ),
  ...monsterGroups(usedUnits()),

  fill(
    table.hubRows,
    {
      [IType.daily]: { bgImg: 'll_bg_rcfb', desc: '铜钱、经验、武将碎片', lev: EFunOpenLevel.lilian },
      [IType.ggzj]: { bgImg: 'll_bg_ggzj', desc: '进阶丹、龙脉石、天命丹', lev: runningManOpenLev },
      [IType.swjz]: { bgImg: 'll_bg_swjz', desc: '战功、铜钱、武将经验', lev: OLV_SGC },
      [IType.hscb]: { bgImg: 'll_bg_hscb', desc: '三层迷阵，步步有宝', lev: MAZE_LEVEL },
      [IType.jtboss]: { bgImg: 'll_bg_jtboss', desc: '与军团同袍共讨强敌', lev: EFunOpenLevel.guild },
    },
    ({ bgImg }, needs) => needs.file(`assets/icon/experience/${bgImg}.png`),
  ),

  texts({
    5006: '玩法说明',
    5007: `1.魏、吴秘境每周${green('一、三、五')}开启，蜀、群秘境每周${green('二、四、六')}开启，${green('周日')}全部开启\n2.挑战须上阵一定数量的${green('本阵营武将')}\n3.四处秘境共用每日次数，战败不扣次数`,
    5008: '奖励说明',
    5009: `1.首次通关必得该阵营的${green('宝器')}，此后有机会获得\n2.通关后可直接${green('扫荡')}`,
    5010: '排行说明',
    5011: `1.每次通关或扫荡第几重，便得几点积分\n2.${green('每周一0点')}按积分排名，邮件发放奖励，积分随之清零`,
    8801: '每日0点收回',
    8802: '今日还可请[0]名武将助战',
    8804: '今日通关层数已达上限，明日再来吧',
    8808: '剩余扫荡次数：[0]',
    8809: '可购买次数：[0]',
    ...Object.fromEntries(REALMS.map((realm) => [8814 + realm, roadRules(realm)])),
    8819: '今日可通[0]层',
  }),
];
