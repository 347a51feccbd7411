/*
 * Shows two tabs of ranking banners, one for this server and one across servers. Selecting a tab
 * switches the visible area and requests the first place of each ranking on it; the panels fill
 * themselves from the replies. The window itself listens to the same event just to update the red
 * dots on the tabs.
 */
import { GlobalCtrl, GnrlTabItem, ViewMgr, ViewUiBase } from '#framework';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { column, defineSkin, dialog, nested, repeat, row, scroller, widget } from '#ui';
import { CROSS_BOARDS, HOME_BOARDS } from '../RankConst';
import { RankCtrl } from '../RankCtrl';
import { RankPanel } from './RankPanel';

/**
 * The position in this array is the tab's index, on which `CROSS_TAB` and the order of the red
 * dots rely.
 */
const TABS = [
  { caption: '本服排行', boards: HOME_BOARDS },
  { caption: '跨服排行', boards: CROSS_BOARDS },
];
const CROSS_TAB = 1;

/**
 * Builds the scrolling area of one tab. Panels are numbered from 1 within their tab, so the
 * numbers start again on the second one.
 */
const area = <Name extends string>(name: Name, boards: readonly number[]) =>
  nested(
    name,
    { width: '100%', height: 732 },
    scroller(
      'content',
      { fill: true },
      column('itemGroup', { gap: 8 }, ...boards.map((type, index) => widget('', () => new RankPanel(type, index + 1)))),
    ),
  );

const skin = defineSkin(
  'rank/RankViewSkin',
  dialog(
    { name: 'group', title: '排行榜', width: 672, gap: 8 },
    row(
      'tabGroup',
      { width: '100%', gap: 4 },
      repeat('tab', TABS.length, (name, index) => widget(name, () => new GnrlTabItem(index, TABS[index]?.caption))),
    ),
    area('thisServerRankGroup', HOME_BOARDS),
    area('crossServerRankGroup', CROSS_BOARDS),
  ),
);

/**
 * The main ranking window. It shows the first place of seven rankings, each of which the player can worship once a day.
 */
export class RankViewUi extends ViewUiBase.of(skin) {
  private readonly ctrl = RankCtrl.gInst();
  private tabIndex = 0;

  constructor() {
    super();
    const { group, closeBtn, tab } = this.parts;
    this.popup({ tween: group, close: closeBtn });
    // While the tutorial is running, a tap beside the window doesn't close it, so the buttons that
    // the tutorial points to stay on screen.
    this.setMaskClickFunc(() => {
      if (!GuideCtrl.gInst().isGuideIng) this.onHide();
    });
    for (const item of tab) item.backFun = (index) => this.selectTab(index);
    // There is no check of the type here, because a reply for any ranking can change whether
    // something is left to worship.
    this.aDEvtLit(this.ctrl, 'RANK_EVT1', () => {
      const reds = [this.ctrl.model.getThisServerRed(), this.ctrl.model.getCrossServerRed()];
      for (const [index, item] of tab.entries()) item.parts.redPoint.visible = reds[index] ?? false;
    });
  }

  /** Selects a tab and requests its rankings. Without an index, it requests those of the open tab again. */
  selectTab(index = this.tabIndex): void {
    // Checked before anything is changed, so a refused tap leaves the open tab selected and sends
    // no requests.
    if (index === CROSS_TAB && !GlobalCtrl.gInst().crossRanks) {
      ViewMgr.gInst().showTips('跨服排行榜未开启');
      return;
    }
    const { thisServerRankGroup, crossServerRankGroup, tab } = this.parts;
    this.tabIndex = index;
    thisServerRankGroup.visible = index !== CROSS_TAB;
    crossServerRankGroup.visible = index === CROSS_TAB;
    for (const item of tab) item.setSelect(item.index === index);
    // Asks for page 1 with a single line, as a banner needs only the first place.
    for (const type of TABS[index]?.boards ?? []) this.ctrl.send15001(type, 1, 1);
  }
}
