import { defineTopic } from '../schema';
import { signedResult } from './shared';

/** Settings, service tools and surveys. */
export const settings = defineTopic({
  send: {
    /** Asks for the player's settings. */
    11101: {},
    /** Saves the player's settings. */
    11102: { content: 'string' },
    /** Reports a fault of the game. */
    11130: { type: 'int8', title: 'string', content: 'string' },
    /** Redeems a gift code. */
    11131: { no: 'string' },
    /** Asks whether a questionnaire is open. */
    11141: {},
    /** Asks for the questionnaire. */
    11142: {},
    /** Hands in the answers to the questionnaire. */
    11143: { list: [{ option_id: 'int32', type: 'int8', option: 'string' }] },
    /** Claims the reward for the questionnaire. */
    11144: {},
  },
  receive: {
    11101: { content: 'string' },
    11102: { res: 'int8', code: 'int32' },
    11130: signedResult,
    11131: signedResult,
    11141: { open: 'int8', start_time: 'int32', end_time: 'int32', status: 'int8' },
    11142: {
      id: 'int32',
      title: 'string',
      memo: 'string',
      start_time: 'int32',
      end_time: 'int32',
      rewards: [{ base_id: 'int32', bind: 'int8', num: 'int16' }],
      answer_list: [
        {
          id: 'int16',
          title: 'string',
          sort: 'int16',
          topic_type: 'int16',
          specific_type: 'int16',
          must: 'int8',
          option: 'string',
          jump: 'int8',
          topic: 'int16',
          option_list: 'string',
        },
      ],
    },
    11143: signedResult,
    11144: signedResult,
  },
});

/** Messages that neither the client nor the local server uses. */
export const settingsUnused = defineTopic({
  send: {
    11106: { is_enable: 'int8' },
    11108: { name: 'string', idcard: 'string' },
    11111: { state: 'int8' },
    11115: {},
    11117: { role_id: 'int64' },
  },
  receive: {
    11107: {
      is_enable: 'int8',
      is_adult: 'int8',
      is_check_card: 'int8',
      state: 'int8',
      online_time: 'int32',
      offline_time: 'int32',
    },
    11109: { res: 'int8', code: 'int32' },
    11110: { state: 'int8', online_time: 'int32' },
    11116: { advance_lv_list: [{ advance_type: 'int8', advance_lv: 'int32' }] },
    11118: {
      advance_lv_list: [
        {
          role_id: 'int64',
          name: 'string',
          sex: 'int8',
          career: 'int8',
          vip: 'int16',
          fc: 'int32',
          detail_list: [{ group: 'int16', type: 'int16', fc: 'int32' }],
          lev: 'int16',
        },
      ],
    },
  },
});
