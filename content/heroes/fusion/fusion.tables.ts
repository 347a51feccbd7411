import { fillWhole } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { loss, needsItems } from '#content/items/rewards';
import { shelf } from '#content/shop/shelf';
import { CONVERSION } from '#heroes/fusion/HeroFuseConst';
import { heroChanges } from '#heroes/fusion/tables';

/**
 * The prices for turning a hero into another one, by the hero's star and awakening. `heroes` is how many five-star
 * copies of the new hero it takes: as many as the old hero has consumed, plus one for himself.
 */
const steps: [star: number, wakeLev: number, heroes: number, pills: number][] = [
  [7, 0, 2, 10],
  [8, 0, 2, 15],
  [9, 0, 3, 20],
  [10, 0, 5, 30],
  [10, 1, 6, 40],
  [11, 1, 7, 50],
  [12, 1, 8, 60],
  [13, 1, 10, 80],
  [14, 1, 12, 100],
  [15, 1, 14, 120],
];

const rows = [1, 2, 3, 4].flatMap((realm) =>
  steps.map(([star, wake_lev, five_num, pills]) => ({
    star,
    wake_lev,
    realm,
    five_num,
    loss: [loss(CONVERSION.pill, pills)],
  })),
);

export default [
  fillWhole(heroChanges, rows, (all, needs) =>
    needsItems(
      needs,
      all.flatMap((row) => row.loss),
    ),
  ),
  shelf('Normal', [[CONVERSION.pill, 5, 250, { weekly: 20, lev: CONVERSION.roleLevel }]], 211),
  texts({
    5615: '武将转化说明',
    5616: `1.武将达到${CONVERSION.lowestStar}星后可以转化为同阵营的另一名武将\n2.转化需要消耗转化丹，以及若干名目标武将（${CONVERSION.materialStar}星）\n3.转化后继承原武将的等级、阶数、星级、觉醒与装备\n4.佩戴的神兵会转化为新武将的专属神兵，强化等级不变\n5.上阵中或已锁定的武将不能转化`,
    7601: '1.集齐材料武将，即可融合出5星或6星武将\n2.第一格的武将升星，并保留等级、阶数与装备\n3.其余材料武将将被消耗，培养材料与装备全部返还',
  }),
];
