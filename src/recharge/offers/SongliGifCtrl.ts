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
  /** The timed offer to show. */
  timed: [offer: TimedOffer];
  /** The one-off offer to show. */
  EVT1: [gift: OneOffGift];
  /** The latest end first. */
  EVT2: [offers: readonly ListedOffer[]];
}

const isGuiding = () => GuideCtrl.gInst().isGuideIng;
const isReplaying = () => EntityMgr.gInst().getIsFighting();
/** What a player reads first: a popup would cover it. */
const READ_FIRST = ['fightSuccessUi', 'hgGainUi', 'guideRoleLevUi'] as const;
const isReading = () => READ_FIRST.some((id) => ViewMgr.gInst().viewIsVisible(id));

/**
 * The deals that the server offers at moments of its own: a timed offer, a gift for gold, and a list. A popup that opens
 * by itself does not wait for its poster, or it would come up over a guide that has begun meanwhile.
 */
export class SongliGifCtrl extends CtrlBase<OfferEvents> {
  private timed: TimedOffer | undefined;
  private oneGift: OneOffGift | undefined;
  private list: ListedOffer[] = [];
  /** The popups that wait until the player has read what else has come. */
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
    this.nextEnd.set();
  }

  /** Opens the timed offer. */
  openSongliGifUi(): void {
    this.waiting.delete('timed');
    if (this.timed) this.showView('songliGitUi');
  }

  /** After `songliGitUi` is created. */
  exeSongliGifUi(): void {
    if (this.timed) this.sendEvent('timed', this.timed);
  }

  /** Opens the gift for gold. */
  opOneGifUi(): void {
    if (this.oneGift) this.showView('oneGifUi', [posterOf('oneOff')]);
  }

  /** After `oneGifUi` is created. */
  exeOneGifUi(): void {
    if (this.oneGift) this.sendEvent('EVT1', this.oneGift);
  }

  /** Buys it. */
  sd20303(giftId: number): void {
    this.snMsg(20303, { gift_id: giftId });
  }

  /** Opens the list of offers. */
  opRfmGifUi(): void {
    this.waiting.delete('list');
    if (this.list.length > 0) this.showView('rfmGifUi');
  }

  /** After `rfmGifUi` is created. */
  exeRfmGifUi(): void {
    this.sendEvent('EVT2', this.list);
    this.snMsg(20401);
  }

  /** A result or a level-up has been closed, or a fight has ended without one: opens what has waited for that. */
  delayRfmView2(): void {
    if (isReplaying() || isReading() || isGuiding()) return;
    if (this.waiting.has('list')) this.opRfmGifUi();
    if (this.waiting.has('timed')) this.openSongliGifUi();
  }

  /** A button stays for as long as an offer of its kind runs. */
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
