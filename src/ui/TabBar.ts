import type { DisplayEvents } from '#engine';
import { Button } from './Button';
import { Group } from './Group';
import type { Skin } from './skin/Skin';
import { watch } from './UiElement';

/**
 * A row of buttons, named "tab1", "tab2"..., of which one is selected. "change" is raised only by taps, not when code
 * selects a tab.
 */
export class TabBar extends Group {
  declare readonly eventTypes: DisplayEvents & { change: [index: number] };
  declare labels: readonly string[];
  declare selectedIndex: number;
  /** Called before a tap selects a tab. Return false if the tab is locked. */
  canSelect: (index: number) => boolean = () => true;
  private readonly buttons: Button[] = [];

  static {
    watch(TabBar.prototype, { labels: [], selectedIndex: 0 }, (bar) => bar.showTabs());
  }

  constructor(private readonly tabSkin: Skin) {
    super('row');
  }

  get tabs(): readonly Button[] {
    return this.buttons;
  }

  /** Shows or hides the part "redDot" of a tab. */
  setRedDot(index: number, shown: boolean): void {
    const dot = this.buttons[index]?.descendants().find((child) => child.name === 'redDot');
    if (dot) dot.visible = shown;
  }

  private showTabs(): void {
    for (const surplus of this.buttons.splice(this.labels.length)) surplus.removeFromParent();
    this.labels.forEach((label, index) => {
      const tab = this.buttons[index] ?? this.addTab(index);
      tab.label = label;
      tab.selected = index === this.selectedIndex;
    });
  }

  private addTab(index: number): Button {
    const tab = new Button(this.tabSkin);
    tab.name = `tab${index + 1}`;
    tab.on('tap', () => {
      if (index === this.selectedIndex || !this.canSelect(index)) return;
      this.selectedIndex = index;
      this.emit('change', index);
    });
    this.buttons.push(tab);
    return this.addChild(tab);
  }
}
