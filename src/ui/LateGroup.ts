import type { Change } from '#engine';
import { Group } from './Group';
import type { UiElement } from './UiElement';

/** A group that starts hidden, and makes its children when it is first shown. */
export class LateGroup extends Group {
  constructor(private build: (() => UiElement[]) | undefined) {
    super();
    this.visible = false;
  }

  protected override changed(change: Change): void {
    const { build } = this;
    if (build && change === 'visible' && this.visible) {
      this.build = undefined;
      for (const child of build()) this.addChild(child);
    }
    super.changed(change);
  }
}
