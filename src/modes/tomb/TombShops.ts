import { CtrlBase } from '#framework';
import type { AdvGoods } from './AdvConst';

interface Events {
  /** The goods of the treasury have arrived. */
  EVT4: [goods: AdvGoods[]];
  sold: [aid: number];
}

/** The tomb's treasury and its merchants. The player meets merchants on cells, or calls one with a token. */
export class TombShops extends CtrlBase<Events> {
  override regNetLit(): void {
    this.onReply(11061, ({ list }) => this.sendEvent('EVT4', list));
    this.onAccepted(11062, (reply) => this.sendEvent('sold', reply.aid));
    this.onReply(11067, ({ grid_id, list }) => {
      if (this.isAwaited) this.showView('adventureMyShopUi')?.show(list, (id) => this.snMsg(11068, { id, grid_id }));
    });
    this.onReply(11082, ({ res, msg, list }) => {
      this.showTips(msg);
      if (res) this.showView('adventureMyShopUi')?.show(list, (id) => this.snMsg(11083, { id }));
    });
    for (const id of [11068, 11083] as const) this.onAccepted(id, (reply) => this.sendEvent('sold', reply.id));
  }

  /** Asks for the treasury's goods, after its view has opened. */
  exeShopUi(): void {
    this.snMsg(11061);
  }

  /** Buys goods in the treasury. */
  send11062(aid: number): void {
    this.snMsg(11062, { aid });
  }

  /** Asks for a merchant's goods. */
  send11067(grid_id: number): void {
    this.snMsg(11067, { grid_id });
  }

  /** Calls a merchant with a token. */
  send11082(): void {
    this.snMsg(11082);
  }
}
