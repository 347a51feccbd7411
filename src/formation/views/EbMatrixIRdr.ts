/*
 * Renders one halo, with frame, mark, icon and text style all following `isSelect`, so that an
 * active halo stands out from the others.
 */
import { setComponentGray, VRdBase } from '#framework';
import { column, defineSkin, group, image, label, row, tag } from '#ui';
import { haloIconPath } from '../halo';
import type { HaloRow } from '../records';

const skin = defineSkin(
  'embattle/EbMIRdrSk',
  { layout: 'row', height: 124, padding: [0, 20, 4], gap: 16, align: 'center' },
  image('frame', { fill: true }),
  image('icon', { size: 92 }),
  column(
    { width: '100%', gap: 6, align: 'start' },
    row(
      { gap: 12 },
      label('nameLabel', { style: 'heading', fontSize: 30 }),
      group('mark', tag('', '已激活', { tone: 'green' })),
    ),
    label('descLabel', { style: 'small' }),
    label('buffLabel'),
  ),
);

/** A row of the halo list. */
export class EbMatrixIRdr extends VRdBase.of(skin)<HaloRow> {
  protected override dataChanged({ id, name, describe, buffdescribe, isSelect }: HaloRow): void {
    const { frame, icon, mark, nameLabel, descLabel, buffLabel } = this.parts;
    // Set the look for both values of `isSelect`. A row that is given new data would otherwise
    // keep the look of its previous halo.
    frame.source = isSelect ? 'ui_card_lit' : 'ui_card_dim';
    mark.visible = isSelect;
    this.loadVIcon(haloIconPath(id), icon);
    setComponentGray(icon, isSelect);
    nameLabel.text = name;
    // The description is parsed as markup, whereas the buff text below is assigned as plain text.
    descLabel.markup = describe;
    buffLabel.text = buffdescribe;
    buffLabel.style = isSelect ? 'newfontStyle45' : 'note';
  }
}
