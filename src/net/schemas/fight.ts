import { defineTopic } from '../schema';
import { look, result } from './shared';

/** A change in a fight. `key` is a `ChangeKey`; `val` is an amount (negative for a loss), a new value or a flag. */
const attrChange = { key: 'uint8', val: 'int32' } as const;

const fightHero = {
  /** The fighter's id, which is unique within its side. */
  id: 'int32',
  base_id: 'int32',
  star: 'uint8',
  skin_id: 'uint8',
  wake_lev: 'uint8',
  lev: 'int16',
  stage: 'uint8',
  /** Positions 1 to 3 are the front row, 4 to 6 the back row. */
  pos: 'uint8',
  anger: 'uint8',
  hp: 'int64',
  hp_max: 'int64',
  /** Shield points. */
  hp_def: 'int64',
  name: 'string',
  /** The hero's realm; 0 stands for the realm that the hero tables give. */
  realm: 'uint8',
  sworn: 'uint8',
  soul_id: 'int32',
} as const;

const fightRole = {
  id: 'int64',
  name: 'string',
  zone_id: 'int32',
  sex: 'uint8',
  halo_id: 'uint8',
  /** The side: 1 attacks from the left, 2 defends on the right. */
  group: 'uint8',
  looks: [look],
  hero_list: [fightHero],
  ga_list: [{ id: 'int32', base_id: 'int32', change_lev: 'uint8' }],
} as const;

/**
 * What one cast does to one target. Within an `order`, all entries with the same `sub_order` belong to the same cast.
 */
const skillPlay = {
  sub_order: 'uint16',
  self_id: 'int32',
  self_group: 'uint8',
  /** Who acts: an `ERoundObjType`. */
  self_type: 'uint8',
  /** The kind of action: an `ERoundAtkType`. */
  action_type: 'uint8',
  /** The skill that was cast. With 0, the entry only applies its changes. */
  skill_id: 'int32',
  target_id: 'int32',
  target_group: 'uint8',
  self_change_effs: [attrChange],
  target_change_effs: [attrChange],
} as const;

const buffPlay = {
  sub_order: 'uint16',
  /** The id of the buff. The entry that adds a buff and the entry that clears it have the same id. */
  auto_id: 'int32',
  buff_id: 'int32',
  caster_id: 'int32',
  caster_group: 'uint8',
  target_id: 'int32',
  target_group: 'uint8',
  /** What happens to the buff: an `EBuffExeType`. */
  action_type: 'uint8',
  target_change_effs: [attrChange],
} as const;

/**
 * One round of a fight. It is played by `order`, and within each `order` by `sub_order`. Both count from 1 without
 * gaps.
 */
const fightRound = {
  round: 'uint8',
  skill_action_list: [{ order: 'uint16', skill_play_list: [skillPlay] }],
  buff_action_list: [{ order: 'uint16', buff_play_list: [buffPlay] }],
} as const;

const heroStat = {
  base_id: 'int32',
  name: 'string',
  group: 'uint8',
  star: 'uint8',
  lev: 'int16',
  wake_lev: 'uint8',
  total_dmg: 'uint32',
  total_heal: 'uint32',
  is_die: 'uint8',
  add_anger: 'uint16',
  dec_anger: 'uint16',
  palsy_count: 'uint16',
  stun_count: 'uint16',
  silence_count: 'uint16',
} as const;

const artifactStat = {
  base_id: 'int32',
  name: 'string',
  group: 'uint8',
  lev: 'int16',
  star: 'uint8',
  color: 'uint8',
  change_lev: 'uint8',
  add_anger: 'uint16',
  dec_anger: 'uint16',
  exile_count: 'uint16',
  light_count: 'uint16',
  kill_count: 'uint16',
} as const;

/** Fight records. */
export const fight = defineTopic({
  send: {
    /** Asks for a stored fight. It arrives as 14002. */
    14009: { record_id: 'int64' },
    /** Asks for a stored fight's statistics. They arrive as 14014. */
    14013: { record_id: 'int64' },
    /** Asks to play a stored fight of a feature that keeps its own records. */
    14047: { record_id: 'int64', type: 'uint8' },
  },
  receive: {
    /** A whole fight, which the server has already calculated. */
    14002: {
      /** The feature that the fight belongs to: an `ERoundFightType`. */
      type: 'uint16',
      /** 0 for a live fight, above 0 for a stored one. */
      record_type: 'uint8',
      /** 1 when the attacker won. */
      result: 'uint8',
      /** Whether the player had the feature's skip option on. */
      is_skip: 'uint8',
      scene_id: 'uint16',
      max_round: 'uint8',
      /** The attacker, then the defender. */
      role_list: [fightRole],
      round_list: [fightRound],
      hero_stat: [heroStat],
      ga_stat: [artifactStat],
    },
    14009: result,
    14013: result,
    /** A fight's statistics. */
    14014: { hero_stat: [heroStat], ga_stat: [artifactStat], role_list: [fightRole] },
  },
});
