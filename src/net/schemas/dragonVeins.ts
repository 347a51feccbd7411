import { defineTopic } from '../schema';
import { signedResult } from './shared';

export const dragonVeins = defineTopic({
  send: {
    /** Asks for the state of the dragon vein. */
    12601: {},
    /** Activates the dragon vein. */
    12604: {},
    /** Raises the dragon vein by one level. */
    12605: {},
    /** Puts a hero into a slot of the dragon vein. */
    12606: { index: 'int16', hero_id: 'int32' },
    /** Takes a hero out of a slot of the dragon vein. */
    12607: { index: 'int16' },
    /** Unlocks a slot of the dragon vein. */
    12608: { index: 'int16' },
    /** Ends the waiting time of a dragon vein's slot at once. */
    12609: { index: 'int16' },
  },
  receive: {
    12601: {
      dragon_level: 'int32',
      max_dragon_level: 'int32',
      active_status: 'int8',
      slot_num: 'int16',
      player_unlock_num: 'int16',
      envoy_list: [{ index: 'int16', hero_id: 'int32' }],
      slot_hero_list: [{ index: 'int16', hero_id: 'int32', cd: 'int32', put_lev: 'int16' }],
      share_weapon_status: 'int8',
      weapon_hero_id: 'int32',
      share_eqm_status: 'int8',
      eqm_hero_id: 'int32',
      eqm_color: 'int8',
      eqm_star: 'int8',
      reason: 'int8',
      reason2: 'int8',
      share_seal_lev_status: 'int8',
      seal_hero_id: 'int32',
      seal_lev: 'int16',
      reason3: 'int8',
      share_destiny_status: 'int8',
      destiny_hero_id: 'int32',
      destiny_lev_list: [{ color: 'int8', lev: 'int32' }],
      reason4: 'int8',
    },
    /** The dragon vein's envoys have changed. These are the six heroes whose gear the heroes in the slots share. */
    12602: { envoy_list: [{ index: 'int16', hero_id: 'int32' }] },
    /** Slots of the dragon vein have changed. */
    12603: { slot_hero_list: [{ index: 'int16', hero_id: 'int32', cd: 'int32', put_lev: 'int16' }] },
    12604: signedResult,
    12605: { ...signedResult, dragon_level: 'int32' },
    12606: {
      ...signedResult,
      index: 'int16',
      hero_id: 'int32',
      share_weapon_status: 'int8',
      weapon_lev: 'int16',
      all_weapon_lev: 'int16',
      share_eqm_status: 'int8',
      eqm_color: 'int8',
      eqm_star: 'int8',
      share_seal_lev_status: 'int8',
      seal_lev: 'int16',
      share_destiny_status: 'int8',
      destiny_lev_list: [{ color: 'int8', lev: 'int32' }],
    },
    12607: { ...signedResult, index: 'int16' },
    12608: { ...signedResult, index: 'int16' },
    12609: { ...signedResult, index: 'int16' },
    // The heroes whose training up to level `lev` belongs to the dragon vein, so that its cost isn't given back. Not
    // every server sends this.
    12610: { kept_list: [{ hero_id: 'int32', lev: 'int16' }] },
  },
});
