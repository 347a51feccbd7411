import { defineTopic } from '../schema';
import { result } from './shared';

const quickCounts = { left_free_count: 'uint8', left_buy_count: 'uint8', next_cost: 'uint32' } as const;

/** The idle campaign. */
export const idle = defineTopic({
  send: {
    14101: {},
    14102: {},
    14103: {},
    14104: { id: 'int16' },
    14105: {},
    14108: { chapter_id: 'uint16' },
    14109: {},
    14120: {},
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
    // `res` is the seconds of idling that the gain covers.
    14106: { type: 'uint8', res: 'uint32', list: [{ base_id: 'int32', num: 'uint32' }] },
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
    14121: { id: 'int32', progress: 'uint16', status: 'uint8' },
    14122: result,
  },
});
