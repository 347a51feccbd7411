import { defineTopic } from '../schema';
import { signedResult } from './shared';

export const tactics = defineTopic({
  send: {
    /** Asks for the player's tactics. */
    12701: {},
    /** Activates a tactic at random. */
    12702: { color: 'int8' },
    /** Unlocks a hero's slot for tactics. */
    12703: { hero_id: 'int32', pos: 'int8' },
    /** Asks for the tactics that a hero could wear. */
    12704: { hero_id: 'int32' },
    /** Puts a tactic on. */
    12705: { base_id: 'int32', hero_id: 'int32', pos: 'int8' },
    /** Moves a tactic from one slot to another. */
    12706: { src_hero_id: 'int32', src_pos: 'int32', tar_hero_id: 'int32', tar_pos: 'int32' },
    /** Takes a tactic off. */
    12707: { hero_id: 'int32', pos: 'int8' },
    /** Asks for the sets of tactics in the handbook. */
    12708: {},
    /** Activates a set of tactics. */
    12709: { base_id: 'int32' },
    /** Asks for the heroes that could wear one more tactic. */
    12710: {},
  },
  receive: {
    12701: {
      tactics_list: [{ base_id: 'int32', status: 'int8' }],
      progress_list: [
        {
          color: 'int8',
          active_num: 'int16',
          active_num_max: 'int16',
          progress: 'int16',
          target: 'int16',
          loss: [{ base_id: 'int32', num: 'int32' }],
        },
      ],
    },
    12702: { ...signedResult, base_id: 'int32' },
    12703: { ...signedResult, hero_id: 'int32', pos: 'int8' },
    12704: { list: [{ base_id: 'int32', hero_id: 'int32', hero_name: 'string', pos: 'int8', is_suit: 'int8' }] },
    12705: { ...signedResult, base_id: 'int32', hero_id: 'int32', pos: 'int8' },
    12706: signedResult,
    12707: { ...signedResult, hero_id: 'int32', pos: 'int8' },
    12708: { book_list: [{ base_id: 'int32', status: 'int8', tactics_list: [{ base_id: 'int32' }] }] },
    12709: { ...signedResult, base_id: 'int32' },
    12710: { list: [{ hero_id: 'int32' }] },
  },
});
