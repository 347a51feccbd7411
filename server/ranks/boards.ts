import type { Amount } from '#items/tables';
import type { ReplyRecord } from '#net/protocol';
import { DAY, defineWorldState, type Player, type Profile, type World } from '../core';
import { type Letter, sendMail } from '../social/mail';
import { compare, numbersOf, ranked, type Score } from './ranked';

declare module '../core/feature' {
  interface Feature {
    /** The feature's boards, by `RankType`. The request 15001 reads them. */
    boards?: Record<number, Board>;
  }
}

export interface Standing {
  rank: number;
  id: number;
  score: readonly number[];
}

type Row = ReplyRecord<15001>['list'][number];
export type RowValues = Partial<Pick<Row, 'val1' | 'val2' | 'val3' | 'val4' | 'desc' | 'extra'>>;

/** A range of ranks, both ends included, and the rewards for each of them. */
export interface Band {
  rank1: number;
  rank2: number;
  rewards: readonly Amount[];
}

export interface Chance {
  luck: number;
  time: number;
  days: number;
  isFirst: boolean;
}

interface Entry {
  id: number;
  score: readonly number[];
  /** When the score was reached. Absent in older saves. */
  at?: number;
}

interface BoardRules {
  /** How many are ranked. The default is everybody. */
  size?: number;
  /** Computes the score from a real player's state. Called whenever somebody looks at the board. */
  measure?(player: Player): Score;
  /**
   * Set if `measure` reads a large state that all players share. The score is then measured only when somebody looks at
   * the board, not at each heartbeat.
   */
  isShared?: boolean;
  /**
   * Computes the score of a simulated player at `time`, unless a score was `set` for that player. `luck` lies between 0
   * and 1 and stays the same until `clear`. `days` counts from the last `clear` or, if `isFirst`, from the server's
   * opening.
   */
  simulated?(profile: Profile, chance: Chance, world: World): Score;
  /** The last second that counts for the board. After it, the scores of simulated players no longer change. */
  closesAt?(world: World): number;
  /**
   * For a board of groups, such as guilds: all groups with their scores, a player's own group, and the leader of a
   * group.
   */
  groups?: {
    all(world: World): { id: number; score: Score }[];
    of(player: Player): number;
    leader(world: World, id: number): number;
  };
  /**
   * The values that the reply 15001 shows in a row of the board. By default, `val1` and `val2` are the first two
   * numbers of the score.
   */
  line?(standing: Standing, world: World): RowValues;
}

/** A leaderboard of real and simulated players. Features set the scores, and get ranks, pages and payouts. */
export class Board {
  private readonly state;

  constructor(
    private readonly name: string,
    private readonly rules: BoardRules,
  ) {
    this.state = defineWorldState(`board.${name}`, () => ({
      /** The time of the last `clear`, or 0. */
      since: 0,
      /** The scores that features have set, in the order in which they were reached. */
      entries: [] as Entry[],
    }));
  }

  set({ world, id }: Player, score: Score): void {
    const state = this.state.of(world);
    const old = state.entries.find((entry) => entry.id === id);
    if (old && compare(old.score, numbersOf(score)) === 0) return;
    const entry = { id, score: [...numbersOf(score)], at: world.now };
    state.entries = [...state.entries.filter((other) => other !== old), entry];
  }

  /**
   * Measures the player's score now, so that the time at which it was reached is right. Among equal scores, the
   * earliest leads.
   */
  noteScore(player: Player): void {
    if (!this.rules.isShared) this.measure(player);
  }

  /** Adds to the first number of the score, which never falls below 0. */
  add(player: Player, amount: number): void {
    const [first = 0, ...rest] = this.scoreOf(player);
    this.set(player, [Math.max(0, first + amount), ...rest]);
  }

  /** Sets the score if it is better than the old one. */
  raise(player: Player, score: Score): void {
    if (compare(numbersOf(score), this.scoreOf(player)) < 0) this.set(player, score);
  }

  /** Removes all scores, for a new season, for instance. Simulated players get new luck. */
  clear(world: World): void {
    this.state.reset(world).since = world.now;
  }

  /** Everybody who is ranked, the best first. */
  standings(world: World): Standing[] {
    return this.ranked(this.entries(world));
  }

