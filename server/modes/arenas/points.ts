// Rules that the two ladders with points share.
import { START_POINTS } from '#modes/arenas/LadderConst';
import type { Player } from '#server/core';
import type { Board, Chance } from '#server/ranks/boards';
import { contender, pickNear } from './opponents';

const OPPONENTS = 3;
const REACH = 12;
/** A smaller difference in points than this does not count when opponents are chosen. */
const LEEWAY = 50;
const SEASON_DAYS = 7;

export const pointsOn = (board: Board, player: Player): number => board.scoreOf(player)[0] ?? START_POINTS;

/**
 * The points of a simulated player during a season. They grow from `start` to `end`, because real players begin a
 * season with few points and should not rank below everybody else. In the first season they are at `end` from the
 * beginning.
 */
export function climb(start: number, end: number, { days, isFirst }: Chance): number {
  return isFirst ? end : Math.round(start + (end - start) * Math.min(1, days / SEASON_DAYS));
}

/**
 * Picks three opponents with about as many points as the player, the weakest first. If there are many, prefers those
 * with a similar power.
 */
export function rivalsOn(board: Board, player: Player): number[] {
  const { world, id, dice, role } = player;
  const own = pointsOn(board, player);
  const powers = new Map(world.profiles().map(({ rid, fc }) => [rid, fc]));
  const near = board
    .standings(world)
    .filter((standing) => standing.id !== id)
    .map((standing) => {
      const { id, score } = standing;
      const power = powers.get(id) ?? 0;
      const gap = Math.max(0, Math.abs((score[0] ?? 0) - own) - LEEWAY);
      return { id, power, gap, unlikeness: Math.abs(power - role.fc) };
    })
    .sort((a, b) => a.gap - b.gap || a.unlikeness - b.unlikeness)
    .slice(0, 2 * REACH)
    .sort((a, b) => a.power - b.power);
  const others = near.map((rival) => rival.id);
  return pickNear(dice, { others, place: REACH, above: REACH, below: REACH }, OPPONENTS);
}

/**
 * Settles a challenge. A win moves points from the defender to the attacker: the further the defender was ahead, the
 * more. A failed attack costs nothing.
 */
export function movePoints(board: Board, attacker: Player, defender: Player, won: boolean) {
  const own = pointsOn(board, attacker);
  const theirs = pointsOn(board, defender);
  const stake = won ? Math.min(32, Math.max(4, Math.round(16 + (theirs - own) / 12))) : 0;

  function move(player: Player, before: number, by: number) {
    // Leave at least 1 point: with 0, the player would no longer be ranked.
    const point = Math.max(1, before + by);
    board.set(player, point);
    return { ...contender(player), point, change: point - before };
  }

  return { attacker: move(attacker, own, stake), defender: move(defender, theirs, -stake) };
}
