/*
 * Opens a popup with the small map on top and, below it, either the ranking of the realms or the
 * rewards. The map follows the 'state' event, while the ranking is asked for on 'phase' and on a
 * return to its tab, and arrives as 'realmBoard'. The reward bands come from the rules and are
 * filled in once.
 */
import { ViewUiBase } from '#framework';
import { RankRwItem } from '#kit/rank/RankRwItem';
import { column, defineSkin, dialog, list, scrollList, tabStrip, widget } from '#ui';
import { SiegeBoard } from '../../SiegeConst';
import { SiegeCtrl } from '../../SiegeCtrl';
import { bandsOf } from '../../siegeRules';
import { realmLine, SiegeRItem } from '../SiegeRItem';
import { SmallMap } from './SmallMap';

const skin = defineSkin(
  'siege/SiegeCcRUiSk',
  dialog(
    { title: '天下大势', width: 672, height: 1100, padding: [76, 44, 32], gap: 8 },
    tabStrip('tabs', ['排行榜', '排行奖励']),
    widget('map', SmallMap),
    list('realms', SiegeRItem, { width: '100%', gap: 2 }),
    column(
      'rewardPage',
      { width: '100%', height: '100%', visible: false },
      scrollList('bands', RankRwItem, { width: '100%', height: '100%', gap: 4 }),
    ),
  ),
);

/** The small map, above the ranking of the realms or its rewards. */
export class SiegeCcRUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, tabs, map, realms, rewardPage, bands } = this.parts;
    const ctrl = SiegeCtrl.gInst();
    this.popup({ tween: window, close: closeBtn });
    bands.items = bandsOf(SiegeBoard.realms);
    // Selecting a city also closes this popup, so that it doesn't stay over what the selection
    // opens.
    map.onChoose = (cityId) => {
      ctrl.selectCity(cityId);
      ctrl.closeView('siegeCcRUi');
    };
    tabs.on('change', (tab) => {
      realms.visible = tab === 0;
      // Derived from the other page, so exactly one of the two shows.
      rewardPage.visible = !realms.visible;
      if (realms.visible) ctrl.askBoard(SiegeBoard.realms);
    });
    this.aDEvtLit(ctrl, 'state', (state) => map.show(state));
    this.aDEvtLit(ctrl, 'phase', () => ctrl.askBoard(SiegeBoard.realms));
    this.aDEvtLit(ctrl, 'realmBoard', ({ rank_list, my_realm }) => {
      // The player's own realm is marked here, because only the reply as a whole names it.
      realms.items = rank_list.map((line) => ({ ...realmLine(line), isOwn: line.realm === my_realm }));
    });
  }
}
