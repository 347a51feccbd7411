import { EBtnSoundType, scaleValue, type TabItemData, VRdBase } from '#framework';
import { defineSkin, group, image, redDot } from '#ui';

const skin = defineSkin(
  'base/UiTabRendererSkin6',
  { layout: 'row' },
  group('tab', image('tabBtn')),
  redDot('redPoint', { right: 0, top: 0 }),
);

/**
 * A tab that shows the picture `tabName` or, while it is selected, the picture with a "2" after that name. A text in
 * `extraData` becomes the tab's name for lookups.
 */
export class UiTabRenderer7 extends VRdBase.of(skin)<TabItemData> {
  protected override dataChanged(tab: TabItemData): void {
    const { tabBtn, redPoint } = this.parts;
    this.parts.tab.name = typeof tab.extraData === 'string' ? tab.extraData : '';
    tabBtn.visible = tab.isVisible;
    tabBtn.source = tab.isSelect ? `${tab.tabName}2` : tab.tabName;
    redPoint.visible = tab.isVisible && tab.isRedVisible;
    this.tap(
      tabBtn,
      () => {
        if (!tab.isSelect) tab.clickCb();
      },
      scaleValue,
      EBtnSoundType.voice2,
    );
  }
}
