import { Ease, Tween } from '#engine';
import { discardChildren, EBtnSoundType, ViewUiBase } from '#framework';
import { defineSkin, group, repeat, row, screenFrame, scroller, tabButton } from '#ui';
import { ShopCtrl } from '../ShopCtrl';
import { ShopPage } from './ShopPage';
import type { ShopPageInfo } from './shopPages';

const TAB_WIDTH = 128;
const TAB_GAP = 4;
/**
 * How many tabs are visible without scrolling. Part of the next one is visible too, which shows that there are more.
 */
const TABS_IN_SIGHT = 4;

const skin = defineSkin(
  'shop/ShopMainSkin',
  screenFrame(
    {
      footer: scroller(
        'tabScroller',
        { direction: 'horizontal', width: '100%', height: 84 },
        row(
          { gap: TAB_GAP },
          repeat('tabBtn', 8, (name) => tabButton(name, '', { minWidth: TAB_WIDTH, visible: false })),
        ),
      ),
    },
    group('content', { width: '100%', height: '100%' }),
  ),
);

/** A window with a tab for each shop. It creates the page of a shop when the player selects its tab. */
export class ShopWindow extends ViewUiBase.of(skin) {
  private selected: ShopPageInfo | undefined;

  /** `hasTab` decides which tabs are visible. The window can still be opened with the page of a hidden tab. */
  constructor(
    title: string,
    private readonly pages: readonly ShopPageInfo[],
    hasTab: (tab: number) => boolean,
  ) {
    super();
    const { titleLabel, backBtn, tabBtn } = this.parts;
    titleLabel.text = title;
    this.tap(backBtn, this.onHide);
    for (const [index, button] of tabBtn.entries()) {
      const page = pages[index];
      button.name = page ? `tabBtn${page.tab}` : '';
      button.label = page?.name ?? '';
      if (!page) continue;
      button.visible = hasTab(page.tab);
      this.tap(button, () => this.select(page), 1, EBtnSoundType.voice2);
    }
  }

  override onShow(): void {
    const { tabScroller } = this.parts;
    const index = this.pages.findIndex(({ tab }) => tab === ShopCtrl.gInst().model.currentMain);
    const page = this.pages[Math.max(0, index)];
    if (page) this.select(page);
    this.layoutNow();
    const scrollX = Math.max(0, index + 1 - TABS_IN_SIGHT) * (TAB_WIDTH + TAB_GAP);
    Tween.of(tabScroller).to({ scrollX }, 200, Ease.quadOut);
  }

  private select(page: ShopPageInfo): void {
    if (page === this.selected) return;
    this.selected = page;
    ShopCtrl.gInst().model.currentMain = page.tab;
    for (const [index, button] of this.parts.tabBtn.entries()) button.selected = this.pages[index] === page;
    discardChildren(this.parts.content);
    this.parts.content.addChild(new ShopPage(page));
  }
}
