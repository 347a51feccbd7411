/*
 * Writes the skirmish skills and their missiles into the hangup skill and effect tables. A skill
 * names its missile by id, and the same number is the key of the effect row and its `ani_id`. Each
 * effect row also demands that this animation exists.
 */
import { fill } from '#content/build/tables';
import { EEftAtkType, EEftTweenType } from '#fight/FightConst';
import { aniData, hangupSkills } from '#framework/anim/tables';
import { EEffectBindType, EEffectFloor, EEffectNodeType } from '#render/EntityConst';
import { type EffectRow, effects } from '#skills/tables';
import { Missile, skirmishSkills } from './skirmishSkills';

const missile = (ani_id: number): EffectRow => ({
  ani_id,
  angle: 0,
  delay: 0,
  offsetX: 20,
  offsetY: -8,
  scaleX: 1,
  scaleY: 1,
  floor_type: EEffectFloor.up,
  bind_type: EEffectBindType.scene,
  node_type: EEffectNodeType.middle,
  tween: `${EEftTweenType.rotate}#0#0#0`,
  attack_type: EEftAtkType.single,
  blend_type: 1,
});

/**
 * `charge` has no missile and gets an empty `fly_effect`. For the others the id becomes text, as
 * in "1410011" for `shoot`.
 */
export default [
  fill(
    hangupSkills,
    Object.fromEntries(
      Object.values(skirmishSkills).map(({ id, distance, ...skill }) => [
        id,
        { distance, fly_effect: 'missile' in skill ? String(skill.missile) : '', down_fix_pos: '24;0' },
      ]),
    ),
  ),
  fill(effects, Object.fromEntries(Object.values(Missile).map((id) => [id, missile(id)])), ({ ani_id }, needs) =>
    needs.row(aniData, ani_id),
  ),
];
