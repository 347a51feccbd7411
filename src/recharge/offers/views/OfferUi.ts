/*
 * Provides the dialog that the offer popups share. A subclass passes its title and poster to the
 * constructor, then calls showOffer when its controller event brings an offer. showOffer draws the
 * pack and starts the countdown; an offer that is already over and one that ends on the screen get
 * the same closed pack.
 */
import { ACTIVITY_ENDED } from '#calendar/DesenoActivityConst';
import { convertActivityTime, ViewUiBase } from '#framework';
import { PaidOffer } from '#kit/pack/PaidOffer';
import type { PaidPack } from '#kit/pack/paidPack';
import { NetMgr } from '#net/NetMgr';
import { defineSkin, dialog, group, label, roundButton, row, widget } from '#ui';
import { posterPicture } from '../../posters';
import { posterSource } from '../../RechargeConst';
import { SongliGifCtrl } from '../SongliGifCtrl';

const skin = defineSkin(
  'songliGif/OfferSkin',
  dialog(
    { gap: 12 },
    group(posterPicture(), label('figureLab', { style: 'banner', width: 280, align: 'center', right: 0, bottom: 28 })),
    widget('offer', PaidOffer, { width: '100%' }),
    label('timeLab', { style: 'note' }),
    label('linkLab', { style: 'good', visible: false }),
    row('dots', { gap: 8, visible: false }),
    roundButton('leftBtn', 'left', { left: 48, bottom: 96, visible: false }),
    roundButton('rightBtn', 'right', { right: 48, bottom: 96, visible: false }),
  ),
);

/**
 * Converts the protocol's item fields to the names that packs use.
 */
export const contentsOf = (items: readonly { item_id: number; item_num: number }[]) =>
  items.map(({ item_id, item_num }) => ({ base_id: item_id, num: item_num }));

/** The popup of an offer, with a poster, the pack and the time left. */
export class OfferUi extends ViewUiBase.of(skin) {
  protected readonly ctrl = SongliGifCtrl.gInst();

  constructor(title: string, poster: string) {
    super();
    const { window, closeBtn, titleLabel, posterImg } = this.parts;
    this.popup({ tween: window, close: closeBtn, modal: true });
    titleLabel.text = title;
    posterImg.source = posterSource(poster);
  }

  /**
   * An offer whose expire equals the current time is already over. timeText formats only the time
   * left, behind the fixed prefix.
   */
  protected showOffer(pack: PaidPack, expire: number, timeText = convertActivityTime): void {
    const { offer, timeLab } = this.parts;
    // The pack is spread first so that closed overrides its own value, while contents and price
    // are still passed on.
    const end = () => offer.show({ ...pack, closed: ACTIVITY_ENDED });
    if (expire > NetMgr.gInst().getTime()) offer.show(pack);
    else end();
    const format = (left: number) => `剩余时间:${timeText(left)}`;
    this.countdown(timeLab, expire, { format, over: ACTIVITY_ENDED, onEnd: end });
  }
}
