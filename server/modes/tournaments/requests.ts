/*
 * Turns client requests and developer commands into calls on one tournament. Most handlers read
 * the saved run, the bets or the results and send a reply under the tournament's own command ids.
 * Betting and reordering a line-up change state, and both are refused while a fight step is
 * running. The developer commands mostly work by moving the clock relative to the run's start or
 * the next start.
 */
import { assign } from '#engine/assign';
import type { Place } from '#formation/EmbattleConst';
import type { RequestRecord } from '#net/protocol';
import { DONE, type Player, refuse } from '#server/core';
import { pinOnly } from '#server/fight/records';
import { checkTeams } from '#server/formation/lineUps';
import { moveClock } from '#server/time/time';
import { bracketOf, gamesOf, matchRecord, shown } from './records';
import { featuredMatch, gameOf, isFighting, squadIn } from './run';
import { STEP_SECONDS, STEPS } from './schedule';
import type { Tournament } from './Tournament';

/** The request handlers that both tournaments share. Each registers them under its own command ids. */
export function handlersOf(tournament: Tournament) {
  const { rules, bets, saved, results } = tournament;
  const { commands } = rules;
  // Gives a key for comparing two line-ups by their heroes alone, whatever their positions. The
  // sort is by text, which is enough because both sides are sorted alike.
  const idsOf = (places: readonly Place[]) =>
    places
      .map(({ id }) => id)
      .sort()
      .join();

  return {
    state: (player: Player) => tournament.sendState(player),
    ownMatch: (player: Player) => tournament.sendOwnMatch(player),
    guess: (player: Player) => tournament.sendGuess(player),
    bets: (player: Player) => player.send(commands.bets, { list: bets.of(player).past }),
    bracket: (player: Player) =>
      player.send(commands.bracket, { list: bracketOf(player.world, tournament.latest(player.world)) }),

    bet(player: Player, { id, num }: RequestRecord<14245>) {
      const run = tournament.running(player.world);
      // Bets are open only in the waiting step before a match's first game. Each qualifier round
      // has just one game, so it opens every time; a knock-out match opens once, before game 1.
      const match = run && !isFighting(run) && gameOf(run)?.loop === 1 ? featuredMatch(run) : undefined;
      bets.place(player, match ?? refuse('此阶段不能竞猜'), id.dataNum, num);
      player.send(commands.bet, { ...DONE, id, guess_coin: bets.of(player).coins });
    },

    top(player: Player) {
      const { world } = player;
      // Called for its side effect: if no tournament has been held yet, it plays one with
      // simulated players, which fills the `top` list read below.
      tournament.latest(world);
      const { rank, best, isSeen } = results.of(player);
      const top_list = saved.of(world).top.map(({ id, admirers }, index) => ({
        ...shown(world, id),
        pos: index + 1,
        worship: admirers.length,
        is_worship: Number(admirers.includes(player.id)),
      }));
      const worship = top_list.find(({ id }) => id === player.id)?.worship ?? 0;
      player.send(commands.top, { rank, max_rank: best, worship, is_recent_record: Number(isSeen), top_list });
    },

    worship(player: Player, { pos }: RequestRecord<14247>) {
      // `pos` counts from 1, so 0 or a number past the end finds nobody and is refused.
      const { admirers } = saved.of(player.world).top[pos - 1] ?? refuse('该位置暂无玩家');
      if (admirers.includes(player.id)) refuse('已经膜拜过了');
      admirers.push(player.id);
      player.send(commands.worship, { ...DONE, pos });
    },

    games(player: Player, { stage, role_id }: RequestRecord<14248>) {
      // Reads the saved run rather than the running one, so games can still be looked up after the
      // tournament is over. Qualifier matches last only until the next round is drawn.
      const { matches = [] } = saved.of(player.world).run ?? {};
      const match = matches.find((each) => each.stage === stage && each.ids.includes(role_id.dataNum));
      player.send(commands.games, { his_list: match ? gamesOf(player.world, match) : [] });
    },

    latest(player: Player) {
      player.send(commands.latest, assign(results.of(player), { isSeen: true }));
    },

    order(player: Player, { list }: RequestRecord<14253>) {
      const { world } = player;
      const run = tournament.running(world);
      const match = tournament.matchOf(player);
      if (!run || !match || isFighting(run)) refuse('此阶段不能调整站位');
      // Only positions may change. The heroes were fixed when the run began and are tied up for
      // its duration, so the new list must hold exactly the same ids.
      if (idsOf(list) !== idsOf(squadIn(world, run, player.id).team.pos_list)) refuse('活动期间无法更换武将');
      checkTeams(player, [list]);
      const places = list.toSorted((a, b) => a.pos - b.pos);
      // The fight builds its squads from `places` in the run, so the new order counts from the
      // next game on.
      for (const entrant of run.entrants) if (entrant.id === player.id) entrant.places = places;
      player.send(commands.order, { msg: '站位已调整' });
      // Everyone is shown the featured match, so a change to its line-ups has to reach all
      // players, not just the one who made it.
      if (match === featuredMatch(run)) world.broadcast(commands.candidates, matchRecord(world, run, match));
    },
  };
}

/** The developer commands of a tournament. They only move the clock, so everything happens as it would by itself. */
export function commandsOf(tournament: Tournament, name: string) {
  const runOf = ({ world }: Player) => tournament.running(world) ?? refuse('比赛尚未开始');
  return {
    [`预告${name}`]: (player: Player) => moveClock(player, tournament.nextStart(player.world) - STEP_SECONDS),
    /** Moves the clock to the start of the next tournament, in which the developer then takes part. */
    [`开启${name}`](player: Player) {
      // Guests are put ahead of the qualified players when the run begins, so the developer gets
      // in even if the field is full.
      tournament.saved.of(player.world).guests = [player.id];
      return moveClock(player, tournament.nextStart(player.world));
    },
    // Jumps to the end of the current step. In step 3 that is 4 × 60 = 240 seconds after the
    // start.
    [`推进${name}`]: (player: Player) =>
      moveClock(player, runOf(player).start + (runOf(player).step + 1) * STEP_SECONDS),
    [`关闭${name}`]: (player: Player) => moveClock(player, runOf(player).start + STEPS * STEP_SECONDS),
    [`清除${name}全部数据`]({ world }: Player) {
      tournament.saved.reset(world);
      pinOnly(world, tournament.rules.name, []);
      for (const player of world.allPlayers()) {
        tournament.bets.reset(player);
        tournament.results.reset(player);
        tournament.sendState(player);
      }
    },
  };
}
