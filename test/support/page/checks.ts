/** The standing checks that every journey makes. */
import { clock, type DisplayObject, stage, Tween } from '#engine';
import { sourcesOf } from '#engine/EventDispatcher';
import { onReport } from '#engine/report';
import { BonesMgr } from '#framework/anim/BonesMgr';
import { McMgr } from '#framework/anim/McMgr';
import { ResMgr } from '#framework/res/ResMgr';
import type { ViewBase } from '#framework/view/ViewBase';
import type { ViewId } from '#framework/view/ViewConst';
import { ViewMgr } from '#framework/view/ViewMgr';
import { openViews, textsIn } from './find';
import { lostPictures } from './pictures';

/**
 * Signs of a value that was missing or never formatted: "NaN", an object turned into text, a
 * single digit in brackets such as "[0]", or markup shown as plain text. The word borders let
 * "nullify" pass.
 */
const BROKEN_TEXT = /undefined|\bnull\b|NaN|\[object |\[\d\]|<\/?(font|b|u)\b/;

/**
 * Applied to every label's text before the text is checked. Runs with hostile player names replace this function, to
 * take the names out.
 */
export const reading = { textOf: (text: string) => text };

export const problems = new Set<string>();
export const openedViews = new Set<ViewId>();

/**
 * All objects ever seen in each view, since closing may empty the view. The references are weak: otherwise these notes
 * themselves would keep closed views in memory.
 */
const contents = new WeakMap<ViewBase, { known: WeakSet<DisplayObject>; seen: WeakRef<DisplayObject>[] }>();
/**
 * Views wait here from their `closed` event until the next `runChecks`, so that they are not
 * examined in the middle of the event.
 */
const justClosed: ViewBase[] = [];

/**
 * Adds only objects that are not yet known, so each gets one reference however often this runs.
 * References to collected objects are dropped when something new comes in.
 */
function remember(view: ViewBase): void {
  const { known, seen } = contents.get(view) ?? { known: new WeakSet(), seen: [] };
  const added = [view, ...view.descendants()].filter((object) => !known.has(object));
  if (added.length === 0) return;
  for (const object of added) known.add(object);
  contents.set(view, {
    known,
    seen: [...seen.filter((ref) => ref.deref()), ...added.map((object) => new WeakRef(object))],
  });
}

function checkLeaks(view: ViewBase): void {
  const { ticks, timers } = clock.owners();
  const tweened = Tween.targets();
  remember(view);
  // Objects that are on the stage again, for instance in another view, may keep their timers and
  // listeners.
  const offStage = (contents.get(view)?.seen ?? [])
    .flatMap((ref) => ref.deref() ?? [])
    .filter(({ onStage }) => !onStage);
  const gone = new Set<object>(offStage);
  for (const object of offStage) {
    const left = (what: string) =>
      problems.add(`${view.viewId} left ${what} behind, of ${object.constructor.name} "${object.name}"`);
    for (const source of sourcesOf(object)) {
      // A listener counts only if its source lives on. A source from the same closed view, or one
      // that is itself off the stage, is taken to go away with the object. A source without an
      // `onStage` property counts.
      const outlives = !gone.has(source) && !('onStage' in source && !source.onStage);
      if (outlives) left(`a listener (${source.listenedTypes(object).join(', ')})`);
    }
    if (ticks.includes(object) || timers.includes(object)) left('a timer');
    if (tweened.includes(object)) left('a tween');
    if (McMgr.gInst().isUser(object) || BonesMgr.gInst().isUser(object)) left('a use of an animation');
  }
  // An open view with the same id still needs its sheets.
  const reopened = openViews().some(({ viewId }) => viewId === view.viewId);
  if (
    !reopened &&
    ResMgr.gInst()
      .usage()
      .views.has(view.viewId ?? '')
  )
    problems.add(`${view.viewId} kept its sheets`);
}

export function runChecks(): void {
  for (const text of textsIn(stage))
    if (BROKEN_TEXT.test(reading.textOf(text))) problems.add(`A label shows "${text}"`);
  for (const view of openViews()) remember(view);
  for (const lost of lostPictures()) problems.add(lost);
  // Emptying the queue with `splice(0)` means that each closing is checked once.
  for (const view of justClosed.splice(0)) checkLeaks(view);
}

/**
 * Has to run before the first view opens, since earlier reports, openings and closings go
 * unnoticed.
 */
export function startChecks(): void {
  onReport(({ message, error }) =>
    problems.add(`${message} ${(error instanceof Error ? error.stack : error) ?? ''}`.trim()),
  );
  ViewMgr.gInst().events.on('opened', (id, view) => {
    openedViews.add(id);
    remember(view);
  });
  ViewMgr.gInst().events.on('closed', (_id, view) => justClosed.push(view));
}
