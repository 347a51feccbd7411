// Short names for what many tables hand out.

import type { References } from '#content/build/tables';
import { memberNamed } from '#content/heroes/cast/cast.data';
import { FRAGMENTS_PER_HERO } from '#content/heroes/heroItems';
import { FRAGMENTS, HERO_ORDER, RECRUIT_ORDER, STAGE_PILL } from '#content/idle/balance';
import { gain, needsItems } from '#content/items/rewards';
import type { Amount } from '#items/tables';

/** Names an item, or a kind of money. */
export const some =
  (what: number | string) =>
  (count = 1) =>
    gain(what, count);

export const gold = some('gold');
export const coin = some('coin');
export const heroExp = some('hero_exp');
export const pills = some(STAGE_PILL);
export const recruitOrders = some(RECRUIT_ORDER);
export const heroOrders = some(HERO_ORDER);
export const fourStar = some(FRAGMENTS[4]);
export const fiveStar = some(FRAGMENTS[5]);
export const huntCharms = some(1000100);
export const grandHuntCharms = some(1000090);
export const arenaOrders = some(1000110);
export const summons = some(1000120);
export const swapJade = some(1000130);
export const weaponIron = some(1000150);
export const travelOrders = some(1000160);
export const compasses = some(1000240);
export const nightPearls = some(1003010);
export const shovels = some(28000010);
export const heroChoice = some(2000130);

export const heroId = (name: string) => memberNamed(name).id;

export const fragmentsOf = (name: string, count: number) => gain(heroId(name), count);

/** Enough fragments to make a hero of five stars. */
export const wholeHero = (name: string) => gain(heroId(name), FRAGMENTS_PER_HERO[5]);

export const checkAward = ({ award }: { award: readonly Amount[] }, needs: References) => needsItems(needs, award);

/** Rows keyed 1, 2, 3... Where saves hold these keys, as of goals and goods, a new row comes last. */
export const numbered = <Row>(rows: readonly Row[]): Record<number, Row> =>
  Object.fromEntries(rows.map((row, index) => [index + 1, row]));
