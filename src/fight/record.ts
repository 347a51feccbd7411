/*
 * Derives the types of a fight from the received messages 14002 and 14014, so the fight code
 * follows the protocol's own definitions. The nested types are the element types of the lists
 * inside them, taken by indexing with number, down to a single attribute change.
 */
import type { RecvRecord } from '#net/protocol';

/** A whole fight as the server has worked it out. `net/schemas/fight.ts` describes the fields. */
export type FightRecord = RecvRecord<14002>;
export type FightStats = RecvRecord<14014>;

export type FightRole = FightRecord['role_list'][number];
export type FightHero = FightRole['hero_list'][number];
export type FightArtifact = FightRole['ga_list'][number];
export type FightRound = FightRecord['round_list'][number];
export type SkillAction = FightRound['skill_action_list'][number];
export type SkillPlay = SkillAction['skill_play_list'][number];
export type BuffAction = FightRound['buff_action_list'][number];
export type BuffPlay = BuffAction['buff_play_list'][number];
export type AttrChange = SkillPlay['target_change_effs'][number];
export type HeroStat = FightRecord['hero_stat'][number];
export type ArtifactStat = FightRecord['ga_stat'][number];
