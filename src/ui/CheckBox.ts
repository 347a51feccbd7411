import type { DisplayEvents } from '#engine';
import { Button } from './Button';
import type { Skin } from './skin/Skin';

/** A button that a tap selects and unselects. "change" is raised only by taps, not when code sets `selected`. */
export class CheckBox extends Button {
  declare readonly eventTypes: DisplayEvents & { change: [selected: boolean] };

  constructor(skin: Skin) {
    super(skin);
    this.on('tap', this.toggle, this);
  }

  private toggle(): void {
    this.selected = !this.selected;
    this.emit('change', this.selected);
  }
}
