import type { ActivityIconRow } from './tables';

/** The label below an activity button: a countdown to a server time, or a fixed text. */
export type ButtonLabel = { timeType: string } & (
  | { is_showTime: true; time: number }
  | { is_showTime: false; desc: string }
);

/** An activity button. It keeps its label and its red dot until the player logs out, even while it is hidden. */
export interface ActivityButton extends ActivityIconRow {
  id: number;
  timeData?: ButtonLabel;
  isRed?: boolean;
}

/**
 * Keeps track of which activity buttons are shown, and which wait for the role's level. Create a new one at each login.
 */
export class ActivityButtons {
  private readonly all: ActivityButton[];
  private readonly shown = new Set<ActivityButton>();
  /** Buttons that a feature has added, but whose level the role hasn't reached yet. */
  private readonly waiting = new Set<ActivityButton>();
  /** Red dots that were set on hidden buttons, by button id. */
  private readonly waitingReds = new Map<number, boolean>();

  constructor(
    rows: Readonly<Record<number, ActivityIconRow>>,
    level: number,
    private readonly mayShow: (id: number) => boolean = () => true,
  ) {
    this.all = Object.entries(rows).map(([id, row]) => ({ ...row, id: Number(id) }));
    this.reachLevel(level);
  }

  /** The shown buttons, sorted by group and by their order within the group. */
  get list(): ActivityButton[] {
    return [...this.shown].sort((a, b) => a.icon_type - b.icon_type || a.sort - b.sort);
  }

  /**
   * Adds a button. Returns true if the button appears now, and false if it was shown already or the role's level is too
   * low for it.
   */
  add(id: number, level: number): boolean {
    const button = this.find(id);
    if (!button || !this.mayShow(id) || this.shown.has(button)) return false;
    (level >= button.lev ? this.shown : this.waiting).add(button);
    return this.shown.has(button);
  }

  remove(id: number): void {
    const button = this.find(id);
    if (!button) return;
    this.shown.delete(button);
    this.waiting.delete(button);
  }

  /** Sets the label of a button that has been added. Returns the button if it is shown. */
  setLabel(id: number, label: ButtonLabel): ActivityButton | undefined {
    const button = this.find(id);
    if (button && (this.shown.has(button) || this.waiting.has(button))) button.timeData = label;
    return this.findShown(id);
  }

  /**
   * Sets a button's red dot, and returns the button if it is shown. The dot of a hidden button is kept until
   * `reachLevel` shows the button.
   */
  setRed(id: number, isRed: boolean): ActivityButton | undefined {
    const button = this.findShown(id);
    if (button) button.isRed = isRed;
    else this.waitingReds.set(id, isRed);
    return button;
  }

  /**
   * Shows the buttons that this level unlocks. Returns these buttons, each with the red dot that was set while it was
   * hidden.
   */
  reachLevel(level: number): { id: number; isRed: boolean }[] {
    const wanted = new Set([...this.all.filter(({ is_always }) => is_always === 1), ...this.waiting]);
    const opened = [...wanted].filter(
      (button) => button.lev <= level && !this.shown.has(button) && this.mayShow(button.id),
    );
    for (const button of opened) this.shown.add(button);
    return opened.map(({ id }) => ({ id, isRed: this.waitingReds.get(id) ?? false }));
  }

  private find(id: number): ActivityButton | undefined {
    return this.all.find((button) => button.id === id);
  }

  private findShown(id: number): ActivityButton | undefined {
    return [...this.shown].find((button) => button.id === id);
  }
}
