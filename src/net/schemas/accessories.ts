import { defineTopic } from '../schema';
import { result, wornByHero } from './shared';

/** Skins, jade, war horses and animal souls. */
export const accessories = defineTopic({
  send: {
    20045: { hero_base_id: 'int32' },
    20046: { hero_base_id: 'int32', skin_id: 'int8' },
    20050: { hero_id: 'int32', pos: 'int32', item_id: 'int32' },
    20051: { hero_id: 'int32', pos: 'int32' },
    20052: { src_hero_id: 'int32', src_pos: 'int32', tar_hero_id: 'int32', tar_pos: 'int32' },
    20053: { hero_id: 'int32' },
    20054: { hero_id: 'int32', pos: 'int32', item_list: [{ item_id: 'uint32', num: 'int32' }] },
    20055: { hero_id: 'int32', pos: 'int32', item_id: 'int32' },
    20056: { hero_id: 'int32', pos: 'int32' },
    20057: { src_hero_id: 'int32', src_pos: 'int32', tar_hero_id: 'int32', tar_pos: 'int32' },
    20058: { hero_id: 'int32', pos: 'int8' },
    20059: { hero_id: 'int32', pos: 'int32' },
    20060: { hero_id: 'int32', pos: 'int32' },
    20061: { list: [{ id: 'int32', num: 'int16' }] },
    20062: { list: [{ id: 'int32', num: 'int16' }] },
    20070: { hero_id: 'int32', pos: 'int32' },
    20071: { hero_id: 'int32', pos: 'int32' },
    20072: { hero_id: 'int32', pos: 'int32', item_list: [{ item_id: 'uint32', num: 'int32' }] },
    20073: { hero_id: 'int32', pos: 'int32' },
    20074: { hero_id: 'int32', pos: 'int32' },
    20700: {},
    20701: { soul_id: 'int32', hero_id: 'int32' },
    20703: {},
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
