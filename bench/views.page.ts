import { inFlight } from '#engine/inFlight';
import { ViewMgr } from '#framework';
import type { Place } from '#framework/Place';
import { openPlace } from '#framework/places';
import { ResMgr } from '#framework/res/ResMgr';
import { wire } from '#test/support/page/wire';
import { playFrame } from './frame';

/** The open tween is played in one step. */
const OPENING_MS = 520;

/** Those that make the most objects and take the most steps. */
const HEAVIEST: Place[] = ['floorTreasure', 'limitedRecruit', 'giftHubTab6', 'festivalTab12', 'chosenArtifactDraw'];

/** Plays until the view has its replies and pictures, then the frame in which it is fully there, and leaves it. */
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
