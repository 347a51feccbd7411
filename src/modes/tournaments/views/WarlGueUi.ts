/*
 * Shows this round's match that is open for bets, with a bet button or a mark beneath each side of
 * a `MatchField`. `ask` requests the data, and the controller's 'guess' event runs `show`, which
 * reads everything from `ctrl.model`. The 'guessGame' event hands a finished game to the
 * controller to be played.
 */
import { ViewMgr, Widget } from '#framework';
import { EHeadWayType } from '#items/tips/TipsConst';
import { button, column, defineSkin, group, label, repeat, widget } from '#ui';
import { isGuessPhase, isRunning } from '../records';
import type { TournamentCtrl } from '../TournamentCtrl';
import { GAMES, Stage, WINS_NEEDED } from '../WarlordsConst';
import { MatchField } from './MatchField';

const beneath = (index: number) => ({ centerX: index === 0 ? -200 : 200, centerY: 0 });

const skinOf = (ctrl: TournamentCtrl) =>
  defineSkin(
    'warlords/WarlGueSk',
    { width: '100%', height: '100%' },
    widget(
      'field',
      () => new MatchField(ctrl, { [Stage.of32]: `32进16赛制（${GAMES}局${WINS_NEEDED}胜）` }, ctrl.kind.guessTitle),
    ),
    group(
      'controls',
      { left: 0, right: 0, bottom: 0, height: 92, visible: false },
      repeat('betBtn', 2, (name, index) => button(name, '押注', { tone: 'primary', ...beneath(index) })),
      repeat('mark', 2, (name, index) => label(name, '已押注', { style: 'outlinedGold', ...beneath(index) })),
      column(
        { center: true, gap: 2 },
        label('coinLab', { style: 'outlined' }),
        button('replayBtn', '观看回放', { size: 'small' }),
      ),
    ),
  );

/** The guess page, with the match of this round that the player can bet on. */
export class WarlGueUi extends Widget<ReturnType<typeof skinOf>> {
  constructor(private readonly ctrl: TournamentCtrl) {
    super(skinOf(ctrl));
    for (const { parts } of this.parts.field.sides) parts.head.wayType = EHeadWayType.warlordsGuess;
    for (const [index, betBtn] of this.parts.betBtn.entries())
      this.tap(betBtn, () => {
        if (isGuessPhase(ctrl.model.state)) ctrl.oWarCtSelUi(index);
        else ViewMgr.gInst().showTips('此阶段不能竞猜');
      });
    this.aDEvtLit(ctrl, 'guess', this.show);
    this.aDEvtLit(ctrl, 'guessGame', (recordId) => {
      // Play the new game only while this page is visible. The page is hidden while the previous game is still playing.
      if (this.isShown) ctrl.playNewGame(recordId);
    });
  }

  ask(): void {
    this.ctrl.ask('guess');
  }

  private show(): void {
    const { field, controls, betBtn, mark, coinLab, replayBtn } = this.parts;
    const { guess, state } = this.ctrl.model;
    // Outside a running tournament the list counts as empty, so a match left in the model neither
    // fills the field nor shows the controls.
    const list = (isRunning(state) && guess?.list) || [];
    field.show(list);
    controls.visible = list.length > 0;
    if (!guess) return;
    const backed = guess.guess_tar_id.dataNum;
    // A `guess_tar_id` of 0 means that no bet is placed yet. The phase is checked on the tap
    // instead of here, so a visible button can still answer with a tip.
    for (const each of betBtn) each.visible = backed === 0 && state?.battle_loop === 1;
    // With a bet on the second entry, `list[1]` has the id in `backed`, so only the second mark
    // shows. A missing entry gives undefined, which doesn't equal a number, so its mark stays
    // hidden.
    for (const [index, each] of mark.entries()) each.visible = list[index]?.role_id.dataNum === backed;
    coinLab.text = `竞猜币：${guess.guess_coin}`;
    replayBtn.visible = guess.record_id.dataNum !== 0;
    this.tap(replayBtn, () => this.ctrl.replay(guess.record_id));
  }
}
