import type { OwnHeroEntry } from '#heroes/roster/HeroData';
import type { Amount } from '#items/tables';
import { defineState, type Player, refuse } from '#server/core';
import { type Piece, putPiece, takePiece } from '#server/items/bag';
import { type Hero, pushHeroes } from '../roster';

/** A piece that a hero wears. Change it in place, then call `pushHeroes`. */
export interface Worn extends Piece {
  pos: number;
}

type WornList = 'eqm_list' | 'weapon_list' | 'seal_list' | 'jinnang_list' | 'jade_list' | 'horse_list';

/**
 * One kind of gear that heroes wear, such as their horses. Moves pieces between the bag and the heroes, and tells the
 * client of both. The feature must check which piece fits where, and spread `hooks` into its `on`.
 */
export class Wardrobe {
  readonly hooks = {
    heroEntry: (player: Player, entry: OwnHeroEntry): void => {
      entry[this.list] = this.of(player, entry).map((piece) => ({ ...piece }));
    },
    heroRemoved: (player: Player, hero: Hero, returned: Amount[]): void => {
      for (const { id, base_id, exattr } of this.of(player, hero)) {
        putPiece(player, { id, base_id, exattr });
        returned.push({ base_id, num: 1 });
      }
      delete this.state.of(player).byHero[hero.id];
    },
  };

  private readonly state;

  /** `list` is the field of the hero's entry in which this gear is sent. */
  constructor(private readonly list: WornList) {
    this.state = defineState(`worn.${list}`, () => ({ byHero: {} as Record<number, Worn[]> }));
  }

  /** The pieces that a hero wears, by position. */
  of(player: Player, hero: { id: number }): Worn[] {
    return this.state.of(player).byHero[hero.id] ?? [];
  }

  /** The piece in this position. Refuses if there is none. */
  at(player: Player, hero: Hero, pos: number): Worn {
    return this.of(player, hero).find((piece) => piece.pos === pos) ?? refuse('该位置没有穿戴物品');
  }

  /** Takes a piece from the bag and puts it on. The piece that was there before goes into the bag. */
  wear(player: Player, hero: Hero, pos: number, itemId: number): void {
    this.put(player, hero, pos, takePiece(player, itemId));
    pushHeroes(player, [hero]);
  }

  takeOff(player: Player, hero: Hero, pos: number): void {
    this.at(player, hero, pos);
    this.put(player, hero, pos, undefined);
    pushHeroes(player, [hero]);
  }

  /** Fills or empties a position. The piece that was there before goes into the bag. Call `pushHeroes` afterwards. */
  put(player: Player, hero: Hero, pos: number, piece: Piece | undefined): void {
    const old = this.exchange(player, hero, pos, piece);
    if (old) putPiece(player, old);
  }

  /** Puts every piece that is not `isKept` into the bag. Call `pushHeroes` afterwards. */
  keepOnly(player: Player, hero: Hero, isKept: (baseId: number) => boolean): void {
    for (const { base_id, pos } of this.of(player, hero)) if (!isKept(base_id)) this.put(player, hero, pos, undefined);
  }

  /**
   * Fills or empties a position, and returns the piece that was there before. For pieces that move from one hero to
   * another.
   */
  exchange(player: Player, hero: Hero, pos: number, piece: Piece | undefined): Piece | undefined {
    const worn = this.of(player, hero);
    const old = worn.find((each) => each.pos === pos);
    const kept = [...worn.filter((each) => each !== old), ...(piece ? [{ ...piece, pos }] : [])];
    this.state.of(player).byHero[hero.id] = kept.sort((a, b) => a.pos - b.pos);
    return old && { id: old.id, base_id: old.base_id, exattr: old.exattr };
  }
}
