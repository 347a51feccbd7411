// The parts of a tournament that the client shows.
import { Stage } from '#modes/tournaments/WarlordsConst';
import { refuse, type World } from '#server/core';
import { type Match, type Run, squadIn, winnerOf, winsOf } from './run';

/**
 * Refuses the whole request if the id has no profile, so one unknown player in a list stops the
 * entire reply.
 */
export function shown(world: World, id: number) {
  const { name, zone_id, lev, looks } = world.profile(id) ?? refuse('玩家不存在');
  return { id, role_id: id, name, zone_id, lev, looks };
}

const sideIn = (world: World, match: Match, id: number) => ({
  ...shown(world, id),
  win: winsOf(match, id),
  result: Number(winnerOf(match) === id),
});

/** A match of the current round, even if it is decided already, with the present line-ups. */
export const matchRecord = (world: World, run: Run | undefined, match: Match | undefined) => ({
  record_id: match?.games.at(-1)?.record ?? 0,
  list: run && match ? match.ids.map((id) => ({ ...sideIn(world, match, id), ...squadIn(world, run, id).team })) : [],
});

export const gamesOf = (world: World, match: Match) =>
  match.games.map(({ winner, record, teams }, game) => ({
    loop: game + 1,
    record_id: record,
    role_list: match.ids.flatMap((id, index) => {
      // `teams` is stored in the order of `match.ids`. It is empty for a game decided without a
      // fight, whose `role_list` therefore stays empty.
      const team = teams[index];
      // `result` comes last because it must replace the one from `sideIn`, which tells who won the
      // match rather than this game.
      return team ? { ...sideIn(world, match, id), ...team, result: Number(winner === id) } : [];
    }),
  }));

export function bracketOf(world: World, { matches, seeds }: Run) {
  const knockOut = matches.filter(({ stage }) => stage !== Stage.qualifier);
  return knockOut.flatMap((match) =>
    match.ids.flatMap((id) => {
      // The index in `seeds` is the place in the bracket, not the rank. Index 13 gives zone 2,
      // `zone_s` 3 and `group` 2.
      const seed = seeds.indexOf(id);
      // Each zone has eight seeds, in four pairs.
      const zone = 1 + Math.floor(seed / 8);
      const seat = { zone, c_group: zone, zone_s: 1 + Math.floor((seed % 8) / 2), group: 1 + (seed % 2) };
      const entry = { ...sideIn(world, match, id), ...seat, stage: match.stage };
      // The winner of the final gets a second entry under the champion stage, since no match is
      // ever played at that stage.
      return match.stage === Stage.final && entry.result
        ? [entry, { ...entry, stage: Stage.champion, win: 0 }]
        : [entry];
    }),
  );
}
