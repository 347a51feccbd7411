import { CtrlBase, type ViewId } from '#framework';
import type { RecvRecord } from '#net/protocol';
import { type AdvGridCell, CellType } from './AdvConst';

interface Events {
  /** The next question of the quiz has arrived. */
  ANSWER_EVT: [question: RecvRecord<11069>];
  /** The player's answer has been checked. `right` is the correct answer. */
  ASRUI_EVT: [given: number, right: number];
  /** A round of morra has been played. */
  MRARS_EVT: [own: number, other: number];
  /** The server has drawn a prize: let the wheel stop on this slot. */
  TURNIN_EVT: [slot: number];
  /** The server has refused an answer, a round of morra or a spin. The player may try again. */
  refused: [];
}

// biome-ignore format: a list
const CELL_VIEWS: ViewId[] = [
  'adventureEnterUi', 'adventureAnswerUi', 'adventureTalkUi', 'adventureEventUi', 'adventureBoxUi', 'adventureMorraUi',
  'adventureLotteryUi',
];

/** The cells that open a dialog: quiz, talk, event, key box, morra and wheel. */
export class CellEvents extends CtrlBase<Events> {
  /** The cell that was tapped last. */
  private cell: AdvGridCell | undefined;

  override regNetLit(): void {
    this.onReply(11069, (question) => this.sendEvent('ANSWER_EVT', question));
    this.onReply(11070, (reply) => {
      if (this.passed(reply)) this.sendEvent('ASRUI_EVT', reply.answer, reply.real_answer);
    });
    this.onReply(11072, ({ grid_id, list }) => {
      if (grid_id !== this.cell?.id || !this.isAwaited) return;
      this.showView(this.cell.etype === CellType.talk ? 'adventureTalkUi' : 'adventureEventUi')?.show(
        list,
        this.cell.icon,
      );
    });
    this.onReply(11073, this.refused);
    this.onReply(11074, (reply) => {
      if (this.passed(reply)) this.sendEvent('MRARS_EVT', reply.guess, reply.tar_guess);
    });
    this.onReply(11091, ({ lottery_list }) => {
      if (this.isAwaited) this.showView('adventureLotteryUi')?.show(lottery_list.toSorted((a, b) => a.pos - b.pos));
    });
    this.onReply(11092, (reply) => {
      if (this.passed(reply)) this.sendEvent('TURNIN_EVT', reply.gain_pos);
    });
  }

  override clearCtrlState(): void {
    this.cell = undefined;
  }

  get gridId(): number {
    return this.cell?.id ?? 0;
  }

  open(cell: AdvGridCell): void {
    const { id: grid_id, etype } = cell;
    // Close the dialog of another cell, which is still open if the player has come back to the board by a link.
    if (grid_id !== this.gridId) for (const id of CELL_VIEWS) this.closeView(id);
    this.cell = cell;
    if (etype === CellType.quiz || etype === CellType.richQuiz) this.showView('adventureEnterUi');
    else if (etype === CellType.talk || etype === CellType.event) this.snMsg(11072, { grid_id });
    else if (etype === CellType.box) this.showView('adventureBoxUi');
    else if (etype === CellType.morra) this.showView('adventureMorraUi');
    else if (etype === CellType.wheel) this.snMsg(11091, { grid_id });
  }

  /** Asks for the quiz's next question. */
  send11069(): void {
    this.snMsg(11069, { grid_id: this.gridId });
  }

  /** Answers the quiz's question. */
  send11070(answer: number): boolean {
    return this.snMsg(11070, { grid_id: this.gridId, answer });
  }

  /** Sends the player's choice in a talk or an event. */
  send11073(index: number): void {
    this.snMsg(11073, { grid_id: this.gridId, index });
  }

  /** Plays a round of morra. */
  send11074(bet: number, guess: number): boolean {
    return this.snMsg(11074, { grid_id: this.gridId, bet, guess });
  }

  /** Spins the wheel. */
  send11092(): boolean {
    return this.snMsg(11092, { grid_id: this.gridId });
  }

  private passed(reply: { res: number; msg: string }): boolean {
    const isRefused = this.refused(reply);
    if (isRefused) this.sendEvent('refused');
    return !isRefused;
  }
}
