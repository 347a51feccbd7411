import { Alarm, CtrlBase, ViewMgr } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { EntityMgr } from '#idle/EntityMgr';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { posterOf } from '../RechargeConst';

export type TimedOffer = RecvRecord<31602>;
export type OneOffGift = RecvRecord<20301>['gift_list'][number];
export type ListedOffer = RecvRecord<20401>['gift_list'][number];

interface OfferEvents {
  /** Fills the popup of the timed offer. */
  timed: [offer: TimedOffer];
  /** Fills the popup of the gift that costs gold. */
  EVT1: [gift: OneOffGift];
  /** Fills the popup with the list of offers. The one that ends last comes first. */
  EVT2: [offers: readonly ListedOffer[]];
}

const isGuiding = () => GuideCtrl.gInst().isGuideIng;
const isReplaying = () => EntityMgr.gInst().getIsFighting();
/** While one of these views is open, an offer's popup waits. Otherwise it would cover what the player is reading. */
const READ_FIRST = ['fightSuccessUi', 'hgGainUi', 'guideRoleLevUi'] as const;
const isReading = () => READ_FIRST.some((id) => ViewMgr.gInst().viewIsVisible(id));

/**
 * The offers that the server sends when the player has reached something: a timed offer, a gift that costs gold, and a
 * list of offers. A popup that opens by itself does not wait for its poster. If it did, it could open late and cover a
 * tutorial that has begun in the meantime.
 */
export class SongliGifCtrl extends CtrlBase<OfferEvents> {
  private timed: TimedOffer | undefined;
  private oneGift: OneOffGift | undefined;
  private list: ListedOffer[] = [];
  /** The popups that open once the player has finished reading something else. */
  private readonly waiting = new Set<'timed' | 'list'>();
  private readonly nextEnd = new Alarm(() => this.updateButtons());

  override regNetLit(): void {
    this.onReply(31601, ({ gift_list: [offer] }) => {
      if (offer?.gift_id !== this.timed?.gift_id) this.closeView('songliGitUi');
      this.timed = offer;
      this.updateButtons();
    });
    this.onReply(31602, (offer) => {
      if (isGuiding()) return;
      this.timed = offer;
      this.updateButtons();
      if (isReplaying() || isReading()) this.waiting.add('timed');
      else this.openSongliGifUi();
    });

    this.onReply(20301, ({ gift_list: [gift] }) => {
      if (gift?.gift_id !== this.oneGift?.gift_id) this.closeView('oneGifUi');
      this.oneGift = gift;
      this.updateButtons();
    });
    this.onReply(20302, ({ gift_list: [gift] }) => {
      if (!gift || isGuiding()) return;
      this.oneGift = gift;
      this.updateButtons();
    });
    this.onReply(20303, this.refused);

    this.onReply(20401, ({ gift_list }) => this.setList(gift_list));
    this.onReply(20402, ({ gift_list }) => {
      if (gift_list.length === 0 || isGuiding()) return;
      const isOld = (held: ListedOffer) => !gift_list.some(({ charge_id }) => charge_id === held.charge_id);
      this.setList([...this.list.filter(isOld), ...gift_list]);
      if (isReplaying() || isReading()) this.waiting.add('list');
      else this.opRfmGifUi();
    });
  }

  override reqDataBeforeEnter(): void {
    this.snMsg(31601);
    this.snMsg(20301);
    this.snMsg(20401);
  }

  override clearCtrlState(): void {
    this.timed = this.oneGift = undefined;
    this.list = [];
    this.waiting.clear();
    this.nextEnd.cancel();
  }

  /** Opens the timed offer. */
  openSongliGifUi(): void {
    this.waiting.delete('timed');
    if (this.timed) this.showView('songliGitUi');
  }

  /** Fills the popup of the timed offer. Call this when `songliGitUi` has been created. */
  exeSongliGifUi(): void {
    if (this.timed) this.sendEvent('timed', this.timed);
  }

  /** Opens the gift that costs gold. */
  opOneGifUi(): void {
    if (this.oneGift) this.showView('oneGifUi', [posterOf('oneOff')]);
  }

  /** Fills the popup of the gift that costs gold. Call this when `oneGifUi` has been created. */
  exeOneGifUi(): void {
    if (this.oneGift) this.sendEvent('EVT1', this.oneGift);
  }

  /** Buys the gift that costs gold. */
  sd20303(giftId: number): void {
    this.snMsg(20303, { gift_id: giftId });
  }

  /** Opens the list of offers. */
  opRfmGifUi(): void {
    this.waiting.delete('list');
    if (this.list.length > 0) this.showView('rfmGifUi');
  }

  /**
   * Fills the popup with the list of offers, and requests the list again. Call this when `rfmGifUi` has been created.
   */
  exeRfmGifUi(): void {
    this.sendEvent('EVT2', this.list);
    this.snMsg(20401);
  }

  /**
   * Opens the popups that have waited. Call this when a result or level-up has been closed, or a fight has ended
   * without a result.
   */
  delayRfmView2(): void {
    if (isReplaying() || isReading() || isGuiding()) return;
    if (this.waiting.has('list')) this.opRfmGifUi();
    if (this.waiting.has('timed')) this.openSongliGifUi();
  }

  /** Updates the city's buttons. A button is there as long as one of its offers is running. */
  private updateButtons(): void {
    const now = NetMgr.gInst().getTime();
    const offers = [
      [EActivityId.songliGif, this.timed],
      [EActivityId.oneGif, this.oneGift],
      [EActivityId.rfmGif, this.list[0]],
    ] as const;
    for (const [button, offer] of offers) {
      const until = offer?.expire ?? 0;
      CityCtrl.gInst().setActivityBtn(button, until > now, { until });
    }
    this.nextEnd.set(...offers.map(([, offer]) => offer?.expire));
  }

  private setList(offers: ListedOffer[]): void {
    this.list = offers.sort((a, b) => b.expire - a.expire);
    this.updateButtons();
    if (offers.length === 0) this.closeView('rfmGifUi');
    else this.sendEvent('EVT2', this.list);
  }
}
