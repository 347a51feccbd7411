// What the messages of the four arena ladders have in common.
import { look, place } from './shared';

export const amount = { base_id: 'int32', num: 'uint32' } as const;

/** A player on a ladder. */
export const contender = {
  id: 'int64',
  name: 'string',
  zone_id: 'int32',
  lev: 'int16',
  fc: 'uint32',
  guild_name: 'string',
  looks: [look],
} as const;

/** The two sides of a challenge: `s_` is the attacker and `t_` the defender. */
export const duelists = {
  s_name: 'string',
  s_role_id: 'int64',
  s_lev: 'int16',
  s_looks: [look],
  t_name: 'string',
  t_role_id: 'int64',
  t_lev: 'int16',
  t_looks: [look],
} as const;

/** The points of both sides after a challenge. */
export const pointChanges = {
  s_point: 'int32',
  s_point_change: 'int16',
  t_point: 'int32',
  t_point_change: 'int16',
} as const;

/** The fields of a hero that its portrait needs. */
export const heroCell = {
  id: 'int32',
  base_id: 'int32',
  lev: 'int16',
  star: 'uint8',
  skin_id: 'int8',
  wake_lev: 'uint8',
  dragon_vein_status: 'uint8',
  pos: 'int8',
} as const;

export const team = { fc: 'uint32', hero_list: [heroCell], pos_list: [place] } as const;

/** The fights of one logged match. `index` is the number of the team that fought. */
export const loggedFights = {
  his_list: [
    {
      loop: 'int8',
      time: 'uint32',
      record_id: 'int64',
      role_list: [{ ...team, name: 'string', zone_id: 'int32', looks: [look], result: 'int8', index: 'int8' }],
    },
  ],
} as const;
