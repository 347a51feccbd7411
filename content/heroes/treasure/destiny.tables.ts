import { fill } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { Item } from '#content/items/items.data';
import { loss } from '#content/items/rewards';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { numbers } from '#framework/util/numbers';
import { DESTINY_ATTRS, destinyActivations, destinyCaps, destinyKey, destinyLevels } from '#heroes/treasure/tables';
import { TREASURE_COLORS } from '../equipment/gearIds';
import { refund } from '../equipment/levels';

const TOP = 100;
/** How many floors the player must have passed to activate each attribute, in the order of `DESTINY_ATTRS`. */
const THRESHOLDS = [10, 30, 60, 100, 150, 200, 300, 400, 600, 800, 1000, 1200, 1400, 1600, 1800, 2000];
/** The names of the attributes, in the order of `DESTINY_ATTRS`. */
const NAMES =
  '攻击 物防 法防 生命 命中 闪避 暴击 抗暴 攻击加成 物防加成 法防加成 生命加成 伤害加成 伤害减免 暴伤加成 暴伤减免'.split(
    ' ',
  );
/** A sixth of what each attribute adds at colour 1, in the order of `DESTINY_ATTRS`. */
const UNITS = [300, 200, 200, 2000, 30, 30, 30, 30, 50, 50, 50, 50, 20, 20, 20, 20];

const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);

const attrs = (color: number, count: number, share = (_key: number) => 1) =>
  Object.fromEntries(
    DESTINY_ATTRS.slice(0, count).map((key, index) => [
      key,
      Math.round((UNITS[index] ?? 0) * (5 + color) * share(key)),
    ]),
  );

const activations = TREASURE_COLORS.flatMap((color) =>
  THRESHOLDS.map((floors, index) => [
    destinyKey(color, floors),
    {
      color,
      min_sum_pass_fb: floors,
      max_sum_pass_fb: (THRESHOLDS[index + 1] ?? 10_000) - 1,
      attr: attrs(color, index + 1),
      desc: NAMES[index],
    },
  ]),
);

/** A destiny level. Every seven levels, the next steps cost more. Every ten levels, they add more to the attributes. */
function level(color: number, lev: number) {
  const cost = (step: number) => [
    loss(Item.destinyPill, (5 + color) * (6 + sum(numbers(1, step).map((each) => Math.floor(each / 7) + 1)))),
  ];
  const might = sum(numbers(1, lev).map((each) => Math.floor(each / 10) + 2));
  return {
    loss: lev < TOP ? cost(lev) : [],
    attr: attrs(
      color,
      lev > 0 ? DESTINY_ATTRS.length : 0,
      (key) => might / (AttrNameConst.ISSPECIALPROPETRY(key) ? 100 : 20),
    ),
    back: refund(lev, cost),
  };
}

const levels = TREASURE_COLORS.flatMap((color) =>
  numbers(0, TOP).map((lev) => [destinyKey(color, lev), level(color, lev)]),
);

export default [
  fill(destinyActivations, Object.fromEntries(activations)),
  fill(destinyLevels, Object.fromEntries(levels)),
  fill(destinyCaps, Object.fromEntries(TREASURE_COLORS.map((color) => [color, { lev_max: TOP }]))),
  texts({
    8700: '命格属性随<font color=#8bff70>四国之路</font>的累计通关层数逐条激活，未激活的属性不生效。',
    8701: '1.消耗天命丹提升命格等级，全部命格属性随之增长\n2.命格属性随<font color=#8bff70>四国之路</font>的累计通关层数逐条激活\n3.分解宝器可100%返还天命丹',
    8703: '四国之路累计通关[0]层',
    8704: '激活宝器命格属性：[0]',
    8705: '再通关[0]层可激活：[1]',
  }),
];
