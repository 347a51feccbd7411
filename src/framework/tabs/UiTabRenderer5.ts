/*
 * Draws one entry of a tab list from its TabItemData. The skin holds two buttons, of which
 * `btnType` picks one, and a marker that is either a number or a red dot. Taps go back to the
 * window through the entry's `clickCb`.
 */
import { assign } from '#engine/assign';
import { defineSkin, label, picture, redDot, row, tabButton } from '#ui';
import { VRdBase } from '../view/VRdBase';
import type { TabItemData } from './TabItemData';

const skin = defineSkin(
  'base/UiTabRendererSkin4',
  { layout: 'row' },
  tabButton('tabBtn'),
  tabButton('tabBtn2', '', { kind: 'inner' }),
  redDot('redPoint', { right: 0, top: 2 }),
  row(
    'numGroup',
    { right: 0, top: -8, minWidth: 28, height: 28, padding: [0, 6], justify: 'center', touchable: false },
    picture('ui_red_dot', { fill: -2 }),
    label('numLab', { style: 'outlinedSmall' }),
  ),
);

/** A tab in a list of tabs. The button of the selected tab is disabled. */
export class UiTabRenderer5 extends VRdBase.of(skin)<TabItemData> {
  protected override dataChanged(tab: TabItemData): void {
    const { tabBtn, tabBtn2, redPoint, numGroup, numLab } = this.parts;
    const [shown, hidden] = tab.btnType === 1 ? [tabBtn2, tabBtn] : [tabBtn, tabBtn2];
    hidden.visible = false;
    shown.visible = tab.isVisible;
    shown.label = tab.tabName;
    if (tab.width) assign(shown, { width: tab.width, minWidth: tab.width, padding: [0, 0, 12] });
    shown.enabled = !tab.isSelect;
    this.addVTapLit(shown, () => {
      // Reads the flag at the time of the tap, because the windows change `isSelect` on the same
      // object.
      if (!tab.isSelect) tab.clickCb();
    });
    numGroup.visible = tab.isVisible && tab.isShowNum === true;
    // The number takes the place of the red dot. With `isShowNum` set and no `num`, it shows 0.
    redPoint.visible = tab.isVisible && tab.isRedVisible && !numGroup.visible;
    numLab.text = numGroup.visible ? String(tab.num ?? 0) : '';
  }
}
