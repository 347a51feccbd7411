/*
 * Shows the handbook's pairs as a scrolling list in a popup dialog. The view requests nothing
 * itself: entries arrive with `EVT40` from the hero controller and replace the whole list, and
 * `HrsBIRdr` draws them.
 */
import { ViewUiBase } from '#framework';
import { defineSkin, dialog, scrollList, text } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { HrsBIRdr } from './HrsBIRdr';

const skin = defineSkin(
  'hero/horse/HrsBookSk',
  dialog(
    { title: '战马图鉴', width: 680, height: 1040, gap: 8 },
    text('集齐两匹战马即可激活，属性对全部武将生效', { style: 'note' }),
    scrollList('list', HrsBIRdr, { width: '100%', height: '100%', gap: 8 }),
  ),
);

/** The horse handbook. */
export class HrsBookUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, list } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT40', (entries) => {
      list.items = entries;
    });
  }
}
