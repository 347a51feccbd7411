import type { OwnHeroEntry } from '#heroes/roster/HeroData';
import type { Amount } from '#items/tables';
import { defineState, type Player, refuse } from '#server/core';
import { type Piece, putPiece, takePiece } from '#server/items/bag';
import { type Hero, pushHeroes } from '../roster';

/** A piece on a hero. Change it in place, then `pushHeroes`. */
export interface Worn extends Piece {
  pos: number;
}

type WornList = 'eqm_list' | 'weapon_list' | 'seal_list' | 'jinnang_list' | 'jade_list' | 'horse_list';

/**
 * What the heroes wear of one kind of bag item. It moves pieces between bag and hero and tells the client of both; which
 * piece fits where is for its feature to check. The feature spreads `hooks` into its `on`.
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

  /** `list` is the field of a hero's entry that it fills. */
  constructor(private readonly list: WornList) {
    this.state = defineState(`worn.${list}`, () => ({ byHero: {} as Record<number, Worn[]> }));
  }

  /** By ascending position. */
  of(player: Player, hero: { id: number }): Worn[] {
    return this.state.of(player).byHero[hero.id] ?? [];
  }

  /** The piece at a position, or a refusal. */
  at(player: Player, hero: Hero, pos: number): Worn {
    return this.of(player, hero).find((piece) => piece.pos === pos) ?? refuse('该位置没有穿戴物品');
  }

  /** Puts a piece of a bag entry on. What was there goes into the bag. */
  wear(player: Player, hero: Hero, pos: number, itemId: number): void {
    this.put(player, hero, pos, takePiece(player, itemId));
    pushHeroes(player, [hero]);
  }

  takeOff(player: Player, hero: Hero, pos: number): void {
    this.at(player, hero, pos);
    this.put(player, hero, pos, undefined);
    pushHeroes(player, [hero]);
  }

  /** Fills or empties a position without `pushHeroes`. What was there goes into the bag. */
  put(player: Player, hero: Hero, pos: number, piece: Piece | undefined): void {
    const old = this.exchange(player, hero, pos, piece);
    if (old) putPiece(player, old);
  }

  /** Puts the pieces of all other kinds into the bag, without `pushHeroes`. */
  keepOnly(player: Player, hero: Hero, isKept: (baseId: number) => boolean): void {
    for (const { base_id, pos } of this.of(player, hero)) if (!isKept(base_id)) this.put(player, hero, pos, undefined);
  }

  /** Like `put`, but hands over what was there: for a piece that moves from one hero to another. */
  exchange(player: Player, hero: Hero, pos: number, piece: Piece | undefined): Piece | undefined {
    const worn = this.of(player, hero);
    const old = worn.find((each) => each.pos === pos);
    const kept = [...worn.filter((each) => each !== old), ...(piece ? [{ ...piece, pos }] : [])];
    this.state.of(player).byHero[hero.id] = kept.sort((a, b) => a.pos - b.pos);
    return old && { id: old.id, base_id: old.base_id, exattr: old.exattr };
  }
}
