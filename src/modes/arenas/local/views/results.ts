/*
 * Shows how a challenge ended, with one window for victory and one for defeat that differ only in
 * the flag passed to `dressResult`. The constructor wires the buttons that need no details of the
 * challenge. `show` must follow with the sides, the award and the kind of ladder, since only then
 * does the back button get its caption and its destination.
 */
import { FightCtrl } from '#fight/FightCtrl';
import { RewardReveal } from '#fight/views/RewardReveal';
import { ViewUiBase } from '#framework';
import { button, defineSkin, row, widget } from '#ui';
import { Duelists } from '../../views/Duelists';
import { dressResult, resultBand } from '../../views/resultBand';
import { ArenaCtrl, type ChallengeInfo, ERsl } from '../ArenaCtrl';

const skin = defineSkin(
  'arena/AnResultSk',
  resultBand(
    widget('duelists', Duelists),
    widget('awards', RewardReveal),
    row({ gap: 40 }, button('countBtn', '战斗统计'), button('replayBtn', '战斗回放')),
    row({ gap: 40 }, button('backBtn', ''), button('confirmBtn', '确定', { tone: 'primary' })),
  ),
);

/** The result of a challenge in the local arena or in the cross-server ring. */
class AnResultUi extends ViewUiBase.of(skin) {
  /**
   * Read once, when the window is created, so that the statistics and the replay are both asked
   * for with the same record.
   */
  private readonly fight = FightCtrl.gInst().record;

  constructor(won: boolean) {
    super();
    const { parts } = this;
    this.popup({ black: true, modal: true });
    dressResult(parts, won);
    this.tap(parts.countBtn, () => FightCtrl.gInst().showFightCountUi(this.fight));
    this.tap(parts.confirmBtn, () => ArenaCtrl.gInst().enterHangup());
    this.tap(parts.replayBtn, () => FightCtrl.gInst().replayCurRoundFight(this.fight));
  }

  protected override onDestroy(): void {
    FightCtrl.gInst().results.viewClosed();
  }

  /**
   * A `kind` other than `ERsl.swd` gets the caption for the arena.
   */
  show({ sides, award }: ChallengeInfo, kind: number): void {
    const { duelists, awards, backBtn } = this.parts;
    duelists.show(sides);
    awards.show(award);
    backBtn.label = kind === ERsl.swd ? '返回玩法' : '返回竞技场';
    this.tap(backBtn, () => ArenaCtrl.gInst().backToArena(kind));
  }
}

/** The result of a won challenge. */
export class AnSucUi extends AnResultUi {
  constructor() {
    super(true);
  }
}

/** The result of a lost challenge. */
export class AnFailUi extends AnResultUi {
  constructor() {
    super(false);
  }
}
