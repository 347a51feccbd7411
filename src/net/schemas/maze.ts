import { defineTopic } from '../schema';
import { hero, look, place, result } from './shared';

const amount = { base_id: 'int32', num: 'int32' } as const;
const counted = { id: 'int32', num: 'int32' } as const;

const mazeEvent = {
  event_id: 'int32',
  index: 'int16',
  status: 'int8',
  fc: 'uint32',
  relic_list: [{ index: 'int8', ...counted, selected: 'int8' }],
} as const;

const foe = {
  ...result,
  index: 'int16',
  role_id: 'int64',
  role_name: 'string',
  role_fc: 'uint32',
  role_lev: 'int16',
  role_looks: [look],
  enemy_hero_list: [{ ...hero, hp: 'uint32', hp_max: 'uint32' }],
} as const;

const claimMark = { exp: 'int32', is_reward: 'uint8', is_adv_reward: 'uint8' } as const;

const gridCell = { index: 'int16', event_type: 'int8', status: 'int8' } as const;

const gridCounters = {
  trigrams_num: 'int32',
  eyes_num: 'int32',
  gualing_num: 'int32',
  trigrams_money: 'uint32',
  had_trigrams_num: 'int16',
} as const;

/** The maze and the eight-gate grid. */
export const maze = defineTopic({
  send: {
    /** Asks for the state of the maze: its layer, events, relics and rented heroes. */
    20201: {},
    /** Chooses what to do at an event of the maze. */
    20202: { index: 'int16', op_type: 'int8', arg_list: [{ arg: 'int32' }] },
    /** Enters the next layer of the maze. */
    20204: { is_diff: 'int8' },
    /** Carries out the event of the maze that the player has chosen. */
    20205: { index: 'int16' },
    /** Asks for the heroes of a guard in the maze. */
    20206: { index: 'int16' },
    /**
     * Accepts the result of a lost fight in the maze, so that both sides keep the wounds that they got in it. Without
     * this, both get back the life that they had before the fight.
     */
    20207: { index: 'int16' },
    /** Asks for the heroes for rent in a tavern of the maze. */
    20210: { index: 'int8' },
    /** Takes a relic in the maze. */
    20212: { index: 'int8', relic_index: 'int8' },
    /** Asks for a maze shop's goods. */
    20213: { index: 'int8' },
    /** Buys goods in a maze shop. */
    20214: { index: 'int8', shop_id: 'int32', num: 'int32' },
    /** Accepts the help of a herb or a healer in the maze, or declines it. */
    20215: { index: 'int16', use: 'int8' },
    /** Saves the positions of the heroes that the player has rented in the maze. */
    20216: { embattle_rent_list: [place] },
    /** Asks how much life the heroes in the maze have left. */
    20217: {},
    /** Heals all heroes in the maze with a potion. */
    20218: {},
    /** Claims the chest of a maze layer. */
    20219: {},
    /** Asks whether the player has entered the maze. */
    20220: {},
    /** Asks for the state of the maze's reward pass. */
    20230: {},
    /** Claims a reward of the maze's pass. */
    20232: { exp: 'int32' },
    /** Asks for the state of the eight gates: the layer, its cells and the counters. */
    20601: {},
    /** Chooses the difficulty of the eight gates. */
    20603: { diff: 'uint8' },
    /** Chooses the reward of an eight-gates layer. */
    20604: { select_award: 'uint8' },
    /** Opens a cell of the eight gates, or does what the cell offers. */
    20605: { index: 'int16', op_type: 'int8' },
    /** Reveals all cells of an eight-gates layer. */
    20607: {},
    /** Asks for the guard of a cell of the eight gates. */
    20608: { index: 'int16' },
    /**
     * Fills the current layer of the eight gates with new cells. This is also possible after the last layer has been
     * finished.
     */
    20609: { reset_type: 'int8' },
    /** Asks for the ranking of the eight gates. */
    20610: {},
    /** Asks for the rank rewards of the eight gates. */
    20611: {},
    /** Asks for the goods in the shop of the eight gates. */
    20612: {},
    /** Buys goods in the shop of the eight gates. */
    20613: { shop_id: 'int32', num: 'int32' },
    /** Asks for the attributes that the heroes gain from the plates collected in the eight gates. */
    20614: {},
    /** Asks whether the player has finished the eight gates. The server answers only if so. */
    20615: {},
    /** Turns a hero into a different one at random. Only a few heroes can be swapped like this. */
    30310: { id: 'int32' },
  },
  receive: {
    20201: {
      ...result,
      layer: 'int8',
      reset_time: 'uint32',
      is_activity_open: 'int8',
      open_diff: 'int8',
      is_diff: 'int8',
      boos_reward: [{ status: 'int8', item_list: [counted] }],
      event_list: [mazeEvent],
      relic_list: [counted],
      rent_list: [hero],
    },
    20202: result,
    20204: result,
    20205: result,
    20206: foe,
    20207: result,
    /** Events of the maze have changed. */
    20208: { event_list: [mazeEvent] },
    /** The player's relics in the maze have changed. */
    20209: { relic_list: [counted] },
    20210: { ...result, index: 'int8', hero_list: [hero] },
    /** The heroes that the player has rented in the maze have changed. */
    20211: { rent_list: [hero] },
    20212: result,
    20213: {
      ...result,
      goods_list: [
        {
          shop_id: 'int32',
          left_num: 'int32',
          item_id: 'int32',
          item_num: 'int32',
          consume_id: 'int32',
          consume_num: 'int32',
          discount: 'int8',
        },
      ],
    },
    20214: result,
    20215: result,
    20216: result,
    20217: { hp_list: [{ role_id: 'int64', id: 'int32', hp: 'int16' }] },
    20218: result,
    20219: result,
    20220: { is_pass: 'int8' },
    20230: {
      id: 'int32',
      is_adv: 'uint8',
      end_time: 'uint32',
      status: 'uint8',
      exp: 'int32',
      count_award: [claimMark],
    },
    /** The list of rewards that the player has claimed from the maze's pass has changed. */
    20231: { exp_award: [claimMark] },
    20232: result,
    20601: {
      ...result,
      ...gridCounters,
      end_time: 'uint32',
      layer: 'int16',
      is_activity_open: 'int8',
      is_set_mod: 'int8',
      is_set_award: 'int8',
      diff: 'uint8',
      max_galing_num: 'int32',
      reset_diff_cost: 'int32',
      next_layer: 'int16',
      cur_box_award: 'int32',
      next_box_award: 'int32',
      layer_trigrams_num: 'int16',
      reset_layer_bid: 'int32',
      reset_layer_num: 'int32',
      award_type: [{ type: 'uint8', ...amount }],
      next_award_list: [amount],
      event_list: [gridCell],
    },
    /** The counters of the eight gates have changed. */
    20602: gridCounters,
    20603: { ...result, diff: 'uint8' },
    20604: result,
    20605: { ...result, index: 'int16', op_type: 'int8' },
    /** Cells of the eight gates have changed. */
    20606: { event_list: [gridCell] },
    20607: result,
    20608: { ...foe, award_list: [amount] },
    20609: result,
    20610: {
      ...result,
      my_rank: 'int16',
      my_layer: 'int16',
      rank_list: [
        { rank: 'int16', name: 'string', layer: 'int16', zone_id: 'int32', id: 'int64', lev: 'int16', looks: [look] },
      ],
    },
    20611: { ...result, my_rank: 'int16', rank_list: [{ rank_min: 'int16', rank_max: 'int16', award_list: [amount] }] },
    20612: {
      end_time: 'uint32',
      status: 'int8',
      buy_list: [
        {
          shop_id: 'int32',
          cost_bid: 'int32',
          cost_num: 'int32',
          gain_bid: 'int32',
          gain_num: 'int32',
          min_lev: 'int16',
          buy_layer: 'int16',
          limit_num: 'int32',
          limit_type: 'int8',
          had_num: 'int32',
        },
      ],
    },
    20613: { ...result, shop_id: 'int32', num: 'int32' },
    20614: {
      ...result,
      base_attr: [{ desc: 'string' }],
      ext_attr: [{ key: 'int32', desc: 'string' }],
      trigrams_num: 'int32',
    },
    20615: { is_finish: 'int8' },
    30310: { ...result, new_base_id: 'int32' },
  },
});

/** Messages that neither the client nor the local server uses. */
export const mazeUnused = defineTopic({
  send: {
    20203: { index: 'int16' },
  },
  receive: {},
});
