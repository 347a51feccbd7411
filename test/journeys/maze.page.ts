import { ElrCtrl } from '#modes/maze/grid/ElrCtrl';
import { MzCtrl } from '#modes/maze/MzCtrl';
import { isOperable, placeOf } from '#modes/maze/path';
import { relics, typeOf } from '#modes/maze/tables';

export { openPlace } from '#framework';

/** The events among which the player can choose now. */
export function choices() {
  const events = MzCtrl.gInst().baseDt?.event_list ?? [];
  return events
    .filter(({ index }) => isOperable(events, index))
    .map((event) => ({ node: `node${placeOf(event.index)}`, index: event.index, type: typeOf(event) }));
}

export function standing() {
  const { baseDt, heroes } = MzCtrl.gInst();
  const lives = heroes.gHeroLs().map(({ id }) => heroes.gHeroBl(id));
  return { events: baseDt?.event_list, isHard: baseDt?.is_diff === 1, lives };
}

export const relicNames = () => MzCtrl.gInst().baseDt?.relic_list.map(({ id }) => relics.row(id)?.name);

export const gridCells = () => ElrCtrl.gInst().baseDt?.event_list ?? [];

export const rentedNames = () =>
  MzCtrl.gInst()
    .heroes.gLeaseLs()
    .map(({ name }) => name);
