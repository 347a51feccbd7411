import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { ACTIVITY_ENDED, EEnterType } from '#calendar/DesenoActivityConst';
import { CtrlBase, openPlace, type Place } from '#framework';
import { ArrowBoard } from './arrow/ArrowBoard';
import { ActivityBoss } from './boss/ActivityBoss';
import { EventDraws } from './draws/EventDraws';
import { EventGoals } from './goals/EventGoals';
import { PeriodicLottery } from './lottery/PeriodicLottery';
import { CityOffers } from './packs/CityOffers';
import { CustomGifts } from './packs/CustomGifts';
import { EventPacks } from './packs/EventPacks';
import type { GiftEvents } from './SwingGiftConst';
import { GoldShop } from './shop/GoldShop';
import { FloorTreasure } from './treasure/FloorTreasure';

const { swing, midm, propi } = EEnterType;
const OTHER_HUBS = { [midm]: 'festival', [propi]: 'luckBeast' } satisfies Record<number, Place>;

/** The event gift hub, and the traffic of the activity pages that all three hubs show. */
export class SwingGiftCtrl extends CtrlBase<GiftEvents> {
  readonly packs = new EventPacks(this.model);
  readonly offers = new CityOffers(this.model);
  readonly custom = new CustomGifts(this.model);
  readonly goals = new EventGoals(this.model);
  readonly shop = new GoldShop(this.model);
  readonly draws = new EventDraws(this.model);
  readonly arrow = new ArrowBoard(this.model);
  readonly lottery = new PeriodicLottery(this.model);
  readonly treasure = new FloorTreasure(this.model);
  readonly boss = new ActivityBoss(this.model);

  private get parts() {
    const { packs, offers, custom, goals, shop, draws, arrow, lottery, treasure, boss } = this;
    return [packs, offers, custom, goals, shop, draws, arrow, lottery, treasure, boss];
  }

  override regNetLit(): void {
    for (const part of this.parts) part.regNetLit();
  }

  override clearCtrlState(): void {
    for (const part of this.parts) part.clearCtrlState();
  }

  /** Opens the hub, on its first tab unless one is given. */
  showSwingGiftMainUi(tab?: number): void {
    CalendarCtrl.gInst().hubs[swing].requestTab(tab);
    this.showView('swingGiftMainUi');
  }

  selectTab(tab: number): void {
    this.showSwingGiftMainUi(tab);
  }

  /** Opens the page of the first of these activities that is listed: `tab` here, `otherTab` in either other hub. */
  openActivity(ids: readonly number[], tab: number, otherTab = tab): void {
    const calendar = CalendarCtrl.gInst();
    const entrance = ids.map((id) => calendar.getActDat(id)).find(Boolean)?.entrance;
    if (entrance === swing) this.selectTab(tab);
    else if (entrance === midm || entrance === propi) {
      openPlace(OTHER_HUBS[entrance]);
      calendar.hubs[entrance].requestTab(otherTab);
    } else this.showTips(ACTIVITY_ENDED);
  }
}
