import { CalendarCtrl } from '#calendar/CalendarCtrl';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { CtrlBase } from '#framework';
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

/**
 * Controls the event gift hub. Its parts handle the gift activities, whose pages can also be in the festival hub and
 * the luck-beast hub.
 */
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

  /** Opens the event gift hub on the given tab, or else on the first one. */
  showSwingGiftMainUi(tab?: number): void {
    CalendarCtrl.gInst().hubs[EEnterType.swing].requestTab(tab);
    this.showView('swingGiftMainUi');
  }

  selectTab(tab: number): void {
    this.showSwingGiftMainUi(tab);
  }
}
