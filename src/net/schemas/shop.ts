import { defineTopic } from '../schema';

export const shop = defineTopic({
  send: {
    /** Asks what the player has bought in a shop. */
    12100: { type: 'int16' },
    /** Buys goods in a shop. */
    12101: { type: 'int16', id: 'int32', num: 'int16', use_type: 'int8' },
    /** Asks for the goods that a shop has drawn at random. */
    12110: { type: 'int8' },
    /** Buys one of the goods that a shop has drawn at random. */
    12111: { type: 'int16', pos: 'int8' },
    /** Has a shop draw its goods anew. */
    12112: { type: 'int16' },
  },
  receive: {
    12100: {
      type: 'int16',
      goods: [
        {
          id: 'int32',
          today_buy_count: 'int32',
          today_buy_count_max: 'int32',
          total_buy_count: 'int32',
          total_buy_count_max: 'int32',
          week_buy_count: 'int32',
          week_buy_count_max: 'int32',
          check_cond: 'int8',
        },
      ],
    },
    12101: {
      type: 'int16',
      id: 'int32',
      num: 'int16',
      today_buy_count: 'int32',
      total_buy_count: 'int32',
      week_buy_count: 'int32',
      use_type: 'int8',
    },
    12110: {
      type: 'int8',
      list: [
        {
          pos: 'int16',
          base_id: 'int32',
          bind: 'int8',
          num: 'int32',
          lable: 'string',
          price: 'int32',
          discount: 'int8',
          is_buy: 'int16',
        },
      ],
      refresh_count_left: 'int16',
      total_refresh: 'int16',
      free__count_left: 'int16',
      total_free_refresh: 'int16',
      free_refresh_time: 'int16',
    },
    12111: { res: 'int8', code: 'int32', type: 'int16', pos: 'int8' },
    12112: { res: 'int8', code: 'int32' },
    /** Why a request about a shop was refused. */
    12199: { code: 'int32' },
  },
});
