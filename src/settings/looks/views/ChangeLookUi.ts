/*
 * Holds the five pages of looks behind a strip of tabs, showing one at a time. Showing the window
 * and tapping a tab both end in `tabClick`, which switches the page, clears that tab's red dot and
 * requests its list on the first visit. The pages draw themselves when the replies arrive.
 */
import { ViewUiBase } from '#framework';
import { defineSkin, dialog, group, tabStrip, widget } from '#ui';
import { WIDE } from '../../paintings';
import { SettingCtrl } from '../../SettingCtrl';
import { LookTab } from '../lookRules';
import { BorderPage } from './BorderPage';
import { BubblePage } from './BubblePage';
import { FigurePage } from './FigurePage';
import { HeadPage } from './HeadPage';
import { TitlePage } from './TitlePage';

/**
 * These names are keys of `LookTab`, which turns a kind into the index of its tab. Heads and
 * figures have no red dot here.
 */
const FLAGGED = ['headBorder', 'title', 'bubble'] as const;

/**
 * The captions and the pages must both keep the order of `LookTab`, because pages are matched by
 * index: 称号 is caption 3, `titlePage` is child 3 and `LookTab.title` is 3.
 */
const skin = defineSkin(
  'setting/ChangeLookSkin',
  dialog(
    { title: '主公装扮', width: WIDE, height: 1040, gap: 4 },
    tabStrip('tabs', ['头像', '头像框', '展示形象', '称号', '聊天气泡'], { tabWidth: 100 }),
    group(
      'pages',
      { width: '100%', height: '100%' },
      widget('headPage', HeadPage),
      widget('borderPage', BorderPage),
      widget('figurePage', FigurePage),
      widget('titlePage', TitlePage),
      widget('bubblePage', BubblePage),
    ),
  ),
);

/** The appearance window, in which the player chooses a portrait, border, figure, title and chat bubble. */
export class ChangeLookUi extends ViewUiBase.of(skin) {
  private readonly ctrl = SettingCtrl.gInst();
  /** The tabs whose lists have been requested since the window opened. */
  private readonly asked = new Set<number>();

  constructor() {
    super();
    const { window, closeBtn, tabs } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    tabs.on('change', (tab) => this.tabClick(tab));
    this.aDEvtLit(this.ctrl, 'SET_SYS_TITLE_RED', this.showReds);
  }

  override onShow(): void {
    super.onShow();
    // Must come before `tabClick`, or a tab visited in an earlier showing would not be requested
    // again.
    this.asked.clear();
    this.showReds();
    this.tabClick(this.ctrl.model.m_select_index);
  }

  override onHide(): void {
    this.ctrl.closeHeadBorderTips();
    super.onHide();
  }

  private tabClick(tab: number): void {
    const { ctrl, parts } = this;
    // Needed when the call comes from `onShow`, where no tap has moved the strip.
    parts.tabs.selectedIndex = tab;
    for (const [index, page] of parts.pages.children.entries()) page.visible = index === tab;
    for (const kind of FLAGGED) if (LookTab[kind] === tab) ctrl.model.setRedStatus(kind, false);
    // The border popup belongs to the border tab, so it is closed on leaving for another.
    if (tab !== LookTab.headBorder) ctrl.closeHeadBorderTips();
    if (!this.asked.has(tab)) ctrl.askLooks(tab);
    this.asked.add(tab);
  }

  private showReds(): void {
    for (const kind of FLAGGED) this.parts.tabs.setRedDot(LookTab[kind], this.ctrl.model.getRedStatus(kind));
  }
}
