/*
 * Turns bracket entries into numbered seats and draws them in a `Bracket`. `BracketPage` asks for
 * the list, keeps it and shows it, while its subclasses set the rounds, the group tabs and the
 * rule in `seatsOf`. Seat 1 is the winner's, and the players of the seats 2n and 2n + 1 compete
 * for seat n.
 */
import { Widget } from '#framework';
import { defineSkin, label, panel, tabStrip, widget } from '#ui';
import { type BracketEntry, isRunning } from '../records';
import type { TournamentCtrl } from '../TournamentCtrl';
import { Stage, WINS_NEEDED } from '../WarlordsConst';
import { Bracket } from './Bracket';

const skinOf = (ctrl: TournamentCtrl, rounds: number, groups: readonly string[]) =>
  defineSkin(
    'warlords/BracketPageSk',
    { width: '100%', height: '100%', layout: 'column', gap: 14, align: 'center', justify: 'center' },
    tabStrip('groups', groups, { visible: groups.length > 0 }),
    widget('bracket', () => new Bracket(ctrl, rounds), { keepSpace: true }),
    panel(
      'stageTips',
      { tone: 'dark', center: true, padding: [24, 40], visible: false },
      label('', '选拔赛进行中', { style: 'lightHeading' }),
      label('', '积分前32名将进入淘汰赛', { style: 'light' }),
    ),
  );

abstract class BracketPage extends Widget<ReturnType<typeof skinOf>> {
  /**
   * The last list received, kept so that a change of the group can redraw the bracket without
   * asking the server.
   */
  private entries: readonly BracketEntry[] = [];

  constructor(
    private readonly ctrl: TournamentCtrl,
    rounds: number,
    groups: readonly string[] = [],
  ) {
    super(skinOf(ctrl, rounds, groups));
    this.parts.groups.selectedIndex = 0;
    this.parts.groups.on('change', () => this.show(this.entries));
    this.aDEvtLit(ctrl, 'bracket', this.show);
    // Each new state asks for the bracket again and also renews the notice about the qualifier.
    this.aDEvtLit(ctrl, 'state', this.ask);
  }

  ask(): void {
    const { state } = this.ctrl.model;
    this.parts.stageTips.visible = isRunning(state) && state?.stage === Stage.qualifier;
    this.ctrl.ask('bracket');
  }

  /** The seats that a player takes in the `Bracket` that is shown. `zone` is the number of the chosen group, from 1. */
  protected abstract seatsOf(entry: BracketEntry, zone: number): number[];

  private show(list: readonly BracketEntry[]): void {
    const { bracket, groups } = this.parts;
    // An entry may take several seats or none. If two entries claim the same seat, the later one
    // in the list stays in the map.
    const seated = list.flatMap((entry) =>
      this.seatsOf(entry, groups.selectedIndex + 1).map((seat) => [seat, entry] as const),
    );
    this.entries = list;
    bracket.visible = groups.touchable = list.length > 0;
    bracket.show(new Map(seated));
  }
}

/** The brackets of the four groups, from the round of 32 to the winner of each group. */
export class WarlCtTTwoUi extends BracketPage {
  constructor(ctrl: TournamentCtrl) {
    super(ctrl, 3, ['第一组', '第二组', '第三组', '第四组']);
  }

  /**
   * Only entries of the chosen group up to the round of 8 get seats. For `zone_s` 3 and `group` 2,
   * the round of 32 gives seat 5 + 6 + 2 = 13, the round of 16 seat 6 and the round of 8 seat 3.
   * Enough wins there add seat 1.
   */
  protected seatsOf({ stage, zone, zone_s, group, win }: BracketEntry, shown: number): number[] {
    if (zone !== shown || stage > Stage.of8) return [];
    if (stage === Stage.of32) return [5 + 2 * zone_s + group];
    if (stage === Stage.of16) return [3 + zone_s];
    return [zone_s > 2 ? 3 : 2, ...(win >= WINS_NEEDED ? [1] : [])];
  }
}

/** The bracket of the four group winners, up to the champion. */
export class WarlCtFirstUi extends BracketPage {
  constructor(ctrl: TournamentCtrl) {
    super(ctrl, 2);
  }

  /**
   * For `c_group` 3, the semi-final gives seat 6 and the final seat 3. Entries of earlier stages
   * get no seat here.
   */
  protected seatsOf({ stage, c_group }: BracketEntry): number[] {
    if (stage === Stage.semiFinal) return [3 + c_group];
    if (stage === Stage.final) return [c_group > 2 ? 3 : 2];
    return stage === Stage.champion ? [1] : [];
  }
}
