/*
 * Builds the text of the endless trial's rules, taking its limits from the constants that the code
 * itself uses, so a changed limit also changes the text.
 */
import { EMBATTLE_MAX_COUNT } from '#formation/EmbattleConst';
import type { RuleSection } from '#framework';
import { ruleSection } from '#framework/alert/rules';
import { green } from '#framework/util/StringUtil';
import { ENDLESS_CAP } from '../assists/assistRules';
import { BATCH_SIZE, CHOICE_SECONDS, SETBACK } from './ETConst';

/**
 * `ENDLESS_CAP` is a fraction, so it is multiplied by 100 and rounded: 0.5 would read as 50%.
 * Green marks the key facts.
 */
export const ENDLESS_RULES: RuleSection[] = [
  ruleSection(
    '玩法说明',
    `派出一支${green(`最多${EMBATTLE_MAX_COUNT}名`)}武将的队伍连续闯关，敌军一关强过一关，每日挑战${green('不限次数')}`,
    `每日0点重置，起始关卡为最高关卡${green(`往前${SETBACK}关`)}`,
    `可请一名好友派遣的武将助战，其战力不得超过主公最强武将的${green(`${Math.round(100 * ENDLESS_CAP)}%`)}`,
    `派遣的武将被好友借用后，可通过系统邮件获得${green('友情点')}`,
    `闯关途中不能更换武将，${green('生命不会恢复')}，直至全员阵亡；中途退出则结算已得的奖励`,
    `超过${CHOICE_SECONDS}秒未选择增益，将由系统${green('随机选择')}`,
    `入场时及此后${green(`每${BATCH_SIZE}关`)}可选择一次增益，效果在本次挑战中累加`,
  ),
  ruleSection(
    '奖励说明',
    `日常奖励：从起始关卡起，每通一关获得${green('铜钱和武将经验')}，每关每日一次，0点重置`,
    `首通奖励：${green(`每通${BATCH_SIZE}关`)}可手动领取一份，仅限一次`,
    `排行奖励：${green('每日0点')}按排行榜结算`,
  ),
];
