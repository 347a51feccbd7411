import { Container } from './display/Container';
import { DisplayObject } from './display/DisplayObject';
import { stage } from './display/Stage';
import { countLastingListeners, sourcesOf } from './EventDispatcher';
import { clock } from './time/Clock';
import { Tween } from './time/Tween';

/** Counts everything that is alive now. After a view has opened and closed, every count should be back where it was. */
export function liveCounts() {
  const shown = stage.descendants();
  const { ticks, timers } = clock.owners();
  return {
    displayObjects: shown.length,
    listeners: shown.reduce((sum, node) => sum + node.listenedTypes().length, countLastingListeners()),
    tweens: Tween.targets().length,
    timers: timers.length,
    ticks: ticks.length,
  };
}

/**
 * Names everything that still holds on to a closed view or to something in it: tweens, timers, tick functions, and
 * listeners on objects outside the view.
 */
export function leftBehind(view: DisplayObject): string[] {
  const nodes = view instanceof Container ? [view, ...view.descendants()] : [view];
  const held = { tween: Tween.targets(), timer: clock.owners().timers, tick: clock.owners().ticks };
  return nodes.flatMap((node) => {
    const running = Object.entries(held).flatMap(([kind, owners]) => owners.filter((o) => o === node).map(() => kind));
    const listeners = sourcesOf(node)
      .filter((source) => !(source instanceof DisplayObject) || source.onStage)
      .flatMap((source) =>
        source.listenedTypes(node).map((type) => `"${type}" listener on ${source.constructor.name}`),
      );
    return [...running, ...listeners].map((what) => `${what} of ${node.name || node.constructor.name}`);
  });
}
