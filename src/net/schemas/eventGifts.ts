import { defineTopic } from '../schema';
import { goods, activityHeader as header, result } from './shared';

const amount = { base_id: 'int32', num: 'uint32' } as const;
const bought = { ...result, activity_id: 'int32', charge_id: 'int32', buy_times: 'int16' } as const;

const market = { ...header, good_list: [{ charge_id: 'int32', left_times: 'int16', items: [goods] }] } as const;
const marketSale = { charge_id: 'int32', left_times: 'int16' } as const;

const pack = {
  charge_id: 'int32',
  buy_times: 'int16',
  limit: 'int16',
  price: 'int32',
  origin: 'int32',
  gift_name: 'string',
  items: [goods],
} as const;

const gift = {
  ...header,
  gift_name: 'string',
  hero_base_id: 'int32',
  skid_id: 'int8',
  record_id: 'int64',
  list: [pack],
} as const;

const freeDraw = { left_free_times: 'int16', next_free_time: 'uint32' } as const;
const stages = { cur_stage: 'int32', stage_list: [{ stage: 'int32', status: 'int8', items: [goods] }] } as const;
const recruit = { ...freeDraw, left_up_times: 'int16' } as const;
const drawn = { ...result, times: 'uint8' } as const;
const heroes = [{ base_id: 'int32' }] as const;
const candidate = { base_id: 'int32', status: 'int8', record_id: 'int64' } as const;

const limits = {
  server_limit: 'int32',
  server_left: 'int32',
  personal_limit: 'int32',
  personal_left: 'int32',
  daily_limit: 'int32',
  daily_left: 'int32',
} as const;

const lotteryTask = {
  id: 'int32',
  task_name: 'string',
  value: 'int32',
  target_value: 'int32',
  draw_num: 'int32',
  draw_type: 'int8',
  status: 'int8',
  link: 'int32',
} as const;

const treasureOptions = [
  {
    id: 'int32',
    item_id: 'int32',
    num: 'uint32',
    lev: 'int16',
    layer: 'int32',
    option_left: 'int16',
    option_limit: 'int16',
    selected: 'int8',
  },
] as const;

const floor = {
  layer: 'int32',
  final_id: 'int32',
  option_list: treasureOptions,
  treasure_list: [{ index: 'int8', status: 'int8', item_id: 'int32', num: 'uint32' }],
} as const;

const floorStats = {
  stats_list: [{ item_id: 'int32', num: 'uint32', total: 'int16', cur_num: 'int16', is_final: 'int8' }],
} as const;

const bossTries = { remain_enter_num: 'int16', remain_buy_num: 'int16', cost_num: 'int32' } as const;

