import { format, gLang } from '#framework';
import { LevelledPass } from '#kit/pass/LevelledPass';
import { NetMgr } from '#net/NetMgr';
import { SiegeCtrl } from './SiegeCtrl';
import { passDaysLeft } from './siegeRules';

/** The siege's battle pass. It has texts of its own to warn that the season is about to end. */
export class SiegePass extends LevelledPass {
  /** The days until the season ends; -1 afterwards. The season ends in the evening of its last day. */
  override get daysLeft(): number {
    const now = NetMgr.gInst().getTime();
    const isOver = now >= (SiegeCtrl.gInst().infoDt?.end_time ?? Number.POSITIVE_INFINITY);
    return isOver ? -1 : passDaysLeft(now, this.endTime);
  }

  protected override get endingQuestion(): string {
    return this.daysLeft < 0 ? gLang(10632) : format(gLang(10633), this.daysText);
  }

  protected override get reminder() {
    return { title: gLang(10629), rightName: gLang(10630), str: format(gLang(10628), this.daysText) };
  }

  private get daysText(): string {
    return this.daysLeft > 0 ? `${this.daysLeft}天` : gLang(10631);
  }
}
