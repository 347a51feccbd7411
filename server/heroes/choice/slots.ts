import type { RequestRecord } from '#net/protocol';
import { DONE, type Player, refuse } from '#server/core';
import { takePiece } from '#server/items/bag';
import type { Wardrobe, Worn } from '../equipment/Wardrobe';
import { type Hero, heroesOf, heroOf, kindOf, pushHeroes } from '../roster';

/**
 * Refuses if the hero may not wear the piece in that position. Called after the piece was put on, so it can judge the
 * result.
 */
type Check = (player: Player, hero: Hero, piece: Worn) => void;

/** Every piece of this kind that a player's heroes wear, each with its wearer. */
export const allWorn = (player: Player, wardrobe: Wardrobe) =>
  heroesOf(player).flatMap((hero) =>
    wardrobe.of(player, hero).map((piece) => ({ ...piece, hero_id: hero.id, hero_name: kindOf(hero.base_id).name })),
  );

/** Answers the four requests of the window in which players choose what a hero wears, for one kind of gear. */
export const slotRequests = (wardrobe: Wardrobe, check: Check) => ({
  wear(player: Player, { hero_id, pos, item_id }: RequestRecord<20030>) {
    const hero = heroOf(player, hero_id);
    wardrobe.put(player, hero, pos, takePiece(player, item_id));
    check(player, hero, wardrobe.at(player, hero, pos));
    pushHeroes(player, [hero]);
    return DONE;
  },

  takeOff(player: Player, { hero_id, pos }: RequestRecord<20031>) {
    wardrobe.takeOff(player, heroOf(player, hero_id), pos);
    return DONE;
  },

  move(player: Player, { src_hero_id, src_pos, tar_hero_id, tar_pos }: RequestRecord<20032>) {
    const from = heroOf(player, src_hero_id);
    const to = heroOf(player, tar_hero_id);
    const piece = wardrobe.exchange(player, from, src_pos, undefined) ?? refuse('该位置没有穿戴物品');
    wardrobe.put(player, to, tar_pos, piece);
    check(player, to, wardrobe.at(player, to, tar_pos));
    pushHeroes(player, [...new Set([from, to])]);
    return DONE;
  },

  wornByOthers: (player: Player, { hero_id }: RequestRecord<20033>) => ({
    list: allWorn(player, wardrobe).filter((piece) => piece.hero_id !== hero_id),
  }),
});
