import { defineTopic } from '../schema';
import { goods, result } from './shared';

const giftList = [{ id: 'uint32', buy_times: 'uint16' }] as const;
const giftBought = { ...result, gift_id: 'uint32', buy_times: 'uint16' } as const;
const privilege = { gift_id: 'int32', expire_date: 'int32' } as const;

/** Welfare and the seven-day login. */
export const welfare = defineTopic({
  send: {
    /** Asks for the state of the monthly sign-in. */
    30101: {},
    /** Signs in for today. */
    30102: {},
    /** Claims the box for signing in on successive days. */
    30103: {},
    /** Claims today's sign-in reward a second time, after a top-up. */
    30104: {},
    /** Asks for the month cards. */
    30105: {},
    /** Claims a month card's daily reward. */
    30107: { card_id: 'uint32' },
    /** Asks for the daily, weekly and monthly packs. */
    30108: {},
    /** Asks for the growth fund. */
    30112: {},
    /** Claims the reward for a level of the growth fund. */
    30114: { fund_id: 'uint32' },
    /** Claims the free daily gift. */
    30115: {},
    /** Asks for the growth gifts on an older server. */
    30116: {},
    /** Asks for the growth gifts on a newer server. */
    30118: {},
    /** Buys a growth gift. */
    30119: { gift_id: 'uint32' },
    /** Asks for the login rewards of the first days. */
    30801: {},
    /** Claims a login reward of the first days. */
    30802: { day: 'uint8' },
    /** Asks for the privileges that the player holds. */
    31001: {},
    /** Buys a privilege with gold. */
    31002: { gift_id: 'int32' },
    /** Reports that the game was shared, or claims the reward for it. */
    31006: { type: 'int8' },
    /** Asks for the state of the city's daily sign-in. */
    19180: { activity_id: 'int32' },
    /** Claims the reward for a day of the city's sign-in. */
    19181: { day: 'int8' },
  },
  receive: {
    19180: {
      status: 'uint8',
      day: 'uint8',
      start_time: 'uint32',
      end_time: 'uint32',
      list: [{ day: 'uint8', status: 'uint8', title: 'string', effect_id: 'int32', items: [goods] }],
    },
    19181: result,
    30101: {
      is_sign: 'uint8',
      acc_cycle: 'uint16',
      acc_days: 'uint8',
      is_crg_award: 'uint8',
      cont_cycle: 'uint16',
      cont_days: 'uint8',
      is_cont_award: 'uint8',
    },
    30102: result,
    30103: result,
    30104: result,
    30105: {
      card_list: [{ card_id: 'uint32', expire: 'uint32', is_award: 'uint8', buy_times: 'uint16', charge: 'uint32' }],
    },
    /** A month card has been bought. */
    30106: result,
    30107: { ...result, card_id: 'uint32' },
    30108: {
      is_reward: 'uint8',
      gift_list: giftList,
      day_cycle: 'uint16',
      day_package_id: 'uint32',
      day_pkg_price: 'uint16',
      day_pkg_old_price: 'uint16',
      week_cycle: 'uint16',
      week_rtime: 'uint32',
      month_cycle: 'uint16',
      month_rtime: 'uint32',
      advance_cycle: 'uint16',
      advance_rtime: 'uint32',
    },
    /** A pack has been bought. */
    30109: giftBought,
    30112: { grade: 'uint8', fund_list: [{ fund_id: 'uint32', is_reach: 'uint8', is_reward: 'uint8' }] },
    /** The growth fund has been bought. */
    30113: result,
    30114: { ...result, fund_id: 'uint32', reward_all: 'uint8' },
    30115: result,
    30116: { end_time: 'uint32', gift_list: giftList, is_test: 'uint8' },
    30118: { gift_list: giftList },
    30119: giftBought,
    30801: { is_new: 'uint8', day: 'uint16', day_list: [{ day: 'uint8' }] },
    30802: { ...result, day: 'uint8' },
    31001: { privilege_list: [privilege] },
    31002: { ...result, ...privilege },
    /** The player has gained a privilege. */
    31003: { privilege_id: 'int32' },
    /** A privilege of the player has run out. */
    31004: { privilege_id: 'int32' },
    31006: { ...result, status: 'uint8' },
  },
});

/** Messages that neither the client nor the local server uses. */
export const welfareUnused = defineTopic({
  send: {
    30117: { gift_id: 'uint32' },
    31005: { type: 'int8' },
    31007: { type: 'int8' },
  },
  receive: {
    30117: giftBought,
  },
});
