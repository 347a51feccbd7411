/*
 * Shows the positions of a scheme and hands each button to `schemeEditor`, which holds the edit
 * and decides what happens. Nothing is drawn from here directly: the list and the title change
 * only when the editor sends `EVT122`.
 */
import { ViewUiBase } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { button, defineSkin, dialog, row, scrollList } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { HSBEditRdr } from './HSBEditRdr';

const skin = defineSkin(
  'hero/silkBox/HSBEditUiSk',
  dialog(
    { width: 690 },
    scrollList('list', HSBEditRdr, { width: '100%', height: 576, gap: 8 }),
    row({ gap: 40 }, button('fillBtn', '一键设置'), button('saveBtn', '保存方案', { tone: 'primary' })),
  ),
);

/** The scheme editor. Its close button asks whether to save, but a tap on the mask closes it without asking. */
export class HSBEditUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, titleLabel, closeBtn, list, fillBtn, saveBtn } = this.parts;
    const { schemeEditor } = HeroCtrl.gInst();
    this.popup({ tween: window, isForm: true });
    this.tap(closeBtn, () => schemeEditor.cloClick());
    this.tap(fillBtn, () => schemeEditor.oneSetScheme());
    this.tap(saveBtn, () => schemeEditor.save());
    // Silk bags can come or go while the editor is open, so the candidates are asked for again
    // whenever the backpack changes.
    this.aDEvtLit(BackpackCtrl.gInst(), 'change', () => schemeEditor.askCandidates());
    // Positions and title arrive together, so the title matches the scheme in the list.
    this.aDEvtLit(schemeEditor, 'EVT122', (positions, title) => {
      list.items = positions;
      titleLabel.text = title;
    });
  }
}
