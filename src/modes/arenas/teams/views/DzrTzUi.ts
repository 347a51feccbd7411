/*
 * Previews a challenge with the player's teams on one side and the opponent's on the other. `show`
 * takes the server's preview, binds the challenge button to that opponent and fills both sides.
 * The player may still swap or edit teams: the buttons ask the controller, and event E10 then
 * redraws the own side alone, leaving the opponent as previewed.
 */
import { TeamTypes } from '#formation/EmbattleConst';
import { ViewUiBase } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { nameText } from '#kit/player/looks';
import type { RecvRecord } from '#net/protocol';
import {
  button,
  column,
  defineSkin,
  dialog,
  group,
  label,
  nested,
  picture,
  repeat,
  roundButton,
  row,
  widget,
} from '#ui';
import { TeamSide } from '../../LadderConst';
import { DzrCtrl, type PostedTeam } from '../DzrCtrl';
import { TeamBox } from './TeamBox';

/**
 * Generic over the name so that `parts.own` and `parts.enemy` keep their exact types. The width of
 * 246 is what a TeamBox of three columns at scale 0.78 takes: 3 * (78 + 4).
 */
const side = <Name extends string>(name: Name, place: { left: number } | { right: number }) =>
  nested(
    name,
    { layout: 'column', width: 246, gap: 14, top: 0, ...place },
    row(
      { width: '100%', gap: 6 },
      widget('head', () => new HeadSlot(true), { scale: 0.72 }),
      column(
        { width: '100%', align: 'start' },
        label('name', { style: 'strong', fontSize: 20, width: '100%', maxLines: 1 }),
        label('point', { style: 'small' }),
      ),
    ),
    repeat('team', 3, (team) => widget(team, () => new TeamBox(3, 0.78))),
  );

const skin = defineSkin(
  'dzrarena/DzrTzSk',
  dialog(
    { title: '挑战', width: 680 },
    group(
      { width: '100%', height: 700 },
      side('enemy', { left: 0 }),
      side('own', { right: 0 }),
      picture('lx_versus', { centerX: 0, top: 4 }),
      repeat('swapBtn', 2, (name, index) => roundButton(name, 'refresh', { centerX: 10, top: 258 + 204 * index })),
    ),
    row({ gap: 40 }, button('adjustBtn', '调整阵容'), button('chanllageBtn', '挑战', { tone: 'primary' })),
  ),
);

/** The preview of a challenge, with the three teams of both sides. The player can still swap teams. */
export class DzrTzUi extends ViewUiBase.of(skin) {
  private readonly ctrl = DzrCtrl.gInst();

  constructor() {
    super();
    const { parts, ctrl } = this;
    // The attack teams have consecutive types from here, which the swap buttons below count on.
    const [first] = TeamTypes.arenaAttack;
    this.popup({ tween: parts.window, close: parts.closeBtn });
    this.tap(parts.adjustBtn, () => ctrl.opEmb(TeamSide.attack));
    // Two buttons lie between three teams: the first swaps `first` with `first + 1`, the second
    // `first + 1` with `first + 2`.
    for (const [index, swap] of parts.swapBtn.entries())
      this.tap(swap, () => ctrl.sd31817(first + index, first + index + 1));
    // E10 also reports the defence teams, which must not end up in this preview.
    this.aDEvtLit(ctrl, 'E10', (type, teams) => {
      if (type === TeamSide.attack) this.showTeams('own', teams);
    });
  }

  show({ order, id, combat_list }: RecvRecord<31819>): void {
    // Bound here and not in the constructor, because the opponent's order and id come with the
    // preview.
    this.tap(this.parts.chanllageBtn, () => this.ctrl.sd31802(order, id));
    for (const role of combat_list) {
      // The side marked as defence is the opponent, so the two roles may arrive in either order.
      const whose = role.is_atk === TeamSide.defence ? 'enemy' : 'own';
      const { head, name, point } = this.parts[whose].parts;
      head.updateData(role);
      name.text = nameText(role, 'bracket');
      point.text = `积分：${role.point}`;
      this.showTeams(whose, role.embattle_list);
    }
  }

  /**
   * Boxes are filled by position. A team that is absent shows power 0, and a hidden one is veiled
   * on the player's own side too.
   */
  private showTeams(whose: 'own' | 'enemy', teams: readonly PostedTeam[]): void {
    for (const [index, box] of this.parts[whose].parts.team.entries())
      box.show(teams[index], index, teams[index]?.is_hide === 1);
  }
}
