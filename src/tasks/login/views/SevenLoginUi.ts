/*
 * Shows seven days of login rewards, where a tap on a day selects it and a separate button claims
 * it. `draw` fills the cells from the controller's record and then calls `select`, which sets
 * everything below them. It runs on opening and on each 30801 event, so the view holds no reward
 * state of its own.
 */
import { setComponentGray, ViewMgr, ViewUiBase } from '#framework';
import { RewardRow } from '#items/widgets/RewardRow';
import { button, defineSkin, dialog, image, label, panel, widget } from '#ui';
import { preferredDay } from '../loginRules';
import { SevenLoginCtrl } from '../SevenLoginCtrl';
import { BANNER, dayCells, loginPicture } from './pieces';

const skin = defineSkin(
  'sevenLogin/SevenLoginSkin',
  dialog(
    { title: '七日登录', name: 'group', width: 680, gap: 12 },
    image('bg', '', BANNER),
    dayCells(),
    panel(
      { tone: 'well', width: '100%', align: 'center' },
      label('dayLab', { style: 'strong' }),
      widget('goodsGroup', RewardRow, { slotScale: 1 }),
    ),
    button('getBtn', '', { tone: 'primary', size: 'large' }),
  ),
);

/** Seven days with four rewards each. The player selects a day and then claims its rewards. */
export class SevenLoginUi extends ViewUiBase.of(skin) {
  private readonly ctrl = SevenLoginCtrl.gInst();

  constructor() {
    super();
    this.popup({ tween: this.parts.group, close: this.parts.closeBtn });
    this.aDEvtLit(this.ctrl, 'SCMD_30801', this.draw);
    this.draw();
  }

  private draw(): void {
    const { info } = this.ctrl;
    if (!info) return;
    this.parts.days.items = info.day_list.map(({ day, state, title, award }) => ({
      caption: `第${day}天`,
      note: title,
      reward: award[0],
      state,
      tap: () => this.select(day),
    }));
    // Chooses the day anew at each draw. After day 1 is claimed, the selection therefore moves on
    // to day 2.
    this.select(preferredDay(info));
  }

  private select(day: number): void {
    const { bg, days, dayLab, goodsGroup, getBtn } = this.parts;
    // Relies on the list being in day order from 1 without gaps. A day outside it leaves the view
    // as it was.
    const row = this.ctrl.info?.day_list[day - 1];
    if (!row) return;
    const { state } = row;
    days.selectedIndex = day - 1;
    bg.source = loginPicture(day < 3 ? 'diaochan' : 'daqiao');
    dayLab.text = `第${day}天登录奖励`;
    goodsGroup.show(row.award);
    getBtn.label = state === 'claimed' ? '已领取' : '领取';
    // Grey the button out but keep it enabled, since the tutorial may point at it.
    setComponentGray(getBtn, state === 'claimable');
    // A day that is neither claimed nor claimable lies ahead, so the reason given is too few login
    // days.
    const excuse = state === 'claimed' ? '该奖励已领取' : '登录天数不足';
    // The handler keeps the state and the day of this selection, so it must be bound again
    // whenever either changes.
    this.tap(getBtn, () => (state === 'claimable' ? this.ctrl.send30802(day) : ViewMgr.gInst().showTips(excuse)));
  }
}
