import { defineTopic } from '../schema';
import { result, wornByHero } from './shared';

/** `expire` is the server time at which it runs out; 0 for never. */
const ownedSkins = { hero_base_id: 'int32', active_skin_list: [{ skin_id: 'int8', expire: 'uint32' }] } as const;

/** `hero_id` and `base_id` are its wearer's, or 0. */
const soul = {
  soul_id: 'int32',
  expire: 'uint32',
  hero_id: 'int32',
  base_id: 'int32',
  red_dot_status: 'uint8',
} as const;

/** What the server says of skins, war horses and animal souls. */
export const mounts = defineTopic({
  send: {},
  receive: {
    20045: { ...result, ...ownedSkins },
    20046: result,
    /** A hero's skins, or the one it wears, have changed. */
    20047: { ...result, ...ownedSkins, skin_id: 'int8' },
    /** A skin item was used: `op_type` 1 prompts at once, 3 when the reward popup closes. */
    20049: { op_type: 'uint8', base_id: 'int32' },
    20055: result,
    20056: result,
    20057: result,
    20058: { ...result, list: [wornByHero] },
    20059: { ...result, hero_id: 'int32' },
    20060: { ...result, hero_id: 'int32' },
    20061: result,
    20062: result,
    /** The two horse ids are 0 until that horse has been collected. */
    20063: { horse_book_list: [{ handbood_id: 'int32', status: 'uint8', horse_id: 'int32', horse_id2: 'int32' }] },
    20064: result,
    20700: { active_list: [soul] },
    20701: result,
    /** A soul has been activated or has changed (`type` 0), or is no longer active (1). */
    20702: { ...soul, type: 'uint8' },
    20704: result,
  },
});
