import { saved } from '#content/build/savedNumbers';
import { byId, fill } from '#content/build/tables';
import { numbered } from '#content/items/prizes';
import { errorTexts } from '#framework/global/tables';
import { noticeHandles, noticeOpens, noticeStyles, noticeTypes } from '#social/chat/tables';
import { FACES } from './faces.data';

/**
 * The styles of notices in the chat: id, name, the channel whose badge the notice shows, the channel in which it
 * appears, and the notice types that use the style.
 */
const STYLES: [number, string, number, number, number[]][] = [
  [100, '仙盟提示', 4, 4, [32]],
  [101, '队伍提示', 2, 2, [41, 42]],
  [102, '世界提示', 1, 1, []],
  [103, '场景提示', 3, 3, [22]],
  [104, '世界传闻', 1, 1, [12]],
  [105, '传闻提示', 100, 101, [4, 5]],
  [106, '系统提示', 11, 11, [3, 7, 8, 13]],
  [107, '系统弹幕', 7, 7, [9]],
  [108, '传闻提示', 100, 1, [10]],
  [109, '世界抢答', 102, 1, [14]],
  [110, '世界系统', 101, 1, [6]],
];
const UNSTYLED_TYPES = [1, 2, 11];

/** The captions of the links in notices. Their ids count from 1. */
const OPEN_CAPTIONS = [
  ...['我要挑战', '我要激活', '我要充值', '我要激活', '我要购买', '前往军团战', '前往援助', '我要购买'],
  ...['我要招募', '我要招募', '我要激活', '我要开启', '我要招募', '我要激活', '我要争霸', '我要登顶'],
  ...['我要雕琢', '我要激活', '我要激活', '我要点将', '我要相马', '我要招募', '我要激活', '前往查看'],
];

export default [
  fill(noticeStyles, byId(STYLES.map(([id, name, prefix, channel]) => ({ id, name, prefix, notice: `[${channel}]` })))),
  fill(
    noticeTypes,
    byId([
      ...UNSTYLED_TYPES.map((id) => ({ id, notcie_style_id: 0 })),
      ...STYLES.flatMap(([style, , , , types]) => types.map((id) => ({ id, notcie_style_id: style }))),
    ]),
  ),
  fill(noticeHandles, { 1: { id: 1, caption: '加入军团', args: 'number_1' } }),
  fill(noticeOpens, byId(OPEN_CAPTIONS.map((caption, index) => ({ id: index + 1, caption })))),

  saved('faces', numbered(FACES), ([, hat, , eyes, mouth]) => `face (${hat}, ${eyes}, ${mouth})`),

  fill(errorTexts, {
    1008001: '传音符数量不足',
    1008002: '没有此频道',
    1008003: '您已被禁言',
    1008004: '您说话太快,请稍等一会再试',
    1008005: '已超出规定内容长度',
    1008006: '此频道不能语音',
    1008007: '对方不在线',
    1008008: '不能跟自己聊天',
    1008010: '物品缓存失败',
    1008011: '缓存类型不存在',
    1008012: '检测到非法字符',
    1008013: '未到等级，此频道不能发言',
    1008014: '频道维护中，暂未开放',
  }),
];
