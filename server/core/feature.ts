import type { Amount, ItemConfig } from '#items/tables';
import type { RecvId, ReplyRecord, RequestRecord, SendId } from '#net/protocol';
import type { Player } from './Player';
import type { Settlement } from './periods';
import type { Currency } from './roles';

/**
 * What features can hear about a player. Each hook gets the player and then these values. To announce something new,
 * add a line here and call `player.emit`.
 */
export interface Hooks {
  /**
   * Gives a new player what the feature starts with. Runs once for each role, even if the role is older than the
   * feature.
   */
  created: [];
  /** Gives the account `veteran` a late-game state of the feature. Runs once, after `created`. */
  veteran: [];
  /**
   * A simulated player is looked at for the first time since its level changed: replace what it owns. `created` never
   * runs for simulated players.
   */
  grown: [];
  /** The player has entered the game or resumed it after a lost connection. The client already has the role record. */
  entered: [isResumed: boolean];
  /** Runs every two seconds or so while the player is online. Send time-dependent pushes here. */
  heartbeat: [];
  /**
   * The last second before midnight, also for players who are away. Mail what was earned today and would lapse. For
   * longer periods use `atCloseForAll`.
   */
  dayEnds: [];
  /** The player's first request after midnight. Daily state has already been reset. */
  newDay: [];
  /** The client has shown the city. Also called after a reconnect, wherever the player is then. */
  cityShown: [];
  /** The player has chosen a name and a sex in the tutorial. */
  named: [];
  levelChanged: [from: number, to: number];
  /** The level has risen through experience. `levelChanged` also covers levels set in other ways. */
  levelledUp: [from: number, to: number];
  vipChanged: [];
  /** The player has beaten a stage of the campaign. */
  stageWon: [stageId: number];
  /** A dungeon of this `dailyDungeonType` has been won or swept. */
  dungeonPassed: [type: number];
  /** The player has claimed a daily task that is worth this many activity points. */
  activenessGained: [points: number];
  /** The player has linked a fight in the chat. */
  fightShared: [recordIds: readonly number[]];
  /** The player has watched the fight that advertises a hero, a skin or an artifact. */
  showcaseWatched: [];
  /** The player has paid with this currency. `cost` leaves out money that a reset had refunded before. */
  paid: [currency: Currency, cost: number];
  /** Rewards have been granted. */
  granted: [rewards: readonly Amount[]];
  /** The player has combined fragments into a hero: add a hero with this `baseId` to the roster, or refuse. */
  grantHero: [baseId: number];
  /**
   * The player uses items that have no `effect` of their own; they have already left the bag. The feature that knows
   * them acts and sets `done`. If none does, the use is refused.
   */
  useItem: [use: { config: ItemConfig; quantity: number; done: boolean }];
  /**
   * Somebody looks at this player's profile card: fill in the feature's fields. `card.type` is the formation that was
   * asked for.
   */
  card: [card: ReplyRecord<12064>];
}

export type Requests<Context> = { [Id in SendId]?: (context: Context, request: RequestRecord<Id>) => void };

/** A developer command. `args` are the words after its name. If it returns a text, that is the reply. */
export type Command = (player: Player, args: string[]) => unknown;

export interface Feature {
  /**
   * The feature's name. Don't change it: the save file notes by this name whether the feature's set-up hooks have run
   * for a player.
   */
  name: string;
  /** The handlers, by command id. Each runs as one transaction for the player of the connection. */
  requests?: Requests<Player>;
  /** The message that carries a refusal if the request's own reply cannot (12199 for shops). */
  errorReply?: RecvId;
  commands?: Record<string, Command>;
  /** What to do when a period or one of its phases ends. */
  settles?: readonly Settlement[];
  on?: { [Name in keyof Hooks]?: (player: Player, ...values: Hooks[Name]) => void };
}

export const defineFeature = (feature: Feature): Feature => feature;
