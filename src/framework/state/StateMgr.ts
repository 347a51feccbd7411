import { clock } from '#engine';
import { contain } from '#engine/report';
import { Singleton } from '../core/Singleton';

export const EStateGroup = {
  start: 'startState',
  update: 'updateState',
  load: 'loadState',
  login: 'loginState',
  select: 'selectState',
  main: 'mainState',
} as const;
export type EStateGroup = (typeof EStateGroup)[keyof typeof EStateGroup];

export type StateActions = Partial<Record<EStateGroup, { enter?(): void; leave?(): void }>>;

/** Switches between the states of the game. The app decides what each state does. */
export class StateMgr extends Singleton {
  actions: StateActions = {};
  private current: EStateGroup | undefined;
  private requested: EStateGroup | undefined;

  constructor() {
    super();
    clock.addTick(this.switchState, this);
  }

  /**
   * Switches to a state on the next frame. If another call follows before that, only the last one counts. The current
   * state can also be entered again.
   */
  setState(state: EStateGroup): void {
    this.requested = state;
  }

  isCurState(state: EStateGroup): boolean {
    return this.current === state;
  }

  /** Whether the game will switch to this state on the next frame. */
  isNextState(state: EStateGroup): boolean {
    return this.requested === state;
  }

  private switchState(): void {
    const { current, requested } = this;
    if (!requested) return;
    this.requested = undefined;
    if (current) contain(`Leaving ${current}`, () => this.actions[current]?.leave?.());
    this.current = requested;
    contain(`Entering ${requested}`, () => this.actions[requested]?.enter?.());
  }
}
