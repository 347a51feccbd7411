import { ViewUiBase } from '#framework';
import { AttrNameConst } from '#framework/role/AttrNameConst';
import type { ItemConfig } from '#items/tables';
import { button, defineSkin, dialog, group, label, list, picture } from '#ui';
import { attrText } from '../../equipment/pieces';
import { TipLine } from '../../equipment/widgets/TipLine';
import { HERO_CLOTH, sourceOf } from '../../roster/sheets';

const skin = defineSkin(
  'hero/HSkShUiSk',
  dialog(
    { gap: 12 },
    group(
      { width: '100%', height: 480 },
      picture(sourceOf(HERO_CLOTH), { fill: true }),
      group('stage', { centerX: 0, bottom: 72, size: 0 }),
    ),
    label('descLabel', { style: 'body', width: '100%' }),
    list('attrList', TipLine, { width: '100%', columns: 2, gap: 4 }),
    button('okBtn', '', { tone: 'primary' }),
  ),
);

/**
 * What the previews of skin items and soul items have in common: the look on a bright cloth, what it gives, and a
 * button.
 */
export class ShowCase extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
  }

  /** Fills the preview. Its button closes the window and then calls `use`, if that is given. */
  protected present({ name, desc, attr }: ItemConfig, caption: string, use?: () => void): void {
    const { titleLabel, descLabel, attrList, okBtn } = this.parts;
    titleLabel.text = name;
    descLabel.markup = desc;
    attrList.items = AttrNameConst.GETATTRLISTBYATTR(attr, true).map((each) => ({
      key: each.key,
      text: attrText(each, '：+'),
      style: 'good',
    }));
    okBtn.label = caption;
    this.closingTap(okBtn, () => use?.());
  }
}
