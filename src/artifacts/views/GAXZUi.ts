/*
 * Shows which artifact assists the given one and what that adds, now and at the assist's next
 * star. `show` finds the artifact's place by its id and makes one of two groups visible: an add
 * button with a hint, or both artifacts with two texts from `bonusText`. The add and swap buttons
 * share one handler, which opens the list of choices only for a deployed artifact and otherwise
 * shows a tip.
 */
import { gLang, ViewMgr, Widget } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { button, column, defineSkin, label, panel, picture, roundButton, row, widget } from '#ui';
import { GAText } from '../GAConst';
import { GACtrl } from '../GACtrl';
import { type Artifact, getXzCfg, heroShare } from '../growth';
import { type Holdings, placeOf } from '../holdings';

const skin = defineSkin(
  'godanimal/GAXZUiSk',
  { layout: 'column', justify: 'center' },
  column('emptyGroup', { gap: 24 }, roundButton('addBtn', 'add', { scale: 1.5 }), label('hint', { style: 'note' })),
  column(
    'filledGroup',
    { width: '100%', gap: 16 },
    row(
      { gap: 32 },
      column(
        { gap: 4 },
        widget('mainSlot', () => new ItemSlot(true)),
        label('mainCaption', { style: 'small' }),
      ),
      picture('ui_arrow', { size: 40, anchorCenter: true, rotation: 180 }),
      column({ gap: 4 }, widget('assistSlot', ItemSlot), label('assistCaption', { style: 'small' })),
      button('swapBtn', '更换'),
    ),
    panel(
      { tone: 'well', width: '100%', padding: [14, 24], gap: 12, align: 'start' },
      label('nowLabel'),
      label('nextLabel'),
    ),
  ),
);

/** Markup for what an assist of this colour and star adds. Undefined beyond the highest star. */
function bonusText(color: number, star: number, caption: string): string | undefined {
  const row = getXzCfg(color, star);
  if (!row) return undefined;
  // The values are in hundredths of a percent: 1250 is written as 12.5%.
  const percent = (value: number) => `<font color='#448822'>${value / 100}%</font>`;
  // Only the last value of `attr` counts, and an empty `attr` gives 0. `Object.values` puts
  // integer-like keys first, in ascending order, so the last value needn't be the last one
  // written. If the share is 0, the second line is left out.
  const extra = heroShare(Object.values(row.attr).at(-1) ?? 0);
  return caption + percent(row.attr_per) + (extra ? `\n${row.attr_name}${percent(extra)}` : '');
}

/** An artifact's assist page: the artifact that assists it and what that adds, or a button to choose one. */
export class GAXZUi extends Widget.of(skin) {
  show({ id }: Artifact, held: Holdings): void {
    const { parts } = this;
    // An artifact without a place leaves both undefined, which leads to the tip below and to the
    // empty group.
    const { pos, assist } = placeOf(held, id) ?? {};
    const choose = () => (pos ? GACtrl.gInst().showXzLsUi(pos) : ViewMgr.gInst().showTips('请先上阵该神器'));
    for (const control of [parts.addBtn, parts.swapBtn]) this.tap(control, choose);
    parts.emptyGroup.visible = !assist;
    parts.filledGroup.visible = assist !== undefined;
    parts.hint.text = gLang(GAText.noAssist);
    // Everything below needs an assist. Without one, the filled group keeps its old contents, but
    // it is hidden.
    if (!assist) return;
    parts.mainSlot.updateData(BackpackCtrl.gInst().GetGodAnimalById(id));
    parts.assistSlot.updateData(BackpackCtrl.gInst().GetGodAnimalById(assist.id));
    parts.mainCaption.text = gLang(GAText.deployed);
    parts.assistCaption.text = gLang(GAText.assisting);
    parts.nowLabel.markup = bonusText(assist.color, assist.star, gLang(GAText.assistBonus)) ?? '';
    // At the highest star there is no row for `star + 1`, so `bonusText` gives undefined and the
    // text for a full bonus takes its place.
    parts.nextLabel.markup = bonusText(assist.color, assist.star + 1, gLang(GAText.nextAssistBonus)) ?? '协阵加成已满';
  }
}
