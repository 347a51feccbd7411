import { Pass, type PassOffer } from './Pass';
import { type PassMark, type PassStanding, type PassStep, withMarks } from './passRules';

/** The state of a term. Each feature's message has its own names for `points` and `marks`. */
interface Term {
  id: number;
  end_time: number;
  status: number;
  is_adv: number;
  points: number;
  marks: readonly PassMark[];
}

interface Source {
  stepsOf(termId: number): readonly PassStep[];
  offerOf(termId: number): PassOffer | undefined;
  /** Sends the request to claim a step. */
  claim(need: number): void;
}

/** A pass without levels, whose steps unlock at certain numbers of points. */
export class ThresholdPass extends Pass {
  private term: Term | undefined;

  constructor(private readonly source: Source) {
    super();
  }

  get steps(): readonly PassStep[] {
    return this.term ? this.source.stepsOf(this.term.id) : [];
  }

  get standing(): PassStanding | undefined {
    const { term } = this;
    return term && { isOpen: term.status === 1, isAdvanced: term.is_adv > 0, reached: term.points, marks: term.marks };
  }

  get endTime(): number {
    return this.term?.end_time ?? 0;
  }

  get offer(): PassOffer | undefined {
    return this.term && this.source.offerOf(this.term.id);
  }

  claim(need: number): void {
    this.source.claim(need);
  }

  /** Sets the current term. Pass `undefined` at logout. */
  setTerm(term: Term | undefined): void {
    this.term = term;
    this.changed();
  }

  /** Updates what the player has claimed. The list may have all steps, or only those that have changed. */
  setMarks(marks: readonly PassMark[]): void {
    if (this.term) this.setTerm({ ...this.term, marks: withMarks(this.term.marks, marks) });
  }
}
