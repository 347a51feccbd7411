import { Alarm, CtrlBase } from '#framework';
import { MainCtrl } from '#hub/main/MainCtrl';
import type { RecvRecord } from '#net/protocol';
import { ETypes } from './tables';

interface LevyEvents {
  /** The number of levies that are left has changed. */
  EVT1: [];
}

/** Controls the tax levy. The player opens it by the plus button beside the coins. */
export class TaxLyCtrl extends CtrlBase<LevyEvents> {
  /** The levies that are left, and the time at which new ones come. */
  tDat: RecvRecord<30701> | undefined;
  private readonly nextRefresh = new Alarm(() => this.send30701());

  override regNetLit(): void {
    this.onReply(30701, this.keep);
    this.onAccepted(30702, this.levied);
  }

  override reqDataBeforeEnter(): void {
    this.send30701();
  }

  override clearCtrlState(): void {
    this.keep(undefined);
  }

  /** Whether the free levy can be collected. */
  get Red(): boolean {
    return this.tDat?.tax_list.some(({ type, left_times }) => type === ETypes.free && left_times > 0) ?? false;
  }

  openTaxLyUi(): void {
    this.showView('taxesLevyUi');
  }

  /** Asks for the levies that are left. */
  send30701(): void {
    this.snMsg(30701);
  }

  /** Levies a tax. */
  send30702(type: number): void {
    this.snMsg(30702, { type });
  }

  private levied(reply: RecvRecord<30702>): void {
    if (!this.tDat) return;
    for (const row of this.tDat.tax_list) if (row.type === reply.type) row.left_times = reply.left_times;
    this.keep(this.tDat);
  }

  private keep(levies: RecvRecord<30701> | undefined): void {
    this.tDat = levies;
    this.nextRefresh.set(levies?.left_refresh_time);
    MainCtrl.gInst().uptTaxRed();
    this.sendEvent('EVT1');
  }
}
