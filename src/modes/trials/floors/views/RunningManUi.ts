/*
 * Shows the floors of the tower or of one road as a scrolling list, with the remaining tries, the
 * top three and a side button. The realm is read from RmType at construction and decides title,
 * background, side button and ranking; 0 stands for the tower, other values for a road. EVT1
 * brings a new view, from which draw derives the state of the rows. Rankings come separately
 * through RANK_EVT1. Both handlers drop data that belongs to another list.
 */
import type { DisplayObject } from '#engine';
import { embattleHelpType } from '#formation/EmbattleConst';
import { type GuideStep, gLang, ViewMgr, ViewUiBase } from '#framework';
import { TriesPlate } from '#kit/tries/TriesPlate';
import { buysLeft, triesLeft } from '#kit/tries/tryRules';
import { RankType } from '#ranks/RankConst';
import { RankCtrl } from '#ranks/RankCtrl';
import {
  column,
  defineSkin,
  findByPath,
  group,
  iconButton,
  label,
  redDot,
  roundButton,
  row,
  screenFrame,
  scrollList,
  spacer,
  widget,
} from '#ui';
import { type DungeonListView, ROAD_NAMES } from '../../dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from '../../dungeons/DailyDungeonCtrl';
import { floorsTypeOf, hasWaitingAward, triesOf } from '../../dungeons/dungeonRules';
import { EndlessRed } from '../../endless/ETConst';
import { floorsScene, sourceOf } from '../../paintings';
import { floorsPassed, gDgnPassNext, listedFloors } from '../floorRules';
import { RunningManItemUi } from './RunningManItemUi';
import { TopThree } from './TopThree';

/**
 * Text ids for gLang, each filled with one number.
 */
const Text = { entries: 8808, buys: 8809, passes: 8819 } as const;

/**
 * Built per realm, because the layout itself differs. ROAD_NAMES starts at realm 1, so realm 3
 * reads index 2, and the tower's 0 reads index -1, finds nothing and takes the fallback title.
 */
const skinOf = (realm: number) =>
  defineSkin(
    'runningMan/RunningManSkin',
    screenFrame(
      {
        title: ROAD_NAMES[realm - 1] ?? '过关斩将',
        ground: sourceOf(floorsScene(realm)),
        gap: 4,
        bottom: 96,
        footer: row(
          { width: '100%', gap: 12 },
          widget('tries', TriesPlate),
          label('limitLabel', { style: 'outlined', width: '100%' }),
          roundButton('helpBtn', 'help'),
        ),
      },
      row(
        { width: '100%', align: 'start' },
        widget('topThree', () => new TopThree('点击查看详情', '暂无')),
        spacer(),
        column(
          { width: 120 },
          group(
            realm
              ? iconButton('sideBtn', 'trial_icon_assist', '好友助战')
              : iconButton('sideBtn', 'trial_icon_award', '通关奖励'),
            redDot('sideRed'),
          ),
          label('awardHint', { style: 'outlinedGold', fontSize: 22 }),
        ),
      ),
      scrollList('floorList', RunningManItemUi, { width: '100%', height: '100%', gap: 0 }),
    ),
  );

/** The list of the floors of the tower or a road. */
export class RunningManUi extends ViewUiBase<ReturnType<typeof skinOf>> {
  private readonly floors = DailyDungeonCtrl.gInst().floors;
  /**
   * Kept for the life of the view, so that a later change of RmType does not mix two lists.
   */
  private readonly realm = this.floors.RmType;
  /** How many floors were passed when the list was last drawn. */
  private passed: number | undefined;

  constructor() {
    // Goes through the singleton again because the fields of this object can't be read before
    // super returns.
    super(skinOf(DailyDungeonCtrl.gInst().floors.RmType));
    const { parts, floors, realm } = this;
    // The road rankings are numbered in a row from singCamp_wei: realm 1 gives that value itself,
    // realm 3 gives it plus 2.
    const board = realm ? RankType.singCamp_wei + realm - 1 : RankType.runningMan;
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.helpBtn, () => floors.showHelp());
    this.tap(parts.topThree, () => ViewMgr.gInst().showView('rankRunningManUi'), 0.98);
    this.tap(parts.sideBtn, () => (realm ? floors.opEThelpSysUi() : ViewMgr.gInst().showView('runningManPassAwardUi')));
    parts.tries.onBuy(() => floors.buyEntry());
    // Just the roads bind the dot to a red-dot key. For the tower drawAward sets it.
    if (realm) this.redDot(parts.sideRed, EndlessRed.lending(embattleHelpType.singCamp));
    this.aDEvtLit(floors, 'EVT1', this.draw);
    this.aDEvtLit(RankCtrl.gInst(), 'RANK_EVT1', ({ type, list }) => {
      if (type === board) parts.topThree.show(list);
    });
  }

  /** Scrolls to the lowest floor, which the tutorial points at. */
  protected override guideTarget(step: GuideStep): DisplayObject | undefined {
    const { floorList } = this.parts;
    const lowest = floorList.items.length - 1;
    // Scroll first, so that the row is in view when it is looked up. The lookup may still yield
    // nothing, which the return line passes on as undefined.
    floorList.scrollToIndex(lowest);
    const floor = floorList.rowAt(lowest);
    return floor && findByPath(floor, step.targetPath.split('_'));
  }

  private draw(view: DungeonListView): void {
    // EVT1 carries views of other types too; drawing one here would fill the list with the wrong
    // floors.
    if (view.type !== floorsTypeOf(this.realm)) return;
    const { tries, limitLabel, floorList } = this.parts;
    const left = triesLeft(triesOf(view));
    const buys = buysLeft(triesOf(view));
    const passed = floorsPassed(view);
    // Stays undefined when neither tries nor buys are left, and then no floor offers a sweep. A
    // try in hand makes the price 0, which is different from undefined.
    let price: number | undefined;
    if (left > 0) price = 0;
    else if (buys > 0) price = view.price;
    tries.show(gLang(Text.entries, left), gLang(Text.buys, buys));
    limitLabel.text = this.realm ? gLang(Text.passes, view.pass_limit) : '';
    if (!this.realm) this.drawAward(view);
    // With 7 floors passed, floor 8 becomes the current one and floor 7 carries the price. The
    // list must run from the highest floor down to floor 1 without gaps, as the scroll index
    // counts from its end: of 20 rows, index 20 - 7 - 1 = 12 is floor 8.
    floorList.items = listedFloors(view).map((entry) => ({
      ...entry,
      isCurrent: entry.dungeon_cfg.pass === passed + 1,
      sweepPrice: entry.dungeon_cfg.pass === passed ? price : undefined,
    }));
    // Scroll to the current floor. The one below, which can be swept, is then visible, too.
    if (passed !== this.passed) floorList.scrollToIndex(floorList.items.length - passed - 1);
    // Remembered so that a redraw with the same progress, such as after buying a try, leaves the
    // player's scroll position alone.
    this.passed = passed;
    // Comes last, since guideTarget needs the rows to be in the list.
    this.resumeGuide();
  }

  /**
   * Updates the tower's side button. A waiting award takes precedence over the count of floors
   * still missing to the next one.
   */
  private drawAward(view: DungeonListView): void {
    const { sideRed, awardHint } = this.parts;
    const ahead = gDgnPassNext(view);
    sideRed.visible = hasWaitingAward(view);
    if (sideRed.visible) awardHint.text = '可领取';
    else awardHint.text = ahead ? `还差${ahead}关` : '';
  }
}
