import { EBtnSoundType, GlobalCtrl } from '#framework';
import { NetMgr } from '#net/NetMgr';
import type { ActivityButton } from '../ActivityButtons';
import { countdownText } from '../activityLayout';
import { CityCtrl } from '../CityCtrl';
import { activityIconPath } from '../tables';
import { CityIcon } from './CityIcon';

/** Fixed texts with one of these `timeType`s are written in green. */
const URGENT_TEXTS = ['guildWarzdz', 'guildWarzdjs', 'warlords'];
/** Countdowns with one of these `timeType`s are written in green. */
const URGENT_TIMES = ['gldwr', 'siegebd', 'siegezd'];
/** Labels wider than this are squeezed, so that they don't overlap the next button's. */
const LABEL_ROOM = 80;

/** An activity button. The controller changes its `ButtonLabel` and red dot in place; call `refresh` to draw them. */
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
