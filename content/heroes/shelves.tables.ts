import { Item } from '#content/items/items.data';
import { shelf, type Ware } from '#content/shop/shelf';
import { HeroConst } from '#heroes/roster/HeroConst';
import { horses } from './horse/horses.data';
import { horseFragmentId, SOUL_DAYS, skinItemId, soulItemId } from './mountIds';
import { outfits } from './skin/skins.data';
import { SOUL_LEVEL, souls } from './soul/souls.data';

/** The price of ten horse fragments in 马魂, by colour. It is twice what ten fragments break down into. */
const FRAGMENT_PRICES: Record<number, number> = { 2: 40, 3: 80, 4: 200, 5: 400 };
/** The price of an orange soul in gold, by the days that it lasts (0 for good). */
const SOUL_PRICES = { 0: 2000, 7: 200 };

const lev = HeroConst.HRS_SGC;

export default [
  shelf(
    'hrs',
    horses
      .toReversed()
      .map((horse): Ware => [horseFragmentId(horse), 10, FRAGMENT_PRICES[horse.color] ?? 0, { weekly: 20 }]),
  ),
  shelf(
    'fashion',
    outfits.map(
      ({ heroId, skin, isTimed }): Ware => [
        skinItemId(heroId, skin, isTimed),
        1,
        isTimed ? 20 : 200,
        isTimed ? {} : { total: 1 },
      ],
    ),
  ),
  shelf(
    'Normal',
    [
      [Item.horseBox, 1, 300, { daily: 5, lev }],
      [Item.horseSoul, 200, 200, { daily: 5, lev }],
      [Item.brocade, 10, 100, { daily: 5, lev: 30 }],
      ...souls.flatMap((soul) =>
        SOUL_DAYS.map(
          (days): Ware => [
            soulItemId(soul, days),
            1,
            SOUL_PRICES[days] * (soul.color - 3),
            { lev: SOUL_LEVEL, ...(days ? { weekly: 1 } : { total: 1 }) },
          ],
        ),
      ),
    ],
    101,
  ),
];
