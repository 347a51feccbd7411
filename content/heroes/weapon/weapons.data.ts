/*
 * Derives one divine weapon for each five-star hero of the cast, so a new hero of that rank gets a
 * weapon without an entry here.
 */
import { cast } from '#content/heroes/cast/cast.data';
import { weaponId } from '../equipment/gearIds';

/**
 * The keys must equal the hero's name in the cast. A hero without an entry gets the name followed
 * by 神兵.
 */
const NAMES: Record<string, string> = {
  司马懿: '冢虎羽扇',
  曹操: '倚天剑',
  郭嘉: '十胜遗策',
  张郃: '断水枪',
  甄姬: '洛水莲华',
  夏侯惇: '啖睛刀',
  张辽: '召虎戟',
  典韦: '恶来双戟',
  关羽: '青龙偃月刀',
  诸葛亮: '卧龙羽扇',
  刘备: '雌雄双股剑',
  张飞: '丈八蛇矛',
  赵云: '涯角枪',
  黄忠: '宝雕弓',
  马超: '虎头湛金枪',
  关银屏: '青鸾刀',
  孙策: '霸王戟',
  周瑜: '赤壁剑',
  大乔: '上元宫灯',
  孙权: '白虹剑',
  陆逊: '夷陵扇',
  孙尚香: '甘露弓',
  甘宁: '锦帆双刃',
  孙坚: '古锭刀',
  董卓: '西凉狼牙棒',
  吕布: '方天画戟',
  华佗: '悬壶杖',
  张角: '九节杖',
  貂蝉: '拜月扇',
  贾诩: '诡谋扇',
  华雄: '骁骑斧',
  李儒: '鸩羽扇',
};

/** By career: what the talent of a hero's own weapon raises, in ten-thousandths. */
const OWN_TALENTS = {
  1: { desc: '伤害加成+10%，暴伤加成+15%', attr: { 22: 1000, 18: 1500 } },
  2: { desc: '命中几率+15%，攻击加成+8%', attr: { 82: 1500, 53: 800 } },
  3: { desc: '伤害减免+10%，生命加成+10%', attr: { 23: 1000, 51: 1000 } },
  4: { desc: '生命加成+12%，闪避几率+8%', attr: { 51: 1200, 79: 800 } },
};

/**
 * The talent depends on the career alone, so heroes of one career share its values. The recipe is
 * passed on for painting the weapon.
 */
export const divineWeapons = cast
  .filter(({ kind, star }) => kind === 'hero' && star === 5)
  .map(({ id, name, career, recipe }) => ({
    id: weaponId(id),
    name: NAMES[name] ?? `${name}神兵`,
    owner: { id, name },
    talent: OWN_TALENTS[career],
    recipe,
  }));
