/*
 * Lists the teams of a battle in a popup, one card for each team. The 'participants' event of the
 * controller carries the teams; they become the items of the scroll list, which hands each one to
 * a card through dataChanged. The cards share no state with the popup and call the controller
 * themselves when a replay is wanted.
 */
import { assign } from '#engine/assign';
import { gLang, ViewUiBase, VRdBase } from '#framework';
import { LineUpHeads } from '#kit/player/LineUpPreview';
import type { RecvRecord } from '#net/protocol';
import { card, column, defineSkin, dialog, image, label, picture, pressable, row, scrollList, widget } from '#ui';
import { realmFlag } from '../../paintings';
import { SiegeCtrl } from '../../SiegeCtrl';
import { heroesIn, playerLabel } from '../../siegeRules';

/**
 * Taken from the reply's own type, so a change of the protocol shows up here as a type error.
 */
type Participant = RecvRecord<31907>['role_list'][number];

const rowSkin = defineSkin(
  'siege/new/SVdItSk',
  card(
    column(
      { width: '100%', gap: 4 },
      row(
        { width: '100%', gap: 12 },
        image('flagImg', { scale: 0.8 }),
        column(
          { width: '100%', gap: 4, align: 'start' },
          label('nameLab', { style: 'strong', maxLines: 1 }),
          row(
            { gap: 20 },
            label('powerLab', { style: 'small' }),
            label('damageLab', { style: 'accent', fontSize: 20 }),
          ),
        ),
        pressable('playBtn', { size: 72 }, picture('lx_btn_play', { fill: true })),
      ),
      widget('heroes', LineUpHeads, { scale: 0.84 }),
    ),
  ),
);

/** A team that has fought, with its replay. */
class SVdIt extends VRdBase.of(rowSkin)<Participant> {
  protected override dataChanged(team: Participant): void {
    const { flagImg, nameLab, powerLab, damageLab, heroes, playBtn } = this.parts;
    flagImg.source = realmFlag(team.realm);
    nameLab.text = playerLabel(team);
    powerLab.text = gLang(10640) + team.fc.dataStr;
    damageLab.text = `伤害：${team.dmg.dataStr}`;
    heroes.show(heroesIn(team));
    // Cards can receive another team later, so the button is set both ways: a record_id of zero
    // hides it, another value brings it back.
    playBtn.visible = team.record_id.dataNum !== 0;
    // The handler captures this team, so it has to be bound anew with the data.
    this.tap(playBtn, () => SiegeCtrl.gInst().reports.clickVd(team.record_id));
  }
}

const skin = defineSkin(
  'siege/new/SVdItUiSk',
  dialog(
    { title: '参战队伍', width: 672 },
    scrollList('teams', SVdIt, { width: '100%', minHeight: 240, maxHeight: 860, gap: 4 }),
  ),
);

/** The teams that fought the guards of the capital, each with its own replay. */
export class SVdItUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { closeBtn, teams } = this.parts;
    this.popup({ close: closeBtn });
    this.aDEvtLit(SiegeCtrl.gInst(), 'participants', (items) => assign(teams, { items }));
  }
}
