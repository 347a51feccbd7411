/*
 * Shows the tips for an ordinary item and decides between selling it, using it and a plain confirm
 * button. The BAGNOMALTS_EVT event brings the item together with its config, and `fill` derives
 * the texts and buttons from both. The tap handlers capture the stack's id, base id and quantity,
 * so selling and using act on the values from the last event. `use` then picks the request that
 * suits the item.
 */
import { GACtrl } from '#artifacts/GACtrl';
import { ViewUiBase } from '#framework';
import type { BagEvents, BagStack } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { artifactOfFragment, isChoiceGift } from '#items/catalogue';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { moneyKind } from '#items/money';
import { ItemGroup } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import type { ItemConfig } from '#items/tables';
import { fillHead } from '#items/tips/fillHead';
import { countedTips } from '#items/tips/tipsPanel';
import { ChatHBCtrl } from '#social/packets/ChatHBCtrl';
import { button, defineSkin } from '#ui';

const skin = defineSkin(
  'backpack/BagNorTipsSkin',
  countedTips(
    button('sellBtn', '出售', { tone: 'danger' }),
    button('useBtn', '使用', { tone: 'primary' }),
    button('okBtn', '确定', { tone: 'primary' }),
  ),
);

/**
 * The tips for all items whose group has no tips of its own. For an item in the bag, they offer to sell and to use it.
 */
export class BagNorTips extends ViewUiBase.of(skin) {
  private readonly ctrl = BackpackCtrl.gInst();

  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    this.aDEvtLit(this.ctrl, 'BAGNOMALTS_EVT', this.fill);
  }

  private fill({ itemdata, base_data: config, is_open_getWay }: BagEvents['BAGNOMALTS_EVT'][0]): void {
    const { numGroup, numLabel, descLabel, sellBtn, useBtn, okBtn, getWays } = this.parts;
    const { base_id, id = 0, quantity = 0, wayType } = itemdata;
    const money = moneyKind(base_id);
    fillHead(this.parts, config, itemdata);
    // Hide the owned number for money that has no balance. Experience, for example, is used up as soon as the player
    // gets it.
    numGroup.visible = money ? money.field !== undefined : config.group !== ItemGroup.passExp;
    numLabel.text = String(PropsCtrl.gInst().getOwned(base_id));
    descLabel.markup = config.desc;
    getWays.show(config, is_open_getWay);

    // Both a way and a stack id are needed. An item shown elsewhere, or one without an id, can be
    // neither sold nor used.
    const isHeld = Boolean(wayType && id);
    const isArtifactFragment = config.group === ItemGroup.artifactFragment;
    sellBtn.visible = isHeld && config.can_sell === 1 && config.sell_prize.length > 0;
    useBtn.visible = isHeld && Boolean(config.openview || config.isuseall || config.use_type);
    // The confirm button appears only when the other two are hidden. An artifact fragment that can
    // be sold thus shows 出售 in the bag, and 详 情 elsewhere.
    okBtn.visible = !sellBtn.visible && !useBtn.visible;
    okBtn.label = isArtifactFragment ? '详 情' : '确定';

    const ways = GetWayCtrl.gInst();
    this.closingTap(sellBtn, () => this.ctrl.sale.openSellGoodsUi({ id, base_id, quantity }));
    // An item with `openview` goes to the window of that way, and `use` is not called for it.
    if (config.openview) this.tap(useBtn, () => ways.getWayHandler(ways.getGetWayDataByKey(config.openview)));
    else this.closingTap(useBtn, () => this.use(config, { id, base_id, quantity }));
    this.closingTap(okBtn, () => {
      if (isArtifactFragment) GACtrl.gInst().showMainByBId(artifactOfFragment(base_id));
    });
  }

  private use(config: ItemConfig, stack: BagStack): void {
    const { requests } = this.ctrl;
    // The order matters: a batch item with 5 pieces opens the batch window, but with 1 piece it
    // falls through to the requests for a single use. A choice gift never goes to the batch window
    // from here.
    if (config.isuseall && stack.quantity > 1 && !isChoiceGift(config)) requests.showBatchUseUi(stack);
    else if (config.group === ItemGroup.redPacket) ChatHBCtrl.gInst().send31704(stack.id, '');
    else if (stack.quantity > 0) requests.useGoods(stack.base_id, stack.id, 1);
  }
}
