/*
 * Shows one kind of recruiting on a hanging banner and passes taps on its buttons to RecruitCtrl
 * together with that kind. The kind fixes the ticket, the picture and the range of stars when the
 * banner is built. After that the owning window pushes in state through showHeld, showOnce and
 * showTen, and the banner works out the icons and prices from it.
 */
import type { DisplayObject } from '#engine';
import { convertNumber, Widget } from '#framework';
import { acceptTap, notePrice } from '#framework/util/newPrice';
import { defineSkin, group, image, label, nested, picture, redDot, row, tag, text } from '#ui';
import { CostIcon, famousGold } from '../drawRules';
import { ERecruitType, FRIEND_ONCE_COUNT, RECRUIT_TEN_COUNT } from '../RecruitConst';
import { RecruitCtrl } from '../RecruitCtrl';
import { recruitPools } from '../tables';

const PLATE = { width: 184, height: 84, centerX: 0, solid: true } as const;

/**
 * Each button is a nested skin, so both can have parts named icon and cost, which are reached
 * through the button's own parts.
 */
const drawButton = <Name extends string>(name: Name, caption: string, top: number) =>
  nested(
    name,
    { ...PLATE, top },
    picture('ui_button_primary', { fill: true }),
    text(caption, { style: 'buttonDark', fontSize: 24, centerX: 0, top: 10 }),
    row(
      { centerX: 0, top: 40, gap: 4 },
      image('icon', { size: 32 }),
      label('cost', { style: 'buttonDark', fontSize: 22 }),
    ),
  );

/**
 * The free button lies exactly over the place of the single paid one, at 386, so only one of the
 * two may be visible at a time. It starts hidden, and showOnce switches them.
 */
const skin = defineSkin(
  'recruit/RecruitBannerSkin',
  { width: 232, height: 640 },
  image('cloth', { fill: true }),
  label('range', { style: 'outlinedSmall', centerX: 0, top: 305 }),
  row(
    { centerX: 0, top: 342, minWidth: 140, height: 36, padding: [0, 16, 0, 6], gap: 6, justify: 'center' },
    picture('ui_panel_shade', { fill: true }),
    image('heldIcon', { size: 36 }),
    label('currency', '0', { style: 'light' }),
  ),
  drawButton('onceBtn', '招募1次', 386),
  group(
    'freeBtn',
    { ...PLATE, top: 386, visible: false },
    picture('ui_button_secondary', { fill: true }),
    text('免费招募', { style: 'buttonLight', fontSize: 28, centerX: 0, centerY: -2 }),
    redDot('redPoint'),
  ),
  label('freeTime', { style: 'lightGood', fontSize: 18, centerX: 0, top: 470 }),
  drawButton('tenBtn', '招募10次', 498),
  group('discountImage', { left: 6, top: 536, visible: false, touchable: false }, tag('', '9折')),
  label('cap', { style: 'lightNote', fontSize: 18, centerX: 0, top: 582 }),
);

/** A hanging banner for one kind of recruiting, with buttons for one and for ten draws. */
export class RecruitBanner extends Widget.of(skin) {
  /**
   * What a draw costs when it isn't paid with gold. Friendship is counted in points, at 100 a
   * draw, the other two kinds in single tickets.
   */
  private readonly ticket: { icon: string; perDraw: number };

  constructor(kind: ERecruitType) {
    super();
    const { cloth, range, heldIcon, freeBtn, onceBtn, tenBtn } = this.parts;
    const ctrl = RecruitCtrl.gInst();
    // Without a table row the range falls back to one star, because Math.min and Math.max of an
    // empty list would give infinities.
    const stars = recruitPools.row(kind)?.odds.map(({ star }) => star) ?? [1];
    if (kind === ERecruitType.friend) this.ticket = { icon: CostIcon.friendship, perDraw: FRIEND_ONCE_COUNT };
    else this.ticket = { icon: kind === ERecruitType.war ? CostIcon.order : CostIcon.token, perDraw: 1 };
    cloth.source = `js_banner${kind}`;
    range.text = `可得${Math.min(...stars)}~${Math.max(...stars)}星武将`;
    heldIcon.source = this.ticket.icon;
    // The three banners share a skin, so the kind is added to tell their buttons apart, as in
    // onceBtn3. Access through parts still uses the plain names.
    for (const button of [freeBtn, onceBtn, tenBtn]) button.name += kind;
    // A state to start from until the first events arrive. The friendship banner keeps it, since
    // the inn sends it no updates of its prices.
    this.showOnce(false, false);
    this.showTen(false);
    // After a free draw, the button for a paid draw takes its place. `acceptTap` makes sure that a double tap doesn't
    // pay for a draw.
    this.tap(freeBtn, () => acceptTap(onceBtn) && ctrl.freeRecruit(kind));
    this.tap(onceBtn, () => ctrl.onceRecruit(kind));
    this.tap(tenBtn, () => ctrl.tenRecruit(kind));
  }

  /** The button for a single draw that is currently visible: the free or the paid one. */
  get singleDraw(): DisplayObject {
    return this.parts.freeBtn.visible ? this.parts.freeBtn : this.parts.onceBtn;
  }

  showHeld(count: number): void {
    this.parts.currency.text = convertNumber(count, 1);
  }

  /**
   * The countdown to the next free draw is shown only beside the paid button. The cost of the paid
   * button is refreshed even while it is hidden, so it is right as soon as it appears.
   */
  showOnce(isFree: boolean, takesGold: boolean): void {
    const { freeBtn, onceBtn, freeTime } = this.parts;
    freeBtn.visible = isFree;
    onceBtn.visible = freeTime.visible = !isFree;
    // A free draw is noted as price 0, so the switch to the paid button counts as a change of
    // price.
    notePrice(onceBtn, isFree ? 0 : this.priceOf(1, takesGold));
    this.showCost('onceBtn', 1, takesGold);
  }

  /**
   * The discount applies to gold only: with nine tickets the famous banner shows 2000 gold and the
   * tag, with ten it shows 10 tickets and no tag.
   */
  showTen(takesGold: boolean): void {
    this.parts.discountImage.visible = takesGold;
    this.showCost('tenBtn', RECRUIT_TEN_COUNT, takesGold);
  }

  private showCost(button: 'onceBtn' | 'tenBtn', count: number, takesGold: boolean): void {
    const { icon, cost } = this.parts[button].parts;
    icon.source = takesGold ? CostIcon.gold : this.ticket.icon;
    cost.text = String(this.priceOf(count, takesGold));
  }

  /**
   * famousGold returns the total for the count, which need not be a multiple of the single price.
   * Tickets have no discount, so ten friendship draws cost 10 × 100 = 1000 points.
   */
  private priceOf(count: number, takesGold: boolean): number {
    return takesGold ? famousGold(count) : count * this.ticket.perDraw;
  }
}
