// Matches of several fights, which the client asks for and plays one by one.
import { DONE, defineFeature, defineState, type Player, refuse } from '#server/core';
import { showLive } from '#server/fight/records';
import type { Duel } from './duels';
import type { Team } from './squads';

/** One fight of a match. Each pair is the attacker's and the defender's; `index` numbers the team from 1. */
export interface MatchFight {
  id: number;
  won: boolean;
  teams: (Team & { index: number })[];
}

export interface Match extends Duel {
  fights: MatchFight[];
}

const latest = defineState('ladders.series', () => ({ ids: [] as number[] }));

/** Lets the player watch these records as fights that are under way. */
export function offerSeries(player: Player, ids: readonly number[]): void {
  latest.of(player).ids = [...ids];
}

/** The reply that lists a logged match's fights. */
export function loggedFights(log: readonly Match[], id: number) {
  const { time, attacker, defender, fights } = log.find((match) => match.id === id) ?? refuse('记录不存在或已过期');
  const his_list = fights.map(({ id: record_id, won, teams }, index) => ({
    loop: index + 1,
    time,
    record_id,
    role_list: teams.map((team, side) => ({
      ...(side === 0 ? attacker : defender),
      ...team,
      result: Number(won === (side === 0)),
    })),
  }));
  return { his_list };
}

export const recordSeries = defineFeature({
  name: 'recordSeries',
  requests: {
    14318(player, { record_id }) {
      if (!latest.of(player).ids.includes(record_id.dataNum)) refuse('录像不存在或已过期');
      // The record goes first: its arrival closes all views, and the reply opens one that must stay.
      showLive(player, record_id.dataNum);
      player.send(14318, { ...DONE, record_id });
    },
  },
});
