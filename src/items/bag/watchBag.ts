import { itemConfigs } from '../tables';
import type { BagItem } from './BackpackConst';
import { BackpackCtrl } from './BackpackCtrl';

/** Selects bag entries by group, by group and type, or by base id. `{}` selects all. */
export interface Watched {
  group?: number;
  type?: number;
  ids?: readonly number[];
}

/** The material types that features watch with `watchBag`. */
export const Material = { dragonVein: 2, artifact: 7 } as const;

type Change = 'entriesReplaced' | 'entriesUpdated' | 'entriesRemoved';

function isWatched({ base_id }: BagItem, { group, type, ids }: Watched): boolean {
  const config = itemConfigs.row(base_id);
  return (
    (group === undefined || config?.group === group) &&
    (type === undefined || config?.type === type) &&
    (ids?.includes(base_id) ?? true)
  );
}

/**
 * Calls `tell` when selected entries are added or changed, and on the events in `also`. Use it in a module's `wire`.
 */
export function watchBag(watched: Watched, tell: () => unknown, ...also: Exclude<Change, 'entriesUpdated'>[]): void {
  for (const change of ['entriesUpdated', ...also] as const)
    BackpackCtrl.gInst().model.on(change, (entries) => {
      if (entries.some((entry) => isWatched(entry, watched))) tell();
    });
}
