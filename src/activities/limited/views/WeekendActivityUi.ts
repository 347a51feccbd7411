/*
 * Shows up to three gifts side by side, one for each day in `DAY_NAMES`, and lets the player claim
 * the one that is due. `onShow` asks for the data; the `SCMD_31501` reply, heard since the
 * constructor, fills the dates and hands the gifts to the list. There a `WeekendGift` derives its
 * look from the gift's status, and its button sends the gift's id through the same `ClaimsCtrl`.
 */
import { setComponentGray, timeLayout, ViewUiBase, VRdBase } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { pageBanner } from '#kit/hub/pageBanner';
import type { RecvRecord } from '#net/protocol';
import { button, defineSkin, group, label, list, picture, redDot, repeat, spacer, tag, widget } from '#ui';
import { ClaimsCtrl } from '../ClaimsCtrl';
import { artOf, WeekendStatus } from '../LimitedConst';

type Gift = RecvRecord<31501>['gift_list'][number];

/**
 * The order here is the order on the page. A plain object would yield its integer keys ascending,
 * 1, 6, 7, and so put Monday first.
 */
const DAY_NAMES = new Map([
  [6, '周六'],
  [7, '周日'],
  [1, '周一'],
]);
/**
 * A status with a caption here also disables the button in `dataChanged`.
 */
const CAPTIONS: Record<number, string> = { [WeekendStatus.claimed]: '已领取', [WeekendStatus.expired]: '已过期' };

const giftSkin = defineSkin(
  'desenoActivity/WeekendGiftSkin',
  { layout: 'column', width: 216, height: 480, padding: 24, gap: 16, align: 'center' },
  picture('ui_card_plain', { fill: true, when: { claimable: { source: 'ui_card_lit' } } }),
  label('dayLab', { style: 'heading' }),
  group({ only: ['claimable'], keepSpace: true }, tag('', '今日可领')),
  repeat('goods', 2, (name) => widget(name, ItemSlot)),
  spacer(),
  group(button('getBtn', '', { size: 'small', tone: 'primary' }), redDot('redImg')),
);

class WeekendGift extends VRdBase.of(giftSkin)<Gift> {
  protected override dataChanged({ id, day, status, item_list }: Gift): void {
    const { dayLab, goods, getBtn, redImg } = this.parts;
    redImg.visible = status === WeekendStatus.claimable;
    // The state `claimable` lights the card and shows the tag, whose space is kept in the other
    // state.
    this.currentState = redImg.visible ? 'claimable' : 'plain';
    dayLab.text = `${DAY_NAMES.get(day)}好礼`;
    for (const [index, slot] of goods.entries()) {
      // With fewer than two items, the slot that is left gets `undefined`.
      slot.updateData(item_list[index]);
      slot.setGetStatus(status === WeekendStatus.claimed);
      slot.setFlag('overdueGroup', status === WeekendStatus.expired);
    }
    getBtn.label = CAPTIONS[status] ?? '领取';
    getBtn.enabled = !CAPTIONS[status];
    setComponentGray(getBtn, status !== WeekendStatus.early);
    this.tap(getBtn, () => ClaimsCtrl.gInst().send31502(id));
  }
}

const skin = defineSkin(
  'desenoActivity/WeekendActivitySkin',
  { layout: 'column', gap: 24, align: 'center' },
  pageBanner(),
  label('dateLab', { style: 'accent' }),
  list('gifts', WeekendGift, { direction: 'horizontal', gap: 12 }),
  label('', '每份好礼只能在当天领取', { style: 'note' }),
);

/** The page with the gifts for Saturday, Sunday and Monday. */
export class WeekendActivityUi extends ViewUiBase.of(skin) {
  private readonly ctrl = ClaimsCtrl.gInst();

  constructor() {
    super();
    const { banner, dateLab, gifts } = this.parts;
    banner.source = artOf('weekendActivity');
    this.aDEvtLit(this.ctrl, 'SCMD_31501', ({ start_time, end_time, gift_list }) => {
      dateLab.text = `活动时间:${timeLayout(start_time, false)}-${timeLayout(end_time, false)}`;
      // A day without a gift in the reply adds nothing, as `flatMap` drops the empty array.
      gifts.items = [...DAY_NAMES.keys()].flatMap((day) => gift_list.find((gift) => gift.day === day) ?? []);
    });
  }

  override onShow(): void {
    this.ctrl.send31501();
  }
}
