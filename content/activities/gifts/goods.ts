/** Short names for what these activities hand out, beside the usual prizes. */
import { ARTIFACT_SOUL } from '#content/artifacts/kinds.data';
import { skinItemId } from '#content/heroes/mountIds';
import { heroId } from '#content/items/prizes';
import { BASE_ID_ANCIENT_ICRON, BASE_ID_FASHION, BASE_ID_KNIFE_STONE, SpecialItem } from '#items/PropsConst';
import type { Amount } from '#items/tables';

export * from '#content/items/prizes';

export const some =
  (base_id: number) =>
  (num = 1): Amount => ({ base_id, num });

export const eventOrders = some(SpecialItem.BASE_ID_HERO_RECRUIT_ID);
export const wine = some(SpecialItem.BASE_ID_RAIN_WINE);
export const artifactCharms = some(SpecialItem.BASE_ID_GODANIMAL_NUGGET);
export const arrows = some(SpecialItem.BASE_ID_ARROW);
export const spades = some(SpecialItem.BASE_ID_SDGC);
export const jadeCharms = some(SpecialItem.BASE_ID_JADE_ID);
export const horseOrders = some(SpecialItem.BASE_ID_CHARGER_ID);
export const forgeStones = some(BASE_ID_KNIFE_STONE);
export const ancientIron = some(BASE_ID_ANCIENT_ICRON);
export const artifactSouls = some(ARTIFACT_SOUL);
export const brocade = some(BASE_ID_FASHION);
export const outfit = (hero: string) => some(skinItemId(heroId(hero), 1))();
