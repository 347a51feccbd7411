import type { Amount } from '#items/tables';
import type { NetMessage } from '#net/schema';
import { CURRENCY_NAMES, type Currency, type Player } from '#server/core';
import type { Feature } from '#server/core/feature';
import { features } from '#server/features';
import { type Entry, entriesOf } from '#server/items/bag';
import type { TestPlayer } from './TestPlayer';

export interface Request {
  command: number;
  request: NetMessage;
}

type Handler = (player: Player, request: NetMessage) => void;

const handlers = new Map(
  features.flatMap(({ requests = {} }) =>
    Object.entries(requests).map(([id, handler]) => [Number(id), handler as Handler] as const),
  ),
);

export const carryOut =
  ({ command, request }: Request) =>
  (player: Player): void =>
    handlers.get(command)?.(player, request);

/**
 * The outcome of an action: what it has brought the player, whether it cost anything or rolled dice, and what was sent.
 */
export interface Deal {
  gained: Amount[];
  isPaid: boolean;
  isChance: boolean;
  /** What the action has counted for goals: deeds such as a login, and the kinds of money that were spent. */
  counted: string[];
  replies: unknown[];
  /** Why the action is refused at present. */
  refusal?: string;
}

/** Thrown to roll the transaction back, with the outcome that was seen. */
class Undone extends Error {
  constructor(readonly deal: Deal) {
    super('Undone');
  }
}

/** The player's items by base id, and balances by name. */
export function holdingsOf(player: Player): Map<number | string, number> {
  const balances = Object.keys(CURRENCY_NAMES) as Currency[];
  const counts = new Map<number | string, number>(balances.map((currency) => [currency, player.role[currency]]));
  for (const { base_id, quantity } of entriesOf(player)) counts.set(base_id, (counts.get(base_id) ?? 0) + quantity);
  return counts;
}

/** Whether the player has less of anything than `before`. */
export const hasSpent = (player: Player, before: ReturnType<typeof holdingsOf>): boolean => {
  const after = holdingsOf(player);
  return [...before].some(([id, count]) => (after.get(id) ?? 0) < count);
};

export function watch(player: Player, work: (player: Player) => void): Deal {
  const told: [hook: string, ...values: unknown[]][] = [];
  const replies: unknown[] = [];
  const { emit, send } = player;
  // Replace `emit` and `send` by hand, not with spies: the test runner keeps every spy until the end, and each would
  // hold a whole world in memory.
  player.emit = (...event) => {
    told.push(event);
    Reflect.apply(emit, player, event);
  };
  player.send = (...message) => {
    replies.push(message[1]);
    Reflect.apply(send, player, message);
  };
  const before = holdingsOf(player);
  const { state } = player.dice;
  work(player);
  return {
    gained: told.flatMap(([hook, rewards]) => (hook === 'granted' ? (rewards as Amount[]) : [])),
    isPaid: hasSpent(player, before) || told.some(([hook]) => hook === 'paid'),
    isChance: player.dice.state !== state,
    counted: told.flatMap(([hook, what, ...more]) =>
      (hook === 'deed' || hook === 'paid') && Number(more.at(-1)) > 0 ? String(what) : [],
    ),
    replies,
  };
}

/** Returns what the action would bring now, without changing the game. */
export function foresee(player: TestPlayer, work: (player: Player) => void): Deal {
  try {
    return player.act((self) => {
      throw new Undone(watch(self, work));
    });
  } catch (error) {
    if (error instanceof Undone) return error.deal;
    return { gained: [], isPaid: false, isChance: false, counted: [], replies: [], refusal: (error as Error).message };
  }
}

/** Carries out the action and returns its rewards, but does not give them to the player. */
export function countRewards(player: TestPlayer, work: (player: Player) => void): Amount[] {
  return player.act((self) => {
    const role = { ...self.role };
    const entries = structuredClone(entriesOf(self));
    const { gained } = watch(self, work);
    Object.assign(self.role, role);
    (entriesOf(self) as Entry[]).splice(0, Number.POSITIVE_INFINITY, ...entries);
    return gained;
  });
}

/**
 * Whether the action is a claim: it hands over something that has already been earned. A claim costs nothing and,
 * unlike a fight or a draw, rolls no dice.
 */
export const isClaim = ({ gained, isPaid, isChance }: Deal): boolean => gained.length > 0 && !isPaid && !isChance;

/**
 * The server's features, with a check on every request: `judge` gets the request's outcome, and can still refuse it.
 */
export const judged = (judge: (deal: Deal, feature: Feature) => void): Feature[] =>
  features.map((feature) => {
    const handlers = Object.entries((feature.requests ?? {}) as Record<string, Handler>);
    const requests = handlers.map(([id, handler]) => [
      id,
      (player: Player, request: NetMessage) =>
        judge(
          watch(player, (self) => handler(self, request)),
          feature,
        ),
    ]);
    return { ...feature, requests: Object.fromEntries(requests) };
  });
