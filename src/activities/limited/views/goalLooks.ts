/*
 * Supplies the wording, links and rules for the goal pages as one table, keyed by tab. `title`
 * gets a goal and the player's count, `go` the goal alone. `counted` and `jump` build these
 * functions from a text or a link, so that most entries are plain data.
 */
import { gLang, openPlace } from '#framework';
import { format } from '#framework/util/StringUtil';
import { RankType } from '#ranks/RankConst';
import { EType } from '#tasks/AcvConst';
import { AcvCtrl } from '#tasks/AcvCtrl';
import type { Goal } from '../GoalsCtrl';
import { CHARGE_DAY_YUAN, CONTESTS, LimitedText } from '../LimitedConst';
import { taxTasks } from '../tables';

/** The texts, links and rules in which the pages of goals differ. */
export interface GoalLook {
  title(goal: Goal, count: number): string;
  go(goal: Goal): void;
  rules?(): string;
  /** The `RankType` of the board, if the page belongs to a contest. */
  board?: number;
}

/**
 * The placeholders count from 0, and `need` fills two of them: need 6 and count 3 turn
 * 快速作战[0]次（[1]/[2]） into 快速作战6次（3/6）.
 */
const counted =
  (text: string) =>
  ({ need }: Goal, count: number) =>
    format(text, need, count, need);
const jump = (link: EType) => () => AcvCtrl.gInst().jumpToFunc(link);
const recharge = () => openPlace('recharge');

const TOMB_RULES = [
  '1.活动期间，皇陵排行榜按通关的皇陵层数排名',
  '2.击败本层首领并进入下一层，计为通关1层',
  '3.层数相同时，按探索度排名',
  '4.层数与探索度都相同时，先达成者排名靠前',
].join('\n');

const CHARGE_DAY_RULES = [
  `1.每日首次单笔充值${CHARGE_DAY_YUAN}元及以上累计1天，次日0点后充值计新的一天`,
  '2.中途中断充值，已累计的天数保留，后续充值继续累计',
  '3.全部奖励领取完毕后，次日0点刷新奖励',
].join('\n');

/**
 * `satisfies` checks the entries but keeps their keys, from which `GoalTab` is derived. A type
 * annotation would widen it to `string`.
 */
export const goalLooks = {
  taxes: {
    title: ({ id, need }, count) => `${taxTasks.row(id)?.name}（${count}/${need}）`,
    // The link depends on the goal, so it is found at the tap. Without a row it is that of
    // `taxesLevy`.
    go: ({ id }) => jump(taxTasks.row(id)?.type ?? EType.taxesLevy)(),
    board: RankType.taxes,
  },
  quick: { title: counted('快速作战[0]次（[1]/[2]）'), go: jump(EType.qckF), board: CONTESTS.quick.board },
  travel: { title: counted('游历接取[0]次（[1]/[2]）'), go: jump(EType.tvlLs2), board: CONTESTS.travel.board },
  fire: {
    title: counted('单骑救主完成[0]次事件（[1]/[2]）'),
    go: jump(EType.maze),
    board: CONTESTS.fire.board,
    rules: () => gLang(LimitedText.mazeRules),
  },
  maoxian: {
    title: counted('大汉皇陵累计通关[0]层（[1]/[2]）'),
    go: jump(EType.dhhl),
    board: CONTESTS.maoxian.board,
    rules: () => TOMB_RULES,
  },
  amassCharge: { title: counted("累计充值<font color='#448822'>[0]</font>元（[1]/[2]）可领取"), go: recharge },
  zzlc: { title: counted("累计充值<font color='#448822'>[0]</font>元可领取（[1]/[2]）"), go: recharge },
  amassChargeDays: {
    // Tells whether the goal is met, not the days so far: need 2 gives 0/1 after one day and 1/1
    // after two.
    title: ({ need }, days) => `累计充值<font color='#448822'>${need}</font>天可领（${Number(days >= need)}/1）`,
    go: recharge,
    rules: () => CHARGE_DAY_RULES,
  },
} satisfies Record<string, GoalLook>;

export type GoalTab = keyof typeof goalLooks;
