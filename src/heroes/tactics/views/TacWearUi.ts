/*
 * Shows the popup in which a tactic is chosen, with one tab for free tactics and one for those
 * that are worn. A tab change is passed to the controller, and EVT3 brings the rows to list.
 */
import { ViewUiBase } from '#framework';
import { button, defineSkin, dialog, emptyNote, group, scrollList, tabStrip } from '#ui';
import { WearTab } from '../TacticsConst';
import { TacticsCtrl } from '../TacticsCtrl';
import { TacwIRdr } from './TacwIRdr';

const skin = defineSkin(
  'tactics/TacWearSk',
  dialog(
    { title: '穿戴战法', width: 690, padding: [76, 36, 40], gap: 8 },
    tabStrip('tabs', ['未穿戴', '已穿戴'], { tabWidth: 200 }),
    group(
      { width: '100%', height: 660 },
      scrollList('rows', TacwIRdr, { fill: true, gap: 4 }),
      emptyNote('noneFree', '没有空闲的战法'),
      emptyNote('noneWorn', '还没有武将穿戴战法'),
    ),
    button('linkBtn', '前往激活战法'),
  ),
);

/** Lets the player choose a tactic for a hero's slot. */
export class TacWearUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const ctrl = TacticsCtrl.gInst();
    const { window, closeBtn, tabs, rows, noneFree, noneWorn, linkBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn, isMainDown: true });
    tabs.on('change', (tab) => {
      ctrl.seWearTab(tab);
      // Otherwise the new tab could open at the position to which the old one was scrolled.
      rows.scrollToIndex(0);
    });
    this.tap(linkBtn, () => {
      ctrl.opMain();
      ctrl.closeView('tacWearUi');
    });
    this.aDEvtLit(ctrl, 'EVT3', (list) => {
      rows.items = list;
      // A note needs an empty list and its own tab, so the two are never visible together, and
      // neither is while there are rows.
      noneFree.visible = list.length === 0 && tabs.selectedIndex === WearTab.free;
      noneWorn.visible = list.length === 0 && tabs.selectedIndex === WearTab.taken;
    });
  }
}
