/*
 * Shows a question with a check box and two buttons. Cancel and the close button just close the
 * popup, while the OK button hands the answer to `jadeGrowth`.
 */
import { gLang, ViewUiBase } from '#framework';
import { button, checkBox, defineSkin, dialog, label, row } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';

const skin = defineSkin(
  'hero/HYSXlAlertSk',
  dialog(
    { title: '提示', width: 600 },
    label('question', { style: 'large' }),
    checkBox('noMore', '不再提示'),
    row({ gap: 40 }, button('cancelBtn', '取 消'), button('okBtn', '确 定', { tone: 'primary' })),
  ),
);

/** Asks for confirmation before the attributes from a reforge replace the old ones. */
export class HYsXlAlert extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, cancelBtn, okBtn, question, noMore } = this.parts;
    const { jadeGrowth } = HeroCtrl.gInst();
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
    question.text = gLang(11014);
    this.tap(okBtn, () => {
      // The state of the box is stored only on OK, before the closing call, so ticking it and then
      // cancelling has no effect.
      jadeGrowth.IsYsXlTip = noMore.selected;
      jadeGrowth.cloYsXlAlertUi();
    });
  }
}
