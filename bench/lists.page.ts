import { stage } from '#engine';
import { ViewMgr } from '#framework';
import { HBagUi } from '#heroes/roster/views/HBagUi';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { nextFrame, timed } from './stopwatch';

const ROUNDS = 15;
const STEPS = 40;
const STEP_PIXELS = 40;

/** Times all that the game does when the bag changes. */
export function changeBag(label: string, times: number): void {
  timed(label, () => {
    for (let done = 0; done < times; done++) BackpackCtrl.gInst().sendEvent('change');
  });
}

/** Scrolls to the end of the open roster ("all"), in turns with only its first heroes ("few"). */
export async function scrollRoster(few: number): Promise<void> {
  const page = ViewMgr.gInst().getViewByName('heroSystemUi')?.pageAt(0);
  const list = page instanceof HBagUi ? page.parts.itemGroup : undefined;
  const scroller = list?.scroller;
  if (!list || !scroller) throw new Error('The roster is not open');
  const rosters = { all: list.items, few: list.items.slice(0, few) };
  for (let round = 0; round < ROUNDS; round++) {
    for (const [label, heroes] of Object.entries(rosters)) {
      list.items = heroes;
      stage.settle();
      const start = scroller.maxScrollY - STEPS * STEP_PIXELS;
      if (start < 0) throw new Error('The roster is too short to scroll');
      scroller.scrollY = start;
      stage.draw();
      for (let step = 1; step <= STEPS; step++) {
        await nextFrame();
        const scroll = () => {
          scroller.scrollY = start + step * STEP_PIXELS;
          stage.draw();
        };
        timed(label, scroll, step === 1 ? 'start' : 'resume');
      }
    }
  }
}
