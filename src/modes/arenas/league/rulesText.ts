/*
 * Builds the rules of the division league and hands them to AlertCtrl. Fixed paragraphs come from
 * SECTIONS, while the division list and the inheritance list are derived from the division table
 * on each call and so follow it. The mirror variant takes its own texts instead.
 */
import { DAY } from '#engine/time/units';
import { AlertCtrl, ruleTexts } from '#framework';
import { green } from '#framework/util/StringUtil';
import { leagueTable } from '../tables';
import { INHERITED, KING_PHASE, Variant } from './KfLolConst';

/**
 * The keys are the headings shown to the player. Apart from the days of KING_PHASE, the figures
 * are plain text and don't follow any constant.
 */
const SECTIONS = {
  跨服段位赛流程: [
    `世界等级与主公等级都达到${green('100级')}后开启，每天${green('00:00-23:30')}可以匹配。`,
    `每个赛季为期${green('21天')}，分上下两个半程；结算后随即开始新赛季，并重新划分赛区。`,
  ],
  匹配与战斗规则: [
    `每天可免费匹配${green('3次')}，另可购买${green('5次')}，0点重置。`,
    '胜利获得段位经验，奖励随段位提高；失败扣除段位经验，也有少量奖励。',
  ],
  王者赛相关: [
    `赛季最后${green(`${KING_PHASE / DAY}天`)}，达到过${green('王者大将')}的主公进入王者赛，不再参加常规赛。`,
    '王者赛可出两支队伍：落败一方的第二队接替上场，直到一方两队皆败。',
  ],
  段位规则: [
    `对手的战力、段位越高，胜利所得经验越多。经验满后进入晋级赛：铂金先锋及以下${green('1局1胜')}，其上${green('3局2胜')}；晋级失败保留段位，扣除部分经验。`,
    '每个赛季首次达到高于起始段位的段位，可领取一次奖励。',
    `经验扣完后先扣${green('缓冲经验')}，用尽后才会降段。`,
  ],
  赛季结算: [
    '上、下半程结束时各按段位发放一次奖励；上半程结束不重置段位与排名。',
    `赛季结束时，段位与积分最高的${green('6位')}主公获得为期21天的称号，并载入赛季传奇；王者大将另得称号与聊天气泡。随后排名重置，段位按下表继承。`,
  ],
};

export function showLeagueRules(variant: number): void {
  if (variant === Variant.mirror) {
    AlertCtrl.gInst().opETdescUi(ruleTexts(10904, 6));
    return;
  }
  const divisions = leagueTable.divisions.rows();
  const names = divisions.map(({ name }) => name);
  const families = [...new Set(divisions.map(({ prefix }) => prefix))];
  // `index` counts from 0, but the values in INHERITED count from 1, hence `names[next - 1]`. A
  // value of 3 at indexes 4 and 5 gives the fifth and sixth names, an arrow and the third name.
  const namesWhere = (fits: (index: number) => boolean) => names.filter((_, index) => fits(index)).join('、');
  const sections = {
    ...SECTIONS,
    段位一览: families.map((family) => namesWhere((index) => divisions[index]?.prefix === family)),
    段位继承: [...new Set(INHERITED)].map(
      (next) => `${namesWhere((index) => INHERITED[index] === next)} → ${green(names[next - 1] ?? '')}`,
    ),
  };
  AlertCtrl.gInst().opETdescUi(Object.entries(sections).map(([title, lines]) => ({ title, desc: lines.join('\n') })));
}
