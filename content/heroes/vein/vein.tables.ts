/*
 * Fills the tables of the dragon vein: its settings, the prices of levels, slots and cooldowns,
 * and its texts. `settings` is the common source, since the row ranges and several texts are
 * computed from it. Raising `active_lev`, for example, moves the first priced level and the number
 * in text 8507 together.
 */
import { fill } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { Item } from '#content/items/items.data';
import { loss } from '#content/items/rewards';
import { HOUR } from '#engine/time/units';
import { numbers } from '#framework/util/numbers';
import { ENVOY_COUNT } from '#heroes/vein/DgnConst';
import { cooldownPrices, slotPrices, type VeinSettings, veinLevels, veinSettings } from '#heroes/vein/tables';

const SLOTS = 15;
const TOP_LEVEL = 400;

/**
 * The slots that can be unlocked leave out the envoys' places, while `max_slot_num` counts both.
 */
const settings: VeinSettings = {
  max_unlock_num: SLOTS,
  max_slot_num: SLOTS + ENVOY_COUNT,
  free_slot_num: 2,
  active_lev: 140,
  cd_time: 24 * HOUR,
};

/**
 * The price of a vein level. It is about three times what one hero pays for the same level, though the vein raises many
 * more than three heroes.
 */
function levelCost(lev: number) {
  // Rounding to hundreds keeps the coin price, 1.5 times as much, a whole number. Level 140 gives
  // 145,824, so 145,800 experience, 218,700 coins and 3 stones.
  const exp = Math.round((2.4 * lev ** 2 + 0.036 * lev ** 3) / 100) * 100;
  return [loss(Item.heroExp, exp), loss(Item.coin, 1.5 * exp), loss(Item.veinStone, Math.ceil(lev / 50))];
}

/**
 * Builds rows keyed by number, with both ends included.
 */
const byNumber = <Row>(first: number, last: number, row: (number: number) => Row) =>
  Object.fromEntries(numbers(first, last).map((number) => [number, row(number)]));

const good = (words: string) => `<font color=#8bff70>${words}</font>`;

/**
 * A level's row is the price of leaving it, so the rows stop at 399. Slot prices count only the 13
 * slots that are not free, and the last costs 260 stones or 2600 gold. Cooldown rows split the
 * time left into steps of six hours; the `+ 1` stops neighbours from overlapping, so exactly six
 * hours belongs to the first row. Four rows reach 24 hours, and a longer `cd_time` would need
 * more.
 */
export default [
  fill(veinSettings, Object.fromEntries(Object.entries(settings).map(([name, val]) => [name, { val }]))),
  fill(
    veinLevels,
    byNumber(settings.active_lev, TOP_LEVEL - 1, (lev) => ({ upgrade_loss: levelCost(lev) })),
  ),
  fill(
    slotPrices,
    byNumber(1, SLOTS - settings.free_slot_num, (n) => ({
      dragon_loss: loss(Item.veinStone, 20 * n),
      gold_loss: loss(Item.gold, 200 * n),
    })),
  ),
  fill(
    cooldownPrices,
    byNumber(1, 4, (n) => ({ left_low: (n - 1) * 6 * HOUR + 1, left_up: n * 6 * HOUR, loss: loss(Item.gold, 25 * n) })),
  ),
  texts({
    8501: '龙脉等级：',
    8503: '离开龙脉后，武将恢复原有的等级',
    8504: `空出的槽位需要冷却<font color=#bf2a22>${settings.cd_time / HOUR}小时</font>`,
    8507: [
      `1.等级最高的六名武将成为${good('龙脉使者')}，其中最低的等级即龙脉等级`,
      '2.槽位中的武将提升至龙脉等级，但不超过其星级的等级上限',
      '3.六名使者都穿戴了装备、神兵或宝器时，槽位中的武将共享其中最低的品质和等级',
      `4.六名使者都达到${good(`${settings.active_lev}级`)}后可激活龙脉，此后直接为龙脉升级，使者也可自由更换`,
    ].join('\n'),
    8508: `武将已与龙脉${good('共鸣')}`,
    8509: '是否消耗[0]个龙脉石解锁该槽位？',
    8510: '龙脉石不足[0]个，是否改用[1]元宝解锁该槽位？',
    8511: '是否消耗[0]元宝立即结束冷却？',
    8512: '请先解锁前面的槽位',
    8514: '龙脉等级已达上限，请提升使者的星级',
    8515: '装备共享：',
    8516: '神兵共享：',
    8517: `${good('[0]')}（取自[2]级[1]）`,
    8518: '需要六名龙脉使者',
    8521: '未共享',
    8525: '选择共鸣武将',
    8526: '选择龙脉使者',
    8531: '未激活',
    8534: '[0]星',
    8535: '[0]级',
    8536: '龙脉共享中的神兵不能强化',
    8537: '需六名使者都穿齐四件装备',
    8538: '需六名使者都穿戴神兵',
    8539: '放入成功',
    8540: '装备品质',
    8541: '神兵等级',
    8542: '装备共享',
    8543: '神兵共享',
    8544: '无',
    8545: '未激活',
    8546: '六名使者的装备、神兵和宝器决定龙脉共享的品质和等级，使者中最高的星级决定龙脉的等级上限。',
    8548: '激活后六名使者将进入龙脉，改为直接提升龙脉等级。使者归入龙脉的等级不再返还，也无法重置。是否激活？',
    8549: '穿戴自己的装备后，该武将将不再共享龙脉的装备，是否继续？',
    8550: '自身装备',
    8551: '强化',
    8552: '命格',
    8553: '宝器',
    8554: '战鼓',
    8555: '强化共享',
    8556: '命格共享',
    8557: '宝器强化共享：',
    8558: '宝器命格共享：',
    8559: '需六名使者都穿齐两件宝器',
    8560: '龙脉共享中的宝器不能强化',
    8561: '龙脉共享中的宝器不能提升命格',
    8562: '已激活',
    10900: '选择武将',
  }),
];
