import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { EEftAtkType, EEftTweenType } from '#fight/FightConst';
import { type AnimationNode, calculateLineTime, EResHttpItemType, GlobalCtrl, type PosData } from '#framework';
import { EEffectNodeType } from '#render/EntityConst';
import { directionAngle } from '#render/facing';
import { SceneMgr } from '#render/SceneMgr';
import { getEffectTweenInfos } from '#skills/skillData';
import { type EffectRow, effects } from '#skills/tables';
import type { HangupHeroActor } from './HangupHeroActor';

/** The speed of arrows and spells, in pixels per second. */
export const MISSILE_SPEED = 600;

/** An effect's animation if it has loaded. If not, it starts loading, to be ready the next time. */
export function readyEffect(aniId: number): AnimationNode | undefined {
  const { res } = GlobalCtrl.gInst();
  if (res.isAniExist(aniId)) return res.getAnimation(aniId, EResHttpItemType.hgFightEft);
  res.preLoadAniRes(aniId, EResHttpItemType.hgFightEft, true);
  return undefined;
}

export function startOf(effect: EffectRow, attacker: HangupHeroActor): PosData {
  const fromFront = attacker.getIsFront() && GlobalCtrl.gInst().res.getHgSkillDownDifferPos(attacker.hangupSkillId);
  const offset = fromFront || { x: effect.offsetX, y: effect.offsetY };
  const { y: top, height } = attacker.getBodyBounds();
  const lifts: Partial<Record<number, number>> = {
    [EEffectNodeType.head]: top,
    [EEffectNodeType.middle]: top + height / 2,
  };
  return {
    x: attacker.x + (attacker.dirIsRight() ? offset.x : -offset.x),
    y: attacker.y + offset.y + (lifts[effect.node_type] ?? 0),
  };
}

/**
 * The angle at which an effect is drawn. If its row has a rotation step with the value 0, the effect points at its
 * target.
 */
function rotationOf(effect: EffectRow, from: PosData, to: PosData): number {
  const turn = getEffectTweenInfos(effect).findLast(({ type }) => type === EEftTweenType.rotate);
  if (!turn) return effect.angle;
  return Number(turn.param) || directionAngle(from, to) || 0;
}

/** Puts an effect on its starting point, turned towards its target, and plays it in a loop. */
export function aim(node: AnimationNode, effect: EffectRow, from: PosData, to: PosData): void {
  assign(node, { ...from, rotation: rotationOf(effect, from, to) });
  node.setMcScale(effect.scaleX, effect.scaleY);
  node.playAni(-1, effect.delay);
}

/** The arrows and spells that fly during a skirmish. */
export class Missiles {
  private readonly flying = new Set<AnimationNode>();

  launch(attacker: HangupHeroActor, target: HangupHeroActor): void {
    for (const id of GlobalCtrl.gInst().res.getHgSkillFlyEffect(attacker.hangupSkillId) ?? []) {
      const effect = effects.row(id);
      const node = effect?.attack_type === EEftAtkType.single && readyEffect(effect.ani_id);
      if (!effect || !node) continue;
      const from = startOf(effect, attacker);
      const to = { x: target.x, y: target.y - target.getBodyBounds().height / 2 };
      aim(node, effect, from, to);
      this.flying.add(node);
      SceneMgr.gInst().node.addEntityEffectChild(node, true);
      Tween.of(node)
        .to(to, calculateLineTime(from, to, MISSILE_SPEED))
        .call(() => this.remove(node));
    }
  }

  clear(): void {
    for (const node of this.flying) this.remove(node);
  }

  private remove(node: AnimationNode): void {
    this.flying.delete(node);
    node.destroy();
  }
}
