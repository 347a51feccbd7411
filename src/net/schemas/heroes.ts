import { defineTopic } from '../schema';
import { hero, result } from './shared';

/** One of the player's own heroes. `field_list` has the types of the formations that include this hero. */
const ownHero = {
  ...hero,
  lock_status: 'uint8',
  replace_status: 'uint8',
  arena_status: 'uint8',
  field_list: [{ type: 'uint8' }],
  soul_id: 'int32',
} as const;

const capacity = { max_num: 'uint16', buy_count: 'uint16' } as const;
const preview = { id: 'int32', attr_list: hero.attr_list } as const;

/** The hero roster and hero growth. */
export const heroes = defineTopic({
  send: {
    /** Asks for all of the player's heroes. */
    20000: {},
    /** Asks for one of the player's heroes. */
    20001: { id: 'int32' },
    /** Raises a hero's level. */
    20004: { id: 'int32' },
    /** Promotes a hero to the next stage. */
    20005: { id: 'int32' },
    /** Gives a hero a star, using up the chosen heroes and items. */
    20006: { id: 'int32', loss_list: [{ ids: [{ id: 'int32' }], item_ids: [{ id: 'int32' }] }] },
    /** Buys room for more heroes. */
    20007: {},
    /** Asks what a hero would be like at a given stage. */
    20008: { id: 'int32', stage: 'uint8' },
    /** Asks what a hero would be like with a given number of stars. */
    20009: { id: 'int32', star: 'uint8' },
    /** Sacrifices heroes. */
    20012: { ids: [{ id: 'int32' }] },
    /** Asks which heroes the player has ever owned, by `base_id`. */
    20013: {},
    /** Locks a hero, or unlocks it. */
    20014: { hero_id: 'int32', status: 'int8' },
    /** Awakens a hero, using up the chosen heroes and items. */
    20015: { id: 'int32', loss_list: [{ ids: [{ id: 'int32' }], item_ids: [{ id: 'int32' }] }] },
    /** Resets a hero to level 1. */
    20016: { id: 'int32' },
    /** Turns a hero into a different one, using up the chosen heroes. */
    20048: { id: 'int32', obj_base_id: 'int32', consume_list: [{ id: 'int32' }] },
  },
  receive: {
    20000: { list: [ownHero], ...capacity },
    20001: ownHero,
    /** Heroes have been added (`flag` 0) or changed (1). */
    20002: { flag: 'uint8', list: [ownHero] },
    /** Heroes have been removed. */
    20003: { ids: [{ id: 'int32' }] },
    20004: { ...result, id: 'int32', lev: 'int16' },
    20005: { ...result, id: 'int32' },
    20006: { ...result, id: 'int32', star: 'uint8' },
    20007: { ...result, ...capacity },
    20008: preview,
    20009: preview,
    20012: result,
    20013: { ids: [{ base_id: 'int32', star: 'uint8' }], wake_list: [{ base_id: 'int32', lev: 'uint8' }] },
    20014: { ...result, hero_id: 'int32', status: 'int8' },
    20015: { ...result, id: 'int32' },
    20016: result,
    20048: result,
    /** Why a request about heroes was refused. */
    20099: { msg: 'string' },
  },
});
