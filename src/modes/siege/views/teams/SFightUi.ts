/*
 * Shows a line-up that the caller passes to `show`, in a popup whose two buttons both just close
 * it.
 */
import { gLang, ViewUiBase } from '#framework';
import { LineUpPreview, type ShownLineUp } from '#kit/player/LineUpPreview';
import { button, defineSkin, dialog, widget } from '#ui';

/**
 * The dialog's frame and close button are renamed here, so the constructor must read `group` and
 * `btClose`.
 */
const skin = defineSkin(
  'siege/new/SFightUiSk',
  dialog(
    { name: 'group', close: 'btClose' },
    widget('heroes', LineUpPreview, { hidesEmpty: true }),
    button('btFight', '确定'),
  ),
);

/** The guards of the capital. */
export class SFightUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { group, btClose, btFight, titleLabel } = this.parts;
    this.popup({ tween: group, close: [btClose, btFight] });
    titleLabel.text = gLang(10652);
  }

  show(heroes: ShownLineUp): void {
    this.parts.heroes.show(heroes);
  }
}
