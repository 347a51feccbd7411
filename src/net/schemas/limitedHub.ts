import { defineTopic } from '../schema';
import { activityHeader, goods, result } from './shared';

const amount = { base_id: 'int32', num: 'uint32' } as const;
const bought = { shop_id: 'int32', num: 'int32' } as const;
const claimedTask = { task_id: 'int32' } as const;
const taskClaim = { ...result, activity_id: 'int32', ...claimedTask } as const;
const dayReward = { day: 'int8', status: 'uint8', items: [goods] } as const;

const count = { times: 'int32', list: [{ times: 'int32', status: 'uint8', items: [goods] }] } as const;
const contest = { ...activityHeader, ...count } as const;
const contestPush = { activity_id: 'int32', ...count } as const;
const contestClaim = { ...result, activity_id: 'int32', times: 'int32' } as const;

const free = { left_free_times: 'uint8', next_free_time: 'uint32' } as const;
const boxes = { cur_stage: 'int32', stage_list: [{ stage: 'int32', status: 'uint8', items: [goods] }] } as const;
const boxClaim = { ...result, ...boxes } as const;
/** A draw with free draws and boxes. `remain_draw_num` is how often the player can still draw for gold today. */
const boxDraw = { ...free, ...boxes, remain_draw_num: 'int16' } as const;
const heroDraw = { ...free, wish_item_bid: 'int32', remain_stage: 'int16', remain_gold_draw_num: 'int16' } as const;
const artifactDraw = { ...free, ...boxes, left_artifact_times: 'int16' } as const;

