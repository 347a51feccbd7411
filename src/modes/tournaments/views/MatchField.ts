/*
 * Shows two line-ups side by side and, above them, the stage, phase and countdown of the running
 * tournament. The data comes from two sources: the page passes the players to `show`, while the
 * tournament state is read from the controller's model. `show` stores what `showState` needs
 * later, because a 'state' event redraws the header and remark without new players. When the
 * countdown ends, the state is requested again, which keeps the phases moving.
 */
import { EMBATTLE_MAX_COUNT } from '#formation/EmbattleConst';
import { Widget } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { column, defineSkin, group, image, label, nested, panel, picture, repeat, row, widget } from '#ui';
import { heroesOf, isGuessPhase, isRunning, type Side } from '../records';
import type { TournamentCtrl } from '../TournamentCtrl';
import { BattleStatus, GAMES, Stage, WINS_NEEDED } from '../WarlordsConst';
import { nameIn } from './texts';
import { WarlMItem } from './WarlMItem';

const STAGE_TITLES: Record<number, string> = {
  [Stage.of32]: '32进16赛制',
  [Stage.of16]: '16进8赛制',
  [Stage.of8]: '8进4赛制',
  [Stage.semiFinal]: '4进2赛制',
  [Stage.final]: '冠军赛',
};

const SIDE = { width: 316, height: 584 };

/** Where a position of the line-up is on the field. The front row, positions 1 to 3, stands nearest to the opponent. */
const spotOf = (index: number, isRight: boolean) => ({
  x: index < 3 === isRight ? 0 : 160,
  y: 108 + (index % 3) * 162,
});

/**
 * Builds one half of the field. The right half is anchored to the right edge and has its columns
 * swapped: position 1 is at x = 160 on the left half but at x = 0 on the right. The heads and
 * labels are laid out alike on both.
 */
const side = <Name extends string>(name: Name, isRight: boolean) =>
  nested(
    name,
    { ...SIDE, top: 0, ...(isRight ? { right: 0 } : { left: 0 }) },
    panel(
      { tone: 'shade', left: 0, right: 0, top: 0, padding: [6, 10] },
      row(
        { width: '100%', gap: 6 },
        widget('head', HeadSlot, { scale: 0.76 }),
        column(
          { width: '100%', align: 'start' },
          label('nameLab', { style: 'lightStrong', fontSize: 20, width: '100%', maxLines: 1 }),
          label('powerLab', { style: 'lightSmall' }),
          row(
            { height: 24 },
            repeat('icon', GAMES, (icon) => image(icon, 'lt_icon_1sheng', { size: 24 })),
          ),
        ),
      ),
    ),
    repeat('item', EMBATTLE_MAX_COUNT, (item, index) =>
      widget(item, () => new WarlMItem(isRight), spotOf(index, isRight)),
    ),
  );

const skin = defineSkin(
  'warlords/MatchFieldSk',
  { width: '100%', height: '100%' },
  row(
    'header',
    { centerX: 0, top: 0, height: 48, padding: [0, 48], gap: 16 },
    picture('ui_strip_red', { fill: true }),
    image('titleImg'),
    label('stageLab', { style: 'outlinedGold' }),
    row('phase', { gap: 8 }, label('phaseLab', { style: 'outlined' }), label('secondsLab', { style: 'outlined' })),
  ),
  row(
    'remark',
    { centerX: 0, top: 50, height: 32, padding: [0, 24], touchable: false },
    picture('ui_panel_shade', { fill: true }),
    label('remarkLab', { style: 'lightSmall' }),
  ),
  group(
    'sides',
    { left: 0, right: 0, centerY: -16, height: SIDE.height },
    side('own', false),
    side('other', true),
    picture('lx_versus', { centerX: 0, top: 24, scale: 0.7 }),
  ),
  panel(
    'notice',
    { tone: 'shade', center: true, padding: [16, 32], touchable: false },
    label('noticeLab', { style: 'lightLarge' }),
  ),
);

