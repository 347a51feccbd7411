import { defineTopic } from '../schema';
import { result, signedResult } from './shared';

const offerItem = { item_id: 'int32', item_num: 'uint32' } as const;
const timedOffer = { gift_id: 'int32', expire: 'uint32', buy_times: 'int16' } as const;
const oneOffGift = { gift_id: 'int32', expire: 'uint32', consume_num: 'uint32', item_list: [offerItem] } as const;
const listedOffer = {
  charge_id: 'int32',
  price: 'int32',
  origin_price: 'int32',
  value: 'int32',
  desc: 'string',
  expire: 'uint32',
  item_list: [offerItem],
} as const;

/** Recharge, funds, VIP levels and pushed gift offers. */
export const recharge = defineTopic({
  send: {
    /** Asks for the first top-ups and their rewards. */
    12301: {},
    /** Claims the reward for a first top-up. */
    12302: { type: 'int8', reward_id: 'int32' },
    /** Asks for the funds and the month cards that open them. */
    12303: {},
    /** Claims a day's reward of a fund. */
    12304: { reward_id: 'int32' },
    /** Asks for the pushed gift offer. */
    12310: {},
    /** Claims the pushed gift offer. */
    12311: {},
    /** Asks how many draws of each kind the player has left today. */
    12390: {},
    /** Asks for the VIP level, its tasks and gifts. */
    12401: {},
    /** Claims the reward for a VIP task. */
    12403: { task_id: 'int32' },
    /** Buys a VIP gift. The client never sends this. */
    12404: { gift_id: 'int32' },
    /** Activates the next VIP level. */
    12405: { vip_lev: 'uint8' },
    /** Asks which top-up products the player has bought before. */
    12406: {},
    /** Asks for the one-off gift offers. */
    20301: {},
    /** Buys a one-off gift offer. */
    20303: { gift_id: 'int32' },
    /** Asks for the gift offers that share one popup. */
    20401: {},
    /** Asks for the timed gift offers. */
    31601: {},
  },
  receive: {
    12301: { reward_his: [{ reward_id: 'int32' }], is_reward_dfc: 'int8', six_time: 'int32', hundred_time: 'int32' },
    12302: { ...result, reward_id: 'int32' },
    12303: {
      fund_list: [
        {
          id: 'uint32',
          day: 'int16',
          reward_his: [{ reward_id: 'int32' }],
          term_id: 'int16',
          active_time: 'int32',
          expire_time: 'int32',
          fund_status: 'int8',
        },
      ],
      card_list: [{ id: 'int32' }],
      buy_start_time: 'int32',
      buy_end_time: 'int32',
      status: 'int8',
    },
    12304: { ...result, reward_id: 'int32' },
    12310: {
      is_show: 'int8',
      status: 'int8',
      record_id: 'int16',
      list: [{ item_id: 'int32', num: 'int32' }],
      is_alert: 'int8',
      end_time: 'uint32',
    },
    12311: result,
    12390: { stat_list: [{ type: 'int16', today_num: 'int32', max: 'int32' }] },
    /** The number of draws that are left today has changed. */
    12391: { stat_list: [{ type: 'int16', today_num: 'int32', max: 'int32' }] },
    12401: {
      vip_lv: 'uint8',
      task_list: [{ task_id: 'int32', progress: 'int32', status: 'uint8' }],
      buy_list: [{ gift_id: 'int32' }],
    },
    /** A VIP task has progressed. */
    12402: { task_id: 'int32', progress: 'uint16' },
    12403: { ...signedResult, task_id: 'int32' },
    12404: { ...signedResult, gift_id: 'int32' },
    12405: { ...signedResult, vip_lev: 'uint8' },
    12406: { reward_list: [{ id: 'int16' }] },
    20301: { gift_list: [oneOffGift] },
    /** The player has received new one-off gift offers. */
    20302: { gift_list: [oneOffGift] },
    20303: result,
    20401: { gift_list: [listedOffer] },
    /** New offers for the popup that lists several gift offers. */
    20402: { gift_list: [listedOffer] },
    31601: { gift_list: [timedOffer] },
    /** The player has received a timed gift offer. */
    31602: timedOffer,
  },
});

/** Messages that neither the client nor the local server uses. */
export const rechargeUnused = defineTopic({
  send: {
    12305: {},
  },
  receive: {
    12305: { gift_list: [{ gift_id: 'int32', left_num: 'int32', expire_time: 'int32' }] },
    12306: { gift_id: 'int32' },
    12307: { ...result, gift_id: 'int32', left_num: 'int32' },
  },
});
