// Short names for rewards that many tables give.

import type { References } from '#content/build/tables';
import { memberNamed } from '#content/heroes/cast/cast.data';
import { FRAGMENTS_PER_HERO } from '#content/heroes/heroItems';
import { Item } from '#content/items/items.data';
import { gain, needsItems } from '#content/items/rewards';
import { type Amount, itemConfigs } from '#items/tables';

export const some =
  (baseId: number) =>
  (count = 1) =>
    gain(baseId, count);

export const gold = some(Item.gold);
export const coin = some(Item.coin);
export const heroExp = some(Item.heroExp);
export const growthPills = some(Item.growthPill);
export const recruitOrders = some(Item.recruitOrder);
export const heroOrders = some(Item.heroOrder);
export const fourStarFragments = some(Item.fourStarFragment);
export const fiveStarFragments = some(Item.fiveStarFragment);
export const huntCharms = some(Item.huntCharm);
export const grandHuntCharms = some(Item.grandHuntCharm);
export const arenaOrders = some(Item.arenaOrder);
export const summons = some(Item.summons);
export const swapJade = some(Item.swapJade);
export const weaponIron = some(Item.weaponIron);
export const travelOrders = some(Item.travelOrder);
export const artifactCompasses = some(Item.artifactCompass);
export const nightPearls = some(Item.nightPearl);
export const shovels = some(Item.shovel);
export const heroChoice = some(Item.heroChoice);

export const heroId = (name: string) => memberNamed(name).id;

export const fragmentsOf = (name: string, count: number) => gain(heroId(name), count);

/** Enough fragments to make this five-star hero. */
export const wholeHero = (name: string) => gain(heroId(name), FRAGMENTS_PER_HERO[5]);

export const checkAward = ({ award }: { award: readonly Amount[] }, needs: References) => needsItems(needs, award);

/** Keys rows by their position, counting from `first`. */
export const numbered = <Row>(rows: readonly Row[], first = 1): Record<number, Row> =>
  Object.fromEntries(rows.map((row, index) => [first + index, row]));

/**
 * Describes goods for `saved`. Only the item ids must stay the same; names and amounts are in brackets and may change.
 */
export function goodsOf(...amounts: readonly Amount[]): string {
  const names = amounts.map(({ base_id, num }) => `${itemConfigs.row(base_id)?.name} ${num}`);
  return `${amounts.map(({ base_id }) => base_id).join()} (${names.join()})`;
}
