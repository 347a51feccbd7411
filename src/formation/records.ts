import type { HeroData } from '#heroes/roster/HeroData';
import type { int64 } from '#net/protocol';
import type { Place } from './EmbattleConst';

/**
 * Anything that can stand in a formation: a hero of the player, an assist hero, a hero rented in the maze, or a hero
 * card.
 */
export interface FormationHero
  extends Pick<HeroData, 'id' | 'base_id' | 'lev' | 'star' | 'fc' | 'wakeLev' | 'asEId' | 'field_list'> {
  /** The owner's role id; 0 for a rented hero. */
  role_id?: int64;
  skin_id?: number;
  /** The id of a hero card. The card's `id` is that of the copied hero. On an empty card, `base_id` is 0. */
  card_id?: number;
  /** The health, out of `FULL_HEALTH`, in modes in which wounds last. */
  hp?: number;
}

/** One occupied position. */
export interface EmbattleItem<Hero extends FormationHero = FormationHero> {
  heroId: number;
  /** The position, 1 to 6. */
  index: number;
  /** Undefined if the player no longer has the hero. */
  baseId?: number;
  /** Undefined if the player no longer has the hero. */
  hero_data?: Hero;
}

/** A mode's saved formation. */
export interface EmbattleInfo {
  type: number;
  sign: number;
  itemList: EmbattleItem[];
  /** The ids of saved heroes that have fallen in this mode. */
  dieList: number[];
  power: number;
}

/** A lent or rented hero in a formation that is being saved. */
export interface AssistChoice {
  role_id: int64 | undefined;
  pos: number;
  hero_data: FormationHero;
}

export interface HaloRow {
  id: number;
  name: string;
  describe: string;
  buffdescribe: string;
  isSelect: boolean;
}

export const itemOf = <Hero extends FormationHero>({ pos, id }: Place, hero: Hero | undefined): EmbattleItem<Hero> => ({
  heroId: id,
  index: pos,
  baseId: hero?.base_id,
  hero_data: hero,
});

/** The entry that is saved for a position. For a hero card it has the card's id. */
export const placeOf = ({ index, heroId, hero_data }: EmbattleItem): Place => ({
  pos: index,
  id: hero_data?.card_id ?? heroId,
});

export const powerOf = (items: readonly EmbattleItem[]): number =>
  items.reduce((sum, { hero_data }) => sum + (hero_data?.fc ?? 0), 0);

export const kindsOf = (items: readonly EmbattleItem[]): number[] => items.flatMap(({ baseId }) => baseId ?? []);
