import { CtrlBase } from './CtrlBase';
import type { ModelBase } from './ModelBase';

/**
 * One concern of a controller that has many. Write it like a controller; but its owner has to call its hooks, and its
 * events are raised on the owner's model.
 */
export class CtrlPart<Events> extends CtrlBase<Events> {
  constructor(override readonly model: ModelBase<Events>) {
    super();
  }
}
