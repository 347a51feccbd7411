import { defineTopic } from '../schema';
import { result, wornByHero } from './shared';

/** Jades, which heroes wear. */
export const accessories = defineTopic({
  send: {
    /** Puts a jade on. */
    20050: { hero_id: 'int32', pos: 'int32', item_id: 'int32' },
    /** Takes a jade off. */
    20051: { hero_id: 'int32', pos: 'int32' },
    /** Takes a jade from its wearer for another hero. */
    20052: { src_hero_id: 'int32', src_pos: 'int32', tar_hero_id: 'int32', tar_pos: 'int32' },
    /** Asks for the jades that other heroes wear. */
    20053: { hero_id: 'int32' },
    /** Strengthens a worn jade with the chosen materials. */
    20054: { hero_id: 'int32', pos: 'int32', item_list: [{ item_id: 'uint32', num: 'int32' }] },
    /** Ascends a worn red jade for the first time. */
    20070: { hero_id: 'int32', pos: 'int32' },
    /** Ascends a worn jade that has ascended before. */
    20071: { hero_id: 'int32', pos: 'int32' },
    /** Refines a worn jade with the chosen materials. */
    20072: { hero_id: 'int32', pos: 'int32', item_list: [{ item_id: 'uint32', num: 'int32' }] },
    /** Reforges the effects of a worn jade. */
    20073: { hero_id: 'int32', pos: 'int32' },
    /** Keeps the new effects of a reforged jade. */
    20074: { hero_id: 'int32', pos: 'int32' },
  },
  receive: {
    20050: result,
    20051: result,
    20052: result,
    20053: { list: [wornByHero] },
    20054: result,
    20070: result,
    20071: result,
    20072: result,
    20073: result,
    20074: result,
  },
});
