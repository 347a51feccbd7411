/*
 * Shows one duel in a popup, drawn from the 'fight' event of the controller. The record is split
 * into two flags, set here directly, and a list of sides that the Versus widget draws. The popup
 * keeps no copy of the record, so a later event simply draws over the earlier one.
 */
import { gLang, ViewUiBase } from '#framework';
import { Versus } from '#kit/replay/Versus';
import type { RecvRecord } from '#net/protocol';
import { defineSkin, dialog, image, row, spacer, widget } from '#ui';
import { realmFlag } from '../../paintings';
import { SiegeCtrl } from '../../SiegeCtrl';
import { heroesIn, playerLabel } from '../../siegeRules';

const skin = defineSkin(
  'siege/new/STVsIFUiSk',
  dialog(
    { title: '战斗详情', width: 700, gap: 8 },
    row({ width: '100%', padding: [0, 100] }, image('leftFlag'), spacer(), image('rightFlag')),
    widget('versus', () => new Versus(84)),
  ),
);

/** The details of a duel: both teams, and the button that replays it. */
export class STVsIFUi extends ViewUiBase.of(skin) {
  private readonly ctrl = SiegeCtrl.gInst();

  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    this.aDEvtLit(this.ctrl, 'fight', this.draw);
  }

  private draw({ record_id, role_list }: RecvRecord<31906>): void {
    const { leftFlag, rightFlag, versus } = this.parts;
    // The defaults blank a flag when the record lists fewer than two teams.
    [leftFlag.source = '', rightFlag.source = ''] = role_list.map(({ realm }) => realmFlag(realm));
    // An is_win of 0 means no result, so won stays undefined; 1 is a win and other values are a
    // loss.
    const sides = role_list.map((side) => ({
      name: playerLabel(side),
      note: gLang(10640) + side.fc.dataStr,
      won: side.is_win === 0 ? undefined : side.is_win === 1,
      heroes: heroesIn(side),
    }));
    // A record_id of zero passes no callback.
    versus.show(sides, record_id.dataNum ? () => this.ctrl.reports.clickVd(record_id) : undefined);
  }
}
