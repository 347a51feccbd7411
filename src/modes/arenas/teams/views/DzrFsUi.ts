/*
 * Lets the player arrange the three defence teams of the team arena. Swapping, editing and hiding
 * go straight to the controller, while the boxes and ticks are drawn from event E10, which carries
 * a side and its teams. Each drawing also binds the save button to the teams it has just shown, so
 * a save sends what is on screen.
 */
import { TeamTypes } from '#formation/EmbattleConst';
import { ViewMgr, ViewUiBase } from '#framework';
import { button, card, checkBox, column, defineSkin, dialog, nested, repeat, row, spacer, widget } from '#ui';
import { TeamSide } from '../../LadderConst';
import { DzrCtrl, type PostedTeam } from '../DzrCtrl';
import { TeamBox } from './TeamBox';

const skin = defineSkin(
  'dzrarena/DzrFsUiSk',
  dialog(
    { title: '防守阵容', width: 680, gap: 8 },
    repeat('team', 3, (name) =>
      nested(
        name,
        { width: '100%', layout: 'column' },
        card(
          column(
            { width: '100%', gap: 8 },
            widget('box', () => new TeamBox(6, 0.86)),
            row(
              { width: '100%', gap: 12 },
              checkBox('hideBox', '隐藏'),
              spacer(),
              button('swapBtn', '下移', { size: 'small' }),
              button('editBtn', '编辑', { size: 'small' }),
            ),
          ),
        ),
      ),
    ),
    button('saveBtn', '保存', { tone: 'primary' }),
  ),
);

/** The player's three defence teams. */
export class DzrFsUi extends ViewUiBase.of(skin) {
  private readonly ctrl = DzrCtrl.gInst();

  constructor() {
    super();
    const { parts, ctrl } = this;
    this.popup({ close: parts.closeBtn, modal: true });
    for (const [index, team] of parts.team.entries()) {
      const { hideBox, swapBtn, editBtn } = team.parts;
      // Team types are consecutive: the third box gets the first defence type + 2. The swap relies
      // on this too, since `type + 1` has to be the team beneath.
      const type = TeamTypes.arenaDefence[0] + index;
      // Indexes 0 and 1 keep the button; index 2 has no team beneath to trade places with.
      swapBtn.visible = index < parts.team.length - 1;
      this.tap(swapBtn, () => ctrl.sd31817(type, type + 1));
      this.tap(editBtn, () => ctrl.opEmb(TeamSide.defence, type));
      hideBox.on('change', (isHidden) => {
        // The controller's answer overwrites the tick that the tap has just set, so a refused
        // change does not stay on screen.
        hideBox.selected = ctrl.changeHLs(type, isHidden);
      });
    }
    this.aDEvtLit(ctrl, 'E10', (side, teams) => {
      if (side === TeamSide.defence) this.draw(teams);
    });
  }

  private draw(teams: readonly PostedTeam[]): void {
    const { parts, ctrl } = this;
    for (const [index, team] of parts.team.entries()) {
      team.parts.box.show(teams[index], index);
      team.parts.hideBox.selected = teams[index]?.is_hide === 1;
    }
    // Only the type and the line-up are handed to the save, the latter under the name `pos_list`;
    // `is_hide` is not part of it.
    const places = teams.map(({ type, s_hero_list }) => ({ type, pos_list: s_hero_list }));
    this.tap(parts.saveBtn, () => {
      // A change to the teams is still under way, and this save would undo it.
      if (ctrl.isUnderWay(31815, 31817, 31820)) {
        ViewMgr.gInst().showTips('操作过快');
        return;
      }
      this.onHide();
      ctrl.saveEmb(TeamSide.defence, places);
    });
  }
}
