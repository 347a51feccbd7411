/*
 * Fills the tables for the replay lists, the red packets and the error texts of friends and mail.
 * Replay rows are generated from short labels, and `videoLists` is then also handed to `saved`
 * with a description made of type and rank. Red packets are keyed by the item that represents
 * them, which ties their table to the item table.
 */
import { saved } from '#content/build/savedNumbers';
import { byId, fill, fillWhole } from '#content/build/tables';
import { Item } from '#content/items/items.data';
import { gain } from '#content/items/rewards';
import { errorTexts } from '#framework/global/tables';
import { itemConfigs } from '#items/tables';
import { IHBType } from '#social/packets/ChatHBConst';
import { packetKinds, packetSettings } from '#social/packets/tables';
import { videoLists } from '#social/replays/tables';
import { EMchType } from '#social/replays/VdoConst';

/** The rounds of a tournament. The game's records name a round by the number of players left. */
const ROUNDS: [string, number][] = [
  ['决赛', 2],
  ['半决赛', 4],
  ['八强赛', 8],
  ['十六强赛', 16],
  ['三十二强赛', 32],
];

/**
 * Ids are the type times 100 plus the position from 1, so the five tournament rounds end in 01 to
 * 05. All rows of a type must come from one call, since a second call would repeat the ids, and a
 * hundredth row would reach the next type's range. Without a rank, `ft_cond` is 0.
 */
const lists = (type: number, ...rows: [label: string, rank?: number][]) =>
  rows.map(([ft_txt, ft_cond = 0], index) => ({ id: type * 100 + index + 1, type, ft_txt, ft_cond }));

const setting = (key: string, val: number) => ({ key, val });

export default [
  fill(
    videoLists,
    byId([
      ...lists(EMchType.hot, ['本周热门']),
      ...lists(EMchType.arena, ['擂台']),
      ...lists(EMchType.warlords, ...ROUNDS),
      ...lists(EMchType.spar, ['切磋']),
      ...lists(EMchType.crossWarlords, ['跨服逐鹿']),
      ...lists(EMchType.league, ['跨服段位']),
      ...lists(EMchType.own, ['个人记录']),
      ...lists(EMchType.collection, ['个人收藏']),
    ]),
  ),
  saved('replayShelves', videoLists, ({ type, ft_cond }) => `type ${type} rank ${ft_cond}`),

  fillWhole(
    packetSettings,
    {
      daily_got_count: setting('daily_got_count', 5),
      unlock_lev: setting('unlock_lev', 30),
      red_show_len: setting('red_show_len', 50),
    },
    (_, needs) => {
      // Requires an item row for each kind of packet. This reads `packetKinds.value`, so it must
      // run after that table is filled: before that, the fallback to an empty object would require
      // nothing.
      for (const baseId of Object.keys(packetKinds.value ?? {})) needs.row(itemConfigs, baseId);
    },
  ),
  fill(packetKinds, {
    [Item.redPacket]: {
      item_type: IHBType.newYear,
      total: gain(Item.gold, 100),
      portions: 6,
      greeting: '恭喜发财，大吉大利',
    },
    [Item.anniversaryRedPacket]: {
      item_type: IHBType.anniversary,
      total: gain(Item.gold, 300),
      portions: 10,
      greeting: '同袍同泽，岁岁今朝',
    },
    [Item.returnRedPacket]: {
      item_type: IHBType.back,
      total: gain(Item.coin, 200_000),
      portions: 8,
      greeting: '别来无恙，再战天下',
    },
  }),

  fill(errorTexts, {
    1180001: '不能对自己这样做',
    1180002: '对方已是您的好友',
    1180003: '您的好友数量已达上限',
    1180004: '对方的好友数量已达上限',
    1180005: '对方拒绝了您的申请',
    1180006: '申请不存在',
    1180007: '对方不是您的好友',
    1180008: '黑名单已满',
    1180009: '今日已经赠送过了',
    1180010: '没有可以领取的友情点',
    1180011: '今日领取次数已达上限',

    1600001: '邮件不存在',
    1600002: '没有可以领取的附件',
    1600003: '请先领取附件',
  }),
];
