import { colored, outlined, ViewMgr } from '#framework';
import { NetMgr } from '#net/NetMgr';
import { unitPrice } from '../catalogue';
import { ItemGroup, Quality } from '../PropsConst';
import { itemConfigs } from '../tables';
import { type BagItem, type BagStack, sellGoodsType } from './BackpackConst';
import type { BackpackCtrl } from './BackpackCtrl';

const SILK_COLORS = [
  [Quality.purple, '#ac60c0', '紫'],
  [Quality.orange, '#da720d', '橙'],
  [Quality.red, '#ce4848', '红'],
  [Quality.golden, '#ffba00', '金'],
] as const;

const totals = (stacks: readonly BagStack[]): [count: number, price: number] => [
  stacks.reduce((sum, { quantity }) => sum + quantity, 0),
  stacks.reduce((sum, { base_id, quantity }) => sum + unitPrice(base_id) * quantity, 0),
];

/** Sells a single stack, equipment by quality and star, or the ticked silk bags. */
export class BagSale {
  /** The stacks that the open confirmation names. They are sold if the player agrees. */
  confirmed: readonly BagStack[] = [];
  private readonly tickedSilk = new Set<number>();

  constructor(private readonly ctrl: BackpackCtrl) {}

  openSellGoodsUi(entry: BagStack): void {
    this.ctrl.showView('backpackSellGoodsUi');
    this.ctrl.sendEvent('BAGSELL_EVT', entry);
  }

  sendSellGoods(stacks: readonly { id: number; quantity: number }[]): void {
    const list = stacks.map(({ id, quantity }) => ({ id, quantity }));
    NetMgr.gInst().sendMsg(17017, { type: sellGoodsType.backpack, list });
  }

  /** Sells the stacks that the confirmation names. Call this when the player has pressed "确定". */
  sellConfirmed(): void {
    if (this.confirmed.length > 0) this.sendSellGoods(this.confirmed);
    this.confirmed = [];
  }

  /**
   * Updates the silk-bag sale after a sale has gone through. The ticks and `confirmed` stay as they are: the player may
   * have chosen more to sell since the request.
   */
  sold(type: number): void {
    if (type !== sellGoodsType.backpack) return;
    this.ctrl.sendEvent('sold');
    if (!ViewMgr.gInst().viewIsVisible('sellSilk')) return;
    this.listSilk();
    this.showTickedColors();
  }

  clear(): void {
    this.confirmed = [];
    this.tickedSilk.clear();
  }

  /** Opens the dialog that asks which equipment to sell. */
  openSSUi(): void {
    this.ctrl.showView('backpackSellSettingUi');
  }

  /**
   * Opens the confirmation for selling all equipment of these qualities and stars. Does nothing while another sale is
   * pending.
   */
  openSAlertUi(colors: readonly number[], stars: readonly number[]): void {
    if (this.ctrl.isUnderWay(17017)) return;
    const picked = this.ctrl
      .gBItemByGrp(ItemGroup.equipment)
      .filter(({ color, base_id }) => colors.includes(color) && stars.includes(itemConfigs.row(base_id)?.star ?? 0));
    const [num, price] = this.confirm(picked);
    if (num === 0) {
      ViewMgr.gInst().showTips('没有符合要求的装备');
      return;
    }
    this.ctrl.closeView('backpackSellSettingUi');
    this.ctrl.showView('backpackSellAlertUi');
    this.ctrl.sendEvent('BAGSESAUI_EVT', { num, price, showTips: picked.some(({ color }) => color >= Quality.orange) });
  }

  /** Opens the silk-bag sale, with nothing ticked. */
  opSellSilk(): void {
    this.ctrl.showView('sellSilk');
    this.cSilkColor([]);
  }

  /** Ticks all silk bags of these qualities, and unticks all others. */
  cSilkColor(colors: readonly number[]): void {
    this.tickedSilk.clear();
    for (const { id, color } of this.silkBags) if (colors.includes(color)) this.tickedSilk.add(id);
    this.listSilk();
  }

  /** Sends the current silk bags and their ticks to the view. */
  listSilk(): void {
    const rows = this.silkBags.flatMap((data) => {
      const baseDt = itemConfigs.row(data.base_id);
      return baseDt ? { baseDt, data, base_id: data.base_id, select: this.tickedSilk.has(data.id) } : [];
    });
    this.ctrl.sendEvent(
      'E2',
      rows.sort((a, b) => a.base_id - b.base_id),
      ...totals(this.ticked),
    );
  }

  /** Ticks or unticks one silk bag. */
  sChange({ id }: BagStack, isTicked: boolean): void {
    if (this.tickedSilk.has(id) === isTicked) return;
    if (isTicked) this.tickedSilk.add(id);
    else this.tickedSilk.delete(id);
    this.ctrl.sendEvent('E3', ...totals(this.ticked));
    this.showTickedColors();
  }

  /** Opens the confirmation for selling the ticked silk bags. Does nothing while another sale is pending. */
  onAllBtn(): void {
    if (this.ctrl.isUnderWay(17017)) return;
    const { ticked } = this;
    const [count, price] = this.confirm(ticked);
    if (count === 0) return;
    const parts = SILK_COLORS.flatMap(([color, css, name]) => {
      const [bags] = totals(ticked.filter((bag) => bag.color === color));
      if (bags === 0) return [];
      const part = colored(`${bags}个${name}色锦囊`, css);
      return color === Quality.golden ? outlined(part) : part;
    });
    this.ctrl.showView('silkAlert');
    this.ctrl.sendEvent('E4', `本次出售包含 ${parts.join('、')}，可获得奖励`, price);
  }

  private showTickedColors(): void {
    const allTicked = (color: number) => {
      const bags = this.silkBags.filter((bag) => bag.color === color);
      return bags.length > 0 && bags.every((bag) => this.tickedSilk.has(bag.id));
    };
    this.ctrl.sendEvent('E5', allTicked(Quality.purple), allTicked(Quality.orange), allTicked(Quality.red));
  }

  private get silkBags(): BagItem[] {
    return this.ctrl.gBItemByGrp(ItemGroup.silkBag);
  }

  private get ticked(): BagItem[] {
    return this.silkBags.filter(({ id }) => this.tickedSilk.has(id));
  }

  private confirm(entries: readonly BagItem[]) {
    // Copy the entries, because their quantities may grow while the confirmation is open.
    this.confirmed = entries.map((entry) => ({ ...entry }));
    return totals(this.confirmed);
  }
}
