import type { EActivityId } from '#hub/city/NCityConst';

/**
 * Caption, glyph, lacquer colour, group, role level and flags. The buttons of a group appear in the order of this list.
 */
type Button = [name: string, glyph: string, color: string, group: number, lev: number, flags?: 'always' | 'glows'];

const RED = '#a82820';
const JADE = '#2f7a5e';
const BLUE = '#2c5a92';
const PLUM = '#6c3a8c';
const AMBER = '#b4661c';

export const activityButtons: Record<keyof typeof EActivityId, Button> = {
  // Group 1: permanent activities.
  rechargeGroup: ['充值', 'gold-stack', RED, 1, 1, 'always'],
  welfareGroup: ['福利', 'peach', JADE, 1, 1, 'always'],
  LimitedTimeActivities: ['限时活动', 'asian-lantern', AMBER, 1, 8, 'always'],
  luckyRoulette: ['寻宝', 'treasure-map', BLUE, 1, 10, 'always'],
  singDrinking: ['对酒当歌', 'sake-bottle', PLUM, 1, 10],
  firstCharge: ['首充', 'open-treasure-chest', RED, 1, 6, 'glows'],
  dailyRecharge: ['每日充值', 'two-coins', AMBER, 1, 16],

  // Group 2: activities for the first weeks, and those that players look at every day.
  sevenDays: ['七日登录', 'sunrise', AMBER, 2, 1, 'glows'],
  eightDays: ['八日登录', 'sunrise', AMBER, 2, 1, 'glows'],
  sevenDayTarget: ['七日目标', 'archery-target', BLUE, 2, 5],
  noobActivities: ['新手活动', 'bamboo', JADE, 2, 8],
  backRwd: ['回归有礼', 'horse-head', JADE, 2, 1],
  zhanling1: ['战令', 'tied-scroll', RED, 2, 15],
  zhanling2: ['战令', 'tied-scroll', BLUE, 2, 15],
  zhanling3: ['战令', 'tied-scroll', PLUM, 2, 15],
  cityQd: ['签到有礼', 'quill-ink', BLUE, 2, 5],

  // Group 3: modes with opening hours.
  guideWar: ['军团战', 'flying-flag', RED, 3, 18],
  siege: ['攻城战', 'siege-tower', AMBER, 3, 80],
  warlords: ['群雄逐鹿', 'deer-head', BLUE, 3, 8],
  crossWarlords: ['跨服逐鹿', 'deer-head', PLUM, 3, 30],
  wangzhe: ['王者之争', 'double-dragon', AMBER, 3, 30],
  actBs: ['年兽来袭', 'oni', RED, 3, 15],
  qmbg: ['奇门八卦', 'yin-yang', JADE, 3, 50],
  xsDw: ['限时段位', 'crossed-sabres', BLUE, 3, 30],

  // Group 4: festivals.
  zhongqiuActivity: ['佳节', 'moon', BLUE, 4, 10, 'glows'],
  propitiousActivity: ['瑞兽', 'spiked-dragon-head', RED, 4, 10],
  propitiousMoney: ['福袋', 'swap-bag', RED, 4, 10],
  halfGift: ['半年庆典', 'drum', RED, 4, 10],
  sfGift: ['新春好礼', 'fireflake', RED, 4, 1, 'always'],

  // This button is unused, since 对酒当歌 leads to the same hub.
  autumnGift: ['精彩活动', 'circling-fish', PLUM, 4, 20],

  // Group 5: offers.
  citySc: ['限时首充', 'gold-bar', AMBER, 5, 3],
  premiumFund: ['超值基金', 'abacus', JADE, 5, 18],
  LimitedTimeGift: ['限时礼包', 'hourglass', PLUM, 5, 10],
  jingShop: ['限购商店', 'shop', JADE, 5, 10],
  xrscAct: ['新人特惠', 'lotus-flower', PLUM, 5, 12],
  songliGif: ['超值礼包', 'chest', BLUE, 5, 5, 'glows'],
  oneGif: ['特惠礼包', 'knapsack', RED, 5, 5],
  rfmGif: ['专属礼包', 'gem-pendant', PLUM, 5, 5],
  xsFsn: ['限时时装', 'handheld-fan', AMBER, 5, 5],
  dbGift: ['惊喜礼包', 'locked-chest', RED, 5, 12, 'glows'],
};
