import { CtrlBase } from './CtrlBase';
import type { ModelBase } from './ModelBase';

/**
 * One concern of a controller that has many. It is written like a controller, but its owner calls its hooks, and it
 * raises its events on its owner's model.
 */
export class CtrlPart<Events> extends CtrlBase<Events> {
  constructor(override readonly model: ModelBase<Events>) {
    super();
  }
}
