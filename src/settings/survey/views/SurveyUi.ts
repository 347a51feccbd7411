import { ViewMgr, ViewUiBase } from '#framework';
import type { Group } from '#ui';
import { SurveyCtrl } from '../SurveyCtrl';
import { MAX_CHOICES, SurveyStatus } from '../SyConst';
import { answerSheet, optionsOf, pageOf, type Question, type Questionnaire } from '../surveyRules';
import { skin } from './SurveyUi.skin';

const HINTS = { single: '单选', many: '多选，最多三项', write: '填写' };

export class SurveyUi extends ViewUiBase.of(skin) {
  private readonly ctrl = SurveyCtrl.gInst();
  private questionnaireId = 0;
  private questions: Question[] = [];
  private current: Question | undefined;
  private chosen = new Set<string>();
  private readonly answers = new Map<Question, string>();

  constructor() {
    super();
    const { ctrl, parts } = this;
    this.popup({ tween: parts.window, close: parts.closeBtn, isForm: true });
    this.tap(parts.startBtn, this.goOn);
    this.tap(parts.nextBtn, this.answer);
    this.tap(parts.claimBtn, () => ctrl.send11144());
    parts.options.on('itemTap', ({ id }) => this.choose(id));
    this.aDEvtLit(ctrl, 'EVT1', this.begin);
    this.aDEvtLit(ctrl, 'EVT2', () => this.showPage(parts.rewardGroup));
  }

  /**
   * Every question is a subject of its own, since quick taps are ignored where the subject has just changed. Otherwise
   * quick taps that were meant for one question could answer the next, whose button is in the same place.
   */
  override get subject(): unknown {
    return super.subject && (this.current ?? this);
  }

  /** The questions that can be asked: those whose type has a page. */
  private get asked(): Question[] {
    return this.questions.filter(pageOf);
  }

  private begin({ id, title, memo, rewards, answer_list }: Questionnaire): void {
    const { parts } = this;
    // The questionnaire is sent again after a reconnect. A player who is answering it should not have to start again.
    if (this.current && id === this.questionnaireId && this.ctrl.status === SurveyStatus.unanswered) return;
    this.questionnaireId = id;
    this.questions = answer_list;
    this.current = undefined;
    this.answers.clear();
    parts.nameTxt.text = title;
    parts.memoTxt.text = memo;
    parts.promised.show(rewards);
    parts.rewards.show(rewards);
    this.showPage(this.ctrl.status === SurveyStatus.unanswered ? parts.introGroup : parts.rewardGroup);
  }

  private showPage(shown: Group): void {
    const { introGroup, questionGroup, rewardGroup } = this.parts;
    for (const page of [introGroup, questionGroup, rewardGroup]) page.visible = page === shown;
  }

  /**
   * Asks the next question, or sends the answers. The last question stays on the screen until the server has accepted
   * them.
   */
  private goOn(): void {
    const next = this.asked.find((question) => !this.answers.has(question));
    if (next) this.ask(next);
    else this.ctrl.send11143(answerSheet(this.questions, this.answers));
  }

  private ask(question: Question): void {
    const { parts, asked } = this;
    const kind = pageOf(question) ?? 'write';
    const number = asked.indexOf(question) + 1;
    this.current = question;
    this.chosen = new Set();
    parts.questionTxt.text = question.title;
    parts.hintTxt.text = `第${number}/${asked.length}题 · ${HINTS[kind]}${question.must ? '' : ' · 可跳过'}`;
    parts.nextBtn.label = number < asked.length ? '下一题' : '提交';
    parts.answerInput.text = '';
    parts.answerInput.visible = kind === 'write';
    parts.optionGroup.visible = kind !== 'write';
    this.showOptions(question);
    parts.options.scrollToIndex(0);
    this.showPage(parts.questionGroup);
  }

  private showOptions(question: Question): void {
    this.parts.options.items = optionsOf(question).map((option) => ({
      ...option,
      isChosen: this.chosen.has(option.id),
    }));
  }

  private choose(id: string): void {
    const { current, chosen } = this;
    if (!current) return;
    if (pageOf(current) === 'single') this.chosen = new Set([id]);
    else if (chosen.has(id)) chosen.delete(id);
    else if (chosen.size < MAX_CHOICES) chosen.add(id);
    else ViewMgr.gInst().showTips('只能选择三个哦~');
    this.showOptions(current);
  }

  private answer(): void {
    const { current } = this;
    if (!current) return;
    const isWritten = pageOf(current) === 'write';
    const ticked = optionsOf(current).flatMap(({ id }) => (this.chosen.has(id) ? id : []));
    const answer = isWritten ? this.parts.answerInput.text : ticked.join();
    if (!answer && current.must === 1) {
      ViewMgr.gInst().showTips(isWritten ? '主公大人你还没填写答案呢~' : '主公大人你还没选择答案呢~');
      return;
    }
    this.answers.set(current, answer);
    this.goOn();
  }
}
