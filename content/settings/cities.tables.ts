/*
 * Turns lines of province and city names into city rows, keyed by city id.
 */
import { fill, keyedBy } from '#content/build/tables';
import { homeCities } from '#settings/tables';

/** Each line is a province, followed by its cities. */
const PROVINCES = [
  '北京 北京',
  '天津 天津',
  '河北 石家庄 唐山 保定 邯郸 涿州',
  '山西 太原 大同 运城',
  '内蒙古 呼和浩特 包头',
  '辽宁 沈阳 大连 辽阳',
  '吉林 长春 吉林',
  '黑龙江 哈尔滨 大庆',
  '上海 上海',
  '江苏 南京 苏州 无锡 徐州 扬州 镇江',
  '浙江 杭州 宁波 温州 绍兴',
  '安徽 合肥 芜湖 亳州',
  '福建 福州 厦门 泉州',
  '江西 南昌 九江 赣州',
  '山东 济南 青岛 烟台 临沂',
  '河南 郑州 洛阳 开封 许昌 南阳',
  '湖北 武汉 襄阳 荆州 宜昌 赤壁',
  '湖南 长沙 岳阳 衡阳',
  '广东 广州 深圳 佛山 东莞',
  '广西 南宁 桂林 柳州',
  '海南 海口 三亚',
  '重庆 重庆',
  '四川 成都 绵阳 广元 南充',
  '贵州 贵阳 遵义',
  '云南 昆明 大理 曲靖',
  '西藏 拉萨 林芝',
  '陕西 西安 汉中 宝鸡',
  '甘肃 兰州 天水 武威',
  '青海 西宁 海东',
  '宁夏 银川 固原',
  '新疆 乌鲁木齐 喀什',
  '香港 香港',
  '澳门 澳门',
  '台湾 台北 高雄',
];

const rows = PROVINCES.flatMap((line, index) => {
  // The first word is the province alone, so a line such as "北京 北京" repeats the name to get a
  // city.
  const [province = '', ...cities] = line.split(' ');
  const pid = index + 1;
  return cities.map((city, place) => ({ cid: pid * 100 + place + 1, city, pid, province }));
});

export default [
  fill(
    homeCities,
    keyedBy(rows, ({ cid }) => cid),
  ),
];
