/*
 * Puts the rules of the tomb into titled sections for the player to read. The party size and the
 * setback come from the constants, while other facts, such as the two days of a cycle, are plain
 * words that must be changed by hand.
 */
import type { RuleSection } from '#framework';
import { ruleSection } from '#framework/alert/rules';
import { green } from '#framework/util/StringUtil';
import { PARTY_SIZE, SETBACK } from './AdvConst';

export const TOMB_RULES: RuleSection[] = [
  ruleSection(
    '规则说明',
    `皇陵${green('每2天')}开启一轮，每轮可选择${green(PARTY_SIZE)}名武将探险，途中无法更换武将`,
    '每名守卫镇守一片区域，击杀后解锁附近的格子，没有守卫的区域会自动探索',
    '守卫全部阵亡后首领现身，击败首领即可进入下一层',
    `每轮从历史最高层数往前${green(SETBACK)}层开始`,
  ),
  ruleSection(
    '挑战说明',
    `所有战斗均为${green('1v1')}单挑，一方生命归零或到达回合上限时结束`,
    '双方的生命在战后保留，生命归零的武将无法再战',
  ),
  {
    title: '事件说明',
    desc: [
      '皇陵中会遇到以下事件：',
      '守卫：击败后开启周围区域',
      '采集：点击即可获得奖励，也会自动拾取',
      '答题：答对越多，奖励越多',
      '对话：与陵中人交谈，各有际遇',
      '划拳：下注之后不可反悔',
      '皇陵加成：自动拾取，本轮对所有武将生效',
    ].join('\n'),
  },
  ruleSection('皇陵宝库', '遇到商贩或使用商贩令，其货物都会存入皇陵宝库', '皇陵重置时，宝库中的货物随之消失'),
];
