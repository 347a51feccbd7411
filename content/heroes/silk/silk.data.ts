/*
 * Defines the silk bags: their names, emblems, wearers, effects and favoured heroes. Small helpers
 * turn percentages into attribute maps, the skill kit supplies the fight effects, and `kinds`
 * combines both by colour. The table is then flattened into `silkBags`, where each bag has its id
 * and its attributes are separated from its passive.
 */
import { rowNamed } from '#content/kit/rowNamed';
import { bless, cleanse, curse, drain, finish, keen, rouse, sap, shield } from '#content/skills/kit';
import { type AttrMap, AttrNameConst as Id } from '#framework/role/AttrNameConst';
import type { Passive } from '#server/fight/tables';
import { wearers } from '../tactics/tactics.data';

/** Raises an attribute by a percentage. */
export const rate = (id: number, percent: number): AttrMap => ({ [id]: Math.round(percent * 100) });

/**
 * Fixes the attribute first and takes the percentage later, so that the table below can say
 * `attack(2)`. That call yields an `attr` map with the value 200, as `rate` counts in hundredths
 * of a percent.
 */
const boost = (id: number) => (percent: number) => ({ attr: rate(id, percent) });
const attack = boost(Id.Player_dmg_per);
const life = boost(Id.Player_hp_max_per);
/**
 * One figure covers both kinds of defence: `defence(6)` gives 600 to the physical and 600 to the
 * spell attribute.
 */
const defence = (percent: number) => ({
  attr: { ...rate(Id.Player_phy_def_per, percent), ...rate(Id.Player_spell_def_per, percent) },
});
const critical = boost(Id.Player_crit_pro_per);
const criticalDamage = boost(Id.Player_critdmg);
const steadiness = boost(Id.Player_again_crit_per);
const dodge = boost(Id.Player_evasion_pro_per);
const aim = boost(Id.Player_hitrate_pro_per);
const dealt = boost(Id.Player_dmg_enhance);
const spared = boost(Id.Player_dmg_reduce);
const healing = boost(Id.Player_cure_pro_per);
/**
 * The result has the same shape as a skill effect with an `attr`, so a bag's effect can be either
 * kind, or one object that holds both.
 */
const ragePower = boost(Id.Player_anger_skill_per);

/** A kind of silk bag. The heroes in `favours` also get its exclusive bonus. */
type SilkKind = [
  name: string,
  emblem: string,
  who: keyof typeof wearers,
  effect: Passive & { attr?: AttrMap },
  favours?: number[],
];

