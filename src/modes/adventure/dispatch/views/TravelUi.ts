/*
 * Screen that lists the travels and shows the travel value and the price of a refresh. Taps go out
 * through TravelCtrl, and the display changes only when an event comes back: SCMD_30201 replaces
 * the list, SCMD_30202 marks one travel as dispatched, a bag change redraws the price and a role
 * change redraws the bar. The constructor draws only the bar itself, so the list waits for the
 * first SCMD_30201 after the screen is built.
 */
import type { DisplayObject } from '#engine';
import { type GuideStep, RoleCtrl, ViewUiBase } from '#framework';
import { inShownPlaces } from '#framework/util/inShownPlaces';
import { notePrice } from '#framework/util/newPrice';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { MAX_TRAVEL_VALUE } from '#idle/HangupConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { BASE_ID_GOLD } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { ItemCost } from '#items/widgets/ItemCost';
import { playEffect } from '#render/playEffect';
import { WelfareCtrl } from '#tasks/welfare/WelfareCtrl';
import {
  bar,
  button,
  defineSkin,
  group,
  iconButton,
  label,
  panel,
  roundButton,
  row,
  screenFrame,
  scrollList,
  text,
  widget,
} from '#ui';
import { DISPATCH_SCENE, Effect, sourceOf } from '../../paintings';
import { FREE_REFRESHES, REFRESH_GOLD, REFRESH_ORDER } from '../dispatchRules';
import { TravelCtrl } from '../TravelCtrl';
import { TravelItemUi } from './TravelItemUi';
import { TRAVEL_PRIVILEGES } from './TravelPrivilegeUi';

const HELP = [
  '1、刷新有机会出现更稀有的游历，越稀有奖励越丰厚',
  `2、每天可免费刷新${FREE_REFRESHES}次，此后消耗游历刷新令或元宝`,
  '3、派遣时自上而下依次是奖励、派遣的武将和条件；最左边是星级条件，其余是阵营条件',
  '4、武将满足全部条件即可出发，出发消耗游历值',
  '5、游历需要一段时间，其间这些武将不能参加别的游历',
  '6、游历值达到上限后，挂机不再增加游历值',
].join('\n');

const skin = defineSkin(
  'travel/TravelSkin',
  screenFrame(
    {
      title: '游历',
      ground: sourceOf(DISPATCH_SCENE),
      footer: row(
        { width: '100%', gap: 12, justify: 'end', padding: [4, 8] },
        widget('refreshCost', ItemCost, { mode: 'need', visible: false }),
        button('refreshBtn', '刷新'),
        button('getBtn', '一键领取', { tone: 'primary' }),
      ),
    },
    // On a taller screen the picture shows more of the travellers above the list, not more of the meadow below.
    row(
      { width: '100%', height: '100%', gap: 8, align: 'end' },
      group(group('glow', { x: 44, y: 40 }), iconButton('tequanBtn', 'yl_icon_tequan', '特权')),
      panel(
        { tone: 'shade', padding: [10, 16], gap: 4, align: 'start' },
        row({ width: 280, gap: 8 }, text('刷新令', { style: 'light' }), widget('orders', ItemCost, { mode: 'owned' })),
        row(
          { width: 280, gap: 8 },
          text('游历值', { style: 'lightAccent' }),
          bar('travelProgress', { width: 200, tone: 'green' }),
        ),
      ),
      roundButton('helpBtn', 'help'),
    ),
    scrollList('travelList', TravelItemUi, { width: '100%', height: 692, gap: 4 }),
    label('emptyLab', '暂无游历，刷新可得新的游历', { style: 'outlined', center: true, visible: false }),
  ),
);

/** The screen of the hero dispatch, with the events on offer and under way. */
export class TravelUi extends ViewUiBase.of(skin) {
  private readonly ctrl = TravelCtrl.gInst();

  constructor() {
    super();
    const { parts, ctrl } = this;
    const welfare = WelfareCtrl.gInst().model;
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.refreshBtn, () => ctrl.refresh());
    this.tap(parts.getBtn, () => ctrl.send30205());
    this.tap(parts.tequanBtn, () => ctrl.showView('travelPrivilegeUi'));
    this.tap(parts.helpBtn, () => TipsCtrl.gInst().showStringTips({ str: HELP }));
    parts.orders.show({ base_id: REFRESH_ORDER, num: 0 });
    // One held privilege is enough for the glow. This is checked only while the screen is built,
    // so a privilege gained later shows its glow when the screen is next created.
    if (TRAVEL_PRIVILEGES.some((id) => welfare.getPrivilegeGiftSats(id)))
      playEffect(parts.glow, Effect.travelPrivilege, { loop: true });
    this.aDEvtLit(RoleCtrl.gInst(), 'update_role_attribute', this.drawTravel);
    this.aDEvtLit(BackpackCtrl.gInst(), 'change', this.drawPrice);
    // The number of free refreshes comes from ctrl.travelInfo and not from the bag, so the price
    // has to be redrawn here as well as on a bag change.
    this.aDEvtLit(ctrl, 'SCMD_30201', ({ events }) => {
      this.drawPrice();
      // The items now on screen are passed in beside the new events, and the id links the two
      // lists.
      parts.travelList.items = inShownPlaces(parts.travelList.items, events, ({ id }) => id);
      parts.emptyLab.visible = events.length === 0;
      // The guide may point at the first card, which exists only once the list has items, so it
      // resumes after the list is set.
      this.resumeGuide();
    });
    this.aDEvtLit(ctrl, 'SCMD_30202', (eventId) => {
      // Refresh and layout come before the lookup, so that the animation starts on a card that
      // already shows the dispatched travel.
      parts.travelList.collection.refresh();
      this.layoutNow();
      this.cardAt(parts.travelList.items.findIndex(({ id }) => id === eventId))?.playDispatched();
    });
    // The event above reports later changes only, so the bar needs this first draw.
    this.drawTravel();
  }

  protected override guideTarget(step: GuideStep): DisplayObject | undefined {
    // This step names a path that is not looked up in the skin: it stands for the excuteGroup of
    // the first card. The result is undefined while there is no such card.
    return step.targetPath === 'itemGroup_item1' ? this.cardAt(0)?.parts.excuteGroup : super.guideTarget(step);
  }

  private cardAt(index: number): TravelItemUi | undefined {
    const card = this.parts.travelList.rowAt(index);
    return card instanceof TravelItemUi ? card : undefined;
  }

  /** Shows the price of a refresh: a `REFRESH_ORDER` if the player has one, otherwise gold. */
  private drawPrice(): void {
    const { refreshCost, refreshBtn } = this.parts;
    // Before travelInfo has arrived this counts as no free refresh, so a price is shown.
    const isFree = (this.ctrl.travelInfo?.freeRefreshes ?? 0) > 0;
    const hasOrder = PropsCtrl.gInst().findGoodsNum(REFRESH_ORDER) > 0;
    const price = hasOrder ? { base_id: REFRESH_ORDER, num: 1 } : { base_id: BASE_ID_GOLD, num: REFRESH_GOLD };
    // Only the amount is passed on: 0 for a free refresh, 1 when an order pays, REFRESH_GOLD when
    // gold does.
    notePrice(refreshBtn, isFree ? 0 : price.num);
    refreshBtn.isFinal = !isFree;
    refreshCost.show(isFree ? undefined : price);
    refreshBtn.label = isFree ? '免费刷新' : '刷新';
  }

  private drawTravel(): void {
    this.parts.travelProgress.setProgress(RoleCtrl.gInst().getRoleInfo()?.travel ?? 0, MAX_TRAVEL_VALUE);
  }
}
