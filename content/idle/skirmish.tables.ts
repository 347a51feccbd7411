import { fill } from '#content/build/tables';
import { EEftAtkType, EEftTweenType } from '#fight/FightConst';
import { type EffectRow, effects } from '#fight/tables';
import { aniData, hangupSkills } from '#framework/anim/tables';
import { EEffectBindType, EEffectFloor, EEffectNodeType } from '#render/EntityConst';

/** Each is both an effect row and its animation. */
export const Missile = { arrow: 1410011, spell: 1410012 } as const;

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

export default [
  fill(hangupSkills, {
    1: { distance: 70, fly_effect: '', down_fix_pos: '' },
    2: { distance: 260, fly_effect: String(Missile.arrow), down_fix_pos: '24;0' },
    3: { distance: 220, fly_effect: String(Missile.spell), down_fix_pos: '24;0' },
  }),
  fill(effects, Object.fromEntries(Object.values(Missile).map((id) => [id, missile(id)])), ({ ani_id }, needs) =>
    needs.row(aniData, ani_id),
  ),
];