/** The bags by colour. Their ids, which saves keep, come from their position, so add new ones at the end. */
// biome-ignore format: one bag to a line
const kinds: Record<number, SilkKind[]> = {
  3: [
    ['厉兵秣马', 'spears', 'all', attack(2)],
    ['养精蓄锐', 'peach', 'all', life(2)],
    ['深沟高垒', 'stone-wall', 'all', defence(6)],
    ['出奇制胜', 'fox-head', 'all', critical(3)],
    ['有备无患', 'turtle-shell', 'all', steadiness(4)],
    ['避实击虚', 'feather', 'all', dodge(2)],
    ['知己知彼', 'scroll-unfurled', 'all', aim(4)],
    ['追亡逐北', 'horse-head', 'all', { normal: [finish(12)] }],
    ['因粮于敌', 'wheat', 'all', { normal: [drain(8)] }],
    ['抚恤士卒', 'bowl-of-rice', 'healer', healing(5)],
  ],
  4: [
    ['其疾如风', 'whirlwind', 'all', dodge(4)],
    ['其徐如林', 'bamboo', 'all', life(4)],
    ['侵掠如火', 'flame', 'all', attack(4)],
    ['不动如山', 'mountains', 'all', defence(12)],
    ['难知如阴', 'moon', 'all', steadiness(7)],
    ['动如雷震', 'lightning-storm', 'all', critical(5)],
    ['鼓角齐鸣', 'hunting-horn', 'all', ragePower(5)],
    ['攻其无备', 'arrow-cluster', 'output', criticalDamage(12)],
    ['挫其锐气', 'gong', 'control', { normal: [sap(1, 15)] }],
    ['铜墙铁壁', 'temple-gate', 'tank', { normal: [shield(25)] }],
    ['投醪劳师', 'cauldron', 'healer', healing(10)],
    ['先为不败', 'yin-yang', 'all', spared(3)],
  ],
  5: [
    ['百战不殆', 'tiger', 'all', attack(6), [205010, 105070]],
    ['深根固本', 'pagoda', 'all', life(6), [205030, 305040]],
    ['所向无前', 'halberd', 'all', dealt(5), [205070, 305010]],
    ['金城汤池', 'triple-gate', 'all', spared(5), [105140, 405010]],
    ['百步穿杨', 'high-shot', 'all', critical(8), [205060, 305060]],
    ['神出鬼没', 'fog', 'all', dodge(6), [205050, 305070]],
    ['雷霆万钧', 'lightning-storm', 'all', ragePower(8), [405040, 205130]],
    ['乘风纵火', 'fire-bowl', 'striker', { rage: [curse('burn', 25)] }, [305020, 305050]],
    ['斩将夺旗', 'flying-flag', 'output', { rage: [finish(18)] }, [105040, 405020]],
    ['攻心为上', 'handheld-fan', 'control', { rage: [curse('weak', 30)] }, [105030, 405080]],
    ['一夫当关', 'tiger-head', 'tank', { rage: [bless('guard')] }, [205040, 105060]],
    ['救困扶危', 'lotus', 'healer', { rage: [shield(20, 'neediest')] }, [405030, 305030]],
  ],
  6: [
    ['天下无双', 'dragon-head', 'all', attack(10), [405020, 205010]],
    ['江山永固', 'mountains', 'all', life(10), [305040, 305140]],
    ['气吞山河', 'big-wave', 'all', ragePower(14), [105020, 305010]],
    ['七进七出', 'spear-hook', 'striker', { normal: [drain(15), keen(15)], rage: [drain(15)] }, [205050]],
    ['羽扇纶巾', 'handheld-fan', 'all', { rage: [cleanse('self'), shield(60)] }, [305020, 205020]],
    ['奉天承运', 'double-dragon', 'all', { anger: 2 }, [105020, 105010]],
    ['七星续命', 'asian-lantern', 'all', { rage: [rouse(1, 'mightiest')] }, [205020, 405030]],
    ['闭月羞花', 'moon', 'striker', { rage: [curse('confuse', 12)] }, [405060, 205130]],
  ],
};

/** The id of a bag. Colours run from 3 (purple) to 6 (golden), and `number` counts from 1 within the colour. */
const silkId = (color: number, number: number) => 9000000 + 10000 * color + 10 * number;

/**
 * Object keys arrive as strings, hence `Number(color)`, and integer keys are visited in ascending
 * order, so purple comes first. The index starts at 0 and the id counts from 1: the third bag of
 * colour 5 gets 9000000 + 50000 + 30 = 9050030. Taking `attr` out of the effect leaves the fight
 * part in `passive`. For a bag such as `attack(2)` that part is an empty object, which the silk
 * tables use to leave out its passive row. Bags without favoured heroes get an empty list.
 */
export const silkBags = Object.entries(kinds).flatMap(([color, list]) =>
  list.map(([name, emblem, who, { attr = {}, ...passive }, favours = []], index) => ({
    id: silkId(Number(color), index + 1),
    color: Number(color),
    name,
    emblem,
    who: wearers[who],
    attr,
    passive,
    favours,
  })),
);

/**
 * Lets other content refer to a bag by name, so a name has to stay unique across the colours and a
 * renamed bag needs its callers changed too.
 */
export const silkBagId = (name: string) => rowNamed(silkBags, name).id;
