/*
 * Draws the tax levy window: a card for each levy in the server's list, a line for the VIP bonus
 * and a countdown to the next refresh. A card's button sends its levy through the controller,
 * which writes the accepted count into the kept list and sends 'EVT1'. The window then assigns
 * that list to the cards again, so no count is lowered here ahead of the server's answer.
 */
import { GlobalCtrl, getTimeFormat, RoleCtrl, ViewUiBase, VRdBase } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { PriceButton } from '#kit/pack/paidPack';
import { getTqCfg, VipPrivilege } from '#recharge/vip/tables';
import { defineSkin, dialog, group, image, label, list, picture, roundButton, row, text, widget } from '#ui';
import { posterProps, smallPicture } from '../pictures';
import { TaxLyCtrl } from './TaxLyCtrl';
import { LEVY_HOURS, levyAward, levyKinds } from './tables';

/**
 * The count and the times both come from LEVY_HOURS, so the text follows that table: [0, 9, 19]
 * gives 3 refreshes at "0:00,9:00,19:00".
 */
const RULES = [
  `1、每日税金征收会刷新${LEVY_HOURS.length}次，每次刷新都会重置征税的剩余次数`,
  `2、征税每日刷新时间：${LEVY_HOURS.map((hour) => `${hour}:00`).join()}`,
  '3、提升VIP等级可增加征税的铜钱获取量',
].join('\n');

const kindSkin = defineSkin(
  'taxesLevy/LevyKindSkin',
  { layout: 'column', width: 180, padding: [14, 8, 18], gap: 4, align: 'center' },
  picture('ui_card_plain', { fill: true }),
  label('nameLab', { style: 'strong' }),
  image('heapImg', { width: 160, height: 124 }),
  row({ gap: 4 }, image('coinImg', { size: 32 }), label('awardLab', { style: 'accent' })),
  widget('price', PriceButton, { width: 160 }),
);

class LevyKind extends VRdBase.of(kindSkin)<{ type: number; left_times: number }> {
  protected override dataChanged({ type, left_times }: this['data']): void {
    const { nameLab, heapImg, coinImg, awardLab, price } = this.parts;
    const { name = '', gold = 0 } = levyKinds.row(type) ?? {};
    nameLab.text = name;
    heapImg.source = smallPicture(`levy${type}`);
    coinImg.source = GlobalCtrl.gInst().getAssetsImgByLabel('coin');
    // The award depends on the band that holds the player's present level. It leaves out the VIP
    // bonus, which the window shows in its own label, and is 0 when no band matches.
    awardLab.text = String(levyAward(type, RoleCtrl.gInst().level)?.num ?? 0);
    // Here a price of 0 marks a levy as free, while the controller's Red tests for ETypes.free.
    // The two agree only as long as the free kind, and no other, has gold 0 in the table.
    price.show({
      price: gold > 0 ? { gold } : '免费领取',
      limit: `剩余：${left_times}`,
      closed: left_times === 0 && '已领完',
      isRed: gold === 0 && left_times > 0,
      buy: () => TaxLyCtrl.gInst().send30702(type),
    });
  }
}

const skin = defineSkin(
  'taxesLevy/TaxesLevySkin',
  dialog(
    { title: '征收', gap: 12 },
    group(picture(smallPicture('levy'), posterProps), roundButton('helpBtn', 'help', { right: 8, bottom: 8 })),
    list('kinds', LevyKind, { direction: 'horizontal', gap: 6 }),
    label('bonusLab', { style: 'good' }),
    row({ gap: 8 }, text('下次刷新'), label('timeLab', { style: 'accent' })),
  ),
);

/** The window of the tax levy. */
export class TaxLyUi extends ViewUiBase.of(skin) {
  private readonly ctrl = TaxLyCtrl.gInst();

  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.tap(this.parts.helpBtn, () => TipsCtrl.gInst().showStringTips({ str: RULES }));
    this.aDEvtLit(this.ctrl, 'EVT1', this.draw);
    this.draw();
  }

  private draw(): void {
    const { kinds, bonusLab, timeLab } = this.parts;
    const { tDat } = this.ctrl;
    if (!tDat) return;
    // The bonus is stored in hundredths of a percent: 1500 is shown as 15%. Without role info the
    // VIP level counts as 0, and without a bonus the label is hidden.
    const bonus = getTqCfg(RoleCtrl.gInst().getRoleInfo()?.vip_lev ?? 0, VipPrivilege.levyBonus)?.value ?? 0;
    kinds.items = tDat.tax_list;
    bonusLab.text = `VIP特权：所得铜钱另加${bonus / 100}%`;
    bonusLab.visible = bonus > 0;
    this.countdown(timeLab, tDat.left_refresh_time, { format: getTimeFormat });
  }
}
