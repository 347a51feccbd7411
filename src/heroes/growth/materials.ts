import type { ConfigReward } from '#items/tables';
import { HeroConst } from '../roster/HeroConst';
import type { HeroData, HeroGrowth } from '../roster/HeroData';
import { type HeroBase, heroBases, heroStars, heroWakes } from '../roster/tables';

/** The highest star that a hero can reach before waking. */
export const WAKE_STAR = 10;
/** The commands that consume heroes. */
export const SPENDS_HEROES = [20006, 20012, 20015, 20048] as const;
const MAX_NODES = 3;
/** A star-up card's id is -(the id of its bag entry x this + the card's number in the stack). */
const CARD_ID_STEP = 10000;

/**
 * One material slot of a star-up, a wake, a fusion or a conversion. It takes `num` heroes of this star. A `base_id` or
 * `realm` of 0 allows any.
 */
export interface MaterialNode {
  base_id: number;
  num: number;
  star: number;
  realm: number;
  name: string;
  listIndex: number;
}

/** What a star-up or wake costs: items, and the heroes for up to three material slots. */
export interface StarUpCost {
  items: { base_id: number; quantity: number }[];
  nodes: MaterialNode[];
}

export type Material = Pick<HeroData, 'id' | 'base_id' | 'star' | 'realm'>;

function nodeOf(kind: HeroBase, [type, ...values]: string[]): Omit<MaterialNode, 'listIndex'> | undefined {
  const [star = 0, num = 0] = values.map(Number);
  const own = { base_id: kind.base_id, realm: kind.realm, name: kind.name };
  const point = heroBases.row(kind.point_hero);
  switch (type) {
    case 'self':
      return { ...own, star: kind.star, num: star };
    case 'self_point':
      return { ...own, star, num };
    case 'realm_point':
      return { base_id: kind.point_hero, realm: point?.realm ?? 0, name: point?.name ?? '指定英雄', star, num };
    case 'realm_rand':
    case 'rand':
      return { base_id: 0, realm: type === 'rand' ? 0 : kind.realm, name: `${star}星随机卡`, star, num };
    default:
      return undefined;
  }
}

/** Parses the material column of a table, such as "{self,1},{realm_rand,5,3}", into material slots. */
export const getlossData = (kind: HeroBase, text: string): MaterialNode[] =>
  (text.match(/[^{}]+(?=})/g) ?? [])
    .flatMap((entry) => nodeOf(kind, entry.split(',')) ?? [])
    .slice(0, MAX_NODES)
    .map((node, listIndex) => ({ ...node, listIndex }));

const costOf = (kind: HeroBase, items: readonly ConfigReward[], text: string): StarUpCost => ({
  items: items.map(({ base_id = 0, num }) => ({ base_id, quantity: num })),
  nodes: getlossData(kind, text),
});

/**
 * The cost of the next star. Undefined at the hero's highest star, and while the player's level is too low for the next
 * star.
 */
export function starUpCost(baseId: number, star: number, roleLevel: number): StarUpCost | undefined {
  const kind = heroBases.row(baseId);
  const row = heroStars.row(star);
  if (!kind || !row || star >= kind.max_star || roleLevel < row.lev_limit) return undefined;
  return costOf(kind, row.item_loss, row.loss);
}

/** Like `starUpCost`, but undefined for a hero that must wake first. */
export const nextStarCost = ({ base_id, star, wakeLev }: HeroGrowth, roleLevel: number) =>
  star >= WAKE_STAR && !wakeLev ? undefined : starUpCost(base_id, star, roleLevel);

/** The cost of reaching a wake level. */
export function gWakeMaterials(baseId: number, wakeLev: number): StarUpCost | undefined {
  const kind = heroBases.row(baseId);
  const row = heroWakes.row(wakeLev);
  if (!kind?.wake_lev || !row || baseId === HeroConst.NS_SGC) return undefined;
  return costOf(kind, row.wake_item_loss, row.wake_hero_loss);
}

/** The cost of waking, or undefined for a hero that can't wake now. */
export function wakeCost({ base_id, star, wakeLev }: HeroGrowth, roleLevel: number): StarUpCost | undefined {
  return !wakeLev && star >= WAKE_STAR && roleLevel >= HeroConst.OPWAKELEV ? gWakeMaterials(base_id, 1) : undefined;
}

export const fits = (node: MaterialNode, hero: Omit<Material, 'id'>): boolean =>
  hero.star === node.star &&
  (node.base_id === 0 || hero.base_id === node.base_id) &&
  (node.realm === 0 || hero.realm === node.realm);

/**
 * Whether to fill a material slot automatically: either only one hero fits, so that there is nothing to decide, or the
 * slot takes three-star heroes, which are cheap.
 */
export const isChosenUnasked = ({ base_id, star }: MaterialNode): boolean => base_id !== 0 || star === 3;

/** A separate id for each card of a stack. */
export const cardIds = (bagId: number, quantity: number): number[] =>
  Array.from(
    { length: Math.min(quantity, CARD_ID_STEP - 1) },
    (_, index) => -(bagId * CARD_ID_STEP + index + 1),
  ).reverse();

/** The chosen material in the form that requests use: heroes by their ids, and each card by the id of its bag entry. */
export const lossList = (lists: readonly (readonly number[])[]) =>
  lists
    .filter((ids) => ids.length > 0)
    .map((ids) => ({
      ids: ids.filter((id) => id > 0).map((id) => ({ id })),
      item_ids: ids.filter((id) => id < 0).map((id) => ({ id: Math.floor(-id / CARD_ID_STEP) })),
    }));

/**
 * The free heroes, grouped by what a material slot can ask for. Thanks to the groups, it is fast to check every hero of
 * a large roster.
 */
export class MaterialStock {
  private readonly groups = new Map<string, Material[]>();
  private readonly cards = new Map<string, number>();

  /** `cardsFor` counts the star-up cards in the bag that can replace the heroes of a material slot. */
  constructor(
    heroes: Iterable<Material>,
    private readonly cardsFor: (node: MaterialNode) => number,
  ) {
    for (const hero of heroes) {
      for (const key of [`${hero.star} ${hero.base_id}`, `${hero.star} ${hero.realm}`, `${hero.star} 0`]) {
        const group = this.groups.get(key);
        if (group) group.push(hero);
        else this.groups.set(key, [hero]);
      }
    }
  }

  /** Whether all material slots can be filled without the hero itself, and without using any other hero twice. */
  fills(nodes: readonly MaterialNode[], heroId: number): boolean {
    const taken = new Set([heroId]);
    return nodes.every((node) => {
      let missing = node.num;
      const key = `${node.star} ${node.base_id || node.realm}`;
      for (const { id } of this.groups.get(key) ?? []) {
        if (taken.has(id)) continue;
        taken.add(id);
        if (--missing === 0) return true;
      }
      const cards = this.cards.get(key) ?? this.cardsFor(node);
      this.cards.set(key, cards);
      return cards >= missing;
    });
  }
}
