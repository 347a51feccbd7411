import { Widget } from '#framework';
import { RewardRow } from '#items/widgets/RewardRow';
import { defineSkin, group, label, panel, row, scroller, tag, widget } from '#ui';
import { type PaidPack, PriceButton } from './paidPack';

const skin = defineSkin(
  'kit/PaidOffer',
  { layout: 'column', gap: 12, align: 'center' },
  row({ gap: 12 }, label('nameLab', { style: 'accent', fontSize: 26 }), group('flagGroup', tag('flagLab', ''))),
  label('noteLab'),
  panel(
    { tone: 'well', width: '100%' },
    scroller({ direction: 'horizontal', maxWidth: 520, bounces: false }, widget('goods', RewardRow, { slotScale: 1 })),
  ),
  widget('price', PriceButton, { width: 240 }),
);

/** A pack that is sold in a dialog or on a page of its own. */
export class PaidOffer extends Widget.of(skin) {
  show(pack: PaidPack): void {
    const { nameLab, flagGroup, flagLab, noteLab, goods, price } = this.parts;
    const { name = '', note = '', flag = '' } = pack;
    nameLab.markup = name;
    nameLab.visible = name !== '';
    noteLab.markup = note;
    noteLab.visible = note !== '';
    flagLab.markup = flag;
    flagGroup.visible = flag !== '';
    // At this scale, there is room for five items. With more than that, the last visible one is cut off, which shows
    // that the list scrolls.
    goods.slotScale = pack.contents.length > 4 ? 0.9 : 1;
    goods.show(pack.contents);
    price.show(pack);
  }
}
