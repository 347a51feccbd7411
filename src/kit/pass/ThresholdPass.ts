import { Pass, type PassOffer } from './Pass';
import { type PassMark, type PassStanding, type PassStep, withMarks } from './passRules';

/** The state message, with the feature's own names for points and marks put aside. */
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
  /** Sends the claim. */
  claim(need: number): void;
}

/** A pass whose steps open at so many points. */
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

  /** Nothing is for the logout. */
  setTerm(term: Term | undefined): void {
    this.term = term;
    this.changed();
  }

  /** Takes all marks, or only those that have changed. */
  setMarks(marks: readonly PassMark[]): void {
    if (this.term) this.setTerm({ ...this.term, marks: withMarks(this.term.marks, marks) });
  }
}
