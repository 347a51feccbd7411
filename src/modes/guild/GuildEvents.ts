import type { RecvRecord } from '#net/protocol';
import type { CareerSkills } from './skills/skillRules';

export type GuildInfo = RecvRecord<18000> & { maxExp: number };
export type GuildMember = RecvRecord<18001>['members'][number];
export type GuildListEntry = RecvRecord<18006>['guild_list'][number];
export type GuildApplicant = RecvRecord<18014>['list'][number];
export type HelpState = RecvRecord<18040>;
export type DungeonState = RecvRecord<18052>;

export interface GuildEvents {
  /** The guilds that can be joined. */
  EVT3: [list: GuildListEntry[]];
  /** The own guild, whenever any of it has changed. */
  EVT5: [info: GuildInfo];
  /** The applications. */
  EVT14: [applicants: GuildApplicant[]];
  /** Activeness. */
  EVT25: [state: RecvRecord<18025>];
  /** The guild's skills, and how often they have been reset. */
  EVT30: [careers: CareerSkills[], resetCount: number];
  /** The fete. */
  EVT35: [state: RecvRecord<18035>];
  /** The requests for help. */
  EVT40: [state: HelpState];
  /** The records of aid. */
  EVT47: [records: RecvRecord<18047>];
  /** The dungeon's chapters. */
  EVT50: [chapters: RecvRecord<18050>];
  /** A chapter's boss. */
  EVT51: [chapter: RecvRecord<18051>];
  /** The own tries in the dungeon. */
  EVT52: [state: DungeonState];
  /** A try has been bought. */
  EVT57: [afterBuying: number];
  /** The guild's members. */
  EVT181: [members: GuildMember[]];
}
