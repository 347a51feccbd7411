import { defineSkin, label, redDot, tabButton } from '#ui';
import { VRdBase } from '../view/VRdBase';
import type { TabItemData } from './TabItemData';

const skin = defineSkin(
  'base/UiTabRendererSkin4',
  { layout: 'row' },
  tabButton('tabBtn'),
  tabButton('tabBtn2', '', { kind: 'inner' }),
  redDot('redPoint', { right: 0, top: 2 }),
  label('numLab', { style: 'outlinedSmall', right: 24, top: 0, touchable: false }),
);

/** The row of a tab list. The selected tab's button is disabled. */
export class UiTabRenderer5 extends VRdBase.of(skin)<TabItemData> {
  protected override dataChanged(tab: TabItemData): void {
    const { tabBtn, tabBtn2, redPoint, numLab } = this.parts;
    const [shown, hidden] = tab.btnType === 1 ? [tabBtn2, tabBtn] : [tabBtn, tabBtn2];
    hidden.visible = false;
    shown.visible = tab.isVisible;
    shown.label = tab.tabName;
    if (tab.width) Object.assign(shown, { width: tab.width, minWidth: tab.width, padding: [0, 0, 12] });
    shown.enabled = !tab.isSelect;
    this.addVTapLit(shown, () => tab.isSelect || tab.clickCb());
    redPoint.visible = tab.isVisible && tab.isRedVisible;
    numLab.visible = tab.isVisible && tab.isShowNum === true;
    numLab.text = numLab.visible ? String(tab.num ?? 0) : '';
  }
}
