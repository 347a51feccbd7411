import { dateAt, dayOf } from '#engine/time/calendar';
import { AlertCtrl, discard, getTimeFormat, ViewMgr, ViewUiBase, type Widget } from '#framework';
import { sourceOf } from '#framework/res/paths';
import { MainCtrl } from '#hub/main/MainCtrl';
import { NetMgr } from '#net/NetMgr';
import { column, defineSkin, group, iconButton, label, row, screenFrame, tabStrip } from '#ui';
import { isRunning } from '../records';
import type { Kind, TournamentCtrl } from '../TournamentCtrl';
import { tabType } from '../WarlordsConst';
import { WarlCtFirstUi, WarlCtTTwoUi } from './bracketPages';
import { isTooEarly, OPENING_NOTICE } from './texts';
import { WarlGueUi } from './WarlGueUi';
import { WarlMyCtUi } from './WarlMyCtUi';
import { WarlTopUi } from './WarlTopUi';

type Page = Widget & { ask(): void };

const TABS = ['竞赛王者', '我的竞赛', '竞猜', '32强赛', '冠军赛'];
const PAGES: (new (ctrl: TournamentCtrl) => Page)[] = [WarlTopUi, WarlMyCtUi, WarlGueUi, WarlCtTTwoUi, WarlCtFirstUi];
const GUESS_TAB = 2;

const link = <Name extends string>(name: Name, caption: string) =>
  iconButton(name, `zy_${name}`, caption, { scale: 0.8 });

const skinOf = ({ title, scene }: Kind) =>
  defineSkin(
    'warlords/WarlMainSk',
    screenFrame(
      {
        title,
        ground: sourceOf(scene),
        gap: 4,
        footer: tabStrip('tabs', TABS, { kind: 'strip', tabWidth: 116 }),
      },
      row(
        { width: '100%', gap: 4 },
        column(
          { width: '100%', align: 'start', gap: 4 },
          label('dayLab', { style: 'outlinedSmall', width: '100%' }),
          label('timeLab', { style: 'outlinedSmall' }),
        ),
        link('betsBtn', '我的竞猜'),
        link('awardBtn', '奖励'),
        link('rankBtn', '排行'),
        link('shopBtn', '商店'),
        link('rulesBtn', '规则'),
      ),
      group('content', { width: '100%', height: '100%' }),
    ),
  );

/** The main window of a tournament. It creates only the page of the selected tab. */
export class WarlMainUi extends ViewUiBase<ReturnType<typeof skinOf>> {
  private page: Page | undefined;
  /** Whether the player has not seen the own result in the last tournament yet. */
  private owesResult = false;

  constructor(private readonly ctrl: TournamentCtrl) {
    super(skinOf(ctrl.kind));
    const { parts } = this;
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.betsBtn, () => ctrl.showJcUi());
    this.tap(parts.awardBtn, () => ctrl.oWarARankUi());
    this.tap(parts.rankBtn, () => ctrl.openRanking());
    this.tap(parts.shopBtn, () => ctrl.openShop());
    this.tap(parts.rulesBtn, () => AlertCtrl.gInst().opETdescUi(ctrl.rules()));
    parts.tabs.on('change', () => this.selectTab(parts.tabs.selectedIndex));
    this.aDEvtLit(ctrl, 'state', this.showTime);
    this.aDEvtLit(ctrl, 'red', (isRed) => {
      parts.tabs.setRedDot(GUESS_TAB, isRed);
    });
    this.aDEvtLit(ctrl, 'top', ({ is_recent_record }) => {
      // While the result is being asked for, the server doesn't know yet that the player is seeing it.
      this.owesResult = is_recent_record === 0 && !ctrl.isUnderWay(ctrl.kind.commands.latest);
      this.showResult();
    });
    ViewMgr.gInst().events.on('closed', this.comeForward, this);
    // A replay hides the window. When it is over, the top bar comes back.
    this.aDEvtLit(MainCtrl.gInst(), 'MAIN_UP_VISIBLE_EVT', this.comeForward);
    this.every(1000, this.showTime);
  }

  override onShow(): void {
    super.onShow();
    this.ctrl.ask('state');
    this.ctrl.ask('top');
    this.selectTab(this.ctrl.model.select_tab_index);
  }

  private selectTab(index: number): void {
    const { ctrl, parts } = this;
    const Page = PAGES[index] ?? WarlTopUi;
    parts.tabs.selectedIndex = ctrl.model.select_tab_index = index;
    parts.betsBtn.visible = index === tabType.tabIndex_3;
    this.showTime();
    if (!(this.page instanceof Page)) {
      if (this.page) discard(this.page);
      this.page = parts.content.addChild(new Page(ctrl));
    }
    this.page.ask();
  }

  /**
   * Opens the owed result when a view in front of the window has closed, or a replay is over. First waits for what may
   * have been asked for: after a duel, for example, the opponent's card comes back.
   */
  private comeForward(): void {
    if (this.owesResult) this.after(0, () => NetMgr.gInst().whenAnswered(() => this.showResult()));
  }

  /** Opens the owed result, unless another view covers the window, such as the end of a fight. */
  private showResult(): void {
    if (!this.owesResult || !this.ctrl.isInFront) return;
    this.owesResult = false;
    this.ctrl.oWarLInfoUi();
  }

  private showTime(): void {
    [this.parts.dayLab.text, this.parts.timeLab.text] = this.timeTexts();
  }

  private timeTexts(): [day: string, countdown: string] {
    const { kind, model } = this.ctrl;
    const { state } = model;
    if (!state || isRunning(state) || model.select_tab_index === tabType.tabIndex_1) return ['', ''];
    if (isTooEarly(kind)) return [OPENING_NOTICE, ''];
    const now = NetMgr.gInst().getTime();
    const isToday = (time: number) => dayOf(time) === dayOf(now);
    if (isToday(state.start_time)) return ['活动已结束', ''];
    const [lead, unit] = kind.isCross ? ['下次开启', '日'] : ['下次冠军赛', '号'];
    const { month, day } = dateAt(state.end_time);
    return [
      `${isToday(state.end_time) ? '下次活动' : lead} ${month}月${day}${unit}`,
      state.end_time < now ? '' : `距离开始：${getTimeFormat(state.end_time - now)}`,
    ];
  }
}
