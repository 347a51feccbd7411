import { ElrCtrl } from '#modes/maze/grid/ElrCtrl';
import { MzCtrl } from '#modes/maze/MzCtrl';
import { isOperable, placeOf } from '#modes/maze/path';
import { typeOf } from '#modes/maze/tables';

export { openPlace } from '#framework';

/** The events that can be chosen next. */
export function choices() {
  const events = MzCtrl.gInst().baseDt?.event_list ?? [];
  return events
    .filter(({ index }) => isOperable(events, index))
    .map((event) => ({ node: `node${placeOf(event.index)}`, index: event.index, type: typeOf(event) }));
}

export function standing() {
  const { baseDt, heroes } = MzCtrl.gInst();
  return { events: baseDt?.event_list, lives: heroes.gHeroLs().map(({ id }) => heroes.gHeroBl(id)) };
}

export const gridCells = () => ElrCtrl.gInst().baseDt?.event_list ?? [];
