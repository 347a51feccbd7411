/*
 * Builds the rule texts of both tournaments from one template, which differ only in how players
 * enter, the guessing odds and the currency paid for leftover coins. Round, entrant, hour and coin
 * counts come from constants, but the 32 finalists and the best of three are written into the
 * sentences and must be edited by hand.
 */
import { ARENA_ROUNDS } from '#fight/FightConst';
import type { RuleSection } from '#framework/alert/AlertConst';
import { ruleSection } from '#framework/alert/rules';
import { ENTRANTS, Odds, QUALIFIERS, START_HOUR, STARTING_COINS } from './WarlordsConst';

/**
 * `odds` is in hundredths: 150 would read as 1.5 times the stake.
 */
const rules = (entry: string, odds: number, money: string): RuleSection[] => [
  ruleSection(
    '基础规则',
    '比赛分为选拔赛与三十二强赛。',
    entry,
    `双方各出一支队伍，最多交战${ARENA_ROUNDS}回合，超时则造成伤害更多的一方获胜。`,
  ),
  ruleSection(
    '选拔赛规则',
    `当天${START_HOUR}:00开始，共${QUALIFIERS}场，每场分为竞猜阶段与战斗阶段。`,
    '获胜可得积分，失败不得分。',
    '积分最高的32人晋级，同分时战力高者优先。',
  ),
  ruleSection(
    '三十二强赛',
    '晋级的32人分为四组进行淘汰赛，直至决出冠亚季军。',
    '每场比赛三局两胜。',
    '同一轮出局者按积分排名，同分时比较战力。',
  ),
  ruleSection(
    '竞猜规则',
    '每轮有一场指定的比赛，可在竞猜阶段押注一次，不可更改。',
    `开赛时每位主公的竞猜币补足至${STARTING_COINS}。`,
    `猜中返还${odds / 100}倍竞猜币，猜错则失去所押的竞猜币。`,
    `比赛结束后，竞猜币折为${money}通过邮件发放，可在商店使用。`,
  ),
  ruleSection('奖励发放', '比赛结束后，按最终排名通过邮件发放奖励。'),
];

export const LOCAL_RULES = rules(`开服第三天起，每周二、周四开赛，竞技场前${ENTRANTS}名自动参赛。`, Odds.local, '名望');
export const CROSS_RULES = rules('每周日开赛，各服群雄逐鹿的前四名自动参赛。', Odds.cross, '逐鹿积分');

/** The language id at which the cross-server rules begin. Each title is followed by its text. */
export const FIRST_RULE_TEXT = 10102;