/** The activities of the event gift hub. */
export const eventGifts = defineTopic({
  send: {
    /** Asks for the festival market's packs. */
    19031: { activity_id: 'int32' },
    /** Asks for the login goals: rewards for a number of days with a login. */
    19033: { activity_id: 'int32' },
    /** Claims a reward for a number of days with a login. */
    19034: { day: 'int16' },
    /** Asks for the festival's paid gift. */
    19035: { activity_id: 'int32' },
    /** Asks for the state of the limited recruiting. */
    19036: { activity_id: 'int32' },
    /** Recruits heroes in the limited recruiting. */
    19037: { times: 'uint8' },
    /** Claims a stage reward of the limited recruiting. */
    19039: { stage: 'int32' },
    /** Asks for the top-up goals: rewards for the total amount topped up. */
    19040: { activity_id: 'int32' },
    /** Claims the reward for a total top-up of `money`. */
    19042: { activity_id: 'int32', money: 'int32' },
    /** Asks for the packs of the limited shop. */
    19074: {},
    /** Asks for the limited paid gift. */
    19076: { activity_id: 'int32' },
    /** Asks for the state of the new hero's recruiting. */
    19078: {},
    /** Recruits heroes in the new hero's recruiting. */
    19079: { times: 'uint8' },
    /** Claims a stage reward of the new hero's recruiting. */
    19080: { stage: 'int32' },
    /** Asks for the star goals: rewards for the number of stars that a certain hero has. */
    19081: {},
    /** Claims the reward for a star goal. */
    19082: { id: 'int8' },
    /** Asks for the paid gift with a skin. */
    19083: { activity_id: 'int32' },
    /** Asks for the state of the arrow board. */
    19085: { activity_id: 'int32' },
    /** Shoots an arrow at the arrow board. */
    19086: {},
    /** Buys arrows. */
    19087: { buy_num: 'int16' },
    /** Asks for the rebate offer. */
    19088: { activity_id: 'int32' },
    /** Asks for the event's gold shop. */
    19089: { activity_id: 'int32' },
    /** Buys goods in the event's gold shop. */
    19090: { id: 'int32', num: 'int32' },
    /** Asks for the paid gift with a jade. */
    19091: { activity_id: 'int32' },
    /** Asks for the state of the periodic lottery: its periods, prizes and tasks. */
    19170: { activity_id: 'int32' },
    /** Claims the lottery number that a task has earned. */
    19171: { loop: 'uint8', id: 'int32' },
    /** Claims all prizes won in the periodic lottery. */
    19172: {},
    /** Asks for the state of the floor treasure. */
    19221: { activity_id: 'int32' },
    /** Asks for the layout of the current floor of the floor treasure. */
    19222: {},
    /** Chooses the final treasure of a floor. */
    19223: { id: 'int32' },
    /** Digs up a cell of the current floor. */
    19224: { index: 'int8' },
    /** Goes down to the next floor of the floor treasure. */
    19225: {},
    /** Asks for the rewards on a range of floors. */
    19226: { layer_lower: 'int32', layer_upper: 'int32' },
    /** Buys spades for the floor treasure. */
    19227: { num: 'int16' },
    /** Asks what the player has dug up so far. */
    19228: {},
    /** Asks for the prices of spades. */
    19232: {},
    /** Asks for the packs of the limited-time market. */
    19301: { activity_id: 'int32' },
    /** Asks for the state of the event boss: tries, score and reward. */
    19313: {},
    /** Attacks the event boss. */
    19314: {},
    /** Buys a try at the event boss. */
    19315: {},
    /** Asks for the goods in the event boss's shop. */
    19316: {},
    /** Buys goods in the event boss's shop. */
    19317: { shop_id: 'int32', num: 'int32' },
    /** Asks for the spending goals: rewards for the total gold spent. */
    19325: { activity_id: 'int32' },
    /** Claims a reward for gold spent. */
    19327: { activity_id: 'int32', cost: 'int32' },
    /** Asks for the state of the event with draws for a hero that the player chooses. */
    19340: {},
    /** Recruits heroes in the event with a chosen hero. */
    19341: { times: 'uint8' },
    /** Chooses the hero who can be won in the event. */
    19342: { base_id: 'int32' },
    /** Claims a stage reward of the event with a chosen hero. */
    19343: { stage: 'int32' },
    /** Asks for the recruiting goals: rewards for recruiting heroes. */
    19370: { activity_id: 'int32' },
    /** Claims a reward for recruiting heroes. */
    19371: { target: 'int16' },
    /** Asks for the state of the event with draws for an artifact that the player chooses. */
    19380: { activity_id: 'int32' },
    /** Chooses the artifact that can be won in the event. */
    19381: { base_id: 'int32' },
    /** Draws artifacts in the event with a chosen artifact. */
    19382: { times: 'uint8' },
    /** Claims a stage reward of the event with a chosen artifact. */
    19383: { stage: 'int32' },
    /** Tells the server that the player has seen the artifact draw, so that its red dot goes out. */
    19385: {},
    /** Asks for the packs whose contents the player chooses. */
    19401: { activity_id: 'int32' },
    /** Claims the free custom pack. The player chooses the contents of a custom pack. */
    19403: {},
    /** Saves the player's choice of a pack's contents. */
    19404: { charge_id: 'int32', gird_list: [{ index: 'int16', select_id: 'int32' }] },
  },
  receive: {
    19031: market,
    /** The player has bought packs of the festival market. */
    19032: marketSale,
    19033: { ...header, list: [{ day: 'int16', status: 'int8', items: [goods] }] },
    19034: { ...result, day: 'int16' },
    19035: gift,
    19036: { ...header, ...recruit, ...stages, record_id: 'int64', hero_ids: heroes },
    19037: { ...drawn, ...recruit, ...stages, hero_list: heroes },
    /** The festival's paid gift has been bought. */
    19038: bought,
    19039: { ...result, ...stages },
    19040: { ...header, acc_charge: 'int32', acc_list: [{ money: 'int32', status: 'int8', items: [goods] }] },
    /** The player has topped up more, which counts towards the top-up goals. */
    19041: { activity_id: 'int32', acc_charge: 'int32' },
    19042: { ...result, activity_id: 'int32', money: 'int32' },
    19074: { ...header, slogan: 'string', list: [pack] },
    /** A pack of the limited shop has been bought. */
    19075: bought,
    19076: gift,
    /** The limited paid gift has been bought. */
    19077: bought,
    19078: { ...header, ...recruit, ...stages, record_id: 'int64', gold_times: 'int16', max_gold_times: 'int16' },
    19079: { ...drawn, ...recruit, ...stages, gold_times: 'int16' },
    19080: { ...result, ...stages },
    19081: {
      ...header,
      hero_base_id: 'int32',
      list: [{ id: 'int8', star: 'int8', status: 'int8', items: [goods] }],
    },
    19082: { ...result, id: 'int8' },
    19083: gift,
    /** The paid gift with a skin has been bought. */
    19084: bought,
    19085: {
      ...header,
      record_id: 'int64',
      total: 'int16',
      max: 'int16',
      turntable_items: [{ index: 'int8', status: 'int8', ...amount, icon_id: 'int32' }],
    },
    19086: { ...result, unique_id: 'int32', total: 'int16', index: 'int8' },
    19087: result,
    19088: { ...header, left_gold: 'int32', percent: 'int8', month_flag: 'int8', week_flag: 'int8' },
    19089: {
      ...header,
      point: 'int32',
      list: [{ id: 'int32', title: 'string', consume_list: [amount], exchange_list: [amount], ...limits }],
    },
    19090: result,
    19091: gift,
    /** The paid gift with a jade has been bought. */
    19092: bought,
    19170: {
      ...header,
      cur_loop: 'uint8',
      list: [
        {
          loop: 'uint8',
          end_name: 'string',
          draw_list: [{ draw_type: 'int8', draw_num: 'int32', award_list: [amount] }],
          task_list: [lotteryTask],
        },
      ],
    },
    19171: result,
    19172: result,
    /** Tasks of the periodic lottery have progressed. */
    19173: { list: [{ loop: 'uint8', task_list: [lotteryTask] }] },
    19221: {
      ...header,
      ...floor,
      layer_lower: 'int32',
      layer_upper: 'int32',
      can_enter_next: 'int8',
      cur_layer_times: 'int16',
    },
    19222: floor,
    19223: { ...result, id: 'int32', option_list: treasureOptions },
    19224: { ...result, index: 'int8', item_id: 'int32', num: 'uint32', can_enter_next: 'int8' },
    19225: { ...result, nex_layer: 'int32' },
    19226: floorStats,
    19227: result,
    19228: floorStats,
    19232: {
      item_id: 'int32',
      limit: 'int16',
      buy_times: 'int16',
      consume_list: [{ times: 'int16', consume_num: 'int32' }],
    },
    19301: market,
    /** The player has bought packs of the limited-time market. */
    19302: marketSale,
    19313: {
      activity_id: 'int32',
      entrance: 'int8',
      activity_status: 'int8',
      end_time: 'uint32',
      score: 'int32',
      ...bossTries,
      fight_max_num: 'int16',
      boss_show_id: 'int32',
      award: [amount],
      desc: 'string',
    },
    19314: { ...result, all_dmg: 'int64' },
    19315: { ...result, ...bossTries },
    19316: {
      end_time: 'uint32',
      buy_list: [
        {
          shop_id: 'int32',
          gain_bid: 'int32',
          gain_num: 'uint32',
          cost_num: 'int32',
          limit_num: 'int32',
          had_num: 'int32',
          is_value: 'int8',
          buy_lev: 'int16',
        },
      ],
    },
    19317: { ...result, shop_id: 'int32', num: 'int32' },
    /** The player's score at the event boss has changed. */
    19318: { score: 'int32' },
    /**
     * The boxes that the player can win by bringing down the event boss's life. They come just before the result of the
     * fight.
     */
    19319: { show_award: [{ hp_stage: 'int16', box_icon: 'string' }] },
    19325: { ...header, total: 'uint32', acc_list: [{ cost: 'int32', status: 'int8', items: [goods] }] },
    /** The player has spent more gold, which counts towards the spending goals. */
    19326: { activity_id: 'int32', total: 'uint32' },
    19327: { ...result, activity_id: 'int32', cost: 'int32' },
    19340: { ...header, ...recruit, ...stages, up_list: [candidate] },
    19341: { ...drawn, ...recruit, hero_list: heroes },
    19342: { ...result, base_id: 'int32' },
    19343: result,
    /** The stage rewards of the event with a chosen hero have changed. */
    19344: stages,
    19370: {
      ...header,
      tips: 'string',
      task_list: [{ task_name: 'string', target: 'int16', progress: 'int32', status: 'int8', award: [goods] }],
    },
    19371: { ...result, target: 'int16' },
    19380: {
      ...header,
      ...freeDraw,
      ...stages,
      left_artifact_times: 'int16',
      red_point: 'int8',
      artifact_list: [candidate],
    },
    19381: { ...result, base_id: 'int32' },
    19382: { ...drawn, ...freeDraw, left_artifact_times: 'int16', item_list: [amount] },
    19383: result,
    /** The stage rewards of the event with a chosen artifact have changed. */
    19384: stages,
    19385: result,
    19401: {
      ...header,
      tips: 'string',
      gift_list: [
        {
          charge_id: 'int32',
          name: 'string',
          buy_times: 'int16',
          limit: 'int16',
          fix_list: [goods],
          gird_list: [{ index: 'int16', select_id: 'int32', option_list: [{ id: 'int32', ...goods }] }],
        },
      ],
    },
    /** A pack with chosen contents has been bought. */
    19402: { charge_id: 'int32', buy_times: 'int16' },
    19403: result,
    19404: result,
  },
});
