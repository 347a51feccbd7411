import type { SeededRandom } from '#framework/util/SeededRandom';

const words = (text: string) => text.split(' ');

const SURNAMES = words(
  '赵 沈 顾 陆 苏 叶 林 萧 楚 秦 谢 韩 江 白 温 柳 裴 卫 霍 燕 宋 洛 唐 程 慕容 上官 司空 欧阳 南宫 独孤 公孙 令狐',
);
/** Given names by sex: women's, then men's. */
const GIVEN = [
  words('婉清 若兰 青鸾 月华 语嫣 采薇 如烟 灵犀 初雪 红袖 素心 听雨 芷若 云裳 明珠 晚晴 小满 飞燕'),
  words('长风 子墨 云飞 破军 伯远 惊鸿 无忌 千山 天行 文昭 怀瑾 啸天 景行 凌云 少卿 元朗 定边 青山'),
];
const PLACES = words('江东 西凉 常山 南阳 幽州 巴蜀 洛阳 长安 荆襄 塞北 汉中 颍川');
const CALLINGS = [words('女侠 琴师 采莲人 小娘子 红妆 织锦人'), words('游侠 铁骑 酒徒 小霸王 老卒 书生 卖履翁 刀客')];

/** Invents a name like those that players choose: mostly a person's name, sometimes a place and a calling. */
export function inventName(dice: SeededRandom, sex: number): string {
  const [heads, tails] = dice.chance(0.7) ? [SURNAMES, GIVEN] : [PLACES, CALLINGS];
  return dice.pick(heads) + dice.pick(tails[sex] ?? []);
}
