/*
 * Leads the player from the search for an opponent to the start of the match. Two messages drive
 * it: EVT0 brings the league state, whose `match_status` tells whether a search is running, and
 * EVT2 brings the line-ups, with the player first and the opponent second. Both handlers end in
 * `drawStep`, which works out from these two sources whether the screen is idle, searching or
 * showing an opponent.
 */
import { ViewUiBase } from '#framework';
import { TriesPlate } from '#kit/tries/TriesPlate';
import type { RecvRecord } from '#net/protocol';
import {
  button,
  checkBox,
  defineSkin,
  image,
  label,
  picture,
  row,
  screenFrame,
  spacer,
  strip,
  text,
  widget,
} from '#ui';
import { SHADOWS, sourceOf } from '../../paintings';
import { MatchType } from '../KfLolConst';
import { KfLolCtrl } from '../KfLolCtrl';
import type { LeagueState } from '../leagueRules';
import { showCounters } from './counters';
import { MatchSide } from './MatchSide';

const SHADOW_MS = 100;

const skinOf = (ground: string) =>
  defineSkin(
    'kflol/KfMatchUiSk',
    screenFrame(
      {
        title: '常规赛',
        ground,
        footer: row({ width: '100%' }, widget('tries', TriesPlate), spacer(), button('battleBtn', '调整阵容')),
      },
      spacer(),
      image('shadowImg', 'kf_pic_dwr1', { width: 240, height: 264 }),
      widget('enemy', MatchSide, { visible: false }),
      picture('lx_versus'),
      widget('own', MatchSide, { visible: false }),
      spacer(),
      row(
        { gap: 24, height: 76 },
        strip('skipGroup', checkBox('skipBox', ''), label('', '跳过战斗', { style: 'outlined' })),
        button('matchBtn', '开始匹配', { tone: 'primary' }),
        strip(
          'timeGroup',
          { visible: false },
          label('timeLab', { style: 'lightGood' }),
          text('秒后进入战斗', { style: 'outlined' }),
        ),
        button('startBtn', '立即开战', { tone: 'primary', visible: false }),
      ),
    ),
  );

/** The matching screen, which searches for an opponent and starts the match. */
export class KfMatUi extends ViewUiBase<ReturnType<typeof skinOf>> {
  private readonly ctrl = KfLolCtrl.gInst();
  /**
   * The last line-ups received. `forgetOpponent` shortens its `role_list` in place, so the list's
   * length tells whether there is an opponent to show.
   */
  private lineUps: RecvRecord<14303> | undefined;
  private shadow = 0;

  constructor() {
    super(skinOf(sourceOf(KfLolCtrl.gInst().scene)));
    const { parts, ctrl } = this;
    parts.tries.onBuy(() => ctrl.clickAddBtn());
    parts.skipBox.on('change', (isSkip) => ctrl.send14304(isSkip));
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.matchBtn, () => {
      // The match type comes with the line-ups, so a tap before they arrive does nothing.
      if (this.lineUps) ctrl.clickPpBtn(this.lineUps.type, parts.skipBox.selected);
    });
    this.tap(parts.startBtn, () => ctrl.send14319());
    this.tap(parts.battleBtn, () => {
      // Set before the call, so that the flag is in place when the line-up editor is asked for.
      ctrl.backMathing = true;
      ctrl.cliBattleHdr();
    });
    this.aDEvtLit(ctrl, 'EVT0', this.drawState);
    this.aDEvtLit(ctrl, 'EVT2', this.drawLineUps);
    this.every(SHADOW_MS, () => {
      // Steps through the silhouettes while searching. The remainder runs from 0 to SHADOWS - 1
      // and the pictures are numbered from 1, hence the added 1. With 5 pictures the first ticks
      // show 2, 3, 4, 5 and 1.
      if (this.isMatching) parts.shadowImg.source = `kf_pic_dwr${(++this.shadow % SHADOWS) + 1}`;
    });
  }

  private get isMatching(): boolean {
    return this.ctrl.scmd14301?.match_status === 1;
  }

  private drawState(state: LeagueState): void {
    showCounters(this.parts.tries, state);
    // Must precede `drawStep`, which counts the entries that this may remove.
    this.forgetOpponent();
    this.drawStep();
  }

  private drawLineUps(lineUps: RecvRecord<14303>): void {
    const { parts } = this;
    const [own, enemy] = lineUps.role_list;
    // A reply without the player's own entry is dropped whole, and the earlier line-ups stay in
    // use.
    if (!own) return;
    this.lineUps = lineUps;
    parts.titleLabel.text = lineUps.type === MatchType.regular ? '常规赛' : '王者赛';
    parts.skipBox.selected = lineUps.is_skip === 1;
    parts.own.visible = true;
    parts.own.show(own);
    if (enemy) parts.enemy.show(enemy);
    // The label holds the bare number, because the skin puts the rest of the sentence in a text
    // beside it.
    this.countdown(parts.timeLab, lineUps.field_end_time, { format: String });
    this.forgetOpponent();
    this.drawStep();
  }

  /**
   * Forgets the opponent of the last search, so that the screen no longer shows them. Does nothing while a search is
   * under way.
   */
  private forgetOpponent(): void {
    // Cuts everything after the first entry: the player and an opponent become the player alone,
    // and `drawStep` then counts 1 and returns to the silhouette.
    if (!this.isMatching) this.lineUps?.role_list.splice(1);
  }

  private drawStep(): void {
    const { parts, isMatching } = this;
    // More than one entry means an opponent was found. Enemy, countdown and start button then
    // replace the silhouette and the match button, so the two sets never show together.
    const isFound = (this.lineUps?.role_list.length ?? 0) > 1;
    for (const part of [parts.enemy, parts.timeGroup, parts.startBtn]) part.visible = isFound;
    for (const part of [parts.shadowImg, parts.matchBtn]) part.visible = !isFound;
    parts.skipGroup.visible = !isMatching;
    parts.matchBtn.label = isMatching ? '匹配中' : '开始匹配';
  }
}
