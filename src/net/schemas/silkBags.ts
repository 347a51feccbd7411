import { defineTopic } from '../schema';
import { result, signedResult, wornByHero } from './shared';

const scheme = {
  id: 'int32',
  name: 'string',
  time: 'string',
  use_hero_id: 'int8',
  jinnang_list: [
    {
      id: 'int32',
      base_id: 'int32',
      pos: 'int8',
      hero_id: 'int32',
      hero_name: 'string',
      src_type: 'int8',
      src_hero_id: 'int32',
      src_pos: 'int32',
    },
  ],
} as const;

/** Silk bags and their schemes. */
export const silkBags = defineTopic({
  send: {
    12901: {},
    12903: {
      scheme_id: 'int32',
      name: 'string',
      jinnang_list: [{ id: 'int32', pos: 'int8', src_hero_id: 'int32', src_pos: 'int32' }],
    },
    12904: { name: 'string', hero_id: 'int32' },
    12905: { scheme_id: 'int32' },
    12906: { scheme_id: 'int32', hero_id: 'int32' },
    12907: { hero_id: 'int32' },
    12908: { hero_id: 'int32' },
    12909: {},
    12910: { scheme_id: 'int32', name: 'string' },
    12911: { hero_id: 'int32' },
    20030: { hero_id: 'int32', pos: 'int32', item_id: 'int32' },
    20031: { hero_id: 'int32', pos: 'int32' },
    20032: { src_hero_id: 'int32', src_pos: 'int32', tar_hero_id: 'int32', tar_pos: 'int32' },
    20033: { hero_id: 'int32' },
  },
  receive: {
    12901: { limit: 'int16', scheme_list: [scheme], next_cost: 'int32' },
    12902: { scheme_list: [scheme] },
    12903: { ...signedResult, scheme_id: 'int32' },
    12904: signedResult,
    12905: { ...signedResult, scheme_id: 'int32' },
    12906: { ...signedResult, scheme_id: 'int32' },
    12907: {
      jinnang_list: [
        {
          id: 'int32',
          base_id: 'int32',
          src_hero_id: 'int32',
          src_pos: 'int8',
          hero_name: 'string',
          src_type: 'int8',
          apply_list: [{ name: 'string' }],
        },
      ],
    },
    12908: signedResult,
    12909: signedResult,
    12910: signedResult,
    12911: signedResult,
    20030: result,
    20031: result,
    20032: result,
    20033: { list: [wornByHero] },
  },
});
