/*
 * Pictures one prize with its progress bar, its condition and a speech bubble. showGoal and
 * showGift prepare the texts for their kind of prize and hand over to show, which fills the shared
 * parts and calls showSARes for the pictures. They may be called again at any time: the bubble's
 * timer restarts, while the pictures are replaced only if the prize has changed.
 */
import { Tween } from '#engine';
import { type BonesAni, format, GlobalCtrl, getTimeFormat2, gLang, Widget } from '#framework';
import { bar, defineSkin, group, image, label, picture, redDot, row } from '#ui';
import { EOGST, type OpGiftData, type StageGoal } from '../HangupConst';

const BUBBLE_MS = 5000;
const STRIKE_MS = 5000;
const FLOAT = { y: 28, height: 10, ms: 800 };

const skin = defineSkin(
  'hangup/GoalEntrySkin',
  { width: 150, height: 216, solid: true },
  picture('zz_goal_screen', { centerX: 0, top: 0 }),
  group('cp6', { x: 72, y: 122, size: 0 }),
  image('cp8', { x: 35, y: FLOAT.y, size: 80 }),
  image('cp7', { centerX: 0, centerY: 24, scale: 0.5 }),
  bar('cp1', { centerX: 0, top: 148, width: 130, height: 26 }),
  label('cp5', { style: 'newfontStyle91', centerX: 0, top: 176 }),
  label('cp12', { style: 'newfontStyle81', centerX: 0, top: 198 }),
  redDot('red', { right: 8, top: 8 }),
  row(
    'cp9',
    { left: 124, top: -4, padding: [10, 14, 22], touchable: false },
    picture('zz_bg_qipao', { fill: true }),
    label('cp4', { style: 'newfontStyle54', maxWidth: 360 }),
  ),
);

/** Shows the next prize to win in the campaign: a stage goal, or the current task of the opening gift. */
export class GoalEntry extends Widget.of(skin) {
  private figure: BonesAni | undefined;
  private shownPrize = '';
  private stopBubble: (() => void) | undefined;

  constructor() {
    super();
    Tween.of(this.parts.cp8, { loop: true })
      .to({ y: FLOAT.y - FLOAT.height }, FLOAT.ms)
      .to({ y: FLOAT.y }, FLOAT.ms);
    // Without a hero on display the strike is skipped.
    this.every(STRIKE_MS, () => this.figure?.playAni('attack1', 1));
  }

  showGoal(goal: StageGoal): void {
    this.show(goal, gLang(8600, goal.tVal - goal.cVal, goal.name), gLang(8602, goal.tVal));
    // The countdown of an earlier gift would otherwise go on writing into this label.
    this.unbind(this.parts.cp12);
    this.parts.cp12.text = '';
  }

  showGift({ eTime, tasks: [task] }: OpGiftData): void {
    if (!task) return;
    // For a task at 10 of 15 stages this is 5, the number that the tip shows.
    const missing = task.tVal - task.cVal;
    this.show(task, gLang(8615, task.name), format(task.tips, missing));
    this.countdown(this.parts.cp12, eTime, { format: getTimeFormat2, over: '' });
  }

  private show(goal: StageGoal, hint: string, condition: string): void {
    const { cp1, cp4, cp5, cp9, red } = this.parts;
    const isReached = goal.cVal >= goal.tVal;
    red.visible = isReached;
    cp5.style = isReached ? 'newfontStyle81' : 'newfontStyle91';
    cp5.text = isReached ? '可领取' : condition;
    this.showSARes(goal);
    cp1.setProgress(goal.cVal, goal.tVal);
    cp4.style = isReached ? 'newfontStyle45' : 'newfontStyle54';
    cp4.markup = isReached ? gLang(8601) : hint;
    cp9.visible = true;
    // The old timer must be stopped first, or it would hide the new bubble too early.
    this.stopBubble?.();
    this.stopBubble = this.after(BUBBLE_MS, () => {
      cp9.visible = false;
    });
  }

  private showSARes({ type, res, title }: StageGoal): void {
    // Type, picture and title together identify the prize. With progress alone changed the key
    // stays the same, so the hero isn't rebuilt in the middle of a movement.
    const prize = [type, res, title].join();
    if (prize === this.shownPrize) return;
    this.shownPrize = prize;
    this.loadVIcon(title && `stageAwd/title/zz_artf_${title}.png`, this.parts.cp7);
    this.loadVIcon(type === EOGST.item ? `item/${res}.png` : undefined, this.parts.cp8);
    this.figure?.destroy();
    this.figure?.removeFromParent();
    const figure = type === EOGST.wj ? GlobalCtrl.gInst().res.getHBonesAni(undefined, res) : undefined;
    this.figure = figure;
    if (!figure) return;
    figure.scale = 0.62;
    // A strike plays once, so the hero has to be put back into its standing pose afterwards.
    figure.bonesCompleteCb = () => figure.playAni('stand');
    this.parts.cp6.addChild(figure);
  }
}
