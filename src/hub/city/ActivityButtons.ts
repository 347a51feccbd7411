import type { ActivityIconRow } from './tables';

/** What stands under a button: a countdown to a server time, or a fixed text. */
export type ButtonLabel = { timeType: string } & (
  | { is_showTime: true; time: number }
  | { is_showTime: false; desc: string }
);

/** A button keeps its label and its dot for the whole login, also while it is not shown. */
export interface ActivityButton extends ActivityIconRow {
  id: number;
  timeData?: ButtonLabel;
  isRed?: boolean;
}

/** Which activity buttons show, and which wait for the role's level. It lasts for one login. */
export class ActivityButtons {
  private readonly all: ActivityButton[];
  private readonly shown = new Set<ActivityButton>();
  /** Added by a feature before the role had the level. */
  private readonly waiting = new Set<ActivityButton>();
  /** The dots set on buttons that were not shown. */
  private readonly waitingReds = new Map<number, boolean>();

  constructor(
    rows: Readonly<Record<number, ActivityIconRow>>,
    level: number,
    private readonly mayShow: (id: number) => boolean = () => true,
  ) {
    this.all = Object.entries(rows).map(([id, row]) => ({ ...row, id: Number(id) }));
    this.reachLevel(level);
  }

  /** The shown buttons, by group and then in their order. */
  get list(): ActivityButton[] {
    return [...this.shown].sort((a, b) => a.icon_type - b.icon_type || a.sort - b.sort);
  }

  /** True when the button shows from now on. */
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

  /** Labels a shown or waiting button, and gives it if it is shown. */
  setLabel(id: number, label: ButtonLabel): ActivityButton | undefined {
    const button = this.find(id);
    if (button && (this.shown.has(button) || this.waiting.has(button))) button.timeData = label;
    return this.findShown(id);
  }

  /** Gives the button if it is shown; else the dot waits for the level that shows it. */
  setRed(id: number, isRed: boolean): ActivityButton | undefined {
    const button = this.findShown(id);
    if (button) button.isRed = isRed;
    else this.waitingReds.set(id, isRed);
    return button;
  }

  /** Shows the buttons that a level opens, and gives them with the dots that have waited. */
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
