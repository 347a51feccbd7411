import { type Point, Tween } from '#engine';
import { type AnimationNode, discard, EResHttpItemType, GameConfig, GameWorld, GlobalCtrl } from '#framework';
import { ROUND_SEC_POS_Y } from '#render/AiConst';
import { EEffectBindType, EEffectFloor, EEffectNodeType } from '#render/EntityConst';
import { effectRows, getEffectTweenInfos } from '#skills/skillData';
import { type EffectRow, effects } from '#skills/tables';
import type { BonesActor } from '../actor/BonesActor';
import { EEftAtkType, EEftTweenType } from '../FightConst';
import type { RoundFightNode } from '../scene/RoundFightNode';
import { laneY } from '../scene/slots';
import type { Preloader } from './Preloader';
import { present, rowMiddle, type Turn } from './Turn';

const isAbove = (row: EffectRow) => row.floor_type === EEffectFloor.up;

function scenePoint(nodeType: number, owner: BonesActor, forward: number, target?: BonesActor): Point | undefined {
  const edge = (GameWorld.winWidth / 2) * forward;
  switch (nodeType) {
    case EEffectNodeType.scOrder:
      return { x: edge, y: ROUND_SEC_POS_Y };
    case EEffectNodeType.scHoriz:
      return target && rowMiddle(target);
    case EEffectNodeType.scVert:
      return target?.getCurPos();
    case EEffectNodeType.scSelf:
      return owner.getCurPos();
    case EEffectNodeType.scVertOrder:
      return target && { x: edge, y: laneY(target.getFightAttri('pos')) };
    default:
      return undefined;
  }
}

/**
 * Places and starts the animations of effect rows. An effect that has not loaded yet is skipped, so the fight never
 * waits.
 */
export class Effects {
  constructor(
    private readonly layer: RoundFightNode,
    private readonly preloader: Preloader,
  ) {}

  /**
   * Plays the effects that a skill starts with. Depending on its row, an effect plays once, or once for each target.
   */
  playCast(ids: readonly string[], turn: Turn, caster: BonesActor): void {
    for (const row of effectRows(ids)) {
      if (row.attack_type !== EEftAtkType.single) this.executeEffect(row, caster, turn);
      else for (const { actor } of present(turn.struck)) this.executeEffect(row, caster, turn, actor);
    }
  }

  playOn(actors: readonly BonesActor[], ids: readonly string[], turn: Turn): void {
    for (const row of effectRows(ids)) for (const actor of actors) this.executeEffect(row, actor, turn);
  }

  /** Plays one of the effects that the replay itself names (`FightEffect`). */
  executeAppointEffect(effectId: number, actor: BonesActor): void {
    const row = effects.row(effectId);
    if (row) this.executeEffect(row, actor);
  }

  /** Loops a buff's effect on the actor until all buffs of that kind are gone. */
  executeBuff(kind: number, row: EffectRow, actor: BonesActor): void {
    const node = this.start(row, -1, 1);
    if (!node) return;
    actor.addEffect(node, isAbove(row), row.node_type);
    actor.buffs.addBuffEffect(kind, node);
  }

  private executeEffect(row: EffectRow, owner: BonesActor, turn?: Turn, target?: BonesActor): void {
    if (!this.preloader.isReady(row.ani_id)) return;
    const onScene = row.bind_type === EEffectBindType.scene;
    const forward = turn?.forward ?? 1;
    // An effect that is attached to an actor is mirrored together with the actor.
    const mirror = onScene ? forward : 1;
    const node = this.start(row, 1, mirror);
    if (!node) return;
    node.rotation = row.angle * mirror;
    node.setBackFun(() => discard(node));
    if (onScene) {
      Object.assign(node, scenePoint(row.node_type, owner, forward, turn?.mainTarget));
      this.layer.addSceneEffect(node, isAbove(row));
    } else owner.addEffect(node, isAbove(row), row.node_type);
    this.playSteps(node, row, { mirror, forward, target });
  }

  private start(row: EffectRow, times: number, mirror: number): AnimationNode | undefined {
    const node = GlobalCtrl.gInst().res.getAnimation(row.ani_id, EResHttpItemType.roundFightEft);
    node?.setOffset(row.offsetX * mirror, row.offsetY);
    node?.setMcScale(row.scaleX * mirror, row.scaleY);
    node?.playAni(times, row.delay / GameConfig.globalSpeed);
    return node;
  }

  private playSteps(
    node: AnimationNode,
    row: EffectRow,
    { mirror, forward, target }: { mirror: number; forward: number; target?: BonesActor },
  ): void {
    const nearTarget = (dx = 0, dy = 0) => {
      const onStage = target?.localToGlobal(dx * forward, dy);
      return onStage && node.parent?.globalToLocal(onStage.x, onStage.y);
    };
    for (const { type, delayTime: delay, tweenTime: time, param } of getEffectTweenInfos(row)) {
      const [first = 0, second = 0] = param.split(',').map((number) => Number.parseInt(number, 10) || 0);
      if (type === EEftTweenType.scale) Tween.of(node).wait(delay).to({ scale: first }, time);
      if (type === EEftTweenType.move) {
        const end = nearTarget(first, second);
        if (end) node.startMoveTween(end, delay, time);
      }
      if (type === EEftTweenType.rotate) {
        // Aim at the target at the height where the effect starts, so that a missile flies horizontally. A mirrored
        // clip already faces left, so subtract half a turn.
        const aim = first === 0 ? nearTarget(0, row.offsetY) : undefined;
        const towards = aim && node.getRotateByPos(aim.x, aim.y);
        const angle = towards === undefined ? first * mirror : towards - (mirror < 0 ? 180 : 0);
        node.turnClip(angle, delay, time);
      }
    }
  }
}
