/*
 * Shows the seven-day targets: a bar of boxes, a strip of days, and for the chosen day its tabs
 * with tasks or gifts. The window keeps only the chosen day, while the tab strip holds the chosen
 * tab and the controller holds the rest. A `change` from the controller redraws everything in
 * place; choosing another day or tab goes through turnPage(), which first empties the lists.
 * Claims and purchases are sent through the controller and show up with its next `change`.
 */
import { getTimeFormat2, setComponentGray, ViewMgr, ViewUiBase, VRdBase } from '#framework';
import { inShownPlaces } from '#framework/util/inShownPlaces';
import { ClaimRow } from '#kit/claim/ClaimRow';
import { inShownOrder, stateOf } from '#kit/claim/claimState';
import { MilestoneBar } from '#kit/claim/MilestoneBar';
import { PaidPackRow } from '#kit/pack/PaidPackRow';
import { SOLD_OUT } from '#kit/pack/paidPack';
import {
  column,
  defineSkin,
  group,
  image,
  label,
  list,
  picture,
  redDot,
  row,
  screenFrame,
  scrollList,
  tabStrip,
  text,
  widget,
} from '#ui';
import { AcvCtrl } from '../../AcvCtrl';
import { SeTgtCtrl } from '../SeTgtCtrl';
import { targetBoxes, targetDays } from '../tables';
import { isDayRed, type SeTgtInfo, type SeTgtTab, tabsOf } from '../targetRules';

const daySkin = defineSkin(
  'sevenTarget/SeTgtDaySkin',
  { width: 92, height: 104 },
  picture('ui_card_plain', { fill: true, when: { selected: { source: 'ui_card_lit' } } }),
  image('iconImg', '', { size: 60, centerX: 0, top: 8 }),
  label('dayLab', { style: 'strong', fontSize: 20, centerX: 0, bottom: 10 }),
  picture('ui_selection', { fill: -2, only: ['selected'] }),
  redDot('red'),
);

class DayButton extends VRdBase.of(daySkin)<{ day: number; icon_id: number; isOpen: boolean; isRed: boolean }> {
  protected override dataChanged({ day, icon_id, isOpen, isRed }: this['data']): void {
    this.loadVIcon(`item/${icon_id}.png`, this.parts.iconImg);
    this.parts.dayLab.text = `第${day}天`;
    this.parts.red.visible = isRed;
    setComponentGray(this, isOpen);
  }
}

const ROWS = { width: '100%', height: '100%', gap: 4 } as const;

const skin = defineSkin(
  'sevenTarget/SeTgtSkin',
  screenFrame(
    { title: '七日目标', close: 'closeBtn', gap: 8, footer: tabStrip('tabList', [], { kind: 'strip' }) },
    group(
      { width: 672, height: 200 },
      picture('assets/ui/tasks/targets.webp', { fill: true }),
      label('timeLab', { style: 'outlined', right: 36, top: 20 }),
      row(
        { left: 20, right: 20, bottom: 14, gap: 12 },
        column(
          { width: 116, gap: 6, align: 'center' },
          text('完成目标', { style: 'outlined' }),
          label('numLab', { style: 'outlinedGold' }),
        ),
        widget('boxes', MilestoneBar, { width: '100%' }),
      ),
    ),
    list('days', DayButton, { direction: 'horizontal', gap: 4 }),
    group('taskGroup', { width: '100%', height: '100%' }, scrollList('tasks', ClaimRow, ROWS)),
    group('giftGroup', { width: '100%', height: '100%' }, scrollList('gifts', PaidPackRow, ROWS)),
  ),
);

/** The window with the targets for a new player's first days. */
export class SeTgtUi extends ViewUiBase.of(skin) {
  private readonly ctrl = SeTgtCtrl.gInst();
  /**
   * Starts on the day the player has reached. Later replies leave it alone, so a redraw doesn't
   * take the player to another day.
   */
  private day = this.ctrl.info?.day ?? 1;

  constructor() {
    super();
    const { closeBtn, days, tabList } = this.parts;
    this.tap(closeBtn, this.onHide);
    // `isOpen` is the value set by the last draw(), so a day unlocks when a reply raises
    // `info.day`.
    days.on('itemTap', ({ day, isOpen }) => {
      if (isOpen) this.selectDay(day);
      else ViewMgr.gInst().showTips('暂未到达指定天数');
    });
    tabList.on('change', () => this.turnPage());
    this.aDEvtLit(this.ctrl, 'change', this.draw);
    this.draw();
  }

