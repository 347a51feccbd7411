/*
 * Shows the tomb's quiz: a start screen, and then a window that puts one question at a time with
 * four heroes as answers. The window doesn't advance by itself: a message from the server brings a
 * question, a tap sends an answer, and the server's verdict marks the slots. After a short pause
 * the window then asks for the next question or closes.
 */
import { ViewMgr, ViewUiBase, Widget } from '#framework';
import { heroBases } from '#heroes/roster/tables';
import { ComHeroHeadSlot } from '#heroes/widgets/ComHeroHeadSlot';
import { RewardRow } from '#items/widgets/RewardRow';
import type { RecvRecord } from '#net/protocol';
import {
  button,
  column,
  defineSkin,
  dialog,
  heading,
  image,
  label,
  panel,
  picture,
  repeat,
  row,
  text,
  widget,
} from '#ui';
import { QUESTIONS, tombBanner } from '../AdvConst';
import { AdvCtrl } from '../AdvCtrl';
import { getAnsrAwdLs } from '../tombRules';

const LETTERS = 'ABCD';
const NEXT_MS = 1500;
const CLOSE_MS = 1000;

const enterSkin = defineSkin(
  'tomb/AdvEnterUiSk',
  dialog(
    { title: '陵中问答' },
    picture(tombBanner('quiz'), { width: 552, height: 200 }),
    text('老夫守陵多年，最爱听些英雄故事。\n且考你三题，答对越多，谢礼越厚。', { style: 'body', align: 'center' }),
    button('startBtn', '开始答题', { tone: 'primary' }),
  ),
);

/** The start screen of the tomb's quiz. */
export class AdvEnterUi extends ViewUiBase.of(enterSkin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn, modal: true });
    this.closingTap(this.parts.startBtn, () => ViewMgr.gInst().showView('adventureAnswerUi'));
  }
}

const slotSkin = defineSkin(
  'tomb/AdvAnsrSlotSk',
  { layout: 'column', width: 132, gap: 6, align: 'center' },
  widget('head', ComHeroHeadSlot),
  label('nameLabel', { style: 'strong' }),
  button('btn', '', { size: 'small', width: 128 }),
  image('statusImg', { size: 80, centerX: 0, top: 10, touchable: false }),
);

/** One possible answer, which is a hero. */
class AdvAnsrSlot extends Widget.of(slotSkin) {
  /**
   * Fills the slot for a new question. An id without a row in the table leaves the name empty, and
   * the mark of the previous question is removed.
   */
  show(baseId: number, letter: string): void {
    const { head, nameLabel, btn, statusImg } = this.parts;
    const kind = heroBases.row(baseId);
    head.updateData(kind && { base_id: baseId, star: kind.star });
    nameLabel.text = kind?.name ?? '';
    btn.label = `选${letter}`;
    statusImg.source = '';
  }
}

/**
 * A captioned row of rewards. The name becomes the part through which the window fills it.
 */
const prizes = <Name extends string>(name: Name, caption: string) =>
  column(
    { width: 260, height: 116, gap: 4, align: 'center' },
    text(caption, { style: 'note' }),
    widget(name, RewardRow),
  );

const skin = defineSkin(
  'tomb/AdvAnsrUiSk',
  dialog(
    { title: '陵中问答' },
    heading('indexLabel', ''),
    panel(
      { tone: 'well', width: '100%', height: 120, padding: 20, justify: 'center' },
      label('questionTxt', { style: 'large' }),
    ),
    row(
      'answerGroup',
      { gap: 8 },
      repeat('item', LETTERS.length, (name) => widget(name, AdvAnsrSlot), 0),
    ),
    row(prizes('earned', '当前奖励'), prizes('best', '全对奖励')),
  ),
);

/** The quiz: three questions, each with four heroes to choose from. */
export class AdvAnsrUi extends ViewUiBase.of(skin) {
  private readonly events = AdvCtrl.gInst().events;
  /** The number of the current question. */
  private index = 0;
  /**
   * Whether a tap on an answer counts. It is false until a question arrives and again once an
   * answer is sent, so a question can't be answered twice.
   */
  private canAnsr = false;

  constructor() {
    super();
    const { window, closeBtn, item } = this.parts;
    this.popup({ tween: window, close: closeBtn, modal: true });
    for (const [at, slot] of item.entries())
      this.tap(slot.parts.btn, () => {
        // Answers are numbered from 1, slots from 0. The lock is set only if the request was
        // really sent, or else the player would be stuck on the question.
        if (this.canAnsr && this.events.send11070(at + 1)) this.canAnsr = false;
      });
    this.aDEvtLit(this.events, 'ANSWER_EVT', this.ask);
    this.aDEvtLit(this.events, 'ASRUI_EVT', this.mark);
    // A refused request brings no verdict, so the buttons are unlocked for another try.
    this.aDEvtLit(this.events, 'refused', () => {
      this.canAnsr = true;
    });
  }

  /**
   * Closes the quiz, since the last answer may have ended it. If the quiz goes on, a tap on its cell opens it again.
   */
  override onReconnect(): void {
    this.onHide();
  }

  private ask({ index, desc, rule, correct, option1, option2, option3, option4 }: RecvRecord<11069>): void {
    const { indexLabel, questionTxt, item, earned, best } = this.parts;
    this.index = index;
    this.canAnsr = true;
    indexLabel.text = `第${index}/${QUESTIONS}题`;
    questionTxt.text = desc;
    for (const [at, option] of [option1, option2, option3, option4].entries())
      item[at]?.show(Number(option), LETTERS.charAt(at));
    // The rule lists the rewards by the number of right answers: `correct` picks what is earned so
    // far, and QUESTIONS what a faultless quiz would give.
    earned.show(getAnsrAwdLs(rule, correct));
    best.show(getAnsrAwdLs(rule, QUESTIONS));
  }

  /**
   * Both numbers count from 1. The right slot is tested first, so a right answer gets the tick and
   * no cross. The other slots are cleared.
   */
  private mark(given: number, right: number): void {
    for (const [at, { parts }] of this.parts.item.entries()) {
      if (at + 1 === right) parts.statusImg.source = 'ui_tick';
      else parts.statusImg.source = at + 1 === given ? 'ui_cross' : '';
    }
    // The index was stored when the question came, since the verdict doesn't carry it. After
    // question 3 of 3 the window closes instead of asking for another.
    if (this.index < QUESTIONS) this.after(NEXT_MS, () => this.events.send11069());
    else this.after(CLOSE_MS, this.onHide);
  }
}
