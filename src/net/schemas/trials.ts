import { defineTopic } from '../schema';
import { look, result, woundedHero } from './shared';

const recordHolder = {
  dungeon_id: 'int32',
  minfc_role_id: 'int64',
  minfc_role_name: 'string',
  minfc_value: 'uint32',
  minfc_record_id: 'int64',
  minfc_looks: [look],
  lev: 'int16',
  vip_lev: 'int8',
  self_record_id: 'int64',
  self_fc: 'uint32',
} as const;

const lentHero = {
  id: 'int32',
  base_id: 'int32',
  career: 'uint8',
  fc: 'uint32',
  lev: 'int16',
  name: 'string',
  realm: 'uint8',
  role_id: 'int64',
  role_name: 'string',
  stage: 'uint8',
  star: 'uint8',
  skin_id: 'int8',
  wake_lev: 'uint8',
  dragon_vein_status: 'uint8',
  /** The time until which the owner counts as a returning player. */
  return_end_time: 'int32',
  soul_id: 'int32',
} as const;

/** Daily dungeons, the tower, the endless trial and assist heroes. */
export const trials = defineTopic({
  send: {
    /** Challenges a dungeon or a tower floor. */
    11001: { dungeon_id: 'int32' },
    /** Asks for the dungeons of a type. */
    11004: { type: 'int16' },
    /** Passes a dungeon again without a fight. */
    11005: { dungeon_id: 'int32' },
    /** Claims the reward for passing a dungeon. */
    11006: { dungeon_id: 'int32' },
    /** Buys an entry to a dungeon. */
    11007: { dungeon_type: 'int16', dungeon_id: 'int32', type: 'uint8' },
    /** Asks whether the player has the realm privilege. */
    11008: {},
    /** Asks who passed a tower floor first, and who did so with the least power. */
    11015: { dungeon_id: 'int32' },
    /** Challenges a floor of a four-kingdom road. */
    11020: { id: 'int32', assist_role_id: 'int64', assist_pos: 'int8' },
    /** Asks how far the player has got in the tower and on the four-kingdom roads. */
    11021: {},
    /** Asks who passed a floor of a four-kingdom road first, and who did so with the least power. */
    11022: { dungeon_id: 'int32' },
    /** Asks for the state of the endless trial. */
    11030: { sign: 'int8' },
    /** Fights the next batch of stages in the endless trial. */
    11031: { assist_role_id: 'int64', assist_pos: 'int8', buff_id: 'int32' },
    /** Claims the reward for passing a stage of the endless trial for the first time. */
    11032: { id: 'int32' },
    /** Begins a run of the endless trial, or goes on with it. */
    11033: { assist_role_id: 'int64', assist_pos: 'int8' },
    /** Asks for the fight of one stage in the endless trial's last batch. It arrives as 14002. */
    11034: { id: 'int32' },
    /** Quits the run of the endless trial. */
    11035: {},
    /** Asks for the heroes that can be borrowed, and for the player's hero that friends may borrow. */
    14020: { type: 'uint8' },
    /** Lends one of the player's heroes to friends. */
    14021: { type: 'uint8', hero_id: 'int32' },
    /** Borrows a friend's hero. */
    14022: { type: 'uint8', role_id: 'int64' },
    /** Gives back a borrowed hero. */
    14023: { type: 'uint8', role_id: 'int64' },
  },
  receive: {
    11001: result,
    11004: {
      type: 'int16',
      dungeon_list: [{ dungeon_id: 'int32' }],
      his_list: [{ dungeon_id: 'int32', count: 'int16', first_time: 'int32', is_pass_award: 'int8' }],
      enter_count: 'int16',
      buy_count: 'int16',
      total_buy_count: 'int16',
      today_pass: 'int16',
      pass_limit: 'int8',
    },
    11005: result,
    11006: { ...result, dungeon_id: 'int32' },
    11007: { ...result, dungeon_type: 'int16', dungeon_id: 'int32', type: 'uint8' },
    11008: { is_active: 'int8' },
    11015: recordHolder,
    11021: {
      dungeon_list: [
        { type: 'int16', enter_count: 'int16', buy_count: 'int16', pass: 'int16', is_open: 'int8', pass_limit: 'int8' },
      ],
    },
    11022: recordHolder,
    11030: {
      sign: 'int8',
      max_id: 'int32',
      start_id: 'int32',
      status: 'int8',
      today_max_count: 'int16',
      first_award_ids: [{ id: 'int32' }],
      today_pass_ids: [{ id: 'int32' }],
    },
    11031: { ...result, is_win: 'uint8', buff_id: 'int32', ids: [{ id: 'int32' }], is_quit: 'uint8' },
    11032: { ...result, id: 'int32' },
    11033: {
      enter_id: 'int32',
      buff_list: [{ id: 'int32' }],
      hero_list: [{ ...woundedHero, wake_lev: 'uint32' }],
    },
    11034: { ...result, id: 'int32' },
    11035: result,
    /** Why a request about a trial was refused. */
    11099: result,
    14020: {
      ...result,
      type: 'uint8',
      select_list: [lentHero],
      friend_list: [lentHero],
      public_list: [lentHero],
      use_list: [lentHero],
    },
    14021: { ...result, type: 'uint8' },
    14022: { ...result, type: 'uint8', role_id: 'int64' },
    14023: { ...result, type: 'uint8', role_id: 'int64' },
  },
});

/** Messages that neither the client nor the local server uses. */
export const trialsUnused = defineTopic({
  send: {
    11041: {},
    11042: { diff: 'int8' },
    11043: { assist_role_id: 'int64', assist_pos: 'int8', id: 'int8' },
    11044: { id: 'int8' },
    11046: { type: 'uint8' },
    11047: { type: 'uint8', id: 'int32' },
    11048: {},
  },
  receive: {
    11041: {
      cur_id: 'int8',
      cur_diff: 'int8',
      reward_guard_ids: [{ id: 'int8' }],
      pass_diff_list: [{ diff: 'int8' }],
      self_hero_list: [{ rid: 'int64', id: 'int32', hp: 'uint32' }],
      guard_list: [
        {
          id: 'int8',
          diff: 'int8',
          is_fin: 'int8',
          role_id: 'int64',
          role_name: 'string',
          role_fc: 'uint32',
          role_lev: 'int16',
          role_looks: [look],
          enemy_hero_list: [{ ...woundedHero, pos: 'uint8' }],
        },
      ],
      bless_buffs: [{ id: 'int32', num: 'uint8' }],
      incense: 'uint8',
      is_activity_open: 'uint8',
    },
    11042: result,
    11043: { ...result, is_win: 'uint8', id: 'int8' },
    11044: { ...result, id: 'int8' },
    11045: { bless_buffs: [{ id: 'int32', num: 'uint8' }], incense: 'uint8' },
    11046: {
      type: 'uint8',
      hero_list: [woundedHero],
    },
    11047: { ...result, type: 'uint8', id: 'int32' },
    11048: { ...result, buff_id: 'int32' },
  },
});
