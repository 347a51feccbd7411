/*
 * Offers a quick battle in a popup, free or for gold. One event brings the rewards, the double
 * bonus and the privilege, and another brings the remaining purchases and the price. Each has its
 * own method, and nothing is stored between them, so each event must carry all that its method
 * shows; that is why both include `isActive`. Taps are passed straight to the gains controller.
 */
import { BASE_ID_GOLD, ViewUiBase } from '#framework';
import { notePrice } from '#framework/util/newPrice';
import { RewardRow } from '#items/widgets/RewardRow';
import {
  defineSkin,
  dialog,
  group,
  heading,
  label,
  panel,
  picture,
  pressable,
  roundButton,
  row,
  tag,
  text,
  widget,
} from '#ui';
import { QUICK_MINUTES, type QuickBaseData, type QuickCountData } from '../HangupConst';
import { HangupCtrl } from '../HangupCtrl';

const skin = defineSkin(
  'hangup/HgQuickUiSkin',
  dialog(
    { title: '快速作战', name: 'bgGroup', gap: 12 },
    group(
      picture('zz_quick_scene'),
      text(`立即获得${QUICK_MINUTES}分钟挂机收益`, { style: 'outlinedGold', fontSize: 28, centerX: 0, top: 16 }),
      roundButton('describeBtn', 'help', { right: 0, top: 0 }),
    ),
    heading('', '可能获得'),
    panel(
      { tone: 'well', width: '100%', padding: 12 },
      widget('rewards', RewardRow, { layout: 'tiles', columns: 6, gap: 8, lineGap: 8 }),
    ),
    row(
      { height: 36, gap: 8 },
      text('本次免费', { style: 'good', only: ['free'] }),
      row({ only: ['bought'] }, text('今日还可购买：'), label('payText', { style: 'accent' })),
      group('huodongImg', { visible: false }, tag('', '双倍')),
    ),
    pressable(
      'quickBtnGroup',
      { layout: 'row', width: 320, height: 88, padding: [0, 0, 4], gap: 6, align: 'center', justify: 'center' },
      picture('ui_button_primary', { fill: true }),
      row(
        'speedQuickGroup',
        { gap: 2 },
        picture(`tubiao_${BASE_ID_GOLD}`, { size: 44 }),
        label('useText', { style: 'buttonDark' }),
      ),
      label('quickText', { style: 'buttonDark', fontSize: 32 }),
    ),
    row(
      { height: 64, gap: 4 },
      text('快速战斗特权', { style: 'small' }),
      label('desText'),
      pressable('goText', { layout: 'row', height: 64 }, label('goLink', { style: 'good' })),
    ),
  ),
);

/** The quick idle window: the player gets two hours of idle gains at once, a few times a day. */
export class HgQuickUi extends ViewUiBase.of(skin) {
  private readonly ctrl = HangupCtrl.gInst();

  constructor() {
    super();
    const { parts, ctrl } = this;
    this.popup({ close: parts.closeBtn });
    // Set as markup, not as plain text, so that the underline tag is read as formatting.
    parts.goLink.markup = '<u>前往激活</u>';
    // The same request is made whatever the button says, even when its caption offers to activate
    // the privilege. The controller has to tell the cases apart.
    this.tap(parts.quickBtnGroup, () => ctrl.gains.reqGetWipeoutAwards());
    this.tap(parts.describeBtn, () => ctrl.gains.quickDescribeShow());
    this.addVTapLit(parts.goText, () => ctrl.gains.openPrivilegeShop());
    this.aDEvtLit(ctrl, 'UPDATE_QUICK_BASE_EVT', this.showBase);
    this.aDEvtLit(ctrl, 'UPDATE_QUICK_CHALLAGE_EVT', this.showCounts);
  }

  protected override closeBackFunc(): void {
    this.ctrl.gains.closeQuickView();
  }

  /**
   * The link to the privilege shop shows only while the privilege is inactive, as there is nothing
   * to activate afterwards.
   */
  private showBase({ isDouble, isActive, awardsInfo }: QuickBaseData): void {
    const { parts } = this;
    parts.huodongImg.visible = isDouble;
    parts.rewards.show(awardsInfo);
    parts.desText.text = isActive ? '（特权已激活）' : '（特权未激活）';
    parts.desText.style = isActive ? 'newfontStyle19' : 'newfontStyle41';
    parts.goText.visible = !isActive;
  }

  /**
   * With `spend` 50, a bought battle shows the price 50 on the button. A free one hides the price
   * and shows the free note instead. When `isOver` is set, the price is hidden too, and the
   * caption offers the privilege unless it is already active.
   */
  private showCounts({ isFree, isOver, isActive, content, spend }: QuickCountData): void {
    const { parts } = this;
    // There is no state of its own for `isOver`: unless the battle is free, the row with `content`
    // shows, even when none can be bought.
    this.currentState = isFree ? 'free' : 'bought';
    parts.payText.text = content;
    parts.useText.text = String(spend);
    // The noted price must agree with what the button shows, so it is 0 whenever the price is
    // hidden by the next line.
    notePrice(parts.quickBtnGroup, isFree || isOver ? 0 : spend);
    parts.speedQuickGroup.visible = !isFree && !isOver;
    parts.quickText.text = isOver && !isActive ? '激活特权' : '快速作战';
  }
}
