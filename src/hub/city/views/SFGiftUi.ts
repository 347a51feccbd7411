/*
 * Builds a dialog from the table row of the player's channel: the row's awards fill a list, and
 * its link is opened by the button. Both are read once, in the constructor.
 */
import { ViewUiBase } from '#framework';
import { sourceOf } from '#framework/res/paths';
import { getRewardVo } from '#items/catalogue';
import { GoodsRndr } from '#items/widgets/GoodsRndr';
import { PlatformMgr } from '#platform/PlatformMgr';
import { button, defineSkin, dialog, image, list, panel, scroller, text } from '#ui';
import { CHANNEL_GIFT_TITLE } from '../NCityConst';
import { channelGifts } from '../tables';

const skin = defineSkin(
  'city/SFGiftUiSk',
  dialog(
    { name: 'cp0', title: '新春好礼', close: 'cp7', gap: 20 },
    image('cp1', sourceOf(CHANNEL_GIFT_TITLE)),
    text('前往活动页面，即可领取以下好礼', { style: 'body' }),
    panel(
      { tone: 'well', width: '100%' },
      scroller(
        'cp4',
        { direction: 'horizontal', maxWidth: 520, height: 116 },
        list('cp5', GoodsRndr, { direction: 'horizontal', virtual: false }),
      ),
    ),
    button('cp6', '前往领取', { tone: 'primary' }),
  ),
);

/** Shows the gift of the player's distribution channel, and links to the web page that gives it. */
export class SFGiftUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const platform = PlatformMgr.gInst();
    // A channel without a row falls back to the defaults, so the dialog still opens, without
    // goods.
    const { award = [], link = '' } = channelGifts.row(platform.channelId) ?? {};
    this.popup({ tween: this.parts.cp0, close: this.parts.cp7 });
    // An entry for which getRewardVo gives null or undefined is dropped, and leaves no gap in the
    // list.
    this.parts.cp5.items = award.flatMap((entry) => getRewardVo(entry) ?? []);
    this.tap(this.parts.cp6, () => platform.openUrl(link));
  }
}
