import { ViewMgr } from '#framework';
import { Notice } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { PropsCtrl } from '#items/PropsCtrl';
import { NetMgr } from '#net/NetMgr';
import { type EShowType, RecruitText } from '#shop/recruit/RecruitConst';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import { type DrawPrices, drawCost, type GoldTerms } from './drawRules';

/** The current state of a lottery. */
export interface Draw extends GoldTerms {
  /** Decides the text that asks the player to confirm a draw for gold. */
  showType: EShowType;
  /** The kind of draw for the daily limit, as an `ECjType`. */
  cap: number;
  prices: DrawPrices;
  left_free_times: number;
  /** The server time of the next free draw; 0 if there is none to come. */
  next_free_time: number;
  /**
   * The server time at which the lottery ends. After that, the same request would draw from the next lottery, so it
   * must not be sent.
   */
  end_time?: number;
  /** If this returns false, a tap on a draw button only says that the activity is over. */
  isOpen?(): boolean;
  send(times: number): void;
}

/** Whether today's limit allows this many more draws. If not, a tip says so. */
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

/**
 * Checks the conditions of a draw, asks before gold is spent, and sends the request. Call this when the player taps a
 * button that draws, or draws again.
 */
export function requestDraw(draw: Draw, times: number): void {
  if (!checkOpen(draw) || !passesCap(draw.cap, times)) return;
  const { isGold, num: price } = costOf(draw, times);
  const confirm = () => checkOpen(draw) && draw.send(times);
  if (!isGold || (times === 1 && isFree(draw, NetMgr.gInst().getTime()))) draw.send(times);
  else RecruitCtrl.gInst().gold.showTips(times, draw.showType, { price, confirm });
}

/** Opens the popup with the rewards of a draw. They were held back while the draw's animation played. */
export const showDrawn = (): void => BackpackCtrl.gInst().rewards.showHeld(Notice.festival);
