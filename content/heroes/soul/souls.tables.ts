import { fill, keyedBy } from '#content/build/tables';
import { texts } from '#content/framework/texts';
import { Item } from '#content/items/items.data';
import { gain } from '#content/items/rewards';
import { onFighter } from '#content/skills/staging.data';
import { DAY } from '#engine/time/units';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import { soulItems, soulRows, soulSettings } from '#heroes/soul/tables';
import { itemConfigs } from '#items/tables';
import { effects } from '#skills/tables';
import { SOUL_DAYS, soulItemId } from '../mountIds';
import { SOUL_LEVEL, souls } from './souls.data';

/** The gold for a soul item that is no longer needed, by the days that it lasts (0 for good). */
const REFUNDS = { 0: 500, 7: 50 };
/**
 * Puts the soul over the shoulder of a hero who faces right, and makes it smaller: its clip was drawn for the hero
 * window.
 */
const BESIDE_HERO = { offsetX: -66, offsetY: -128, scaleX: 0.38, scaleY: 0.38 };

const rows = souls.map(({ id, name, color, attr }) => ({ soul_id: id, name, color, attr, ani_id: id }));
const items = souls.flatMap((soul) =>
  SOUL_DAYS.map((days) => ({
    soul_id: soul.id,
    item_id: soulItemId(soul, days),
    time: days * DAY,
    return: [gain(Item.gold, REFUNDS[days])],
  })),
);

export default [
  fill(soulSettings, { open_lev: { val: SOUL_LEVEL } }),
  fill(
    soulRows,
    keyedBy(rows, ({ soul_id }) => soul_id),
    ({ soul_id, attr }, needs) => {
      needs.file(`assets/icon/item/${soul_id}.png`);
      for (const id in attr)
        needs.that(AttrNameConst.GETATTRNAME(Number(id)), `gives attribute ${id}, which has no name`);
    },
  ),
  fill(
    soulItems,
    keyedBy(items, ({ item_id }) => item_id),
    ({ item_id }, needs) => needs.row(itemConfigs, item_id),
  ),
  fill(effects, Object.fromEntries(souls.map(({ id }) => [id, onFighter(id, BESIDE_HERO)]))),
  texts({
    10401: '提示',
    10402: '取消',
    10403: '确定',
    10404: '该兽魂已永久激活，继续使用将转化为[0]，是否使用？',
    10405: '兽魂',
    10406: '每个兽魂同时只能由一名武将佩戴',
    10407: '佩戴加成：',
    10408: '卸 下',
    10409: '抢来戴',
    10410: '佩 戴',
    10411: '佩戴',
    10412: '未佩戴',
    10413: '未激活',
    10414: '使 用',
    10415: '该兽魂正由[0]佩戴，是否改由当前武将佩戴？',
    10416: '激 活',
    10417: '没有可激活该兽魂的道具',
    10418: '确 认',
  }),
];
