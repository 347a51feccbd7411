import { stage } from '#engine';
import { ViewMgr } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { HBagUi } from '#heroes/roster/views/HBagUi';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';

const ROUNDS = 15;
const STEPS = 40;

export function preview(baseIds: number[]): void {
  HeroCtrl.gInst().previews.sPrevLs(baseIds);
}

export function openAbsentTab(): void {
  HeroCtrl.gInst().opHSysUi(9);
}

/** The time of `STEPS` calls. The page's clock is too coarse for one. */
function timeOf(work: (step: number) => void): number {
  const start = performance.now();
  for (let step = 0; step < STEPS; step++) work(step);
  return performance.now() - start;
}

/** What the game does when the bag changes; the best of several tries, since a busy machine only adds. */
export const redPassTime = (): number =>
  Math.min(...Array.from({ length: ROUNDS * 4 }, () => timeOf(() => BackpackCtrl.gInst().sendEvent('change'))));

/** The script time of scrolling the open roster, over that of scrolling only its first few heroes. */
export function scrollTimeRatio(few: number): number {
  const page = ViewMgr.gInst().getViewByName('heroSystemUi')?.pageAt(0);
  if (!(page instanceof HBagUi)) throw new Error('The roster is not open');
  const list = page.parts.itemGroup;
  const rosters = [list.items, list.items.slice(0, few)];
  const best = rosters.map(() => Number.POSITIVE_INFINITY);
  for (let round = 0; round < ROUNDS; round++) {
    for (const [index, heroes] of rosters.entries()) {
      list.items = heroes;
      stage.settle();
      const start = Math.max(0, (list.scroller?.maxScrollY ?? 0) - STEPS * STEPS);
      const time = timeOf((step) => {
        if (list.scroller) list.scroller.scrollY = start + step * STEPS;
        stage.settle();
        stage.draw();
      });
      best[index] = Math.min(best[index] ?? time, time);
    }
  }
  return (best[0] ?? 0) / (best[1] ?? 0);
}