  /**
   * The constructor has already drawn the state at hand; this request brings it up to date.
   */
  override onShow(): void {
    this.ctrl.send30901();
  }

  private selectDay(day: number): void {
    // A tap on the day already shown keeps the tab and the scroll position.
    if (day === this.day) return;
    this.day = day;
    // Must come before turnPage(), since draw() picks the rows by the selected tab. Days can
    // differ in their tabs, so the old index would mean little on the new day.
    this.parts.tabList.selectedIndex = 0;
    this.turnPage();
  }

  private turnPage(): void {
    const { tasks, gifts } = this.parts;
    // Rows that are already on the screen keep their order. Remove them, so that draw() sorts the rows of the new page.
    tasks.items = [];
    gifts.items = [];
    this.draw();
    // Both lists go back to the top, including the hidden one, so a page never opens halfway down.
    for (const rows of [tasks, gifts]) rows.scrollToIndex(0);
  }

  private draw(): void {
    const { info } = this.ctrl;
    // Once the activity is over, the window keeps what it last showed.
    if (!info) return;
    const { timeLab, numLab, days, tabList } = this.parts;
    const tabs = tabsOf(info, this.day);
    this.countdown(timeLab, info.end_time, {
      format: (left) => `剩余${getTimeFormat2(left)}`,
      over: '活动已结束',
    });
    numLab.text = String(info.finish_num);
    this.drawBoxes(info);
    days.items = targetDays
      .rows()
      .map((each) => ({ ...each, isOpen: each.day <= info.day, isRed: isDayRed(info, each.day) }));
    // Days count from 1 and list places from 0, which relies on the table holding the days in
    // order from day 1.
    days.selectedIndex = this.day - 1;
    tabList.labels = tabs.map(({ name }) => name);
    for (const [index, { isRed }] of tabs.entries()) tabList.setRedDot(index, isRed);
    // If the index points past the day's tabs, the rows are left as they are.
    const tab = tabs[tabList.selectedIndex];
    if (tab) this.drawRows(tab);
  }

  private drawBoxes({ finish_num, treasure_list }: SeTgtInfo): void {
    const boxes = targetBoxes.rows().map(({ id, num, award }, place) => {
      // Looks at the place in the list, not for the box's id. With `[{ id: 0 }, { id: 2 }]` the
      // first box is unclaimed and the second claimed; a place that is missing also counts as
      // unclaimed.
      const isClaimed = Boolean(treasure_list[place]?.id);
      return {
        need: num,
        rewards: award,
        state: stateOf(finish_num >= num, isClaimed),
        claim: () => this.ctrl.send30905(id),
        look: isClaimed ? () => ViewMgr.gInst().showTips('该奖励已领取') : undefined,
      };
    });
    this.parts.boxes.show(finish_num, boxes);
  }

  /**
   * Fills both lists, although only the one that fits the tab is visible; the other gets no rows.
   */
  private drawRows({ isGiftTab, tasks, gifts }: SeTgtTab): void {
    const { ctrl, parts } = this;
    parts.taskGroup.visible = !isGiftTab;
    parts.giftGroup.visible = isGiftTab;
    const claims = tasks.map(({ task_id, name, progress, client_value, award, state, task_type }) => ({
      id: task_id,
      title: name,
      rewards: award,
      state,
      progress: [progress, client_value] as const,
      claim: () => ctrl.send30904(task_id),
      go: () => AcvCtrl.gInst().jumpToFunc(task_type),
    }));
    // The rows on the screen are passed along with the new ones, so that a claim doesn't reshuffle
    // the list while the player is using it.
    parts.tasks.items = inShownOrder(parts.tasks.items, claims);

    // A gift worth 26 and sold for 13 shows 价值26元宝 and a price of 13 gold. The value is left out
    // when it equals the price or the table gives none. A price of 0 turns into the free label,
    // with a dot while stock remains.
    const packs = gifts.map(({ gift_id, name, origin_price: [full], price, remain_num, award }) => ({
      id: gift_id,
      name,
      flag: full && full.num !== price ? `价值${full.num}元宝` : '',
      limit: `剩余：${remain_num}`,
      contents: award,
      price: price > 0 ? { gold: price } : '免费领取',
      closed: remain_num === 0 && SOLD_OUT,
      isRed: price === 0 && remain_num > 0,
      buy: () => ctrl.send30906(gift_id),
    }));
    // Rows are matched by gift id to those on the screen. Otherwise a gift that sells out would
    // move to the front, where giftsOf() sorts it.
    parts.gifts.items = inShownPlaces(parts.gifts.items, packs, ({ id }) => id);
  }
}
