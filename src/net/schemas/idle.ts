import { defineTopic } from '../schema';
import { result } from './shared';

const quickCounts = { left_free_count: 'uint8', left_buy_count: 'uint8', next_cost: 'uint32' } as const;

/** The idle campaign. */
export const idle = defineTopic({
  send: {
    /** Asks for the state of the campaign: its stage, the idle time and the rewards. */
    14101: {},
    /** Challenges the campaign's current stage. */
    14102: {},
    /** Collects the idle gains. */
    14103: {},
    /** Claims the reward for the boss of a campaign stage. */
    14104: { id: 'int16' },
    /** Collects the idle gains of some hours at once. */
    14105: {},
    /** Enters the next chapter. */
    14108: { chapter_id: 'uint16' },
    /** Claims the reward for the campaign's current stage goal. */
    14109: {},
    /** Asks for the opening days' tasks. */
    14120: {},
    /** Claims the reward for a task of the opening days. */
    14122: { id: 'int32' },
  },
  receive: {
    14101: {
      cur_id: 'int16',
      last_time: 'uint32',
      max_minute: 'uint16',
      pass_all: 'uint8',
      need_to_active: 'uint16',
      is_activity_open: 'uint8',
      reward_ids: [{ id: 'int16' }],
      chapter_ids: [{ chapter_id: 'uint16' }],
      ...quickCounts,
      is_active: 'uint8',
      his_ext_id: 'int16',
      show_new_task: 'uint8',
      reward_all: 'uint8',
    },
    14102: { ...result, pass_all: 'uint8', next_id: 'int16' },
    14103: { ...result, last_time: 'uint32' },
    14104: { ...result, id: 'int16', reward_all: 'uint8' },
    14105: { ...result, ...quickCounts },
    /** Idle gains that the client shows. `res` is how many seconds of idling they cover. */
    14106: { type: 'uint8', res: 'uint32', list: [{ base_id: 'int32', num: 'uint32' }] },
    /** Stages whose boss reward can be claimed. */
    14107: { guard_ids: [{ id: 'int16' }] },
    14108: { ...result, chapter_id: 'uint16', next_id: 'int16' },
    14109: { ...result, id: 'int16' },
    14120: {
      end_time: 'uint32',
      task_list: [
        {
          id: 'int32',
          name: 'string',
          progress: 'uint16',
          max_progress: 'uint16',
          status: 'uint8',
          award: [{ base_id: 'int32', quantity: 'uint32' }],
          show_type: 'uint8',
          show_res: 'int32',
          show_title: 'string',
          show_name: 'string',
          tips: 'string',
        },
      ],
    },
    /** A task of the opening days has progressed. */
    14121: { id: 'int32', progress: 'uint16', status: 'uint8' },
    14122: result,
  },
});
