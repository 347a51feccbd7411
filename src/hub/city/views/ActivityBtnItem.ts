import { EBtnSoundType, GlobalCtrl } from '#framework';
import { NetMgr } from '#net/NetMgr';
import type { ActivityButton } from '../ActivityButtons';
import { countdownText } from '../activityLayout';
import { CityCtrl } from '../CityCtrl';
import { activityIconPath } from '../tables';
import { CityIcon } from './CityIcon';

/** The kinds of label that are written in green. */
const URGENT_TEXTS = ['guildWarzdz', 'guildWarzdjs', 'warlords'];
const URGENT_TIMES = ['gldwr', 'siegebd', 'siegezd'];
/** A longer label is narrowed, so that it does not run into its neighbour's. */
const LABEL_ROOM = 80;

/** An activity button. It draws its record, which the controller changes in place. */
export class ActivityBtnItem extends CityIcon {
  constructor(private readonly button: ActivityButton) {
    super(activityIconPath(button.icon_name), button.name);
    this.name = button.icon_name;
    this.anchorCenter = true;
    this.tap(this, () => CityCtrl.gInst().clickActivityBtn(button.id), 1.1, EBtnSoundType.voice2);
    const effect = GlobalCtrl.gInst().res.getAnimation(button.effect);
    if (effect) this.parts.effects.addChild(effect).playAni(-1);
  }

  refresh(): void {
    const { timeTxt } = this.parts;
    const { timeData, isRed = false } = this.button;
    this.setRed(isRed);
    if (timeData?.is_showTime === false) {
      timeTxt.style = URGENT_TEXTS.includes(timeData.timeType) ? 'newfontStyle81' : 'newfontStyle29';
      this.write(timeData.desc);
      timeTxt.visible = true;
    } else if (timeData && URGENT_TIMES.includes(timeData.timeType)) timeTxt.style = 'newfontStyle81';
    this.timerHandler();
  }

  timerHandler(): void {
    const { timeData } = this.button;
    if (!timeData?.is_showTime) return;
    const left = Math.ceil(timeData.time - NetMgr.gInst().getTime());
    this.parts.timeTxt.visible = left > 0;
    this.write(countdownText(left, timeData.timeType));
  }

  private write(text: string): void {
    const { timeTxt } = this.parts;
    timeTxt.text = text;
    timeTxt.scaleX = Math.min(1, LABEL_ROOM / timeTxt.width);
  }
}
