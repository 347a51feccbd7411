/*
 * Asks for confirmation by placing the hero's card inside the vein next to the card it will have
 * outside, above a list of changed values. The constructor fills in the fixed note and listens for
 * EVT3, which brings the hero, the lines and the callback that is bound to okBtn.
 */
import { gLang, ViewUiBase } from '#framework';
import { cancelOr, defineSkin, dialog, label, list, picture, row, widget } from '#ui';
import { HeroItemSlot } from '../../widgets/HeroItemSlot';
import { DgnCtrl, type SeatedHero } from '../DgnCtrl';
import { ComparisonRow } from './ComparisonRow';

const skin = defineSkin(
  'dragon/DgnDmtSk',
  dialog(
    { title: '移出龙脉', gap: 12 },
    row(
      { gap: 32 },
      widget('now', () => new HeroItemSlot(true)),
      picture('ui_arrow', { size: 56 }),
      widget('after', () => new HeroItemSlot(true)),
    ),
    list('lines', ComparisonRow, { width: '100%', gap: 4 }),
    label('noteLabel', { style: 'body', align: 'center' }),
    cancelOr('移出', 'danger'),
  ),
);

/** Shows what a hero would lose by leaving the vein, and asks for confirmation. */
export class DgnDmt extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, cancelBtn, noteLabel } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
    noteLabel.markup = `${gLang(8503)}\n${gLang(8504)}`;
    this.aDEvtLit(DgnCtrl.gInst(), 'EVT3', this.ask);
  }

  private ask({ hero, oldLv, lines }: SeatedHero, confirm: () => void): void {
    const { parts } = this;
    parts.now.updateData(hero);
    // A copy is changed here, so the hero's own data keeps its level and its isDgn mark.
    parts.after.updateData({ ...hero, lev: oldLv, isDgn: false });
    // Leaving goes from inside to outside, the reverse of the order in DgnRslt.
    parts.lines.items = lines.map(({ title, inside, outside }) => [title, inside, outside]);
    this.closingTap(parts.okBtn, confirm);
  }
}
