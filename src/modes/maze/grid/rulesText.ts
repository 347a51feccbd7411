/*
 * Holds the help texts of the grid mode as titled sections. The full list ends with the two short
 * sections that are also exported alone, so a change to their wording shows in both places.
 */
import { MINUTE } from '#engine/time/units';
import { ruleSection } from '#framework';
import { PLAY_DAYS, SHOP_DAYS, TOKEN_SECONDS } from './ElrConst';

export const MODE_RULES = ruleSection(
  '难度说明',
  '每期只能选择一次难度',
  '困难模式的守卫更强，宝箱中的奇门玉更多，排名时同层者居前',
);

export const AWARD_RULES = ruleSection(
  '奖励说明',
  '每层开始前先选定一件奖励',
  '首次通过该层的生门时，即可获得所选奖励',
);

export const GRID_RULES = [
  ruleSection(
    '玩法说明',
    `每期开放${PLAY_DAYS}天，之后商店再保留${SHOP_DAYS}天`,
    `翻开一格消耗1枚卦令，卦令每${TOKEN_SECONDS / MINUTE}分钟恢复1枚`,
    '清理一格后可翻开与它相邻的格子，击败守门人即可前往下一层',
  ),
  ruleSection(
    '战斗说明',
    '双方的生命在本层内保留，进入下一层时全军恢复',
    '重置本层可恢复全军，但会失去本层找到的八卦盘',
  ),
  ruleSection('道具说明', '八卦盘：本期内提升全军属性', '天眼：看穿本层可翻开的格子', '奇门玉：可在商店换取宝物'),
  MODE_RULES,
  AWARD_RULES,
];
