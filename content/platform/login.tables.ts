import { fill } from '#content/build/tables';
import { nameLists, policies } from '#platform/login/tables';

const PLACES = `
  涿郡 常山 河东 河内 河间 颍川 南阳 汝南 陈留 东郡 济南 北海 琅琊 东海 彭城 下邳 广陵 九江 庐江 丹阳
  吴郡 会稽 豫章 长沙 桂阳 零陵 武陵 江夏 南郡 襄阳 汉中 巴郡 蜀郡 广汉 犍为 永昌 天水 陇西 金城 武威
  张掖 酒泉 敦煌 安定 北地 上党 太原 雁门 云中 五原 朔方 代郡 上谷 渔阳 辽西 辽东 玄菟 乐浪 渤海 平原
  清河 巨鹿 中山 魏郡 邺城 洛阳 长安 许昌 弘农 扶风 冯翊 京兆 泰山 山阳 东莱 任城 沛国 谯县 梁国 寿春
  合肥 建业 柴桑 夏口 江陵 夷陵 新野 樊城 宛城 上庸 成都 剑阁 绵竹 梓潼 阴平 武都 陈仓 街亭 祁山 潼关
  官渡 白马 濮阳 黎阳 赤壁 乌林 华容 当阳 隆中 苍梧 南海 合浦 交趾 建宁 云南 鄱阳 右北平 虎牢关 汜水关 阳平关
  葭萌关 定军山 五丈原 长坂坡 白帝城 博望坡 逍遥津 铜雀台 卧龙岗 凤鸣山`
  .trim()
  .split(/\s+/);

/** Combines each first character with each second one, up to `count` names. */
const givenNames = (firsts: string, seconds: string, count: number) =>
  [...firsts].flatMap((first) => [...seconds].map((second) => first + second)).slice(0, count);

const male = givenNames(
  '伯仲叔季子文元公孟士景彦德承怀思敬弘世君少长正克守振定安维宗廷云',
  '达谦远明昭武威毅衡瑾朗嵩琰铭恒岳川策略钧桓信勇翰骏鸿霆峰渊泽',
  932,
);
const woman = givenNames(
  '婉清若静秋月雪云碧紫青素玉香梦语妙灵慕采晓含凝映初念惜芷书锦绮幼',
  '兰蓉薇荷莲菱萱瑶琴璇珊茵仪君华芳岚霜露虹颜眉袖歌蝶莺燕柔宁竹',
  960,
);

export default [
  fill(nameLists, { 1: { id: 1, surname: PLACES.join(), male: male.join(), woman: woman.join() } }),
  // For a channel that needs the player's consent, add a row here with the addresses of its two documents.
  fill(policies, {}),
];
