/*
 * Lists jades in a dialog, one HSIFRen row for each. It asks for nothing itself: the rows come
 * with EVT79 from HeroCtrl, and the same array decides whether the note for a hero without jade
 * shows.
 */
import { ViewUiBase } from '#framework';
import { defineSkin, dialog, emptyNote, scrollList } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { HSIFRen } from './HSIFRen';

const skin = defineSkin(
  'hero/HSIFUiSk',
  dialog(
    { title: '玉石详情', height: 900 },
    scrollList('list', HSIFRen, { width: '100%', height: '100%', gap: 8 }),
    emptyNote('empty', '当前武将没有穿戴玉石'),
  ),
);

/** All the jade that a hero wears. */
export class HSIFUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, list, empty } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT79', (jades) => {
      list.items = jades;
      empty.visible = jades.length === 0;
    });
  }
}
