/*
 * Shows a pass's tasks in one tab per kind, with a countdown for the selected kind and the weekly
 * gift in the banner. The pass holds the state: `draw()` reads it anew at the start, after a
 * change of tab and on each 'change' event. It turns the tasks into rows for the list and then
 * updates the gift. Taps on tasks and on the gift go to the pass's source, while the unlock button
 * opens the offer.
 */
import { convertActivityTime, ViewMgr, ViewUiBase } from '#framework';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { button, defineSkin, group, image, label, pressable, redDot, row, scrollList, tabStrip } from '#ui';
import { type Claim, ClaimRow } from '../claim/ClaimRow';
import { chestPicture } from '../claim/chests';
import { claimState, inShownOrder } from '../claim/claimState';
import type { LevelledPass } from './LevelledPass';
import { timeText } from './Pass';
import type { PassTaskKind } from './tables';

const CAPTIONS: Record<PassTaskKind, string> = { daily: '每日挑战', week: '每周挑战', month: '本期挑战' };

const skin = defineSkin(
  'kit/PassTaskPage',
  { layout: 'column', gap: 6 },
  group(
    { width: 672, height: 220 },
    image('banner', '', { fill: true }),
    row(
      { right: 24, bottom: 14, gap: 12 },
      row(
        'giftGroup',
        { gap: 8 },
        pressable(
          'giftBtn',
          { size: 96 },
          image('giftImg', '', { size: 96 }),
          image('lockImg', 'ui_lock', { size: 36, right: 0, bottom: 4 }),
          redDot('giftRed'),
        ),
        label('giftLab', { style: 'outlinedSmall' }),
      ),
      button('unlockBtn', '解锁进阶', { tone: 'primary', size: 'small' }),
    ),
  ),
  row(
    { width: '100%' },
    tabStrip('tabs', []),
    group({ width: '100%' }),
    label('timeLab', { style: 'good', fontSize: 20 }),
  ),
  scrollList('tasks', ClaimRow, { width: '100%', height: '100%', gap: 4 }),
);

/** The page with the tasks of a pass and its weekly gift, for a window with tabs. */
export class PassTaskPage extends ViewUiBase.of(skin) {
  constructor(private readonly pass: LevelledPass) {
    super();
    const { tabs, tasks, giftBtn, unlockBtn } = this.parts;
    // `draw()` uses the selected index to look up the kind in `source.kinds`, so the labels must
    // keep the order of that array.
    tabs.labels = pass.source.kinds.map((kind) => CAPTIONS[kind]);
    tabs.on('change', () => {
      // Clear the list, so that draw() sorts the tasks of the new tab. Otherwise it would keep rows in the order in
      // which they are shown.
      tasks.items = [];
      this.draw();
      tasks.scrollToIndex(0);
    });
    this.tap(giftBtn, this.takeGift);
    this.tap(unlockBtn, () => pass.openOffer());
    this.aDEvtLit(pass, 'change', this.draw);
    // The listener covers only later changes; this shows what the pass already holds.
    this.draw();
  }

  private draw(): void {
    const { pass, parts } = this;
    const { state, source } = pass;
    const kind = source.kinds[parts.tabs.selectedIndex];
    // Before the state arrives there is nothing to draw, and without a selected kind there are no
    // tasks to list.
    if (!state || !kind) return;
    parts.banner.source = pass.look?.taskBanner ?? '';
    parts.unlockBtn.visible = !pass.isAdvanced;
    // Every tab gets its dot, so that tasks in tabs that aren't selected are noticed, too.
    for (const [index, each] of source.kinds.entries()) parts.tabs.setRedDot(index, pass.hasTaskOf(each));
    // Tasks of the kind `month` end with the term itself, which is why their countdown has a
    // different prefix.
    const ends = { daily: state.daily_end_time ?? 0, week: state.week_end_time, month: state.end_time };
    this.countdown(parts.timeLab, ends[kind], { format: timeText(kind === 'month' ? '剩余时间：' : '刷新时间：') });
    parts.tasks.items = inShownOrder(parts.tasks.items, this.rowsOf(state.id, kind));
    this.drawGift(state.week_end_time);
  }

  /**
   * The gift has three looks: locked without the advanced pass, ready with a red dot, or taken
   * with a countdown to `nextAt`, the end of the week.
   */
  private drawGift(nextAt: number): void {
    const { giftGroup, giftImg, giftRed, giftLab, lockImg } = this.parts;
    const { isAdvanced, hasWeeklyGift, source } = this.pass;
    // Without the advanced pass a missing gift doesn't count as taken, so the chest stays closed
    // to `isTaken` and no waiting time is given.
    const isTaken = isAdvanced && !hasWeeklyGift;
    giftGroup.visible = source.claimWeeklyGift !== undefined;
    giftImg.source = chestPicture(2, isTaken);
    giftRed.visible = hasWeeklyGift;
    lockImg.visible = !isAdvanced;
    const waiting = (left: number) => (left > 0 ? `${convertActivityTime(left)}后可领` : '');
    // If there is neither a gift nor time left, the second line is empty, and `trim()` removes the
    // line break before it.
    const format = (left: number) => `每周礼包\n${hasWeeklyGift ? '点击领取' : waiting(left)}`.trim();
    this.countdown(giftLab, isTaken ? nextAt : 0, { format });
  }

  private takeGift(): void {
    const { isAdvanced, hasWeeklyGift, source } = this.pass;
    // The call is optional because a source may have no weekly gift; `drawGift()` hides the group
    // then.
    if (hasWeeklyGift) source.claimWeeklyGift?.();
    else ViewMgr.gInst().showTips(isAdvanced ? '本周已领取' : '请先购买进阶战令');
  }

  /**
   * Joins each task's progress with its table row. A task without a row is dropped, because
   * `flatMap` flattens the empty array away. The target comes from the task's own state, and the
   * reward is `row.award` of the pass's experience item, or none while `look` is undefined.
   */
  private rowsOf(termId: number, kind: PassTaskKind): Claim[] {
    const { source, look } = this.pass;
    return this.pass.tasksOf(kind).flatMap(({ id, value, target_value, status }) => {
      const row = source.taskRowOf(termId, kind, id);
      if (!row) return [];
      return {
        id,
        title: row.title,
        note: row.desc,
        progress: [value, target_value],
        rewards: look ? [{ base_id: look.expItem, num: row.award }] : [],
        state: claimState(status),
        claim: () => source.claimTask(kind, id),
        go: () => this.follow(row.link),
      };
    });
  }

  /**
   * Looks up the place by its key and hands over a callback that closes the window around this
   * page.
   */
  private follow(link: number): void {
    const ways = GetWayCtrl.gInst();
    ways.getWayHandler(ways.getGetWayDataByKey(link), () => this.pass.source.closeWindow());
  }
}
