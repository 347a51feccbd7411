// How much of a city's battle the players can have seen by now.

import type { World } from '#server/core';
import { battle, type Fight, type Front } from './battle';
import { roundAt } from './schedule';

export type FightState = 'finished' | 'fighting' | 'waiting';

/** The battle for a city today. Undefined until it begins. */
export function frontOf(world: World, city: number): Front | undefined {
  const { start } = roundAt(world);
  const front = world.now >= start ? battle.of(world).fronts[city] : undefined;
  return front?.start === start ? front : undefined;
}

const fightsOver = ({ now }: World, { start, pace }: Front) => Math.max(0, Math.floor((now - start) / pace));

/**
 * Whether a sequence of fights is over. A sequence without any fight, for lack of an opponent, still takes as long as a
 * single fight.
 */
export const isDecided = (world: World, front: Front, sequence = front.sequences.length): boolean =>
  fightsOver(world, front) >= Math.max(1, front.fights.filter((fight) => fight.sequence <= sequence).length);

/**
 * The fights that players may know of: all up to the end of the current wave. The pairs of later waves would reveal who
 * wins. The ids of the fights count from 1.
 */
export function toldFights(world: World, front: Front): (Fight & { id: number; state: FightState })[] {
  const over = fightsOver(world, front);
  const current = front.fights[over];
  return front.fights.flatMap((fight, index) => {
    if (index > over && (fight.sequence !== current?.sequence || fight.wave !== current.wave)) return [];
    let state: FightState = 'waiting';
    if (index < over) state = 'finished';
    else if (index === over) state = 'fighting';
    return { ...fight, id: index + 1, state };
  });
}

/** What each team did in these fights, together with the team itself. */
export const featsIn = (front: Front, fights: readonly Fight[]) =>
  fights.flatMap(({ feats }) =>
    feats.flatMap((feat) => {
      const team = front.teams[feat.team];
      return team ? { ...team, ...feat, hero_list: team.heroes, pos_list: team.heroes } : [];
    }),
  );
