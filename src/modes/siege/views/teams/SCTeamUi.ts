/*
 * Lists teams in a popup and sends the chosen one to the city in `ctrl.reports.opCityId`. The rows
 * come from the controller's `teamChoice` event, and the button of a row calls `teams.move` and
 * closes the popup. The view itself keeps no selection.
 */
import { gLang, ViewUiBase, VRdBase } from '#framework';
import type { RecvRecord } from '#net/protocol';
import { button, card, column, defineSkin, dialog, group, label, list } from '#ui';
import { SiegeCtrl } from '../../SiegeCtrl';
import { cityName, teamNumber } from '../../siegeRules';

/**
 * Taken from the reply's own list, so a change to that record's fields shows up here as a type
 * error.
 */
type Team = RecvRecord<31925>['city_emb_lists'][number];

const rowSkin = defineSkin(
  'siege/new/SCTeamItSk',
  card(
    { gap: 20 },
    label('nameLab', { style: 'heading' }),
    column(
      { width: '100%', gap: 6, align: 'start' },
      label('cityLab', { style: 'strong' }),
      label('powerLab', { style: 'accent' }),
    ),
    button('moveBtn', '派遣', { tone: 'primary', size: 'small' }),
  ),
);

/** One of the player's teams, with its city. */
class SCTeamIt extends VRdBase.of(rowSkin)<Team> {
  protected override dataChanged({ type, city_id, fc }: Team): void {
    const { nameLab, cityLab, powerLab, moveBtn } = this.parts;
    const ctrl = SiegeCtrl.gInst();
    nameLab.text = gLang(10612) + teamNumber(type);
    cityLab.text = gLang(10638) + cityName(city_id);
    powerLab.text = gLang(10640) + fc.dataStr;
    this.tap(moveBtn, () => {
      // The target city is read at the tap, not when the row is filled. The popup then closes
      // without waiting for an answer to the move.
      ctrl.teams.move(type, ctrl.reports.opCityId);
      ctrl.closeView('sCTeamUi');
    });
  }
}

const skin = defineSkin(
  'siege/new/SCTeamUiSk',
  dialog(
    {},
    group(
      { width: '100%', minHeight: 220 },
      list('teams', SCTeamIt, { width: '100%', gap: 4 }),
      label('emptyLab', { style: 'note', fontSize: 24, center: true }),
    ),
  ),
);

/** Lets the player choose a team that moves to the city whose window is open. */
export class SCTeamUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, titleLabel, teams, emptyLab } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    titleLabel.text = gLang(10641);
    // Each event replaces the whole list. The label is set in both cases, so a list that goes from
    // 0 teams to 2 also clears the note.
    this.aDEvtLit(SiegeCtrl.gInst(), 'teamChoice', (items) => {
      teams.items = items;
      emptyLab.text = items.length > 0 ? '' : gLang(10653);
    });
  }
}
