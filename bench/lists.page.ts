import { ViewMgr } from '#framework';
import { HBagUi } from '#heroes/roster/views/HBagUi';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { playFrame } from './frame';

const STEP_PIXELS = 40;

/** Does everything that the game does when the bag changes. */
export function changeBag(): void {
  BackpackCtrl.gInst().sendEvent('change');
}

/** Scrolls the open roster to its end in `frames` steps. */
export async function scrollRoster(frames: number): Promise<void> {
  const page = ViewMgr.gInst().getViewByName('heroSystemUi')?.pageAt(0);
  const scroller = page instanceof HBagUi ? page.parts.itemGroup.scroller : undefined;
  if (!scroller) throw new Error('The roster is not open');
  const start = scroller.maxScrollY - frames * STEP_PIXELS;
  if (start < 0) throw new Error('The roster is too short to scroll');
  for (let frame = 0; frame <= frames; frame++) {
    scroller.scrollY = start + frame * STEP_PIXELS;
    await playFrame();
  }
}
