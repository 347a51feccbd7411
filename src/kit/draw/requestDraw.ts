import { ViewMgr } from '#framework';
import { Notice } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { PropsCtrl } from '#items/PropsCtrl';
import { NetMgr } from '#net/NetMgr';
import { type EShowType, RecruitText } from '#shop/recruit/RecruitConst';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import { type DrawPrices, drawCost, type GoldTerms } from './drawRules';

/** A lottery as it stands now. */
export interface Draw extends GoldTerms {
  /** Chooses the words of the gold confirmation. */
  showType: EShowType;
  /** An `ECjType`. */
  cap: number;
  prices: DrawPrices;
  left_free_times: number;
  /** 0 when none is on its way. */
  next_free_time: number;
  /** When it ends. After that the same request would draw from what follows it. */
  end_time?: number;
  /** False makes a tap say that the activity is over. */
  isOpen?(): boolean;
  send(times: number): void;
}

/** Whether today's cap leaves room for the draws. If not, it says so. */
export function passesCap(kind: number, times: number): boolean {
  const cap = RecruitCtrl.gInst().capOf(kind);
  const passes = !cap || cap.cur + times <= cap.max;
  if (!passes) ViewMgr.gInst().showLangTips(RecruitText.capReached);
  return passes;
}

export function checkOpen({ end_time, isOpen }: Pick<Draw, 'end_time' | 'isOpen'>): boolean {
  const isOver = end_time !== undefined && end_time <= NetMgr.gInst().getTime();
  const open = !isOver && (isOpen?.() ?? true);
  if (!open) ViewMgr.gInst().showTips('活动已结束');
  return open;
}

export const isFree = ({ left_free_times, next_free_time }: Draw, now: number): boolean =>
  left_free_times > 0 || (next_free_time > 0 && next_free_time <= now);

export const costOf = (draw: Draw, times: number) =>
  drawCost(draw.prices, times, (baseId) => PropsCtrl.gInst().getOwned(baseId), draw);

/** What a draw button does, also one that says "again": the checks, the question before gold is spent, the request. */
export function requestDraw(draw: Draw, times: number): void {
  if (!checkOpen(draw) || !passesCap(draw.cap, times)) return;
  const { isGold, num: price } = costOf(draw, times);
  const confirm = () => checkOpen(draw) && draw.send(times);
  if (!isGold || (times === 1 && isFree(draw, NetMgr.gInst().getTime()))) draw.send(times);
  else RecruitCtrl.gInst().gold.showTips(times, draw.showType, { price, confirm });
}

/** Opens the reward popup with what the server's notice of a draw has left waiting. */
export const showDrawn = (): void => BackpackCtrl.gInst().rewards.showHeld(Notice.festival);
