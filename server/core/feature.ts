import type { Amount, ItemConfig } from '#items/tables';
import type { RecvId, ReplyRecord, RequestRecord, SendId } from '#net/protocol';
import type { Player } from './Player';
import type { Settlement } from './periods';
import type { Currency } from './roles';

/**
 * What features can hear about a player, with the values that follow the player. A feature that has something to
 * announce adds a line here and calls `player.emit`.
 */
export interface Hooks {
  /** Gives a new player what the feature starts with. Runs once for each role, also for those older than the feature. */
  created: [];
  /** Makes the account `veteran` a late-game player of the feature. Runs once, after `created`. */
  veteran: [];
  /** A simulated player is looked at for the first time at its level: replace what it owns. It never has `created`. */
  grown: [];
  /** The player has entered the game, or resumes it after a lost connection, and has the role record. */
  entered: [isResumed: boolean];
  /** Every two seconds or so while the player is online: the place for pushes that depend on the time. */
  heartbeat: [];
  /**
   * The last second before midnight, also of a player who is away: mail what was earned and lapses with the day. For
   * longer periods there is `atCloseForAll`.
   */
  dayEnds: [];
  /** The player's first request after midnight. Daily state has already been reset. */
  newDay: [];
  /** The city has come on the player's screen. */
  cityShown: [];
  /** The player has chosen a name and a sex in the tutorial. */
  named: [];
  levelChanged: [from: number, to: number];
  /** The same, but only for levels that experience has earned. */
  levelledUp: [from: number, to: number];
  vipChanged: [];
  /** The boss of a stage of the campaign has been beaten. */
  stageWon: [stageId: number];
  /** A dungeon of this `dailyDungeonType` has been won or swept. */
  dungeonPassed: [type: number];
  /** A daily task has been claimed for so many points. */
  activenessGained: [points: number];
  /** The player has linked a fight in the chat. */
  fightShared: [recordIds: readonly number[]];
  /** The player watches the fight that advertises a hero, a skin or an artifact. */
  showcaseWatched: [];
  /** `cost` leaves out what a reset had given back before. */
  paid: [currency: Currency, cost: number];
  /** Rewards have been granted. */
  granted: [rewards: readonly Amount[]];
  /** Fragments have been put together: add a hero of this kind to the roster, or refuse. */
  grantHero: [baseId: number];
  /** Pieces with no `effect` have left the bag to be used. Their feature acts and sets `done`; else the use is refused. */
  useItem: [use: { config: ItemConfig; quantity: number; done: boolean }];
  /** Another player looks at this one's card: fill in the feature's fields. `card.type` is the formation asked for. */
  card: [card: ReplyRecord<12064>];
}

export type Requests<Context> = { [Id in SendId]?: (context: Context, request: RequestRecord<Id>) => void };

/** A developer command; `args` are the words after its name. A returned text goes into the reply. */
export type Command = (player: Player, args: string[]) => unknown;

export interface Feature {
  /** Saves remember by this name whose set-up they have had. */
  name: string;
  /** The handlers, by command id. Each runs as one transaction for the player of the connection. */
  requests?: Requests<Player>;
  /** The message that carries a refusal when the request's own reply cannot (12199 for shops). */
  errorReply?: RecvId;
  commands?: Record<string, Command>;
  /** What happens when a period or a phase ends. */
  settles?: readonly Settlement[];
  on?: { [Name in keyof Hooks]?: (player: Player, ...values: Hooks[Name]) => void };
}

export const defineFeature = (feature: Feature): Feature => feature;
