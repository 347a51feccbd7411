import { defineTopic } from '../schema';
import { result, woundedHero } from './shared';

const tombHero = { ...woundedHero, skin_id: 'int8', wake_lev: 'uint8' } as const;

const tombCell = {
  id: 'int8',
  is_open: 'int8',
  eid: 'int32',
  is_fin: 'int32',
  etype: 'int32',
  icon: 'int32',
  auto_open: 'int8',
  unit_id: 'int32',
} as const;

const tombWare = {
  aid: 'int32',
  is_sell: 'int8',
  loss_item: 'int32',
  loss_num: 'int32',
  gain_item: 'int32',
  gain_num: 'int32',
  discount: 'int16',
  ori_price: 'int32',
} as const;

/** The imperial tomb. */
export const tomb = defineTopic({
  send: {
    /** Asks for the state of the imperial tomb: its layer, cells and supplies. */
    11060: { sign: 'uint8' },
    /** Asks for the goods in the tomb's treasury. */
    11061: {},
    /** Buys goods from the tomb's treasury. */
    11062: { aid: 'int32' },
    /** Opens a cell of the tomb. */
    11063: { grid_id: 'int8' },
    /** Enters the tomb with the chosen heroes. */
    11065: { list: [{ id: 'int32' }] },
    /** Fights the guard of a cell of the tomb. */
    11066: { grid_id: 'int8', hero_id: 'int32', is_skip: 'int8' },
    /** Asks for the goods of a merchant in the tomb. */
    11067: { grid_id: 'int8' },
    /** Buys goods from a merchant in the tomb. */
    11068: { id: 'int32', grid_id: 'int8' },
    /** Asks for the next question of a quiz in the tomb. */
    11069: { grid_id: 'int8' },
    /** Answers a question of a quiz in the tomb. */
    11070: { grid_id: 'int8', answer: 'int8' },
    /** Asks for the choices at an encounter in the tomb. */
    11072: { grid_id: 'int8' },
    /** Makes a choice at an encounter in the tomb. */
    11073: { grid_id: 'int8', index: 'int8' },
    /** Plays a round of morra (rock, paper, scissors) for a stake in the tomb. */
    11074: { grid_id: 'int8', bet: 'int8', guess: 'int8' },
    /** Chooses the hero that fights next in the tomb. */
    11075: { hero_id: 'int32' },
    /** Asks for the guard of a cell of the tomb. */
    11077: { grid_id: 'int8' },
    /** Gives a hero in the tomb a life potion. */
    11078: { hero_id: 'int32' },
    /** Defeats a guard in the tomb with a soul potion, without a fight. */
    11079: { grid_id: 'int8' },
    /** Buys soul potions, which defeat guards in the tomb. */
    11080: { num: 'int16' },
    /** Calls a merchant in the tomb with a token. */
    11082: {},
    /** Buys goods from the merchant whom the player has called with a token. */
    11083: { id: 'int32' },
    /** Claims the reward for `num` guards defeated in the tomb. */
    11084: { num: 'int8' },
    /** Chooses whether fights in the tomb are skipped. */
    11089: { is_skip: 'int8' },
    /** Asks for the prizes of a wheel of fortune in the tomb. */
    11091: { grid_id: 'int8' },
    /** Spins a wheel of fortune in the tomb. */
    11092: { grid_id: 'int8' },
  },
  receive: {
    11060: {
      sign: 'uint8',
      end_time: 'uint32',
      cur_layer: 'uint16',
      grid_list: [tombCell],
      kill_num: 'uint16',
      kill_process_list: [{ num: 'int16', status: 'int8' }],
      life_potion: 'uint16',
      soul_potion: 'uint16',
      call_shop: 'uint16',
      left_life_potion: 'uint16',
      left_soul_potion: 'uint16',
      buff_list: [{ buff_id: 'int32', num: 'int16' }],
      hero_list: [tombHero],
      select_hero_id: 'int32',
      is_skip: 'int8',
      status: 'int8',
    },
    11061: { list: [tombWare] },
    11062: { ...result, aid: 'int32' },
    11063: { ...result, grid_id: 'int8' },
    /** Cells of the tomb have changed. */
    11064: { grid_list: [tombCell] },
    11065: result,
    11066: { ...result, grid_id: 'int8' },
    11067: { grid_id: 'int8', list: [tombWare] },
    11068: { ...result, id: 'int32' },
    11069: {
      grid_id: 'int8',
      eid: 'int32',
      index: 'int8',
      correct: 'int8',
      desc: 'string',
      option1: 'string',
      option2: 'string',
      option3: 'string',
      option4: 'string',
      rule: 'string',
    },
    11070: { ...result, answer: 'int8', real_answer: 'int8' },
    11072: { grid_id: 'int8', list: [{ index: 'int8', desc: 'string', talk: 'string', loss: 'int32' }] },
    11073: result,
    11074: { ...result, bet: 'int8', guess: 'int8', tar_guess: 'int8' },
    11075: { ...result, hero_id: 'int32' },
    /** The heroes in the tomb have changed. */
    11076: { hero_list: [tombHero], select_hero_id: 'int32' },
    11077: { grid_id: 'int8', hero_list: [tombHero] },
    11078: { ...result, hero_id: 'int32' },
    11079: { ...result, grid_id: 'int8' },
    11080: result,
    /** Everything that the player has won since entering the tomb. */
    11081: { list: [{ base_id: 'int32', num: 'int32' }] },
    11082: { ...result, num: 'int32', list: [tombWare] },
    11083: { ...result, id: 'int32' },
    11084: result,
    /** The number of guards defeated in the tomb has grown. */
    11085: { kill_process_list: [{ num: 'int16', status: 'int8' }], kill_num: 'uint16' },
    /** The supplies for the tomb have changed. */
    11086: {
      life_potion: 'uint16',
      soul_potion: 'uint16',
      call_shop: 'uint16',
      left_life_potion: 'uint16',
      left_soul_potion: 'uint16',
    },
    /** The buffs of the heroes in the tomb have changed. */
    11087: { buff_list: [{ buff_id: 'int32', num: 'int16' }] },
    /** What the player has just found or gained in the tomb, as a tip. */
    11088: { msg: 'string' },
    11089: result,
    /** The reply of somebody whom the player has met in the tomb. */
    11090: { msg: 'string' },
    11091: { grid_id: 'int8', eid: 'int32', lottery_list: [{ pos: 'int8', item_bid: 'int32', num: 'int32' }] },
    11092: { ...result, gain_pos: 'int32' },
  },
});
