import { defineTopic } from '../schema';
import { goods, result } from './shared';

const newbieTask = { id: 'int32', status: 'uint8', progress: 'int32' } as const;

export const smallActivities = defineTopic({
  send: {
    /** Asks for the half-year gift. */
    19360: {},
    /** Claims the half-year gift. */
    19361: {},
    /** Asks for the gifts for the time spent online. */
    30110: {},
    /** Claims a gift for the time spent online. */
    30111: { ol_gift_id: 'uint32' },
    /** Asks how many levies are left today. */
    30701: {},
    /** Levies a tax. */
    30702: { type: 'int8' },
    /** Asks for the tasks for new players. */
    31101: {},
    /** Claims the reward for a new player's task. */
    31104: { id: 'int32' },
    /** Claims the final reward of the new players' tasks. */
    31105: {},
  },
  receive: {
    19360: { end_time: 'uint32', status: 'uint8', reward_status: 'uint8', gift: [goods] },
    19361: result,
    30110: { login_time: 'uint32', online_time: 'uint32', ol_gift_id: 'uint32', reward_id_list: [{ id: 'uint32' }] },
    30111: { ...result, ol_gift_id: 'uint32' },
    30701: { left_refresh_time: 'uint32', tax_list: [{ type: 'int8', left_times: 'uint8' }] },
    30702: { ...result, type: 'int8', left_times: 'uint8' },
    31101: { end_time: 'uint32', finish_num: 'uint8', reward_extra: 'uint8', task_list: [newbieTask] },
    /** A new player's task has progressed. */
    31102: newbieTask,
    /** The number of finished tasks for new players has changed. */
    31103: { finish_num: 'uint8' },
    31104: { ...result, id: 'int32' },
    31105: result,
  },
});