/** The limited-time hub. */
export const limitedHub = defineTopic({
  send: {
    /** Asks for the level gifts, and how many of each are left. */
    19011: {},
    /** Claims a level gift. */
    19012: { lev: 'int16' },
    /** Asks for the levy event's tasks. */
    19021: { activity_id: 'int32' },
    /** Claims the reward for a task of the levy event. */
    19023: { activity_id: 'int32', task_id: 'int32' },
    /** Asks for an exchange shop, and for what the player has bought there. */
    19024: { activity_id: 'int32' },
    /** Exchanges goods in an exchange shop. */
    19025: { activity_id: 'int32', shop_id: 'int32', num: 'int32' },
    /** Asks which packs of the snap-up sale the player has bought. */
    19026: { activity_id: 'int32' },
    /** Asks for the limited-time top-up tasks. */
    19028: { activity_id: 'int32' },
    /** Claims the reward for a limited-time top-up task. */
    19030: { activity_id: 'int32', task_id: 'int32' },
    /** Asks for the state of the quick-idling contest. */
    19043: { activity_id: 'int32' },
    /** Claims the reward for a milestone of the quick-idling contest. */
    19045: { activity_id: 'int32', times: 'int32' },
    /** Asks for the state of the dispatch contest. */
    19046: { activity_id: 'int32' },
    /** Claims the reward for a milestone of the dispatch contest. */
    19048: { activity_id: 'int32', times: 'int32' },
    /** Asks for the state of the expedition contest. */
    19049: { activity_id: 'int32' },
    /** Claims the reward for a milestone of the expedition contest. */
    19051: { activity_id: 'int32', times: 'int32' },
    /** Asks for the state of the tomb-cell contest. */
    19068: { activity_id: 'int32' },
    /** Claims the reward for a milestone of the tomb-cell contest. */
    19070: { activity_id: 'int32', times: 'int32' },
    /** Asks for the state of the limited artifact draw. */
    19071: { activity_id: 'int32' },
    /** Draws artifacts in the limited artifact draw. */
    19072: { times: 'uint8' },
    /** Claims a box of the limited artifact draw. */
    19073: { stage: 'int32' },
    /** Asks for the goods in the help shop. */
    19096: { activity_id: 'int32' },
    /** Buys goods in the help shop. */
    19097: { id: 'int32', num: 'int32' },
    /** Tells the server that the player has visited the help shop, which earns today's help points. */
    19098: {},
    /** Asks for the rewards for top-ups on successive days. */
    19101: {},
    /** Claims a reward for top-ups on successive days. */
    19103: { id: 'int32' },
    /**
     * Asks for the top-up rewards: one for each day with a top-up, and the target rewards for a number of such days.
     */
    19150: {},
    /** Claims the reward for a day with a top-up. */
    19151: { day: 'int8' },
    /** Claims a target reward for a number of days with a top-up. */
    19152: { day: 'int8' },
    /** Asks for the state of the jade draw. */
    19305: {},
    /** Asks for the groups of jades that the player can wish for. */
    19306: {},
    /** Wishes for one jade from each group. */
    19307: { wish_show_list: [{ lib_id: 'int32', base_id: 'int32' }] },
    /** Draws a jade. */
    19308: { times: 'uint8' },
    /** Claims a box of the jade draw. */
    19309: { stage: 'int32' },
    /** Tells the server that the player has seen the jade wishes, so that their red dot goes out. */
    19310: {},
    /** Asks for the tasks that reward the player's total of top-ups. */
    19329: {},
    /** Claims a reward for the player's total of top-ups. */
    19331: { task_id: 'int32' },
    /** Asks for the skins on sale. */
    19336: {},
    /** Asks for the offer of a skin. */
    20305: {},
    /** Asks for the state of the point recruiting. */
    30607: {},
    /** Wishes for a hero in the point recruiting. */
    30608: { base_id: 'int32' },
    /** Recruits heroes in the point recruiting. */
    30609: { times: 'uint8' },
    /** Tells the server that the player has seen the hero wishes, so that their red dot goes out. */
    30610: {},
    /** Asks for the state of the horse draw. */
    30611: {},
    /** Draws a horse. */
    30612: { times: 'uint8' },
    /** Claims a box of the horse draw. */
    30613: { stage: 'int32' },
    /** Asks for the weekend's gifts. */
    31501: {},
    /** Claims a weekend gift. */
    31502: { id: 'int32' },
  },
  receive: {
    19011: { ...activityHeader, list: [{ lev: 'int16', status: 'uint8', left: 'int32' }] },
    19012: { ...result, lev: 'int16' },
    31501: {
      status: 'int8',
      start_time: 'uint32',
      end_time: 'uint32',
      gift_list: [{ id: 'int32', day: 'uint8', status: 'uint8', item_list: [amount] }],
    },
    31502: { ...result, id: 'int32' },
    19021: { ...activityHeader, tax_times: 'int32', task_list: [claimedTask] },
    /** The number of levies during the levy event has changed. */
    19022: { activity_id: 'int32', tax_times: 'int32' },
    19023: taskClaim,
    19043: contest,
    /** The quick-idling contest has progressed. */
    19044: contestPush,
    19045: contestClaim,
    19046: contest,
    /** The dispatch contest has progressed. */
    19047: contestPush,
    19048: contestClaim,
    19049: contest,
    /** The expedition contest has progressed. */
    19050: contestPush,
    19051: contestClaim,
    19068: contest,
    /** The tomb-cell contest has progressed. */
    19069: contestPush,
    19070: contestClaim,
    19028: { ...activityHeader, acc_charge: 'int32', task_list: [claimedTask] },
    /** The player has topped up more, which counts towards the limited-time top-up tasks. */
    19029: { activity_id: 'int32', acc_charge: 'int32' },
    19030: taskClaim,
    19101: { cycle: 'int16', days: 'int16', reward_his: [{ id: 'int32' }] },
    /** The player has topped up on one more day. */
    19102: { days: 'int16' },
    19103: { ...result, id: 'int32' },
    19329: {
      ...activityHeader,
      total: 'int32',
      acc_list: [{ task_id: 'int32', cost: 'int32', status: 'uint8', items: [goods] }],
    },
    /** The player's total of top-ups has grown. */
    19330: { total: 'int32' },
    19331: { ...result, ...claimedTask },
    19150: { ...activityHeader, day: 'int16', is_charge: 'uint8', list: [dayReward], tar_list: [dayReward] },
    19151: { ...result, day: 'int8' },
    19152: { ...result, day: 'int8' },
    19024: { ...activityHeader, item_num: 'uint32', buy_list: [bought] },
    19025: { ...result, activity_id: 'int32', ...bought, item_num: 'uint32' },
    19026: { ...activityHeader, buy_list: [bought] },
    /** The player has bought a pack of the snap-up sale. */
    19027: { activity_id: 'int32', ...bought },
    19096: {
      ...activityHeader,
      is_show_icon: 'uint8',
      is_get_today: 'uint8',
      point: 'uint32',
      list: [
        {
          id: 'int32',
          title: 'string',
          server_limit: 'int32',
          server_left: 'int32',
          personal_limit: 'int32',
          personal_left: 'int32',
          daily_limit: 'int32',
          daily_left: 'int32',
          consume_list: [amount],
          exchange_list: [amount],
        },
      ],
    },
    19097: result,
    19336: {
      ...result,
      skin_list: [
        {
          id: 'int32',
          sort: 'int16',
          gift_id: 'int32',
          gift_name: 'string',
          price: 'int32',
          realm: 'uint8',
          resource: 'string',
          items: [goods],
          /** 1 while the skin can be bought. */
          is_buy: 'uint8',
          has_hero: 'uint8',
        },
      ],
    },
    20305: {
      ...result,
      is_open: 'uint8',
      is_charge: 'uint8',
      end_time: 'uint32',
      record_id: 'int64',
      charge_id: 'int32',
      item_list: [{ item_id: 'int32', item_num: 'uint32' }],
    },
    19071: { ...activityHeader, ...artifactDraw, record_id: 'int64' },
    19072: { ...result, ...artifactDraw, item_list: [amount] },
    19073: boxClaim,
    30607: {
      ...activityHeader,
      ...heroDraw,
      first_red_status: 'uint8',
      wish_show_list: [{ ...amount, had_times: 'int16', limit_times: 'int16' }],
    },
    30608: { ...result, base_id: 'int32' },
    30609: { ...result, ...heroDraw, had_times: 'int16' },
    30610: result,
    30611: { ...activityHeader, ...boxDraw, up_list: [{ up_item_bid: 'int32' }] },
    30612: { ...result, ...boxDraw },
    30613: boxClaim,
    19305: { ...activityHeader, ...boxDraw, first_red_status: 'uint8', wish_list: [{ base_id: 'int32' }] },
    19306: {
      wish_show_list: [{ lib_id: 'int32', lib_name: 'string', items: [{ base_id: 'int32', is_wish: 'uint8' }] }],
    },
    19307: result,
    19308: { ...result, ...boxDraw },
    19309: boxClaim,
    19310: { first_red_status: 'uint8' },
  },
});
