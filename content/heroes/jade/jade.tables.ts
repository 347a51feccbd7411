/*
 * Turns the jade kinds and colours into the tables for slots, levels, effects, ascending, refining
 * and random bonuses. Strength follows from colour and level, and each effect is worked out once
 * for its attributes, description and passive. Only kinds with `rolls` can ascend: the first
 * ascent turns red jade golden, and the later ones raise its rank. The rank in turn caps refining,
 * which makes the bonuses larger, so the number of ranks in `ASCENT_COSTS` decides how far several
 * tables reach.
 */
import { saved } from '#content/build/savedNumbers';
import { fill } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { Item } from '#content/items/items.data';
import { numbered } from '#content/items/prizes';
import { loss, needsItems } from '#content/items/rewards';
import { shelf, type Ware } from '#content/shop/shelf';
import { getFighting } from '#framework/global/fighting';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { numbers } from '#framework/util/numbers';
import * as table from '#heroes/jade/tables';
import { type Passive, passives } from '#server/fight/tables';
import { shortText } from '../choice/describe';
import { rate } from '../silk/silk.data';
import { DEFENCE, FEED_EXP, GOLDEN, jadeFeedId, jadeId, jadeKindList, jades, OFFENCE, RED, ROLLS } from './jade.data';

/**
 * By kind, from kind 1. The first entry is also the role level at which the shop offers red jade.
 */
const SLOT_LEVELS = [125, 125, 125, 130, 135, 140, 145, 150];
/** How much red jade each rank costs, from rank 1 to 5. */
const ASCENT_COSTS = [1, 1, 2, 2, 3];
/**
 * Rank 0 allows no refining, rank 1 goes up to level 4 and rank 5 up to level 20.
 */
const REFINES_PER_RANK = 4;
const TOP_REFINE = REFINES_PER_RANK * ASCENT_COSTS.length;

/**
 * The level key holds this type and not the kind. Kinds of the same type therefore write the same
 * level rows, which is harmless because worth and cap are equal for them in each colour.
 */
const typeOf = ({ rolls }: { rolls?: number[] }) => (rolls ? table.JadeType.attribute : table.JadeType.skill);

/**
 * The levels of jade. Each costs more than the one before, by half the worth of a new jade. When a jade is fed to
 * another one, the other gets its worth and all the experience that was spent on it.
 */
const levels = jades.flatMap(({ kind, color, cap, worth }) =>
  numbers(0, cap).map((lev) => [
    table.jadeLevelKey(typeOf(kind), color, lev),
    { exp: (worth * (lev + 1)) / 2, back_exp: worth + (worth * lev * (lev + 1)) / 4 },
  ]),
);

/**
 * Whether an effect adds to the blows of a rage skill. Healers can't use such an effect, since their rage skills strike
 * nobody.
 */
const needsBlows = (passive?: Passive) => passive?.rage?.some((extra) => !('on' in extra)) ?? false;

/**
 * Red jade runs from strength 10 to 30 and golden from 14 to 34, so turning golden at the same
 * level adds 4.
 */
const effects = jades.flatMap(({ id, kind, cap, strength, step }) =>
  numbers(0, cap).flatMap((lev) => {
    // The key is shared by the effect and its passive. Kinds without a passive get no row in
    // `passives`.
    const key = table.jadeEffectKey(id, lev);
    const { attr, passive } = kind.effect(strength + step * lev);
    const skill = shortText({ attr, passive });
    const text = needsBlows(passive) ? skill.replace('怒气技', '怒气技（治疗武将无效）') : skill;
    return [
      fill(table.jadeEffects, {
        [key]: { attr, fc: getFighting(attr), desc2: `【${lev}星】${text}` },
      }),
      fill(passives, passive ? { [key]: passive } : {}),
    ];
  }),
);

/**
 * `rank` is the rank before the ascent. The first ascent changes the item, so its row is found by
 * the id of the red jade and names the golden one; later rows are found by kind and rank. All
 * ranks are paid in red jade of the same kind, so checking the item once is enough.
 */
