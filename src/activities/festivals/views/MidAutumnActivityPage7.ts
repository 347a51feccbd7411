/*
 * Draws a festival's sign-in as a grid of days, four to a row. Opening the page sends 19145, and
 * each `SCMD_19145` event makes `draw` replace all the cells and restart the countdown. A tap on a
 * claimable day sends 19146 with the day's number.
 */
import { timeLeftText, ViewUiBase } from '#framework';
import { itemConfigs } from '#items/tables';
import { claimState } from '#kit/claim/claimState';
import { DayCell } from '#kit/claim/DayCell';
import { pageBanner } from '#kit/hub/pageBanner';
import type { RecvRecord } from '#net/protocol';
import { defineSkin, group, list, scene } from '#ui';
import { festivalArt, festivalBanner } from '../MidAutumnActivityConst';
import { MidAutumnActivityCtrl } from '../MidAutumnActivityCtrl';

const skin = defineSkin(
  'midAutumnActivity/MidAutumnActivityPageSkin7',
  { layout: 'column', gap: 8 },
  pageBanner(),
  group(
    { width: '100%', height: '100%' },
    scene('', festivalArt('signIn')),
    list('days', DayCell, { columns: 4, gap: 16, justify: 'center', center: true, scale: 1.12 }),
  ),
);

/** The page of a festival's sign-in, with its seven days. */
export class MidAutumnActivityPage7 extends ViewUiBase.of(skin) {
  private readonly ctrl = MidAutumnActivityCtrl.gInst();

  constructor(private readonly activityId: number) {
    super();
    this.parts.banner.source = festivalBanner(activityId);
    this.aDEvtLit(this.ctrl, 'SCMD_19145', this.draw);
  }

  override onShow(): void {
    this.ctrl.send19145(this.activityId);
  }

  /**
   * A cell shows only the first of its day's rewards, and takes its note from that item's name. A
   * day with no rewards falls back to item id 0, and has no note if the table has no such row.
   * `tap` is set only while the day is claimable, so the other cells send nothing.
   */
  private draw({ list, end_time }: RecvRecord<19145>): void {
    const { days, timeGroup, timeLab } = this.parts;
    timeGroup.visible = true;
    this.countdown(timeLab, end_time, { format: timeLeftText });
    days.items = list.map(({ day, status, items: [reward] }) => {
      const state = claimState(status);
      const tap = state === 'claimable' ? () => this.ctrl.send19146(day) : undefined;
      return { caption: `第${day}天`, note: itemConfigs.row(reward?.base_id ?? 0)?.name, reward, state, tap };
    });
  }
}
