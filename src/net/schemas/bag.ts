import { defineTopic } from '../schema';
import { bagItem, result } from './shared';

/** The bag and rewards. */
export const bag = defineTopic({
  send: {
    /** Asks for everything that a storage holds. */
    17000: { storagetype: 'int8' },
    /** Uses an item. Whatever the player gets from it arrives in other messages. */
    17008: { id: 'int32', quantity: 'int32' },
    /** Sells items. */
    17017: { type: 'int8', list: [{ id: 'int32', quantity: 'int32' }] },
    /** Opens gifts whose contents the player chooses. */
    17037: { id: 'int32', select_id: 'int32', num: 'int16' },
    /** Combines fragments into heroes. */
    17051: { id: 'int32', num: 'int16' },
    /** Combines fragments into artifacts. */
    17055: { pieces_bid: 'int32', num: 'int16' },
    /** Combines fragments into horses. */
    17056: { pieces_bid: 'int32', num: 'int16' },
    /** Combines several pieces of a material into another material. */
    17057: { base_id: 'int32', num: 'int16' },
  },
  receive: {
    17000: { storagetype: 'int8', items: [bagItem] },
    /** Entries of the bag have been added or changed. */
    17001: { storagetype: 'int8', items: [bagItem] },
    /** Entries of the bag have been removed. */
    17002: { storagetype: 'int8', items: [{ id: 'int32' }] },
    17017: { type: 'int8' },
    /** Rewards that the client announces. */
    17021: { notice_type: 'int8', list: [{ base_id: 'int32', num: 'uint32' }] },
    17037: { res: 'uint8', code: 'int32' },
    17051: { res: 'uint8', err_code: 'int32', ids: [{ base_id: 'int32' }] },
    17055: result,
    17056: result,
    17057: result,
    /** Why a request about the bag was refused. */
    17099: { code: 'int32' },
  },
});

/** Messages that neither the client nor the local server uses. */
export const bagUnused = defineTopic({
  send: {
    17003: { storagetype: 'int8' },
    17004: { storagetype: 'int8', id: 'int32', quantity: 'int32' },
    17005: { storagetype: 'int8', f_pos: 'int32', t_pos: 'int16' },
    17006: { f_storagetype: 'int8', f_pos: 'int32', t_storagetype: 'int8', t_pos: 'int16' },
    17007: { storagetype: 'int8', id: 'int32' },
    17009: { storage1: 'int8', storage2: 'int8' },
    17011: { sn: 'int32' },
    17013: { items: [{ drop_id: 'int32' }] },
    17019: { type: 'int8', number: 'int16' },
    17035: { drop_id: 'int16' },
    17036: {},
  },
  receive: {},
});
