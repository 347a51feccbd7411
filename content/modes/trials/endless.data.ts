/** The stages, rewards and buffs of the endless trial. */
import { Item } from '#content/items/items.data';
import { gain } from '#content/items/rewards';
import { AttrNameConst as Attr } from '#framework/role/AttrNameConst';
import { curve } from '#framework/util/curve';
import { BATCH_SIZE, MAXID_SGC } from '#modes/trials/endless/ETConst';
import type { EndlessBuffRow, EndlessStageRow } from '#modes/trials/tables';
import { armyAt, unitFor } from './enemies.data';

const powerAt = curve({ 1: 5000, 10: 9000, 50: 24_000, 100: 48_000, 200: 110_000, 500: 400_000, 1000: 1_200_000 });
/**
 * The stage numbers from 1 to `MAXID_SGC`. Both exported tables are built from this list, so they
 * end at the same stage.
 */
const numbers = Array.from({ length: MAXID_SGC }, (_, index) => index + 1);

/**
 * The power chooses the grade of the guards, and `unitFor` records the unit as a side effect.
 * Stage 1 gives 4,100 coins and 4,080 hero experience.
 */
function stageRow(stage: number): EndlessStageRow {
  const fc = powerAt(stage);
  const award = [gain(Item.coin, 4000 + 100 * stage), gain(Item.heroExp, 4000 + 80 * stage)];
  return {
    name: `第${stage}关`,
    award: [...award, gain(Item.exploit, 20 + stage / 10)],
    fc,
    unit_id: unitFor(armyAt(stage), fc),
  };
}

/**
 * Multiples of 50 are tested first because they are multiples of 10 too. Stage 50 gives 3 hero
 * orders and 300 exploit, stage 10 gives 10 fragments and 100 exploit, and other stages give 50
 * gold and 100 exploit.
 */
function firstAward(stage: number) {
  if (stage % 50 === 0) return [gain(Item.heroOrder, 3), gain(Item.exploit, 300)];
  return [stage % 10 === 0 ? gain(Item.fiveStarFragment, 10) : gain(Item.gold, 50), gain(Item.exploit, 100)];
}

export const stages = Object.fromEntries(numbers.map((stage) => [stage, stageRow(stage)]));

/**
 * Stages that are not a multiple of `BATCH_SIZE` have no entry, so a lookup for them finds
 * nothing.
 */
export const firstAwards = Object.fromEntries(
  numbers.filter((stage) => stage % BATCH_SIZE === 0).map((stage) => [stage, { award: firstAward(stage) }]),
);

/**
 * One buff as a row. In `does`, attributes count in ten-thousandths, so 800 is the 8% of the text,
 * while `heal` and `revive` are plain fractions, so 0.5 is 50%. Change the text and the value
 * together.
 */
type Buff = [id: number, name: string, text: string, glyph: string, color: string, does: Partial<EndlessBuffRow>];

// biome-ignore format: one buff to a line
export const BUFFS: Buff[] = [
  [901, '厉兵秣马', '全军攻击+8%', 'crossed-swords', '#a82820', { attr: { [Attr.Player_dmg_per]: 800 } }],
  [902, '深沟高垒', '全军防御+15%', 'castle', '#2f6a9c', { attr: { [Attr.Player_defence_per]: 1500 } }],
  [903, '兵精粮足', '全军生命+10%', 'wheat', '#a06818', { attr: { [Attr.Player_hp_max_per]: 1000 } }],
  [904, '一鼓作气', '全军伤害加成+8%', 'drum', '#c06018', { attr: { [Attr.Player_dmg_enhance]: 800 } }],
  [905, '坚壁清野', '全军伤害减免+6%', 'round-shield', '#286c78', { attr: { [Attr.Player_dmg_reduce]: 600 } }],
  [906, '攻其不备', '全军暴击几率+10%', 'arrow-cluster', '#7a3ca8', { attr: { [Attr.Player_crit_pro_per]: 1000 } }],
  [907, '休养生息', '存活武将恢复50%生命', 'teapot', '#2c8060', { heal: 0.5 }],
  [908, '青囊回春', '阵亡武将以50%生命复活', 'lotus', '#b04878', { revive: 0.5 }],
];
