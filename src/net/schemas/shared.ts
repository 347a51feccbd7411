/** How a request went: `res` 0 is a refusal and `msg` says why. */
export const result = { res: 'uint8', msg: 'string' } as const;

/** `result` for the features whose `res` is signed. */
export const signedResult = { res: 'int8', msg: 'string' } as const;

/** The server that a player belongs to. */
export const origin = { platform: 'string', zone_id: 'uint32' } as const;

/** One entry of a player's appearance. */
export const look = { key: 'int32', val: 'int32', str: 'string' } as const;

/** An extra attribute of an item. */
export const exAttr = { type: 'int16', target: 'int32', value: 'int32', desc: 'string' } as const;

/** A hero on a position of a formation. */
export const place = { pos: 'int8', id: 'int32' } as const;

export const bagItem = {
  id: 'int32',
  pos: 'int16',
  base_id: 'int32',
  bind: 'int8',
  quantity: 'int32',
  lev: 'int16',
  color: 'int8',
  exattr: [exAttr],
} as const;

/** An item that a hero wears. */
export const wornItem = { id: 'int32', base_id: 'int32', pos: 'uint8', exattr: [exAttr] } as const;

/** An item that a hero wears, with that hero. */
export const wornByHero = { ...wornItem, hero_id: 'int32', hero_name: 'string' } as const;

/** The basic facts about a hero. `fc` is its fighting power. */
const heroFacts = {
  id: 'int32',
  base_id: 'int32',
  realm: 'uint8',
  career: 'uint8',
  name: 'string',
  lev: 'int16',
  stage: 'uint8',
  star: 'uint8',
  fc: 'uint32',
} as const;

/** The basic facts about a hero, with its remaining life. */
export const woundedHero = { ...heroFacts, hp: 'uint32', hp_max: 'uint32' } as const;

/** A hero with all that it wears, as other players see it. */
export const hero = {
  ...heroFacts,
  attr_list: [{ key: 'int16', value: 'int32' }],
  eqm_list: [wornItem],
  weapon_list: [wornItem],
  jinnang_list: [wornItem],
  seal_list: [wornItem],
  skin_id: 'int8',
  wake_lev: 'uint8',
  jade_list: [wornItem],
  horse_list: [wornItem],
  dragon_vein_status: 'uint8',
  dragon_weapon_lev: 'uint16',
  dragon_eqm_list: [wornItem],
  dragon_slot: 'uint8',
  tactics_list: [{ pos: 'uint8', base_id: 'int32' }],
  dragon_seal_list: [{ pos: 'uint8', dragon_seal_lev: 'uint16', dragon_destiny_lev: 'uint16' }],
} as const;

/** An item and its quantity, in a list of rewards. */
export const goods = { base_id: 'int32', quantity: 'uint32' } as const;

/** The state of a reward pass with levels. */
export const levelledPass = {
  id: 'int32',
  is_adv: 'uint8',
  start_time: 'uint32',
  end_time: 'uint32',
  is_reward_week: 'uint8',
  lev: 'int16',
  exp: 'int32',
  status: 'uint8',
  week_end_time: 'uint32',
  lev_award_list: [{ lev: 'int16', exp: 'int32', all_exp: 'int32', award: [goods], award2: [goods] }],
} as const;

/** Which rewards of a pass level have been claimed. */
export const passMark = { lev: 'int16', is_reward: 'uint8', is_adv_reward: 'uint8' } as const;

export const passTask = { id: 'int32', value: 'int32', target_value: 'int32', status: 'uint8' } as const;

/** The first fields of an activity's own reply. */
export const activityHeader = {
  activity_id: 'int32',
  unique_id: 'int32',
  entrance: 'int8',
  status: 'int8',
  start_time: 'uint32',
  end_time: 'uint32',
} as const;
