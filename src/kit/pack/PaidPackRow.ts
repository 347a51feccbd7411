/*
 * Shows one pack as a card with a picture, a name and flag, a note, the goods and the buy button.
 * `dataChanged` turns missing texts into empty ones and hides whatever is empty, so that a reused
 * row keeps nothing of the previous pack.
 */
import { VRdBase } from '#framework';
import { RewardRow } from '#items/widgets/RewardRow';
import { card, column, defineSkin, image, label, row, scroller, widget } from '#ui';
import { type PaidPack, PriceButton } from './paidPack';

const skin = defineSkin(
  'kit/PaidPackRow',
  { layout: 'column' },
  card(
    { gap: 12 },
    image('packImg', '', { size: 112 }),
    column(
      { width: '100%', gap: 6, align: 'start' },
      row(
        'head',
        { gap: 12 },
        label('nameLab', { style: 'strong' }),
        row(
          'flagGroup',
          { height: 34, padding: [0, 22, 1, 10] },
          image('flagImg', { fill: true }),
          label('flagLab', { style: 'outlinedSmall' }),
        ),
      ),
      label('noteLab', { style: 'small', width: '100%' }),
      scroller({ direction: 'horizontal', width: '100%', bounces: false }, widget('goods', RewardRow)),
    ),
    widget('price', PriceButton, { width: 168 }),
  ),
);

export class PaidPackRow extends VRdBase.of(skin)<PaidPack> {
  protected override dataChanged(pack: PaidPack): void {
    const { packImg, head, nameLab, flagGroup, flagImg, flagLab, noteLab, goods, price } = this.parts;
    const { name = '', note = '', flag = '', flagTone = 'red', picture = '' } = pack;
    packImg.source = picture;
    packImg.visible = picture !== '';
    nameLab.markup = name;
    nameLab.visible = name !== '';
    noteLab.markup = note;
    noteLab.visible = note !== '';
    flagLab.markup = flag;
    // The tone is part of the picture's name: without `flagTone`, the source is "ui_tag_red".
    flagImg.source = `ui_tag_${flagTone}`;
    flagGroup.visible = flag !== '';
    // This reads the two flags set above, so it has to come after them. With neither name nor
    // flag, the whole line disappears, and its gap with it.
    head.visible = nameLab.visible || flagGroup.visible;
    goods.show(pack.contents);
    price.show(pack);
  }
}
