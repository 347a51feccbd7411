import { stage } from '#engine';
import { inFlight } from '#engine/inFlight';
import { ViewMgr } from '#framework';
import type { Place } from '#framework/Place';
import { openPlace, places } from '#framework/places';
import { ResMgr } from '#framework/res/ResMgr';
import type { ViewId } from '#framework/view/ViewConst';
import { afterOpenHooks } from '#framework/view/viewRegistry';
import { wire } from '#test/support/page/wire';
import { nextFrame, playFrame, timed } from './stopwatch';

/** Enough for a text that has left the screen to be forgotten, so that every opening draws its texts anew. */
const FORGETTING_FRAMES = 80;

/** The open tween is played in one step. */
const OPENING_MS = 520;

const openers = new Map<string, () => unknown>();

/** Times the call, the frames until the view has its replies and pictures, and the frame in which it is fully there. */
async function play(name: string, opener: () => unknown): Promise<ViewId[]> {
  const views = ViewMgr.gInst();
  views.closeExceptMainView();
  for (let frame = 0; frame < FORGETTING_FRAMES; frame++) stage.draw();
  const before = views.openViews;
  await nextFrame();
  timed(name, opener);
  for (const elapsed of [undefined, OPENING_MS]) {
    let next = elapsed;
    do {
      if (wire.isHolding) await wire.exchange();
      wire.unread = Math.max(0, wire.unread - 1);
      await nextFrame();
      timed(name, () => playFrame(next), 'resume');
      next = undefined;
    } while (wire.isHolding || wire.unread > 0 || inFlight() > 0 || ResMgr.gInst().usage().waiting > 0);
  }
  return views.openViews.flatMap((view) => (before.includes(view) ? [] : (view.viewId ?? [])));
}

/** Tries every place, and every view that its hook fills. This first opening also loads the sheets. */
export async function findWindows(): Promise<string[]> {
  const ways = [
    ...places.keys().map((place) => () => openPlace(place as Place)),
    ...Object.keys(afterOpenHooks).map((id) => () => ViewMgr.gInst().showView(id as ViewId)),
  ];
  for (const way of ways) {
    const name = (await play('', way)).join('+');
    if (name && !openers.has(name)) openers.set(name, way);
  }
  return [...openers.keys()];
}

export async function open(name: string): Promise<void> {
  const opened = await play(name, () => openers.get(name)?.());
  if (opened.length === 0) throw new Error(`"${name}" did not open again`);
}
