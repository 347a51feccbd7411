/*
 * Fills one row of the choice list: the item with its name and effect, the marks beside the name,
 * and a button whose wording depends on whether a hero wears the item. Both taps pass the whole
 * row on to the controllers behind HeroCtrl, so nothing is decided here.
 */
import { setComponentGray, VRdBase } from '#framework';
import { writeName } from '#items/widgets/writeName';
import { button, column, defineSkin, fragment, group, label, roundButton, tag } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { ChoicePage, type WornChoiceRow } from '../ChoiceConst';
import { effectCard } from './effectCard';

const skin = defineSkin(
  'hero/HeroSilkRendererSkin',
  effectCard(
    fragment(group('syMark', tag('', '适用', { tone: 'green' })), roundButton('tipBtn', 'help', { scale: 0.75 })),
    column({ gap: 2 }, label('heroName', { style: 'note' }), button('btn', '', { size: 'small', tone: 'primary' })),
  ),
);

/** An item that the player can choose for a slot, as a row of the choice window. */
export class HCSRItem extends VRdBase.of(skin)<WornChoiceRow> {
  protected override dataChanged(row: WornChoiceRow): void {
    const { item, nameLabel, descLabel, syMark, tipBtn, heroName, btn } = this.parts;
    const { choice, schemeEditor } = HeroCtrl.gInst();
    const { silk_base_id: base_id, exattr, wearer } = row;
    item.updateData({ base_id, exattr });
    item.isUseClick = choice.kind?.hasTips ?? false;
    writeName(nameLabel, base_id);
    descLabel.markup = row.silk_desc;
    syMark.visible = row.is_sy;
    tipBtn.visible = Boolean(row.scheme_list?.length);
    // A wearer's name comes first. Without one, a row with schemes reads '已应用', so tipBtn.visible
    // must be set before this line. With neither, the empty text hides the label.
    heroName.text = wearer?.hero_name ?? (tipBtn.visible ? '已应用' : '');
    heroName.visible = heroName.text !== '';
    // The same array holds both captions, indexed by page. Until a kind is known the caption stays
    // empty.
    btn.label = choice.kind?.buttons[wearer ? ChoicePage.worn : ChoicePage.bag] ?? '';
    setComponentGray(btn, !row.is_CurEdit);
    this.tap(tipBtn, () => schemeEditor.showBoxChotip(row));
    this.tap(btn, () => choice.choose(row));
  }
}
