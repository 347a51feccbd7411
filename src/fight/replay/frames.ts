import { EPlayerType, ERoundObjType } from '#render/EntityConst';
import type { AttrChange, BuffPlay, FightRound, SkillPlay } from '../record';

export interface FrameTarget {
  id: number;
  changes: AttrChange[];
}

/** One cast. The changes of each hero are summed up by key, and the targets are in the order of the record. */
export interface FrameAttkInfo {
  /** The side of the acting fighter. */
  playerType: number;
  /** The side of the acting fighter's enemies. */
  enemyType: number;
  atkId: number;
  /** The kind of action, as an `ERoundAtkType`. */
  atkType: number;
  /** Whether a hero or an artifact acts, as an `ERoundObjType`. */
  atkObjType: number;
  /** The id of the skill; 0 if no skill is cast and the changes are only applied. */
  skillId: number;
  /** The acting hero's own changes. */
  atkAttrGroup: AttrChange[];
  enemies: FrameTarget[];
  friends: FrameTarget[];
}

/**
 * All entries of a record with the same `sub_order`. They are played together: first the cast, then the buff events.
 */
export interface Frame {
  round: number;
  cast: FrameAttkInfo | undefined;
  buffs: BuffPlay[];
}

export const hasChange = (changes: readonly AttrChange[], ...keys: number[]): boolean =>
  changes.some(({ key }) => keys.includes(key));

function merge(into: AttrChange[], changes: readonly AttrChange[]): void {
  for (const { key, val } of changes) {
    const known = into.find((change) => change.key === key);
    if (known) known.val += val;
    else into.push({ key, val });
  }
}

function changesOf(targets: FrameTarget[], id: number): AttrChange[] {
  const known = targets.find((target) => target.id === id);
  const target = known ?? { id, changes: [] };
  if (!known) targets.unshift(target);
  return target.changes;
}

/**
 * Sums up the entries of one cast. The last entry says who acts. The entries are read from last to first, so each
 * hero's latest changes come first. The targets still keep the order of the record.
 */
function castOf(plays: readonly SkillPlay[]): FrameAttkInfo | undefined {
  const last = plays.at(-1);
  if (!last) return undefined;
  const cast: FrameAttkInfo = {
    playerType: last.self_group,
    enemyType: last.self_group === EPlayerType.attack ? EPlayerType.defend : EPlayerType.attack,
    atkId: last.self_id,
    atkType: last.action_type,
    atkObjType: last.self_type,
    skillId: last.skill_id,
    atkAttrGroup: [],
    enemies: [],
    friends: [],
  };
  const isHero = cast.atkObjType === ERoundObjType.hero;
  for (const { target_id, target_group, self_change_effs, target_change_effs } of [...plays].reverse()) {
    const isFriend = target_group === cast.playerType;
    const isSelf = isHero && isFriend && target_id === cast.atkId;
    if (isHero) merge(cast.atkAttrGroup, self_change_effs);
    merge(
      isSelf ? cast.atkAttrGroup : changesOf(isFriend ? cast.friends : cast.enemies, target_id),
      target_change_effs,
    );
  }
  return cast;
}

function* framesOfRound({ round, skill_action_list, buff_action_list }: FightRound): Generator<Frame> {
  for (let order = 1; ; order++) {
    const skills = skill_action_list.find((action) => action.order === order)?.skill_play_list;
    const events = buff_action_list.find((action) => action.order === order)?.buff_play_list;
    if (!skills && !events) return;
    for (let step = 1; ; step++) {
      const isNow = (play: { sub_order: number }) => play.sub_order === step;
      const cast = castOf(skills?.filter(isNow) ?? []);
      const buffs = events?.filter(isNow) ?? [];
      if (!cast && buffs.length === 0) break;
      yield { round, cast, buffs };
    }
  }
}

/**
 * The frames of a fight in the order of play. In each round `order` counts from 1, and so does `sub_order` within each
 * `order`. Frames that come after a gap in these numbers are not played.
 */
export const framesOf = (rounds: readonly FightRound[]): Frame[] =>
  rounds.flatMap((round) => [...framesOfRound(round)]);
