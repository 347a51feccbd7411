/*
 * Shows what an exchange offers and leads to its shop. The constructor fills the fixed parts from
 * the table row: banner, token icon, rules and sample items. The token count and the countdown
 * depend on the SCMD_19024 record, which `onShow` requests, so they are set only when an answer
 * for this exchange arrives.
 */
import { daysAfter } from '#engine/time/calendar';
import { DAY } from '#engine/time/units';
import { getTimeFormat2, timeLeftText, ViewUiBase } from '#framework';
import { pointsOf } from '#items/points';
import { itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { pageBanner } from '#kit/hub/pageBanner';
import { button, defineSkin, heading, image, label, panel, repeat, row, widget } from '#ui';
import { exchangeBanner } from '../LimitedConst';
import { StallsCtrl } from '../StallsCtrl';
import { exchanges } from '../tables';

const RULES = [
  '活动期间挂机战斗，有概率掉落[0]（含快速战斗）[0]可在活动商店中兑换超值奖励',
  '活动结束后商店会额外开启两日，但不能获得[0]',
  '活动商店关闭后[0]将无法继续使用！',
].join('\n');

const skin = defineSkin(
  'desenoActivity/CycleExchangeSkin',
  { layout: 'column', gap: 20, align: 'center' },
  pageBanner(),
  heading('', '可兑换'),
  row(
    { gap: 40 },
    repeat('item', 4, (name) => widget(name, ItemSlot)),
  ),
  panel({ tone: 'well', width: 592 }, label('ruleLab', { width: '100%' })),
  row(
    { gap: 8 },
    label('', '已拥有', { style: 'strong' }),
    image('assetImg', '', { size: 64 }),
    label('roleAssetLab', { style: 'accent', fontSize: 30 }),
  ),
  button('goBtn', '前往兑换', { tone: 'primary', size: 'large' }),
);

/** The page of an exchange. It explains the tokens, shows some of what they buy, and leads to the shop. */
export class CycleExchangeUi extends ViewUiBase.of(skin) {
  private readonly ctrl = StallsCtrl.gInst();

  constructor(private readonly activityId: number) {
    super();
    const { banner, item, ruleLab, assetImg, roleAssetLab, goBtn, timeGroup, timeLab } = this.parts;
    // The defaults let the page open for an id without a row: no sample item is shown and no delay
    // is added.
    const { item_id = 0, show_id = [], delay = 0 } = exchanges.row(activityId) ?? {};
    const token = `<font color=#da720d>[${itemConfigs.row(item_id)?.name}]</font>`;
    banner.source = exchangeBanner(activityId);
    assetImg.source = pointsOf({ base_id: item_id }).icon;
    // The placeholder occurs several times in the rules, so a plain `replace` would fill in only
    // the first one.
    ruleLab.markup = RULES.replaceAll('[0]', token);
    // The skin has four slots. Further ids find no slot and are skipped.
    for (const [index, baseId] of show_id.entries()) item[index]?.showKind(baseId);
    this.tap(goBtn, () => this.ctrl.openCycleExchangeShopMainUi(activityId));
    this.aDEvtLit(this.ctrl, 'SCMD_19024', ({ activity_id, item_num, end_time }) => {
      // The event also carries answers for other exchanges, which would put the wrong token count
      // here.
      if (activity_id !== activityId) return;
      roleAssetLab.text = String(item_num);
      timeGroup.visible = true;
      // The shop closes some days after the exchange. The countdown first runs to the end of the exchange, then to that
      // of the shop.
      const closing = daysAfter(end_time, delay / DAY);
      // `left` counts down to the closing of the shop. Say the shop stays open 2 days longer than
      // the exchange: with 3 days left, `untilEnd` is 1 day and the text counts that day; with 1
      // day left, `untilEnd` is -1 day, so the text names the shop and its 1 day. At 0 left,
      // `hasOnlyShop` is false and the text is that of `timeLeftText(0)`.
      const format = (left: number) => {
        const untilEnd = left - (closing - end_time);
        const hasOnlyShop = left > 0 && untilEnd <= 0;
        return hasOnlyShop ? `商店剩余时间：${getTimeFormat2(left)}` : timeLeftText(Math.max(0, untilEnd));
      };
      this.countdown(timeLab, closing, { format });
    });
  }

  override onShow(): void {
    this.ctrl.send19024(this.activityId);
  }
}
