/*
 * Shows one tab per resource dungeon and lists the stages of the selected one. The selected page
 * lives in the controller, not here: a tap on an unlocked tab stores it there and hands over, and
 * the window redraws when the controller's events arrive. One event carries the page and updates
 * tabs and banner, the other carries a stage list and fills the rows. A page counts from zero, and
 * `dailyDungeonType.coin` plus the page gives the dungeon type.
 */
import type { DisplayObject } from '#engine';
import { RoleCtrl, ViewMgr, ViewUiBase } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { TriesPlate } from '#kit/tries/TriesPlate';
import { buysLeft, triesLeft } from '#kit/tries/tryRules';
import { defineSkin, group, image, repeat, roundButton, row, screenFrame, scrollList, widget } from '#ui';
import { DUNGEONS_SCENE, resourceBanner, sourceOf } from '../../paintings';
import { type DungeonListView, dailyDungeonOpenLev, dailyDungeonType, RESOURCE_NAMES } from '../DailyDungeonConst';
import { DailyDungeonCtrl } from '../DailyDungeonCtrl';
import { triesOf } from '../dungeonRules';
import { DgnIRdrUi } from './DgnIRdrUi';
import { DTBtnIt } from './DTBtnIt';

/**
 * The number of free entries is fixed text here, while `draw` counts with `day_count` from the
 * reply. A change to one does not reach the other.
 */
const RULES = '1.每个副本每天有2次免费挑战次数\n2.提升vip可购买额外次数';

const tabs = repeat('item', RESOURCE_NAMES.length, (name) => widget(name, DTBtnIt));

const skin = defineSkin(
  'dailydungeon/DDgnUiSk',
  screenFrame(
    {
      title: '日常副本',
      close: 'closeBtn',
      ground: sourceOf(DUNGEONS_SCENE),
      footer: row('btnGroup', { gap: 6 }, tabs),
    },
    group(
      { width: 672, height: 240 },
      image('bgImg', { fill: true }),
      widget('remain', TriesPlate, { left: 20, bottom: 18 }),
      roundButton('tishiBtn', 'help', { right: 12, top: 12 }),
    ),
    scrollList('dungeonsList', DgnIRdrUi, { width: '100%', height: '100%', gap: 6 }),
  ),
);

/** The window of the resource dungeons. */
export class DDgnSysUi extends ViewUiBase.of(skin) {
  private readonly ctrl = DailyDungeonCtrl.gInst();
  /** The dungeon type whose stages are listed. */
  private curType = 0;

  constructor() {
    super();
    this.tap(this.parts.closeBtn, this.onHide);
    this.tap(this.parts.tishiBtn, () => TipsCtrl.gInst().showStringTips({ str: RULES, y: 290 }));
    for (const [page, tab] of this.parts.item.entries()) this.tap(tab, () => this.choose(page));
    this.aDEvtLit(this.ctrl, 'DDGNTA_EVT', this.showPage);
    this.aDEvtLit(this.ctrl, 'EVT1', this.draw);
  }

  /**
   * Scrolls to the top first, because the tutorial points at the button of the first row. Without
   * such a row there is no target.
   */
  protected override guideTarget(): DisplayObject | undefined {
    const { dungeonsList } = this.parts;
    dungeonsList.scrollToIndex(0);
    const first = dungeonsList.rowAt(0);
    return first instanceof DgnIRdrUi ? first.action : undefined;
  }

  private choose(page: number): void {
    if (this.isLocked(page)) ViewMgr.gInst().showTips(`角色达到${dailyDungeonOpenLev[page]}级开启`);
    else {
      // Must be stored before a list for the new tab is drawn, since `draw` drops lists that do
      // not match this page.
      this.ctrl.dailyDungeonPage = page;
      this.ctrl.exeAfterDailyDungeon();
    }
  }

  /**
   * A page without an entry in `dailyDungeonOpenLev` counts as level 0 and is thus open.
   */
  private isLocked(page: number): boolean {
    return RoleCtrl.gInst().level < (dailyDungeonOpenLev[page] ?? 0);
  }

  private showPage(selected: number): void {
    this.parts.bgImg.source = sourceOf(resourceBanner(selected));
    for (const [page, tab] of this.parts.item.entries()) tab.show(page, page === selected, this.isLocked(page));
    // Until the reply arrives, show the last known state of this tab, or nothing. The previous tab's stages must not
    // stay.
    const held = this.ctrl.viewOf(dailyDungeonType.coin + selected);
    if (held) this.draw(held);
    else this.parts.dungeonsList.items = [];
  }

  private draw(view: DungeonListView): void {
    // A list for another tab can still arrive after a switch; it is dropped here.
    if (view.type !== dailyDungeonType.coin + this.ctrl.dailyDungeonPage) return;
    const { dungeonsList, remain } = this.parts;
    const tries = triesOf(view);
    // Goes negative once paid entries are used: 2 free and 3 used give -1. The line for `remain`
    // relies on this, as 4 purchases in total then leave 4 - 1 = 3.
    const free = view.day_count - view.enter_count;
    const isSpent = triesLeft(tries) === 0 && buysLeft(tries) === 0;
    // A price appears only when no entry is left but one can still be bought. `isSpent` separates
    // the two meanings of 0: enter at no cost, or no entry to be had.
    const cost_money = triesLeft(tries) > 0 || isSpent ? 0 : (view.price ?? 0);
    remain.show(free > 0 ? `今日免费次数：${free}` : `今日剩余次数：${Math.max(0, view.total_buy_count + free)}`);
    // Builds new row objects, so the entries held in `view` do not gain the two extra fields.
    dungeonsList.items = view.dungeon_data_list.map((entry) => ({ ...entry, cost_money, isSpent }));
    // Scroll to the stage before the recommended one: the player has passed it, and may want to sweep it.
    if (view.type !== this.curType) {
      // Runs only when the type changes, so a refresh of the same tab, such as after a sweep, does
      // not move the list.
      dungeonsList.scrollToIndex(0);
      dungeonsList.rollToIndex(view.tuijian_index - 1);
    }
    this.curType = view.type;
    // Comes after the rows are set, because `guideTarget` looks for its button in the first row.
    this.resumeGuide();
  }
}
