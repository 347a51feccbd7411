/*
 * Works out the talents of the cast and the table that ties hero levels and stages to talent
 * levels. A hero's notes supply an epithet and two signature talents, which `stepsOf` weaves into
 * a fixed ladder. `talentsOf` cuts the ladder at the hero's highest star and turns each step into
 * a row with running totals and texts.
 */
import { fill, keyedBy } from '#content/build/tables';
import { AttrNameConst as Id } from '#framework/role/AttrNameConst';
import { numbers } from '#framework/util/numbers';
import { HeroConst } from '#heroes/roster/HeroConst';
import { type Talent, talentLevels, talents } from '#heroes/roster/tables';
import { maxStarOf } from './careers';
import { cast } from './cast/cast.data';
import type { CastMember } from './cast/member';
import { type Knack, type Notes, notes } from './notes.data';

/**
 * What awakening multiplies each talent value by, so 800 becomes 1200.
 */
const WAKE_FACTOR = 1.5;
/**
 * Goes into `lev_limit` for talent levels above 10. Lower levels carry 0.
 */
const WAKE_TALENTS_ROLE_LEVEL = 150;

/**
 * The attribute and base value behind each knack word in the notes.
 */
const knacks: Record<Knack, [attr: number, value: number]> = {
  crit: [Id.Player_crit_pro_per, 800],
  critHarm: [Id.Player_critdmg, 1600],
  hit: [Id.Player_hitrate_pro_per, 800],
  dodge: [Id.Player_evasion_pro_per, 600],
  harm: [Id.Player_dmg_enhance, 600],
  guard: [Id.Player_dmg_reduce, 600],
  steady: [Id.Player_again_crit_per, 800],
  heal: [Id.Player_cure_pro_per, 1000],
  mend: [Id.Player_dosis_curativa_per, 1200],
  endure: [Id.Player_critdmg_reduce, 1600],
};

type Step = [name: string, attr: number, value: number, isSignature?: true];

/**
 * The order is the rule here: the step at index 0 is talent level 1, and a hero with fewer stars
 * loses steps from the end.
 */
function stepsOf([epithet, , first, second]: Notes): Step[] {
  // The text is a name and a knack parted by one space. An unknown knack has nothing to spread, so
  // it throws and stops the build.
  const signature = (text: string, suffix = ''): Step => {
    const [name, knack] = text.split(' ');
    return [name + suffix, ...knacks[knack as Knack], true];
  };
  return [
    ['初阵', Id.Player_dmg, 20],
    signature(first),
    ['强体', Id.Player_hp_max_per, 800],
    ['披坚', Id.Player_phy_def_per, 1000],
    ['执锐', Id.Player_dmg_per, 800],
    signature(second),
    ['定心', Id.Player_spell_def_per, 1000],
    ['百战', Id.Player_hp_max_per, 1200],
    signature(first, '·极'),
    [epithet, Id.Player_dmg_per, 2000],
    ['神躯', Id.Player_hp_max_per, 1000],
    signature(second, '·极'),
    ['神力', Id.Player_dmg_per, 1000],
    ['神佑', Id.Player_dmg_reduce, 400, true],
    signature(first, '·神'),
  ];
}

/**
 * A member without notes gets no talents.
 */
function talentsOf(member: CastMember): Talent[] {
  const own = notes[member.id];
  const steps = own ? stepsOf(own).slice(0, maxStarOf(member)) : [];
  // Each row holds the total of all levels up to its own. At level 8, `Player_hp_max_per` is 800 +
  // 1200 = 2000, or 3000 awakened.
  const upTo = (level: number, factor: number) => {
    const sums: Record<number, number> = {};
    for (const [, attr, value] of steps.slice(0, level)) sums[attr] = (sums[attr] ?? 0) + value * factor;
    return sums;
  };
  // The texts give just this level's gain, unlike the totals in `attr`.
  return steps.map(([name, attr, value, isSignature], index) => {
    const level = index + 1;
    const lead = `【${name}】${Id.GETATTRNAME(attr)}`;
    const raised = `+${Id.valueText(attr, value * WAKE_FACTOR)}`;
    return {
      base_id: member.id,
      level,
      lev_limit: level > 10 ? WAKE_TALENTS_ROLE_LEVEL : 0,
      performance: isSignature ? 1 : 0,
      attr: upTo(level, 1),
      wake_attr: upTo(level, WAKE_FACTOR),
      dec: `${lead}+${Id.valueText(attr, value)}`,
      wake_dec: `${lead}<font color=#ffba00>${raised}</font>`,
      waked_dec: lead + raised,
    };
  });
}

const { HSTAGEM_SGC: TOP_STAGE, TASTAGEM_SGC: STAGE_TALENTS, HMTLEV_SGC: ALL_TALENTS } = HeroConst;

/**
 * In `talentLevels` the key is ten times the star plus the stage, so a stage must stay below 10 to
 * keep keys apart.
 */
export default [
  fill(
    talents,
    keyedBy(cast.flatMap(talentsOf), ({ base_id, level }) => 100 * base_id + level),
  ),
  fill(
    talentLevels,
    Object.fromEntries([
      ...numbers(1, TOP_STAGE).map((stage) => [10 + stage, { level: Math.min(stage, STAGE_TALENTS), stage }]),
      ...numbers(STAGE_TALENTS + 1, ALL_TALENTS).flatMap((star) =>
        numbers(0, TOP_STAGE).map((stage) => [10 * star + stage, { level: star, stage }]),
      ),
    ]),
  ),
];
