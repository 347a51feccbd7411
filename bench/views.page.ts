import { inFlight } from '#engine/inFlight';
import { ViewMgr } from '#framework';
import type { Place } from '#framework/Place';
import { openPlace } from '#framework/places';
import { ResMgr } from '#framework/res/ResMgr';
import { wire } from '#test/support/page/wire';
import { playFrame } from './frame';

/** Long enough for the animation with which a view opens. It is played in a single step. */
const OPENING_MS = 520;

/** The views that create the most objects and take the most steps. */
const HEAVIEST: Place[] = ['floorTreasure', 'limitedRecruit', 'giftHubTab6', 'festivalTab12', 'chosenArtifactDraw'];

/**
 * Opens a view and runs frames until its replies and pictures have arrived. Then skips the opening animation, draws the
 * complete view, and closes it.
 */
async function visit(place: Place): Promise<void> {
  const views = ViewMgr.gInst();
  const before = views.openViews.length;
  openPlace(place);
  for (const elapsed of [undefined, OPENING_MS]) {
    let next = elapsed;
    do {
      if (wire.isHolding) await wire.exchange();
      wire.unread = Math.max(0, wire.unread - 1);
      await playFrame(next);
      next = undefined;
    } while (wire.isHolding || wire.unread > 0 || inFlight() > 0 || ResMgr.gInst().usage().waiting > 0);
  }
  if (views.openViews.length === before) throw new Error(`"${place}" did not open`);
  views.closeExceptMainView();
  await playFrame();
}

export async function visitHeaviest(): Promise<void> {
  for (const place of HEAVIEST) await visit(place);
}
