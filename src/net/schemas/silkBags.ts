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
    /** Asks for the player's schemes. Each is a saved set of silk bags. */
    12901: {},
    /** Saves a scheme, which is a set of silk bags. */
    12903: {
      scheme_id: 'int32',
      name: 'string',
      jinnang_list: [{ id: 'int32', pos: 'int8', src_hero_id: 'int32', src_pos: 'int32' }],
    },
    /** Saves the silk bags that a hero wears as a new scheme. */
    12904: { name: 'string', hero_id: 'int32' },
    /** Deletes a scheme. */
    12905: { scheme_id: 'int32' },
    /** Has a hero wear the silk bags of a scheme. */
    12906: { scheme_id: 'int32', hero_id: 'int32' },
    /** Asks for the silk bags from which the player can put a scheme together. */
    12907: { hero_id: 'int32' },
    /** Takes off all silk bags of a hero. */
    12908: { hero_id: 'int32' },
    /** Buys room for one more scheme. */
    12909: {},
    /** Renames a scheme. */
    12910: { scheme_id: 'int32', name: 'string' },
    /** Has a hero wear the best silk bags. */
    12911: { hero_id: 'int32' },
    /** Puts a silk bag on. */
    20030: { hero_id: 'int32', pos: 'int32', item_id: 'int32' },
    /** Takes a silk bag off. */
    20031: { hero_id: 'int32', pos: 'int32' },
    /** Takes a silk bag from its wearer for another hero. */
    20032: { src_hero_id: 'int32', src_pos: 'int32', tar_hero_id: 'int32', tar_pos: 'int32' },
    /** Asks for the silk bags that other heroes wear. */
    20033: { hero_id: 'int32' },
  },
  receive: {
    12901: { limit: 'int16', scheme_list: [scheme], next_cost: 'int32' },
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

/** Messages that neither the client nor the local server uses. */
export const silkBagsUnused = defineTopic({
  send: {},
  receive: {
    12902: { scheme_list: [scheme] },
  },
});
