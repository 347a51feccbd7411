import { defineTopic } from '../schema';
import { result, wornByHero } from './shared';

/** Skins, jade, war horses and animal souls. */
export const accessories = defineTopic({
  send: {
    /** The skins of a hero's kind that the player owns. */
    20045: { hero_base_id: 'int32' },
    /** Wears a skin. */
    20046: { hero_base_id: 'int32', skin_id: 'int8' },
    /** Puts a jade on. */
    20050: { hero_id: 'int32', pos: 'int32', item_id: 'int32' },
    /** Takes a jade off. */
    20051: { hero_id: 'int32', pos: 'int32' },
    /** Takes a jade from its wearer for another hero. */
    20052: { src_hero_id: 'int32', src_pos: 'int32', tar_hero_id: 'int32', tar_pos: 'int32' },
    /** The jades that other heroes wear. */
    20053: { hero_id: 'int32' },
    /** Strengthens a worn jade with the chosen materials. */
    20054: { hero_id: 'int32', pos: 'int32', item_list: [{ item_id: 'uint32', num: 'int32' }] },
    /** Gives a hero a war horse. */
    20055: { hero_id: 'int32', pos: 'int32', item_id: 'int32' },
    /** Takes a war horse off. */
    20056: { hero_id: 'int32', pos: 'int32' },
    /** Takes a war horse from its rider for another hero. */
    20057: { src_hero_id: 'int32', src_pos: 'int32', tar_hero_id: 'int32', tar_pos: 'int32' },
    /** The horses that other heroes ride. */
    20058: { hero_id: 'int32', pos: 'int8' },
    /** Trains a ridden horse by one level. */
    20059: { hero_id: 'int32', pos: 'int32' },
    /** Gives a ridden horse a star. */
    20060: { hero_id: 'int32', pos: 'int32' },
    /** Has horses of the bag reborn as fragments. */
    20061: { list: [{ id: 'int32', num: 'int16' }] },
    /** Resolves horses or their fragments. */
    20062: { list: [{ id: 'int32', num: 'int16' }] },
    /** Ascends a worn jade of quality 5. */
    20070: { hero_id: 'int32', pos: 'int32' },
    /** Ascends a worn jade of any other quality. */
    20071: { hero_id: 'int32', pos: 'int32' },
    /** Refines a worn jade with the chosen materials. */
    20072: { hero_id: 'int32', pos: 'int32', item_list: [{ item_id: 'uint32', num: 'int32' }] },
    /** Reforges the effects of a worn jade. */
    20073: { hero_id: 'int32', pos: 'int32' },
    /** Keeps the reforged effects. */
    20074: { hero_id: 'int32', pos: 'int32' },
    /** The beast souls that are active. */
    20700: {},
    /** Puts a soul on a hero. */
    20701: { soul_id: 'int32', hero_id: 'int32' },
    /** The soul view has been seen: its dots go out. */
    20703: {},
    /** Takes a hero's soul off. */
    20704: { hero_id: 'int32' },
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
