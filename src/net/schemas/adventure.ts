import { defineTopic } from '../schema';
import { result } from './shared';

const amount = { base_id: 'int32', num: 'uint32' } as const;
const passMarks = [{ count: 'int16', is_reward: 'uint8', is_adv_reward: 'uint8' }] as const;
const diceStanding = {
  index: 'int16',
  percent: 'uint8',
  left_free_times: 'uint8',
  buy_times: 'uint16',
  is_show: 'uint8',
} as const;
const huntBox = { ...amount, box_index: 'uint8' } as const;
const huntRecord = { name: 'string', base_id: 'int32', type: 'int8' } as const;

/** The jade mine, dice travel, hero dispatch and treasure hunts. */
export const adventure = defineTopic({
  send: {
    /** Asks for the state of the jade mine: its fields and the privilege. */
    20101: {},
    /** Digs with a shovel in a field of the jade mine. */
    20102: { shovel_id: 'uint32', id: 'uint8' },
    /** Finishes the digging in a field at once. */
    20103: { id: 'uint8' },
    /** Collects what was dug up in a field. */
    20104: { id: 'uint8' },
    /** Claims the reward for the first visit to the jade mine. */
    20105: {},
    /** Collects everything that was dug up in the jade mine. */
    20106: {},
    /** Asks for the state of the jade mine's reward pass. */
    20110: {},
    /** Claims a reward of the jade mine's pass. */
    20112: { count: 'int16' },
    /** Asks for the state of the dice travel. */
    20501: {},
    /** Rolls the dice in the dice travel. */
    20502: {},
    /** Begins the next round of the dice travel. */
    20503: {},
    /** Asks for the dispatches, both those on offer and those under way. */
    30201: {},
    /** Sends heroes on a dispatch. */
    30202: { id: 'uint16', hero_id_list: [{ id: 'uint32' }] },
    /** Collects the reward of a dispatch, or ends the dispatch at once. */
    30203: { id: 'uint16' },
    /** Replaces the dispatches on offer with new ones. */
    30204: {},
    /** Collects the rewards of all dispatches that have ended. */
    30205: {},
    /** Asks for the state of the treasure hunt. */
    30601: {},
    /** Hunts for treasure, once or several times. */
    30602: { type: 'int8', num_type: 'int8' },
    /** Claims a treasure hunt's reward for luck points. */
    30603: { luck_id: 'int32' },
    /** Refills the boxes of the treasure hunt. */
    30604: { type: 'int32' },
  },
  receive: {
    20101: {
      ...result,
      is_active_privilege: 'uint8',
      is_free: 'uint8',
      privilege_expire_time: 'uint32',
      frist_award: 'uint8',
      list: [{ id: 'uint8', item_id: 'int32', shovel_id: 'uint32', end_time: 'uint32' }],
    },
    20102: result,
    20103: result,
    20104: result,
    20105: result,
    20106: result,
    20110: {
      ...result,
      id: 'int32',
      is_adv: 'uint8',
      end_time: 'uint32',
      status: 'uint8',
      count: 'int32',
      count_award: passMarks,
    },
    /** The list of rewards that the player has claimed from the jade mine's pass has changed. */
    20111: { count_award: passMarks },
    20112: result,
    20501: {
      ...diceStanding,
      maze_id: 'uint8',
      round: 'uint8',
      max_round: 'uint8',
      treasure_list: [{ index: 'int16', status: 'uint8' }],
    },
    20502: {
      ...result,
      ...diceStanding,
      point: 'uint8',
      reward_list: [{ index: 'int16', item_list: [{ item_id: 'int32', num: 'uint32' }] }],
      acc_list: [amount],
    },
    20503: result,
    30201: {
      is_activity_open: 'uint8',
      left_ref_times: 'uint8',
      event_list: [
        { id: 'uint16', base_id: 'int32', finish_time: 'uint32', item_list: [amount], cond_list: [{ id: 'uint8' }] },
      ],
      exe_id_list: [{ id: 'uint32' }],
    },
    30202: { ...result, id: 'uint16', finish_time: 'uint32', hero_id_list: [{ id: 'uint32' }] },
    30203: result,
    30204: result,
    30205: result,
    30601: {
      luck_val: 'uint32',
      advance_luck_val: 'uint32',
      left_luck_time: 'uint32',
      left_advance_time: 'uint32',
      luck_list: [{ luck_id: 'int32' }],
      treasure_list: [{ type: 'int8', item_list: [{ ...huntBox, is_reward: 'uint8' }] }],
      record_list: [huntRecord],
    },
    30602: {
      ...result,
      type: 'int8',
      item_list: [{ box_index: 'uint8' }],
      record_list: [huntRecord],
      luck: 'uint32',
      stop_base_id: 'uint8',
    },
    30603: { ...result, luck_id: 'int32', luck: 'uint32', luck_list: [{ luck_id: 'int32' }] },
    30604: { ...result, type: 'int32', item_list: [huntBox], next_time: 'uint32' },
  },
});
