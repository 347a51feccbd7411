/*
 * Lists the login days of the returning player's activity, each with its rewards and a way to
 * claim them. It keeps no data of its own: it draws the controller's last reply when built and
 * again at each `change`.
 */
import { ViewUiBase } from '#framework';
import { ClaimRow } from '#kit/claim/ClaimRow';
import { claimState } from '#kit/claim/claimState';
import { defineSkin, dialog, scrollList } from '#ui';
import { BackRwdCtrl } from '../BackRwdCtrl';

const skin = defineSkin(
  'backRwd/BackDayRwdSk',
  dialog({ title: '登录奖励' }, scrollList('days', ClaimRow, { width: '100%', height: 690, gap: 4 })),
);

/** The list of login rewards for a returning player. */
export class BackDayRwdUi extends ViewUiBase.of(skin) {
  private readonly ctrl = BackRwdCtrl.gInst();

  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    this.aDEvtLit(this.ctrl, 'change', this.draw);
    this.draw();
  }

  private draw(): void {
    // Without a reply the defaults give an empty list.
    const { login_list = [], login_day = 0 } = this.ctrl.info ?? {};
    // On login day 1, day 2 reads 明日可领 and day 4 reads 3天后可领.
    this.parts.days.items = login_list.map(({ day, status, award }) => ({
      title: `登录天数：${day}天`,
      rewards: award,
      state: claimState(status),
      caption: `${day - login_day > 1 ? `${day - login_day}天后` : '明日'}可领`,
      claim: () => this.ctrl.sd19352(day),
    }));
  }
}
