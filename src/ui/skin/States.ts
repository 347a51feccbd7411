import { assign } from '#engine/assign';
import type { UiElement } from '../UiElement';
import { applyProps, snapshot } from './props';

interface Override {
  element: UiElement;
  /** The props that the element takes while these states are active. */
  propsIn(active: readonly string[]): object;
}

/** The state-dependent props of one built skin. */
export class States {
  private readonly overrides: Override[] = [];
  private replaced: [UiElement, object][] = [];
  private shown: string | undefined;

  add(element: UiElement, when: Readonly<Record<string, object>> = {}, only?: readonly string[]): void {
    this.overrides.push({
      element,
      propsIn(active) {
        const hidden = only && !only.some((state) => active.includes(state));
        return Object.assign({}, ...active.map((state) => when[state]), hidden && { visible: false });
      },
    });
  }

  /** Applies the props of the active states. Where two states set the same prop, the later one wins. */
  show(active: readonly string[]): void {
    const key = active.join();
    if (key === this.shown) return;
    this.undo();
    this.shown = key;
    this.replaced = this.overrides.map(({ element, propsIn }) => {
      const props = propsIn(active);
      const before = snapshot(element, props);
      applyProps(element, props);
      return [element, before];
    });
  }

  undo(): void {
    for (const [element, before] of this.replaced.splice(0)) assign(element, before);
    this.shown = undefined;
  }
}
