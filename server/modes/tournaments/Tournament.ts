import { assign } from '#engine/assign';
import type { ERoundFightType } from '#fight/FightConst';
import type { ConfigRows } from '#framework/config/ConfigTable';
import type { RankAwardRow } from '#modes/tournaments/tables';
import {
  BattleStatus,
  type Commands,
  ENTRANTS,
  GAMES,
  Stage,
  Status,
  TOP_PLACES,
} from '#modes/tournaments/WarlordsConst';
import { daysAfter, defineState, defineWorldState, midnightOf, type Player, type World } from '#server/core';
import { pinOnly } from '#server/fight/records';
import { sendMail } from '#server/social/mail';
import { publishRecord } from '#server/social/replays';
import { rankLetter } from '../arenas/prizes';
import { Bets } from './Bets';
import { bindHeroes } from './fielded';
import { matchRecord, shown } from './records';
import {
  currentMatches,
  entrantOf,
  featuredMatch,
  gameOf,
  isFighting,
  type Match,
  pair,
  play,
  type Run,
  standingsOf,
} from './run';
import { evenings, isLive, STEP_SECONDS, STEPS } from './schedule';

export interface TournamentRules {
  /** The tournament's key in the save file. */
  name: string;
  title: string;
  commands: Commands;
  fightType: ERoundFightType;
  /** The `EMchType` of the tournament's list in the replay hall. */
  hallType: number;
  /** The days on which the tournament takes place. 0 is Monday. */
  weekdays: readonly number[];
  /** The first server day on which the tournament can take place. */
  firstDay: number;
  odds: number;
  awards: ConfigRows<RankAwardRow>;
  /** The money into which unused guess coins are converted. */
  money: number;
  /** Whether a player may watch and bet. If no player may, the tournament does not take place. */
  admits(player: Player): boolean;
  /** The ids of the players who qualify, the best first. */
  entrants(world: World): number[];
  /** The status to show between two tournaments. `last` and `next` are their start times. */
  idleStatus(player: Player, last: number, next: number): number;
}

/** One of the two tournaments, local or cross-server: its schedule, its saved runs and its pushes. */
export class Tournament {
  readonly bets;
  readonly saved;
  /** Each player's result in the last tournament. */
  readonly results;
  readonly periods;

  constructor(readonly rules: TournamentRules) {
    this.bets = new Bets(rules.name, rules.odds);
    this.periods = rules.weekdays.map(evenings);
    this.saved = defineWorldState(rules.name, () => ({
      run: null as Run | null,
      /** The best players of the last finished tournament, and who has worshipped each of them. */
      top: [] as { id: number; admirers: number[] }[],
      /** Players who take part in the next tournament without having qualified. */
      guests: [] as number[],
    }));
    this.results = defineState(`${rules.name}.result`, () => ({ rank: 0, best: 0, join: 0, win: 0, isSeen: true }));
  }

  get settles() {
    return this.periods.map((period, index) =>
      period.atPhaseEnd(`${this.rules.name}.${index}`, (world, { phase }) => this.phaseEnded(world, phase), {
        missed: 0,
      }),
    );
  }

  /**
   * The tournament that is being played. Undefined while its start lies in the future, which happens if the computer's
   * clock has been put back.
   */
  running(world: World): Run | undefined {
    const { run } = this.saved.of(world);
    return run && gameOf(run) && run.start <= world.now ? run : undefined;
  }

  /**
   * The current tournament or, between two, the last one. If there has been none yet, simulated players play one now,
   * so that there is something to show.
   */
  latest(world: World): Run {
    const { run } = this.saved.of(world);
    if (run) return run;
    const strongest = [...world.simulated].sort((a, b) => b.fc - a.fc).map(({ rid }) => rid);
    const staged = this.begin(world, strongest, 0);
    while (gameOf(staged)) this.advance(world, staged);
    return staged;
  }

  nextStart(world: World): number {
    const earliest = midnightOf(world.openTime, this.rules.firstDay - 1);
    const starts = this.periods.map((period) => period.nextStart(world, 'step 0'));
    return Math.min(...starts.map((start) => (start < earliest ? daysAfter(start, 7) : start)));
  }

  sendState(player: Player): void {
    const { world } = player;
    const run = this.running(world);
    const { stage = 0, round = 0, loop = 0 } = (run && gameOf(run)) ?? {};
    const { start = 0 } = this.saved.of(world).run ?? {};
    const start_time = start <= world.now ? start : 0;
    const end_time = this.nextStart(world);
    const gameStatus = run && isFighting(run) ? BattleStatus.fighting : BattleStatus.before;
    player.send(this.rules.commands.state, {
      status: run && this.rules.admits(player) ? Status.running : this.rules.idleStatus(player, start_time, end_time),
      stage,
      trial_loop: round,
      battle_loop: loop,
      start_time,
      end_time,
      battle_status: run ? gameStatus : 0,
      battle_status_end_time: run ? run.start + (run.step + 1) * STEP_SECONDS : 0,
    });
  }

