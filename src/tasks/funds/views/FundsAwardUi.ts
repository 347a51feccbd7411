/*
 * Shows every daily reward of one fund in a popup, which gets its fund through an event instead of
 * looking it up.
 */
import { ViewUiBase } from '#framework';
import { DayCell } from '#kit/claim/DayCell';
import { defineSkin, dialog, scrollList } from '#ui';
import { FundsCtrl } from '../FundsCtrl';
import { DAY_COLUMNS, fundDayCells } from './fundDays';

const skin = defineSkin(
  'overFlowFunds/FundsAwardUiSkin',
  dialog(
    { title: '奖励一览', width: 704, padding: [80, 32, 44] },
    scrollList('days', DayCell, { height: 640, columns: DAY_COLUMNS, gap: 2 }),
  ),
);

export class FundsAwardUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
    // `openFundsAwardView` sends this event right after `showView`, so the listener is added
    // during construction.
    this.aDEvtLit(FundsCtrl.gInst(), 'EVT3', (fund) => {
      this.parts.days.items = fundDayCells(fund);
    });
  }
}
