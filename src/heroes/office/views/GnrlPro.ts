/*
 * Lists groups of summon odds in a popup dialog, one GnrlProItem for each. It computes nothing
 * itself: the groups arrive with SPRO_EVT from GnrlCtrl, and each event replaces the whole list.
 */
import { ViewUiBase } from '#framework';
import { defineSkin, dialog, scrollList } from '#ui';
import { GnrlCtrl } from '../GnrlCtrl';
import { GnrlProItem } from './GnrlProItem';

const skin = defineSkin(
  'generaloffice/GnrlProSk',
  dialog(
    { title: '招贤概率', width: 680, height: 1000 },
    scrollList('goodsList', GnrlProItem, { width: '100%', height: '100%', gap: 16, virtual: false }),
  ),
);

/** What a summon from one realm can give. */
export class GnrlPro extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.aDEvtLit(GnrlCtrl.gInst(), 'SPRO_EVT', (groups) => {
      this.parts.goodsList.items = groups;
    });
  }
}