/** The line-ups of two opponents, under the stage's title and a countdown. */
export class MatchField extends Widget.of(skin) {
  readonly sides = [this.parts.own, this.parts.other] as const;
  /**
   * Wins of the players last shown, kept for `showState`; an absent player counts as 0.
   */
  private wins: number[] = [];
  private message = '';

  constructor(
    private readonly ctrl: TournamentCtrl,
    /** The page's own titles for certain stages, in place of the usual ones. */
    private readonly titles: Record<number, string> = {},
    title = '',
  ) {
    super();
    this.parts.titleImg.source = title;
    this.aDEvtLit(ctrl, 'state', this.showState);
    // Starts without players, so the field is hidden and the header already reflects whatever
    // state the model holds.
    this.show([]);
  }

  /** Shows the match between two `players`, the left one first. Without players, `message` is shown instead. */
  show(players: readonly (Side | undefined)[], message = ''): void {
    // Must be set before `showState` runs, since `say` picks its label by whether the sides are
    // visible.
    this.parts.sides.visible = players.length > 0;
    for (const [index, view] of this.sides.entries()) {
      const player = players[index];
      const { parts } = view;
      view.visible = player !== undefined;
      if (!player) continue;
      const heroes = heroesOf(player);
      parts.head.updateData(player);
      parts.nameLab.text = nameIn(this.ctrl.kind, player);
      parts.powerLab.text = `战力：${player.fc}`;
      // One icon per game won: with 2 wins, icons 0 and 1 are lit.
      for (const [game, icon] of parts.icon.entries()) icon.visible = game < player.win;
      for (const [place, item] of parts.item.entries()) item.updateData(heroes[place]);
    }
    this.wins = players.map((player) => player?.win ?? 0);
    // The message is dropped when there are players, as it would otherwise take the place of the
    // remarks about the fight.
    this.message = players.length > 0 ? '' : message;
    this.showState();
  }

  private showState(): void {
    const { header, stageLab, phase, phaseLab, secondsLab } = this.parts;
    const { state } = this.ctrl.model;
    header.visible = isRunning(state);
    // Outside a running tournament the fixed notice, or nothing before the state has arrived,
    // replaces both the page's message and the remark, and no countdown is started.
    if (!state || !header.visible) {
      this.say(state ? '比赛尚未开始，可先看看上届的赛况' : '');
      return;
    }
    const { stage, trial_loop, battle_status, battle_loop, battle_status_end_time } = state;
    const isFighting = battle_status === BattleStatus.fighting;
    // True in the last game of a match when one side has the wins it needs and the other has none,
    // as at 2 : 0. At 1 : 1 the game is still fought. Without players `wins` is empty, so this is
    // false.
    const isDecided = battle_loop === GAMES && this.wins.includes(WINS_NEEDED) && this.wins.includes(0);
    stageLab.text =
      stage === Stage.qualifier ? `选拔赛第${trial_loop}阶段` : (this.titles[stage] ?? STAGE_TITLES[stage] ?? '');
    // Guessing is possible only before the first game, so the wait before game 2 counts as
    // preparation.
    if (isFighting) phaseLab.text = '战斗阶段';
    else phaseLab.text = isGuessPhase(state) ? '竞猜阶段' : '准备阶段';
    let remark = '';
    if (isDecided) remark = '胜负已分，无需再战第三局';
    else if (isFighting) remark = '两军交战中';
    this.say(this.message || remark);
    // Undoes the hiding done by `onEnd` when the previous countdown ran out.
    phase.visible = true;
    this.countdown(secondsLab, battle_status_end_time, {
      format: String,
      // The phase stays hidden until the next 'state' event brings a new end time, so no stale
      // phase is shown at zero.
      onEnd: () => {
        phase.visible = false;
        this.ctrl.ask('state');
      },
    });
  }

  /** Shows a text above the match, or in the middle if there is no match. */
  private say(words: string): void {
    // Both labels get the same words and visibility decides between them; empty words hide both.
    const { sides, remark, remarkLab, notice, noticeLab } = this.parts;
    remarkLab.text = noticeLab.text = words;
    remark.visible = words !== '' && sides.visible;
    notice.visible = words !== '' && !sides.visible;
  }
}
