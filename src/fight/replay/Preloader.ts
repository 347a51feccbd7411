import { type AnimationNode, EResHttpItemType, EResHttpType, GlobalCtrl, ResMgr, SoundMgr } from '#framework';
import { SKILL_NAME_PRE_PATH } from '#render/EntityConst';
import { effectRows, getRdSkiEftInfo } from '#skills/skillData';
import { effects, skills } from '#skills/tables';
import { ESkillType, FightEffect, LIGHTNING_SOUND } from '../FightConst';

const LOADED_AT_ONCE = 2;

/** One cast of a skill in the fight. */
export interface SkillUse {
  skillId: number;
  skinId: number;
  /** The id in the name of the sound file: the artifact's id if an artifact casts the skill, otherwise the skill's. */
  soundId: number;
}

export const skillSound = (id: number, step = GlobalCtrl.gInst().curSpeedIndex) => `skill/${id}_${step}`;
export const skillNameSound = (skillId: number) => skillSound(skillId, 0);
export const skillNamePath = (skillId: number) => `${SKILL_NAME_PRE_PATH}${skillId}skill.png`;

/** Why an animation is kept loaded: for a skill (by its id), for the lightning, or until the fight ends. */
type Reason = number | 'lightning' | 'fight';

/**
 * Loads effects and sounds a little ahead of the replay, and releases a skill's effects after its last use. An
 * animation stays loaded while any node uses it, so this class holds nodes that it never plays.
 */
export class Preloader {
  private readonly kept = new Map<Reason, Map<number, AnimationNode | undefined>>();
  private readonly usesLeft = new Map<number, number>();
  private queue: SkillUse[] = [];
  /** The paths of the pictures with the skills' names. They are kept until the fight ends. */
  private readonly names = new Set<string>();

  start(uses: readonly SkillUse[]): void {
    for (const { skillId } of uses) this.usesLeft.set(skillId, (this.usesLeft.get(skillId) ?? 0) + 1);
    this.queue = [...uses];
    for (let count = 0; count < LOADED_AT_ONCE; count++) this.loadNext();
    this.keepEffects('fight', FightEffect.angerGained, FightEffect.angerLost);
  }

  loadNext(): void {
    const use = this.queue.shift();
    const skill = use && skills.row(use.skillId);
    if (!use || !skill) return;
    const { atkGroup, hitGroup } = getRdSkiEftInfo(use.skillId, use.skinId);
    for (const { ani_id } of effectRows([...atkGroup, ...hitGroup])) this.keep(ani_id, use.skillId);
    SoundMgr.gInst().loadSkillSound(skillSound(use.soundId));
    if (skill.type !== ESkillType.anger) return;
    SoundMgr.gInst().loadSkillSound(skillNameSound(use.skillId));
    this.keepName(skillNamePath(use.skillId));
  }

  /** Counts a use of a skill, and releases the skill's effects after the last one. */
  releaseSkiUseInfo(skillId: number): void {
    const left = (this.usesLeft.get(skillId) ?? 0) - 1;
    this.usesLeft.set(skillId, left);
    if (left <= 0) this.release(skillId);
  }

  /** Whether an animation has loaded. If not, it starts loading, to be ready the next time. */
  isReady(aniId: number): boolean {
    const ready = GlobalCtrl.gInst().res.isAniExist(aniId);
    if (!ready) this.keep(aniId, 'fight');
    return ready;
  }

  loadLightning(): void {
    this.keepEffects('lightning', FightEffect.lightningCloud, FightEffect.lightningBolt);
    SoundMgr.gInst().loadSkillSound(skillSound(LIGHTNING_SOUND));
  }

  release(reason: Reason): void {
    for (const node of this.kept.get(reason)?.values() ?? []) node?.destroy();
    this.kept.delete(reason);
  }

  reset(): void {
    for (const reason of this.kept.keys()) this.release(reason);
    for (const path of this.names) ResMgr.gInst().removeGameRemoteRes(path, this);
    this.names.clear();
    this.usesLeft.clear();
    this.queue = [];
    SoundMgr.gInst().removeAllSkillSound();
  }

  private keepName(path: string): void {
    if (this.names.has(path)) return;
    this.names.add(path);
    ResMgr.gInst().loadGameRemoteRes(path, EResHttpType.icon, EResHttpItemType.icon, this, () => {});
  }

  private keepEffects(reason: Reason, ...effectIds: number[]): void {
    for (const { ani_id } of effectIds.flatMap((id) => effects.row(id) ?? [])) this.keep(ani_id, reason);
  }

  private keep(aniId: number, reason: Reason): void {
    const nodes = this.kept.get(reason) ?? new Map<number, AnimationNode | undefined>();
    this.kept.set(reason, nodes);
    if (!nodes.has(aniId)) nodes.set(aniId, GlobalCtrl.gInst().res.getAnimation(aniId, EResHttpItemType.roundFightEft));
  }
}
