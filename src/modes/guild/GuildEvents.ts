import type { RecvRecord } from '#net/protocol';
import type { CareerSkills } from './skills/skillRules';

export type GuildInfo = RecvRecord<18000> & { maxExp: number };
export type GuildMember = RecvRecord<18001>['members'][number];
export type GuildListEntry = RecvRecord<18006>['guild_list'][number];
export type GuildApplicant = RecvRecord<18014>['list'][number];
export type HelpState = RecvRecord<18040>;
export type DungeonState = RecvRecord<18052>;

export interface GuildEvents {
  /** The list of guilds that the player can join has arrived. */
  EVT3: [list: GuildListEntry[]];
  /** The player's own guild has changed. */
  EVT5: [info: GuildInfo];
  /** The applicants have changed. */
  EVT14: [applicants: GuildApplicant[]];
  /** The player's activeness has changed. */
  EVT25: [state: RecvRecord<18025>];
  /** The guild skills, or the number of their resets, have changed. */
  EVT30: [careers: CareerSkills[], resetCount: number];
  /** The day's rites have changed. */
  EVT35: [state: RecvRecord<18035>];
  /** The members' requests for fragments have changed. */
  EVT40: [state: HelpState];
  /** The log of aid has arrived. */
  EVT47: [records: RecvRecord<18047>];
  /** The chapters of the guild dungeon have arrived. */
  EVT50: [chapters: RecvRecord<18050>];
  /** The boss of a dungeon chapter, with the damage ranking, has arrived. */
  EVT51: [chapter: RecvRecord<18051>];
  /** The player's tries in the guild dungeon have changed. */
  EVT52: [state: DungeonState];
  /** A dungeon try has been bought. `afterBuying` is an `AfterBuying`. */
  EVT57: [afterBuying: number];
  /** The members of the player's guild have changed. */
  EVT181: [members: GuildMember[]];
}
