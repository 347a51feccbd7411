import { CtrlBase } from './CtrlBase';
import type { ModelBase } from './ModelBase';

/**
 * A part of a large controller, for a single concern. Write it like a controller, but have the owner call its hooks.
 * Its events are raised on the owner's model.
 */
export class CtrlPart<Events> extends CtrlBase<Events> {
  constructor(override readonly model: ModelBase<Events>) {
    super();
  }
}
