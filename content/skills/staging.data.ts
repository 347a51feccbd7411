/** Where the user of a skill stands, and which clips play where and when. */
import { type ClipName, clipId, impactOf, type Missile, type Tint } from '#content/art/effect/skills/clips';
import { blowEffectIds } from '#content/art/puppet/blows';
import { type Family, weaponFamilies } from '#content/art/puppet/recipe';
import { modelIdOf } from '#content/heroes/cast/addresses';
import { skins } from '#content/heroes/cast/cast.data';
import type { CastMember } from '#content/heroes/cast/member';
import { EEftAtkType } from '#fight/FightConst';
import { EEffectBindType, EEffectFloor, EEffectNodeType, EFightAtkType } from '#render/EntityConst';
import type { EffectRow, SkillRow } from '#skills/tables';
import { type Skill, skillList } from './skillList.data';
import { blowTimes } from './timing';

/** The height of the chest, relative to a fighter's feet. */
const CHEST = -90;
/** How far from its target a fighter stands to strike. Families that are not listed shoot from a distance. */
const REACH: Partial<Record<Family, number>> = { sweep: 135, thrust: 150, blade: 115, twin: 105 };
const HITS: Record<Family, ClipName> = {
  sweep: 'cut',
  thrust: 'stab',
  blade: 'cut',
  twin: 'smash',
  bow: 'smash',
  fan: 'burst',
  spell: 'burst',
};
const MISSILES: Partial<Record<Family, Missile>> = { bow: 'arrow', fan: 'gust', spell: 'orb' };

/** The clips that the effect rows in this file use. Only these clips are drawn. */
export const usedClips = new Map<number, [ClipName, Tint]>();

function clip(name: ClipName, tint: Tint): number {
  usedClips.set(clipId(name, tint), [name, tint]);
  return clipId(name, tint);
}

/** An effect at the feet of the fighter for whom it plays. */
export const onFighter = (ani_id: number, changes: Partial<EffectRow> = {}): EffectRow => ({
  ani_id,
  angle: 0,
  delay: 0,
  offsetX: 0,
  offsetY: 0,
  scaleX: 1,
  scaleY: 1,
  tween: '',
  blend_type: 1,
  bind_type: EEffectBindType.hero,
  floor_type: EEffectFloor.up,
  node_type: EEffectNodeType.foot,
  attack_type: EEftAtkType.none,
  ...changes,
});

/**
 * An effect that points in the direction of the attack. So it is bound to the scene: bound to a fighter, it would point
 * where that fighter faces.
 */
export const facing = (ani_id: number, changes: Partial<EffectRow> = {}) =>
  onFighter(ani_id, { bind_type: EEffectBindType.scene, node_type: EEffectNodeType.scSelf, ...changes });

/** An effect that appears at once at the feet of each target. */
const onTargets = (ani_id: number, delay: number) =>
  facing(ani_id, { delay: Math.max(0, delay), attack_type: EEftAtkType.single, tween: '2#0#0#0,0' });

/**
 * A missile that flies from the attacker's chest at the chest of each target. Its clips are turned from the attacker
 * towards the target, and the second one is then moved there. The flight itself is drawn into the clips, because tweens
 * ignore the speed of the fight.
 */
function missileTo(missile: Missile, tint: Tint, blow: number): EffectRow[] {
  const delay = blow - impactOf(missile);
  return [
    { ...onTargets(clip(`${missile}Shot`, tint), delay), offsetY: CHEST, tween: '3#0#0#0' },
    { ...onTargets(clip(missile, tint), delay), tween: `3#0#0#0;2#0#0#0,${CHEST}` },
  ];
}

export const familyOf = ({ recipe }: CastMember) => weaponFamilies[recipe.weapon];

/** The id of a fighter's own apparition. Only great heroes and bosses have one. */
export const apparitionId = ({ id, kind, star }: CastMember) =>
  kind === 'boss' || (kind === 'hero' && star === 5) ? id * 100 + 2 : undefined;

export function standOf({ rule, member }: Skill): Pick<SkillRow, 'act_type' | 'act_offset'> {
  const act_offset = REACH[familyOf(member)];
  const isSpread = ['three', 'all', 'frontRow', 'backRow'].includes(rule.aim);
  // An archer stands back between the own two rows: the arrows need some way to fly, and no friend should be hidden.
  const centre = { act_type: EFightAtkType.middle, act_offset: familyOf(member) === 'bow' ? 185 : 30 };
  if (rule.heals || !act_offset) return isSpread ? centre : { act_type: EFightAtkType.self, act_offset: 0 };
  if (rule.aim === 'frontRow' || rule.aim === 'backRow') return { act_type: EFightAtkType.horizontal, act_offset };
  if (isSpread) return centre;
  return { act_type: rule.aim === 'lane' ? EFightAtkType.vertical : EFightAtkType.single, act_offset };
}

function openingEffects({ member, type, action, rule, style: [, motif] }: Skill, tint: Tint): EffectRow[] {
  const family = familyOf(member);
  const blows = blowTimes(family, action, rule.heals);
  const last = blows.at(-1) ?? 0;
  const missile = MISSILES[family];
  const shots = missile ? blows.map((blow) => missileTo(missile, tint, blow)) : [];
  const beneath = { floor_type: EEffectFloor.down };
  if (type === 1) return shots.flat();
  const charge = onFighter(clip('charge', tint), beneath);
  if (type === 3) return [charge, ...shots.flat(), onTargets(clip('cross', tint), last - impactOf('cross'))];
  const apparition = apparitionId(member);
  const delay = Math.max(0, last - impactOf(motif));
  return [
    charge,
    ...(apparition ? [onFighter(apparition, beneath)] : []),
    ...(family === 'bow' ? shots.slice(0, -1).flat() : []),
    rule.heals ? onFighter(clip(motif, tint), { delay }) : onTargets(clip(motif, tint), delay),
  ];
}

export const effectRows: Record<number, EffectRow> = {};

/** Adds rows with consecutive ids after `base`, and returns the ids. */
function enter(base: number, rows: EffectRow[]): number[] {
  for (const [index, row] of rows.entries()) effectRows[base + index + 1] = row;
  return rows.map((_, index) => base + index + 1);
}

/** The ids of the effects that start together with a skill's action, by skill id. */
export const openings = new Map(
  skillList.map((skill) => [skill.id, enter(skill.id * 100, openingEffects(skill, skill.style[0]))]),
);

for (const { member, style, type } of skillList) {
  if (type !== 1) continue;
  const { hit, heal } = blowEffectIds(member.id);
  effectRows[hit] = facing(clip(HITS[familyOf(member)], style[0]), { offsetY: CHEST });
  if (member.heals) effectRows[heal] = onFighter(clip('mend', style[0]));
}

export const blowEffectOf = ({ member, rule }: Skill) => blowEffectIds(member.id)[rule.heals ? 'heal' : 'hit'];

/**
 * The rage effects of skins, by the id of the skin's model. They are gold, or red if the hero's own effect is gold
 * already.
 */
export const skinOpenings = Object.fromEntries(
  skins.map(({ heroId, skin }) => {
    const entries = skillList
      .filter(({ member, type }) => member.id === heroId && type === 2)
      .map((skill) => {
        const rows = openingEffects(skill, skill.style[0] === 'gold' ? 'blood' : 'gold');
        return [skill.id, enter(skill.id * 100 + skin * 10, rows).join('-'), blowEffectOf(skill)].join(';');
      });
    return [modelIdOf(heroId, skin), { effct_id: entries.join('+') }];
  }),
);