  matchOf({ world, id }: Player): Match | undefined {
    const run = this.running(world);
    return run && currentMatches(run).find(({ ids }) => ids.includes(id));
  }

  sendOwnMatch(player: Player): void {
    const run = this.running(player.world);
    const is_join = Number(run?.entrants.some(({ id }) => id === player.id) ?? false);
    player.send(this.rules.commands.ownMatch, { is_join, ...matchRecord(player.world, run, this.matchOf(player)) });
  }

  sendGuess(player: Player): void {
    const run = this.running(player.world);
    const { backed, coins } = this.bets.of(player);
    const match = matchRecord(player.world, run, run && featuredMatch(run));
    player.send(this.rules.commands.guess, { ...match, guess_tar_id: backed, guess_coin: coins });
  }

  audience(world: World): Player[] {
    return world.allPlayers().filter(this.rules.admits);
  }

  private phaseEnded(world: World, phase: string): void {
    const { commands, firstDay, entrants } = this.rules;
    const audience = this.audience(world);
    const listeners = isLive(world) ? audience.filter(({ online }) => online) : [];
    const isHeld = audience.length > 0 && !world.isDeserted && world.serverDay >= firstDay;
    const run = this.running(world);
    if (run) this.advance(world, run);
    else if (isHeld && phase === 'announced') {
      for (const player of listeners) player.send(commands.start, { start_time: this.nextStart(world) });
    } else if (isHeld && phase === 'called') {
      const { guests } = this.saved.of(world);
      const begun = this.begin(world, [...new Set([...guests.splice(0), ...entrants(world)])], world.now);
      bindHeroes(world, begun, begun.start + STEPS * STEP_SECONDS);
      for (const player of audience) {
        const coin = this.bets.topUp(player);
        if (listeners.includes(player)) player.send(commands.coins, { coin });
      }
    }
    for (const player of listeners) {
      this.sendState(player);
      this.sendOwnMatch(player);
      this.sendGuess(player);
    }
    if (!run || gameOf(run)) return;
    bindHeroes(world, run, 0);
    this.payOut(world, run);
    const top_list = standingsOf(run)
      .slice(0, 3)
      .map(({ id }, index) => ({ ...shown(world, id), pos: index + 1 }));
    for (const player of listeners) player.send(commands.ended, { top_list });
  }

  private begin(world: World, ids: readonly number[], start: number): Run {
    const { name, fightType: type } = this.rules;
    const entrants = ids.slice(0, ENTRANTS).map((id) => entrantOf(world, id));
    const run = { name, type, start, step: 0, entrants, matches: [], seeds: [], featured: 0 };
    pinOnly(world, name, []);
    pair(world, run);
    this.saved.of(world).run = run;
    return run;
  }

  private advance(world: World, run: Run): void {
    const game = gameOf(run);
    const featured = featuredMatch(run);
    if (!game || !featured) return;
    const isKnockOut = game.stage !== Stage.qualifier;
    const endsRound = isFighting(run) && (!isKnockOut || game.loop === GAMES);
    if (!isFighting(run)) {
      const real = world.allPlayers().map(({ id }) => id);
      play(world, run, (match) => match === featured || match.ids.some((id) => real.includes(id)));
    }
    if (endsRound) {
      const left = 2 * currentMatches(run).length;
      const record = featured.games.at(-1)?.record;
      if (isKnockOut && record) publishRecord(world, record, this.rules.hallType, { ranks: [left, left] });
      for (const player of world.allPlayers()) this.bets.settle(player, featured);
    }
    run.step++;
    if (!gameOf(run))
      this.saved.of(world).top = standingsOf(run)
        .slice(0, TOP_PLACES)
        .map(({ id }) => ({ id, admirers: [] }));
    else if (endsRound) pair(world, run);
  }

  private payOut(world: World, run: Run): void {
    const { title, awards, money } = this.rules;
    const standings = standingsOf(run);
    for (const player of world.allPlayers()) {
      const rank = standings.findIndex(({ id }) => id === player.id) + 1;
      const { join = 0, win = 0 } = standings[rank - 1] ?? {};
      const result = this.results.of(player);
      const best = Math.min(result.best || rank, rank || result.best);
      assign(result, { rank, best, join, win, isSeen: rank === 0 });
      const band = awards.rows().find(({ low, up }) => low <= rank && rank <= up);
      if (band) sendMail(player, { ...rankLetter(`${title}排名奖励`)(rank), rewards: band.award });
      const { coins } = this.bets.of(player);
      this.bets.of(player).coins = 0;
      if (coins > 0)
        sendMail(player, {
          subject: `${title}竞猜结算`,
          content: `主公剩余的${coins}枚竞猜币已折算如下，请查收。`,
          rewards: [{ base_id: money, num: coins }],
        });
    }
  }
}
