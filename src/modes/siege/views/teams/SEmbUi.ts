/*
 * Shows the player's teams in a popup, each with its heroes, power and city. The controller's
 * `teams` event supplies the rows, and each row compares the player's level with the team's unlock
 * level to pick its look. Editing and moving are handed to the controller's `teams` part, so the
 * view changes no team itself.
 */
import { assign } from '#engine/assign';
import { gLang, RoleCtrl, ViewUiBase, VRdBase } from '#framework';
import { LineUpHeads } from '#kit/player/LineUpPreview';
import type { RecvRecord } from '#net/protocol';
import { button, card, column, defineSkin, dialog, group, label, list, picture, row, spacer, tag, widget } from '#ui';
import { REALMS } from '../../SiegeConst';
import { SiegeCtrl } from '../../SiegeCtrl';
import { cityName, heroesIn, teamNumber } from '../../siegeRules';

type Team = RecvRecord<31912>['embattle_list'][number];

const rowSkin = defineSkin(
  'siege/new/SEmbItemSk',
  card(
    column(
      { width: '100%', gap: 8 },
      row(
        { width: '100%' },
        label('nameLab', { style: 'heading' }),
        spacer(),
        label('powerLab', { style: 'accent', only: ['open'] }),
      ),
      widget('heroes', LineUpHeads, { scale: 0.84 }),
      row(
        { width: '100%', height: 64, gap: 8, only: ['open'] },
        label('cityLab', { style: 'strong' }),
        group('homeMark', {}, tag('', '留守', { tone: 'blue' })),
        spacer(),
        button('editBtn', '布阵', { size: 'small' }),
        button('moveBtn', '调遣', { tone: 'primary', size: 'small' }),
      ),
      row(
        { height: 64, gap: 8, only: ['locked'] },
        picture('ui_lock', { size: 36 }),
        label('lockLab', { style: 'bad' }),
      ),
    ),
  ),
);

/** One of the player's teams. */
class SEmbItem extends VRdBase.of(rowSkin)<Team> {
  protected override dataChanged(team: Team): void {
    const { parts } = this;
    const { teams } = SiegeCtrl.gInst();
    // The state name must match the `only` lists in the row skin, which decide the parts that
    // show. With an `unlock_lev` of 30, level 29 gives `locked` and level 30 gives `open`.
    this.currentState = RoleCtrl.gInst().level < team.unlock_lev ? 'locked' : 'open';
    parts.nameLab.text = `队伍${teamNumber(team.type)}`;
    parts.heroes.show(heroesIn(team));
    // The labels of both states are filled regardless of the current one, as the skin hides those
    // that don't belong to it.
    parts.powerLab.text = gLang(10640) + team.fc;
    parts.cityLab.text = gLang(10638) + cityName(team.city_id);
    // City ids up to the number of realms count as home cities. With three realms, a team in city
    // 3 would get the mark and one in city 4 would not.
    parts.homeMark.visible = team.city_id <= REALMS.length;
    parts.lockLab.text = team.unlock_lev + gLang(10639);
    this.tap(parts.editBtn, () => teams.opEmb(team.type));
    this.tap(parts.moveBtn, () => teams.askCities(team.type, team.city_id));
  }
}

const skin = defineSkin(
  'siege/new/SEmbUiSk',
  dialog(
    { title: '攻城编队', width: 672, gap: 12 },
    list('teams', SEmbItem, { width: '100%', gap: 4 }),
    button('okBtn', '确定'),
  ),
);

/** The player's three teams, each with its heroes and its city. */
export class SEmbUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, okBtn, teams } = this.parts;
    // The confirm button only closes the popup, just like the close button. Nothing is left to
    // submit here.
    this.popup({ tween: window, close: [closeBtn, okBtn] });
    this.aDEvtLit(SiegeCtrl.gInst(), 'teams', (items) => assign(teams, { items }));
  }
}
