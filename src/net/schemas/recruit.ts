import { defineTopic } from '../schema';
import { result } from './shared';

/** Hero recruiting. */
export const recruit = defineTopic({
  send: {
    /** Asks for the state of the recruiting: free draws and tickets. */
    30401: {},
    /** Recruits heroes. */
    30402: { type: 'uint8', times: 'uint8' },
  },
  receive: {
    30401: {
      free_war: 'uint8',
      free_famous: 'uint8',
      next_war_time: 'int32',
      next_famous_time: 'int32',
      war_item_count: 'int32',
      famous_item_count: 'int32',
      flag: 'uint8',
      init_left_times: 'uint8',
    },
    30402: {
      type: 'uint8',
      ...result,
      change_list: [{ base_id: 'int32' }],
      next_war_time: 'int32',
      next_famous_time: 'int32',
      flag: 'uint8',
      init_left_times: 'uint8',
    },
  },
});
