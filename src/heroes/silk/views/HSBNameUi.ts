/*
 * Shows a proposed name for editing and hands the result to the callback that came with it in the
 * event `EVT127`. The confirm button and submitting the input field both end in `finish`, while
 * cancelling leaves the callback uncalled.
 */
import { ViewUiBase } from '#framework';
import { button, defineSkin, dialog, input, row, text } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { MAX_SCHEME_NAME } from '../schemeRules';

const skin = defineSkin(
  'hero/silkBox/HSNameSk',
  dialog(
    { title: '方案命名', width: 580, gap: 24 },
    text(`为方案取个名字，最多${MAX_SCHEME_NAME}个字`, { style: 'large' }),
    input('nameInput', { prompt: '请输入方案名称', maxLength: MAX_SCHEME_NAME }),
    row({ gap: 40 }, button('cancelBtn', '取 消'), button('okBtn', '确 定', { tone: 'primary' })),
  ),
);

/** Asks for a scheme's name. */
export class HSBNameUi extends ViewUiBase.of(skin) {
  /** What to do with the name. */
  private use: ((name: string) => void) | undefined;

  constructor() {
    super();
    const { window, closeBtn, cancelBtn, okBtn, nameInput } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
    this.tap(okBtn, this.finish);
    nameInput.on('submit', this.finish, this);
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT127', (proposed, use) => {
      nameInput.text = proposed;
      this.use = use;
    });
  }

  private finish(): void {
    // The input is read after `onHide`, so hiding must leave its text in place. The text is passed
    // on as it stands, even if it is empty; checking it is up to the callback.
    this.onHide();
    this.use?.(this.parts.nameInput.text);
  }
}
