/** The families of divisions, from lowest to highest. */
export const FAMILIES = [
  { name: '青铜士卒', color: '#a06a3a', emblem: 'spear-hook', tone: 'orange' },
  { name: '白银散骑', color: '#8a9aa8', emblem: 'horse-head', tone: 'silver' },
  { name: '黄金战将', color: '#d8a020', emblem: 'crossed-sabres', tone: 'gold' },
  { name: '铂金先锋', color: '#4a90c8', emblem: 'flying-flag', tone: 'blue' },
  { name: '翡翠领军', color: '#2f9a68', emblem: 'tiger-head', tone: 'green' },
  { name: '荣耀卫将', color: '#8c4cc0', emblem: 'sword-array', tone: 'purple' },
  { name: '王者大将', color: '#c8281c', emblem: 'dragon-head', tone: 'red' },
] as const;

/** Roman numerals in plain letters, since none of the game's fonts has the special characters for them. */
export const NUMERALS = ['I', 'II', 'III', 'IV', 'V'];

export const ZONES = [
  ...['司州', '豫州', '兖州', '徐州', '青州', '凉州', '并州', '冀州', '幽州', '扬州', '荆州', '益州', '交州'],
  ...['弘农郡', '东莱郡', '下邳郡', '陈留郡', '安丰郡', '上谷郡', '常山郡', '云中郡', '江夏郡', '庐江郡', '武威郡'],
  ...['江阳郡', '苍梧郡'],
];
