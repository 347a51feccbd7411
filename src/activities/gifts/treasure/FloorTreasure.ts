import { ACTIVITY_ENDED } from '#calendar/DesenoActivityConst';
import { assign } from '#engine/assign';
import { AlertCtrl } from '#framework';
import { BASE_ID_GOLD, SpecialItem } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import type { RecvRecord } from '#net/protocol';
import { askQuantity } from '#shop/askQuantity';
import { GiftPart } from '../GiftPart';
import { GiftActivity } from '../SwingGiftConst';
import { CellStatus } from '../tables';

export type Floor = RecvRecord<19221>;
export type TreasureOption = Floor['option_list'][number];

/**
 * The floor treasure: floors of cells for the player to dig up. On each floor, the player chooses an ultimate treasure.
 */
export class FloorTreasure extends GiftPart {
  floor: Floor | undefined;

  override regNetLit(): void {
    this.onReply(19221, (floor) => {
      this.floor = floor;
      if (this.calendar.markPage(floor, false, floor.status > 0)) this.sendEvent('SD_19221', floor);
    });
    this.onReply(19222, (layout) => {
      if (this.floor) this.sendEvent('SD_19221', assign(this.floor, layout));
    });
    this.onDone(19223, ({ id, option_list }) => {
      if (this.floor) this.sendEvent('SD_19223', assign(this.floor, { final_id: id, option_list }));
    });
    this.onDone(19224, ({ index, item_id, num, can_enter_next }) => {
      const { floor } = this;
      const cell = floor?.treasure_list.find((each) => each.index === index);
      if (!floor || !cell) return;
      assign(cell, { status: CellStatus.dug, item_id, num });
      floor.can_enter_next = can_enter_next;
      floor.cur_layer_times++;
      this.sendEvent('SD_19224', floor, index);
    });
    this.onDone(19225, ({ nex_layer }) => {
      if (this.floor) assign(this.floor, { layer: nex_layer, cur_layer_times: 0, can_enter_next: 0 });
      this.send19222();
    });
    this.onReply(19226, (rewards) => this.sendEvent('SD_19226', rewards));
    this.onDone(19227);
    this.onReply(19228, (statistics) => this.sendEvent('SD_19228', statistics));
    this.onReply(19232, this.offerSpades);
  }

  override clearCtrlState(): void {
    this.floor = undefined;
  }

  /** Asks for the state of the floor treasure. */
  send19221(activity_id: number): void {
    this.snMsg(19221, { activity_id });
  }

  /** Asks for the cells of the current floor. */
  send19222(): void {
    this.snMsg(19222);
  }

  /** Chooses the current floor's ultimate treasure. */
  send19223(id: number): void {
    // Close the window before the reply arrives. Otherwise the player could still change the choice, in vain.
    if (this.snMsg(19223, { id })) this.closeView('sdgcSeUi');
  }

  /** Digs up a cell. If the player has no spade, offers to sell some instead. */
  send19224(index: number): void {
    if (this.isUnderWay(19224)) return;
    if (PropsCtrl.gInst().getOwned(SpecialItem.BASE_ID_SDGC) > 0) this.snMsg(19224, { index });
    else this.openSdgcBuyUi();
  }

  /** Asks what lies on the current floor. */
  send19226(): void {
    if (this.floor) this.snMsg(19226, { layer_lower: this.floor.layer, layer_upper: this.floor.layer });
  }

  askNextFloor(): void {
    const str = '若本轮存在未获取宝物，前往下一层将清空\n是否前往？';
    AlertCtrl.gInst().showAlert({ str, backFun: () => this.snMsg(19225) });
  }

  /** Chooses the floor's ultimate treasure. If there already is one, the player must confirm the change. */
  seBestSdgc(option: TreasureOption | undefined): void {
    if (!option) this.showTips('请选择终极宝物');
    else if (this.floor?.final_id) this.showView('sdgcSureUi')?.show(option);
    else this.send19223(option.id);
  }

  /** Offers spades for sale. The dialog opens once the server has sent the prices. */
  openSdgcBuyUi(): void {
    if (this.calendar.getActDat(GiftActivity.treasure[0])) this.snMsg(19232);
    else this.showTips(ACTIVITY_ENDED);
  }

  private offerSpades({ item_id, limit, buy_times, consume_list }: RecvRecord<19232>): void {
    const left = limit - buy_times;
    const priceOf = (count: number) =>
      consume_list
        .filter(({ times }) => times > buy_times && times <= buy_times + count)
        .reduce((sum, { consume_num }) => sum + consume_num, 0);
    if (left <= 0) {
      this.showTips('购买次数已达上限');
      return;
    }
    if (!this.isAwaited) return;
    askQuantity({
      gives: [{ base_id: item_id, num: 1 }],
      most: left,
      left,
      costsOf: (count) => [{ base_id: BASE_ID_GOLD, num: priceOf(count) }],
      buy: (num) => this.snMsg(19227, { num }),
    });
  }
}
