/*
 * Plays one round of morra: the player picks a stake, then a hand, and both hands are revealed.
 * After their initial 0, bet and guess are set only by choose, which also updates the highlights,
 * the prompt and the pointer. play sends the round; a 'refused' event then frees the hand for
 * another try, while MRARS_EVT brings the two hands, which appear after a delay before the dialog
 * closes.
 */
import { Tween } from '#engine';
import { ViewMgr, ViewUiBase } from '#framework';
import { Notice } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { pointsOf } from '#items/points';
import { column, defineSkin, dialog, group, heading, image, label, nested, picture, repeat, row, text } from '#ui';
import { HANDS, STAKES, tombBanner, tombPicture } from '../AdvConst';
import { AdvCtrl } from '../AdvCtrl';

const SHUFFLE_MS = 200;
const REVEAL_MS = 2000;
const CLOSE_MS = 1500;
const POINT_MS = 350;
/** Where the pointing finger is: beside the stakes, then beside the hands. There it covers no number. */
const POINT_AT = [
  { x: 566, y: 76 },
  { x: 558, y: 210 },
] as const;

const handPicture = (hand: number) => tombPicture(`hand${hand}`);
const CHOICE = { layout: 'column', padding: [12, 0, 16], gap: 4, align: 'center', solid: true } as const;

const skin = defineSkin(
  'tomb/AdvMorraUiSk',
  dialog(
    { title: '划拳', gap: 12 },
    group(
      { width: 552, height: 200 },
      picture(tombBanner('morra'), { fill: true }),
      image('leftImg', handPicture(1), { size: 128, x: 48, y: 36 }),
      image('rightImg', handPicture(2), { size: 128, right: 48, y: 36 }),
    ),
    heading('promptLab', '请选下注'),
    group(
      { width: 552 },
      column(
        { centerX: 0, gap: 12 },
        row(
          { gap: 4 },
          repeat('stake', STAKES.length, (name) =>
            nested(
              name,
              { ...CHOICE, width: 134 },
              image('ground', 'ui_card_plain', { fill: true }),
              image('moneyImg', { size: 56 }),
              label('valueLab', { style: 'strong' }),
            ),
          ),
        ),
        row(
          { gap: 16 },
          repeat('hand', HANDS.length, (name, at) =>
            nested(
              name,
              { ...CHOICE, width: 160 },
              image('ground', 'ui_card_plain', { fill: true }),
              picture(handPicture(at + 1), { size: 96 }),
              text(HANDS[at] ?? '', { style: 'strong' }),
            ),
          ),
        ),
      ),
      group(
        'pointer',
        { ...POINT_AT[0], touchable: false },
        image('mouseImg', 'xs_finger', { size: 84, anchorCenter: true }),
      ),
    ),
    text('赢得双倍赌注，平局退还', { style: 'note' }),
  ),
);

function light(choices: readonly { parts: { ground: { source: string } } }[], chosen: number): void {
  // Choices are numbered from 1 and the array from 0, so chosen 2 lights index 1, and chosen 0
  // lights none.
  for (const [at, { parts }] of choices.entries())
    parts.ground.source = at + 1 === chosen ? 'ui_card_lit' : 'ui_card_plain';
}

/** The morra game, in which the player chooses a stake and a hand against the tomb's host. */
export class AdvMorraUi extends ViewUiBase.of(skin) {
  private readonly events = AdvCtrl.gInst().events;
  /** The number of the chosen stake, from 1; 0 until one is chosen. */
  private bet = 0;
  /** The number of the chosen hand, from 1; 0 until one is chosen. */
  private guess = 0;

  constructor() {
    super();
    const { window, closeBtn, stake, hand } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    for (const [at, amount] of STAKES.entries()) {
      const choice = stake[at];
      if (!choice) continue;
      choice.parts.moneyImg.source = pointsOf(amount).icon;
      choice.parts.valueLab.text = String(amount.num);
      this.tap(choice, () => {
        // The stake can be changed until a hand has been sent; from then on guess is not 0 and the
        // tap does nothing.
        if (!this.guess) this.choose(at + 1, 0);
      });
    }
    for (const [at, choice] of hand.entries()) this.tap(choice, () => this.play(at + 1));
    Tween.of(this.parts.mouseImg, { loop: true })
      .to({ scaleX: 0.8, scaleY: 0.8 }, POINT_MS)
      .to({ scaleX: 1, scaleY: 1 }, POINT_MS);
    let turn = 0;
    // The first argument raises turn and the second reads the raised value, so the hands always
    // differ: 2 and 3, then 3 and 1, then 1 and 2, and round again.
    const stopShuffling = this.every(SHUFFLE_MS, () => this.showHands((++turn % 3) + 1, ((turn + 1) % 3) + 1));
    // Keeps the stake but clears the hand, so that play accepts a new one.
    this.aDEvtLit(this.events, 'refused', () => this.choose(this.bet, 0));
    this.aDEvtLit(this.events, 'MRARS_EVT', (own, other) =>
      this.after(REVEAL_MS, () => {
        // The pictures go on changing for REVEAL_MS after the answer. They must stop before the
        // real hands are shown, or the next tick would replace them.
        stopShuffling();
        this.showHands(own, other);
        this.after(CLOSE_MS, this.onHide);
      }),
    );
  }

  protected override onDestroy(): void {
    const { rewards } = BackpackCtrl.gInst();
    // This hangs on the view's end and not on the timers, so closing the dialog before the reveal
    // goes through it as well.
    rewards.revealAtClosing(() => rewards.showHeld(Notice.adventure));
  }

  private choose(bet: number, guess: number): void {
    const { stake, hand, promptLab, pointer } = this.parts;
    this.bet = bet;
    this.guess = guess;
    light(stake, bet);
    light(hand, guess);
    promptLab.text = guess ? '划拳中' : '请出拳';
    pointer.visible = guess === 0;
    // A move still under way is removed first, so that two tweens don't pull the pointer at once.
    Tween.remove(pointer);
    Tween.of(pointer).to(POINT_AT[1], POINT_MS);
  }

  private play(guess: number): void {
    // Without a stake the tip asks for one; with a hand already sent it says that the round is
    // running.
    if (!this.bet || this.guess) ViewMgr.gInst().showTips(this.bet ? '划拳中' : '请选下注');
    else if (this.events.send11074(this.bet, guess)) this.choose(this.bet, guess);
  }

  private showHands(own: number, other: number): void {
    this.parts.leftImg.source = handPicture(own);
    this.parts.rightImg.source = handPicture(other);
  }
}
