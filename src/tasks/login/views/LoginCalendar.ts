/*
 * Draws a login reward calendar in which each day is a cell, and a tap on a claimable cell claims
 * it. The abstract base turns a reward record into cells and selects today, while the two
 * subclasses supply the record, the event to listen to and the request to send. A claim changes
 * nothing here directly: the controller's event leads to `draw`, which rebuilds the cells. Both
 * windows also draw once on opening, from whatever the controller already holds.
 */
import type { DisplayObject } from '#engine';
import { midnightOf } from '#engine/time/calendar';
import { type GuideStep, timeLayout, ViewUiBase } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { NetMgr } from '#net/NetMgr';
import { defineSkin, dialog, group, image, label, roundButton } from '#ui';
import type { LoginRewardInfo } from '../loginRules';
import { SevenLoginCtrl } from '../SevenLoginCtrl';
import { BANNER, dayCells, loginPicture } from './pieces';

/** From this day on, the picture shows another hero. */
const TURNING_DAY = 3;
/**
 * Days 1 and 2 give the first `base_id`, day 3 and later the second.
 */
const heroOf = (day: number) => ({
  star: 10,
  stage: 6,
  lev: 255,
  career: 1,
  base_id: day < TURNING_DAY ? 405060 : 205020,
});

const skin = defineSkin(
  'sevenLogin/LoginCalendarSkin',
  dialog(
    { name: 'group', width: 680, gap: 12 },
    group(BANNER, image('bg', '', { fill: true }), roundButton('lookBtn', 'search', { left: 8, bottom: 8 })),
    label('timeLab', { style: 'good', visible: false }),
    dayCells(),
  ),
);

/** A window with one reward a day. A tap on the day claims the reward. */
abstract class LoginCalendar extends ViewUiBase.of(skin) {
  protected readonly ctrl = SevenLoginCtrl.gInst();

  constructor(title: string) {
    super();
    this.popup({ tween: this.parts.group, close: this.parts.closeBtn });
    this.parts.titleLabel.text = title;
  }

  protected abstract claim(day: number): void;

  /**
   * With today at 2, day 3 keeps its number and gets an opening time at midnight, while day 4 is
   * captioned as 2 days ahead. The first award alone is shown in a cell.
   */
  protected drawDays({ day: today, day_list }: LoginRewardInfo): void {
    this.parts.days.items = day_list.map(({ day, state, title, effect_id, award: [reward] }) => ({
      caption: day > today + 1 ? `${day - today}天后` : `第${day}天`,
      opensAt: day === today + 1 ? midnightOf(NetMgr.gInst().getTime(), 1) : undefined,
      note: state === 'claimable' ? '可领取' : title,
      reward,
      state,
      effectId: effect_id,
      // Selects before claiming, so the picture follows the tap even on a day that cannot be
      // claimed. Such a day shows the details of its reward, if it has one.
      tap: () => {
        this.select(day);
        if (state === 'claimable') this.claim(day);
        else if (reward) BackpackCtrl.gInst().showItemTips(reward);
      },
    }));
    this.select(today);
  }

  /**
   * Binds the look button again at each selection, because the handler carries the hero of the day
   * that was chosen.
   */
  protected select(day: number): void {
    this.tap(this.parts.lookBtn, () => HeroCtrl.gInst().handbook.opHeroHBMUi(heroOf(day), { showBtn: false }));
  }
}

/** The eight days of login rewards. */
export class SevLoginNewUi extends LoginCalendar {
  constructor() {
    super('八日登录');
    this.aDEvtLit(this.ctrl, 'SCMD_30801', this.draw);
    this.draw();
  }

  protected claim(day: number): void {
    this.ctrl.send30802(day);
  }

  /**
   * Day 2 shows the first hero, day 3 the ten draws and day 4 the second hero. Day 3 has no hero
   * to look at, so the button is hidden there.
   */
  protected override select(day: number): void {
    super.select(day);
    let picture = 'zhugeliang';
    if (day < TURNING_DAY) picture = 'diaochan';
    else if (day === TURNING_DAY) picture = 'tenDraws';
    this.parts.bg.source = loginPicture(picture);
    this.parts.lookBtn.visible = day !== TURNING_DAY;
  }

  /**
   * The tutorial's path names no part of this skin, so it is mapped to the cell of the first day.
   * Other steps take the inherited lookup.
   */
  protected override guideTarget(step: GuideStep): DisplayObject | undefined {
    return step.targetPath === 'group_guideGp' ? this.parts.days.rowAt(0) : super.guideTarget(step);
  }

  /**
   * The window may open before the record has arrived. It then stays empty until the event comes.
   */
  private draw(): void {
    if (this.ctrl.info) this.drawDays(this.ctrl.info);
  }
}

/** The city's timed sign-in. */
export class QtLoginUi extends LoginCalendar {
  /**
   * The picture is set once here, since the inherited `select` leaves it alone.
   */
  constructor() {
    super('签到有礼');
    this.parts.bg.source = loginPicture('city');
    this.aDEvtLit(this.ctrl, 'EVT1', this.draw);
    this.draw();
  }

  protected claim(day: number): void {
    this.ctrl.re19181(day);
  }

  private draw(): void {
    const { signIn } = this.ctrl;
    if (!signIn) return;
    // The end is exclusive: an end at the midnight that begins the 16th is printed as the 15th.
    const text = `活动时间：${timeLayout(signIn.sTime, false)}-${timeLayout(signIn.eTime - 1, false)}`;
    this.parts.timeLab.text = text;
    this.parts.timeLab.visible = true;
    this.drawDays(signIn);
  }
}