  /**
   * The standing of the player or, on a board of groups, of the player's group. `rank` is 0 if the player or group is
   * not ranked.
   */
  standingOf(player: Player): Standing {
    return this.lookedAtBy(player).own;
  }

  rankOf(player: Player): number {
    return this.standingOf(player).rank;
  }

  /** The player's score, or an empty list. */
  scoreOf(player: Player): readonly number[] {
    const id = this.idOf(player);
    return this.entries(player.world).find((entry) => entry.id === id)?.score ?? [];
  }

  lookedAtBy(player: Player): { standings: Standing[]; own: Standing } {
    const id = this.idOf(player);
    const entries = this.entries(player.world);
    const standings = this.ranked(entries);
    const isOwn = (entry: { id: number }) => entry.id === id;
    return { standings, own: standings.find(isOwn) ?? { rank: 0, id, score: entries.find(isOwn)?.score ?? [] } };
  }

  /** The player that a row shows. For a group, this is its leader. */
  holderOf(world: World, { id }: Standing): Profile | undefined {
    return world.profile(this.rules.groups?.leader(world, id) ?? id);
  }

  valuesOf(world: World, standing: Standing): RowValues {
    const [val1 = 0, val2 = 0] = standing.score;
    return { val1, val2, ...this.rules.line?.(standing, world) };
  }

  /**
   * The real players whose rank, or whose group's rank, lies in one of the bands, each with the rewards of that band.
   */
  winners(world: World, bands: readonly Band[]): { player: Player; rank: number; rewards: readonly Amount[] }[] {
    const standings = this.standings(world);
    return world.allPlayers().flatMap((player) => {
      const rank = standings.find(({ id }) => id === this.idOf(player))?.rank ?? 0;
      const band = rank > 0 && bands.find(({ rank1, rank2 }) => rank1 <= rank && rank <= rank2);
      return band ? [{ player, rank, rewards: band.rewards }] : [];
    });
  }

  /** Mails the `winners` their rewards. `letter` gives the text of the mail for a rank. */
  payOut(world: World, bands: readonly Band[], letter: (rank: number) => Omit<Letter, 'rewards'>): void {
    for (const { player, rank, rewards } of this.winners(world, bands)) sendMail(player, { ...letter(rank), rewards });
  }

  private measure(player: Player): void {
    if (this.rules.measure) this.set(player, this.rules.measure(player));
  }

  private idOf(player: Player): number {
    return this.rules.groups?.of(player) ?? player.id;
  }

  private ranked(entries: readonly Entry[]): Standing[] {
    const standings = ranked(
      entries,
      ({ score }) => score,
      ({ at = 0 }) => at,
    );
    return standings.slice(0, this.rules.size);
  }

  private entries(world: World): Entry[] {
    const { groups, measure, simulated } = this.rules;
    if (groups) return groups.all(world).map(({ id, score }) => ({ id, score: numbersOf(score) }));
    if (measure) for (const player of world.allPlayers()) this.measure(player);
    const { since, entries } = this.state.of(world);
    if (!simulated) return entries;
    const taken = new Set(entries.map(({ id }) => id));
    const dice = world.diceFor(`board ${this.name} ${since}`);
    const last = Math.min(world.now, this.rules.closesAt?.(world) ?? world.now);
    const scoreAt = (time: number, luck: number, profile: Profile) => {
      const days = Math.max(0, time - (since || world.openTime)) / DAY;
      return numbersOf(simulated(profile, { luck, time, days, isFirst: since === 0 }, world));
    };
    const invented = world.simulatedAt(last).map((profile, index): Entry => {
      const luck = dice.next();
      const score = scoreAt(last, luck, profile);
      const wasThere = ({ at = 0 }: Entry) => {
        const then = world.simulatedAt(at)[index] ?? profile;
        return compare(scoreAt(at, luck, then), score) <= 0;
      };
      const found = entries.find((entry) => compare(entry.score, score) === 0 && wasThere(entry));
      return { id: profile.rid, score, at: found ? (found.at ?? 0) - 1 : last };
    });
    return [...entries, ...invented.filter(({ id }) => !taken.has(id))];
  }
}

/** Defines a leaderboard. `name` is a key of the save file. */
export const defineBoard = (name: string, rules: BoardRules = {}): Board => new Board(name, rules);
