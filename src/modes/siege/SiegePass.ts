import { format, gLang } from '#framework';
import { LevelledPass } from '#kit/pass/LevelledPass';
import { NetMgr } from '#net/NetMgr';
import { passDaysLeft } from './siegeRules';

/** The siege's pass, which warns of the last days of its month in words of its own. */
export class SiegePass extends LevelledPass {
  override get daysLeft(): number {
    return passDaysLeft(NetMgr.gInst().getTime(), this.endTime);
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
