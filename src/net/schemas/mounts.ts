import { defineTopic } from '../schema';
import { result, wornByHero } from './shared';

/**
 * The skins that the player owns for the hero with this base id. `expire` is the server time at which a skin runs out,
 * or 0 for never.
 */
const ownedSkins = { hero_base_id: 'int32', active_skin_list: [{ skin_id: 'int8', expire: 'uint32' }] } as const;

/** A beast soul. `hero_id` and `base_id` are those of the hero that wears it, or 0. */
const soul = {
  soul_id: 'int32',
  expire: 'uint32',
  hero_id: 'int32',
  base_id: 'int32',
  red_dot_status: 'uint8',
} as const;

/** Skins, war horses and beast souls. */
export const mounts = defineTopic({
  send: {
    /** Asks which skins the player owns for the hero with this base id. */
    20045: { hero_base_id: 'int32' },
    /** Wears a skin. */
    20046: { hero_base_id: 'int32', skin_id: 'int8' },
    /** Gives a hero a war horse. */
    20055: { hero_id: 'int32', pos: 'int32', item_id: 'int32' },
    /** Takes a war horse off. */
    20056: { hero_id: 'int32', pos: 'int32' },
    /** Takes a war horse from its rider for another hero. */
    20057: { src_hero_id: 'int32', src_pos: 'int32', tar_hero_id: 'int32', tar_pos: 'int32' },
    /** Asks for the horses that other heroes ride. */
    20058: { hero_id: 'int32', pos: 'int8' },
    /** Trains a ridden horse by one level. */
    20059: { hero_id: 'int32', pos: 'int32' },
    /** Gives a ridden horse a star. */
    20060: { hero_id: 'int32', pos: 'int32' },
    /** Breaks horses or their fragments up into materials. */
    20061: { list: [{ id: 'int32', num: 'int16' }] },
    /** Turns horses of the bag back into fragments. */
    20062: { list: [{ id: 'int32', num: 'int16' }] },
    /** Asks for the horse pairs of the handbook. */
    20063: {},
    /** Activates a horse pair of the handbook. */
    20064: { id: 'int32' },
    /** Asks for the active beast souls. */
    20700: {},
    /** Puts a beast soul on a hero. */
    20701: { soul_id: 'int32', hero_id: 'int32' },
    /** Tells the server that the player has seen the soul view, so that its red dots go out. */
    20703: {},
    /** Takes a hero's beast soul off. */
    20704: { hero_id: 'int32' },
  },
  receive: {
    20045: { ...result, ...ownedSkins },
    20046: result,
    /** The skins of a hero have changed, or the skin that the hero wears. */
    20047: { ...result, ...ownedSkins, skin_id: 'int8' },
    /**
     * The player has used a skin item, so the client offers to put the skin on: at once if `op_type` is 1, or when the
     * reward popup closes if it is 3.
     */
    20049: { op_type: 'uint8', base_id: 'int32' },
    20055: result,
    20056: result,
    20057: result,
    20058: { ...result, list: [wornByHero] },
    20059: { ...result, hero_id: 'int32' },
    20060: { ...result, hero_id: 'int32' },
    20061: result,
    20062: result,
    /** `horse_id` and `horse_id2` are 0 for a horse that the player has not collected yet. */
    20063: { horse_book_list: [{ handbood_id: 'int32', status: 'uint8', horse_id: 'int32', horse_id2: 'int32' }] },
    20064: result,
    20700: { active_list: [soul] },
    20701: result,
    /** A beast soul has become active or has changed (`type` 0), or is no longer active (1). */
    20702: { ...soul, type: 'uint8' },
    20704: result,
  },
});
