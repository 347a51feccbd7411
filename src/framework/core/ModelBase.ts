import { type EventArgs, EventDispatcher } from '#engine/EventDispatcher';

export type NoEvents = Record<never, never>;

/**
 * Raises a feature's events, to which its open views listen. `Events` lists the arguments of each event, for example:
 * `{ EVT1: [goods: Goods[], page: number]; EVT2: [] }`.
 */
export class ModelBase<Events = NoEvents> extends EventDispatcher<Events> {
  /** Calls the event's listeners in order, before it returns. */
  sendEvent<Name extends keyof Events>(name: Name, ...values: EventArgs<Events[Name]>): void {
    this.emit<Events, Name>(name, ...values);
  }
}
