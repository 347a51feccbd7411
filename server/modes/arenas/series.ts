// Matches that consist of several fights. The client asks for their records and plays them one by one.
import { DONE, defineFeature, defineState, type Player, refuse } from '#server/core';
import { showLive } from '#server/fight/records';
import type { Duel } from './duels';
import type { Team } from './squads';

/** One fight of a match. `teams` has the attacker's team, then the defender's. Their `index` counts from 1. */
export interface MatchFight {
  id: number;
  won: boolean;
  teams: (Team & { index: number })[];
}

export interface Match extends Duel {
  fights: MatchFight[];
}

const latest = defineState('ladders.series', () => ({ ids: [] as number[] }));

/** Lets the player watch these records as if the fights were taking place now. */
export function offerSeries(player: Player, ids: readonly number[]): void {
  latest.of(player).ids = [...ids];
}

/** The reply that lists the fights of a match in the log. */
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
      // Send the record first. When it arrives, the client closes all views. The reply then opens a view that must
      // stay.
      showLive(player, record_id.dataNum);
      player.send(14318, { ...DONE, record_id });
    },
  },
});
