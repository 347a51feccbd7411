import type { Point } from '#engine';
import { randomArrayIndex } from '#framework/util/SortTools';
import { ROUND_MID_POS, ROUND_SEC_POS_Y } from '#render/AiConst';
import { EFightAtkType, EPlayerType, ERoundObjType } from '#render/EntityConst';
import { type SkillRow, skills } from '#skills/tables';
import type { BonesActor } from '../actor/BonesActor';
import { EBuffActType, ESkillType } from '../FightConst';
import { isFrontRow } from '../scene/slots';
import type { Fighters } from './Fighters';
import type { FrameAttkInfo, FrameTarget } from './frames';

export interface Target extends FrameTarget {
  group: number;
  /** The target's actor; undefined while the hero is not on the field. */
  actor: BonesActor | undefined;
}

export type PresentTarget = Target & { actor: BonesActor };

/** The targets that are on the field and not dying. */
export const present = (targets: readonly Target[]): PresentTarget[] =>
  targets.filter((target): target is PresentTarget => target.actor !== undefined && !target.actor.isDying);

/** The middle of the hero's row. */
export const rowMiddle = (hero: BonesActor): Point => ({
  x: hero.x,
  y: isFrontRow(hero.getFightAttri('pos')) ? ROUND_MID_POS.y : ROUND_SEC_POS_Y,
});

/** A cast while it is being played: its record, together with the actors on the field. */
export class Turn {
  /** The acting hero or artifact; undefined if it is dead or gone. */
  readonly caster: BonesActor | undefined;
  readonly skill: SkillRow | undefined;
  /** A confused hero strikes its own side and helps the other. */
  readonly isConfused: boolean;
  readonly struck: Target[];
  readonly helped: Target[];
  /** Whether the action has dealt a blow or a heal. */
  hasLanded = false;

  constructor(
    readonly cast: FrameAttkInfo,
    fighters: Fighters,
  ) {
    const find = (targets: FrameTarget[], group: number): Target[] =>
      targets.map((target) => ({ ...target, group, actor: fighters.getHeroById(target.id, group) }));
    const enemies = find(cast.enemies, cast.enemyType);
    const friends = find(cast.friends, cast.playerType);
    this.caster = fighters.casterOf(cast);
    this.skill = skills.row(cast.skillId);
    this.isConfused = this.caster?.buffs.isBuffExist(EBuffActType.confuse) ?? false;
    [this.struck, this.helped] = this.isConfused ? [friends, enemies] : [enemies, friends];
  }

  get isArtifact(): boolean {
    return this.cast.atkObjType === ERoundObjType.artifact;
  }

  get isAngerSkill(): boolean {
    return this.skill?.type === ESkillType.anger;
  }

  /** The caster, if it is a hero. */
  get hero(): BonesActor | undefined {
    return this.isArtifact ? undefined : this.caster;
  }

  /** The direction in which the caster strikes: 1 to the right, -1 to the left. */
  get forward(): number {
    return (this.cast.playerType === EPlayerType.attack) === this.isConfused ? -1 : 1;
  }

  /** The first target. It decides where the attacker and the scene's effects are placed. */
  get mainTarget(): BonesActor | undefined {
    return this.struck[0]?.actor;
  }

  /** Where the caster goes to perform; undefined if it stays in its place. */
  approachPoint(): Point | undefined {
    const offset = this.skill?.act_offset ?? 0;
    if (this.skill?.act_type === EFightAtkType.self) {
      const { hero } = this;
      if (!hero || offset === 0) return undefined;
      return { x: hero.x + (hero.isLeft ? -offset : offset), y: hero.y };
    }
    const aim = this.aim();
    return aim && { x: aim.x - offset * this.forward, y: aim.y };
  }

  private aim(): Point | undefined {
    switch (this.skill?.act_type) {
      case EFightAtkType.middle:
        return ROUND_MID_POS;
      case EFightAtkType.single:
      case EFightAtkType.vertical:
      case EFightAtkType.local:
        return this.mainTarget;
      case EFightAtkType.horizontal:
        return this.mainTarget && rowMiddle(this.mainTarget);
      case EFightAtkType.random:
        return this.struck[randomArrayIndex(this.struck.length)]?.actor;
      default:
        return undefined;
    }
  }
}