const ascents = jadeKindList
  .filter(({ rolls }) => rolls)
  .flatMap(({ type }) =>
    ASCENT_COSTS.map((count, rank) => {
      const cost = [loss(jadeId(type, RED), count)];
      return rank === 0
        ? fill(table.firstAscents, { [jadeId(type, RED)]: { id2: jadeId(type, GOLDEN), loss: cost } }, (row, needs) =>
            needsItems(needs, row.loss),
          )
        : fill(table.laterAscents, { [table.ascentKey(type, rank)]: { loss: cost } });
    }),
  );

/**
 * Each refine level adds a tenth of the starting percentage: a bonus of 2% is 3% at level 10 and
 * 6% at level 20. The id is the place in `ROLLS` plus one, and the pools `OFFENCE` and `DEFENCE`
 * refer to it, so a new roll in the middle would shift what they mean.
 */
const rolls = numbers(0, TOP_REFINE).flatMap((lev) =>
  ROLLS.map(([id, percent], index) => [table.rollKey(lev, index + 1), { attr: rate(id, percent * (1 + lev / 10)) }]),
);

/**
 * Lists the pool in the order of `ROLLS`, with the percentages before refining.
 */
function rollRules(pool: number[]): string {
  const lines = ROLLS.filter((_, index) => pool.includes(index + 1)).map(
    ([id, percent]) => `${AttrNameConst.GETATTRNAME(id)}+${percent}%`,
  );
  return ['每条附加属性从下列属性中等概率抽取，可以重复：', ...lines].join('\n');
}

export default [
  ...jadeKindList.flatMap((kind) => [
    fill(table.jadeSlots, {
      [kind.type]: { need_role_lev: SLOT_LEVELS[kind.type - 1] ?? 0, need_star: 1, need_type: kind.type },
    }),
    fill(table.jadeKinds, { [kind.type]: { jade_type: typeOf(kind), rolls: kind.rolls ?? [] } }),
    fill(table.jadeFeeds, { [jadeFeedId(kind.type)]: { exp: FEED_EXP } }),
  ]),
  fill(
    table.jadeCaps,
    Object.fromEntries(jades.map(({ id, kind, color, cap }) => [id, { type: kind.type, color, stren_lev: cap }])),
  ),
  fill(table.jadeLevels, Object.fromEntries(levels)),
  ...effects,
  ...ascents,
  ...numbers(0, ASCENT_COSTS.length).flatMap((rank) => [
    fill(table.refineCaps, { [rank]: { extract_lev: REFINES_PER_RANK * rank } }),
    fill(table.reforgeCosts, rank > 0 ? { [rank]: { loss: [loss(Item.gold, 20 * rank)] } } : {}),
  ]),
  fill(table.refineLevels, Object.fromEntries(numbers(0, TOP_REFINE).map((lev) => [lev, { exp: 500 + 250 * lev }]))),
  fill(table.jadeRolls, Object.fromEntries(rolls)),
  saved('jadeRolls', numbered(ROLLS), ([id]) => `attribute ${id} (${AttrNameConst.GETATTRNAME(id)})`),
  // Sells red jade, which players need to ascend their jade.
  shelf(
    'Normal',
    jadeKindList.map(({ type }): Ware => [jadeId(type, RED), 1, 2400, { weekly: 2, lev: SLOT_LEVELS[0] }]),
    301,
  ),
  texts({
    11001: rollRules(OFFENCE),
    11002: rollRules(DEFENCE),
    11003: '每升一阶随机获得一条附加属性，强化等级保留',
    11004: '洗炼会重新抽取全部附加属性，替换后才会生效',
    11005: '提炼等级已达当前阶数的上限',
    11006: '材料不足',
    11007: '提炼经验',
    11008: '还没有可替换的属性，请先洗炼',
    11009: '元宝不足',
    11010: '请选择提炼材料',
    11011: '本次提炼消耗的玉石含有高品质玉石，是否确定消耗？',
    11012: '本次升阶将消耗强化过的玉石，其经验不会返还，是否继续？',
    11013: '新属性中有三条或更多相同的属性，再次洗炼将会失去它们，是否继续？',
    11014: '替换后原属性无法找回，是否替换？',
  }),
];
