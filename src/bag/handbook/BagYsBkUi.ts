/*
 * Shows the jade handbook as a popup with two tabs above a scrolling list. Choosing a tab asks the
 * controller for that kind of jade, and the controller answers with the event E1, whose rows fill
 * the list.
 */
import { ComTabBarUi, ViewUiBase } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { column, defineSkin, dialog, panel, scrollList, widget } from '#ui';
import { BagYsBkIt } from './BagYsBkIt';

const skin = defineSkin(
  'backpack/BagYsBkUiSk',
  dialog(
    { title: '玉石图鉴' },
    column(
      { width: '100%', align: 'start' },
      widget('tabBar', () => new ComTabBarUi(['属性玉石', '技能玉石'])),
      panel({ tone: 'well', width: '100%' }, scrollList('types', BagYsBkIt, { width: '100%', height: 776, gap: 8 })),
    ),
  ),
);

/** The jade handbook, which lists every kind of jade by type. */
export class BagYsBkUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, tabBar, types } = this.parts;
    const ctrl = BackpackCtrl.gInst();
    this.popup({ tween: window, close: closeBtn });
    this.aDEvtLit(ctrl, 'E1', ({ dt }) => {
      types.items = dt;
    });
    // Tabs count from 0 but the controller's kinds from 1, so the first tab asks for kind 1.
    tabBar.backFun = (index) => ctrl.gYsBkDt(index + 1);
    // Comes last, because the listener and backFun must be in place to receive the first list.
    tabBar.selectTab(0);
  }
}
