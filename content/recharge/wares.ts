import type { References } from '#content/build/tables';
import { gain, needsItems } from '#content/items/rewards';
import type { ConfigReward } from '#items/tables';

const ware = (what: number | string) => (count: number) => gain(what, count);

/** What the packs and funds are filled with. */
export const wares = {
  gold: ware('gold'),
  coin: ware('coin'),
  heroExp: ware(13),
  pills: ware(1000050),
  orders: ware(1000070),
  famousOrders: ware(1000080),
  summons: ware(1000120),
  iron: ware(1000150),
  fourStars: ware(100010),
  fiveStars: ware(100020),
  chosenHero: ware(2000130),
  guanYu: ware(205010),
  luBu: ware(405020),
};

/** The check of a row that pays something. */
export const awardExists = ({ award }: { award: ConfigReward[] }, needs: References): void => needsItems(needs, award);
