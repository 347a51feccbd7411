import { defineTopic } from '../schema';
import { result, signedResult } from './shared';

/** The tutorial and the city. */
export const hub = defineTopic({
  send: {
    /** Asks for the next guide of the tutorial. The server also sends it unasked. */
    11201: {},
    /** Tells the server that a guide of the tutorial is over. */
    11202: { id: 'int32' },
    /** Asks for the prompts that the city should show. */
    11203: {},
    /** Tells the server that the player has followed a prompt. */
    11204: { type: 'int16' },
    /** Asks for the red packet event. */
    19229: { activity_id: 'int32' },
    /** Takes today's red packet. */
    19230: {},
  },
  receive: {
    11201: { id: 'int32' },
    11202: { ...signedResult, id: 'int32' },
    11203: { type_list: [{ type: 'int16', msg: 'string' }] },
    19229: {
      ...result,
      activity_id: 'int32',
      unique_id: 'int32',
      entrance: 'uint8',
      status: 'uint8',
      start_time: 'uint32',
      end_time: 'uint32',
      is_show: 'uint8',
      is_reward: 'uint8',
      module_id: 'int32',
      greetings: 'string',
    },
    19230: result,
  },
});
