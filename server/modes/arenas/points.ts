// What the two ladders that rank by points share.
import type { Player } from '#server/core';
import type { Board } from '#server/ranks/boards';
import { contender, pickNear } from './opponents';

export const START_POINTS = 1000;
const OPPONENTS = 3;
const REACH = 12;

export const pointsOn = (board: Board, player: Player): number => board.scoreOf(player)[0] ?? START_POINTS;

/** Three opponents of about the player's points, the weakest first. */
export function rivalsOn(board: Board, player: Player): number[] {
  const { world, id, dice } = player;
  const own = pointsOn(board, player);
  const standings = board.standings(world).filter((standing) => standing.id !== id);
  const place = standings.filter(({ score: [points = 0] }) => points > own).length;
  const others = standings.map((standing) => standing.id);
  const powerOf = (rival: number) => world.profile(rival)?.fc ?? 0;
  return pickNear(dice, { others, place, above: REACH, below: REACH }, OPPONENTS).sort(
    (a, b) => powerOf(a) - powerOf(b),
  );
}

/** A win takes points from the defender, the more the higher it stood. A failed attack costs nothing. */
export function movePoints(board: Board, attacker: Player, defender: Player, won: boolean) {
  const own = pointsOn(board, attacker);
  const theirs = pointsOn(board, defender);
  const stake = won ? Math.min(32, Math.max(4, Math.round(16 + (theirs - own) / 12))) : 0;

  function move(player: Player, before: number, by: number) {
    // A score of 0 would take the player off the board.
    const point = Math.max(1, before + by);
    board.set(player, point);
    return { ...contender(player), point, change: point - before };
  }

  return { attacker: move(attacker, own, stake), defender: move(defender, theirs, -stake) };
}
