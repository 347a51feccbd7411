import { type EventArgs, EventDispatcher } from '#engine/EventDispatcher';

export type NoEvents = Record<never, never>;

/**
 * What a feature's open views listen to; it lives as long as its controller. `Events` maps each name to the arguments
 * of its listeners: `{ EVT1: [goods: Goods[], page: number]; EVT2: [] }`.
 */
export class ModelBase<Events = NoEvents> extends EventDispatcher<Events> {
  /** Calls the event's listeners, in order, before it returns. */
  sendEvent<Name extends keyof Events>(name: Name, ...values: EventArgs<Events[Name]>): void {
    this.emit<Events, Name>(name, ...values);
  }
}
