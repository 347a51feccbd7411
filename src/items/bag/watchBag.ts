import { itemConfigs } from '../tables';
import type { BagItem } from './BackpackConst';
import { BackpackCtrl } from './BackpackCtrl';

/** Which entries count: those of a group, perhaps of one type; those of some kinds; or with `{}` all. */
export interface Watched {
  group?: number;
  type?: number;
  ids?: readonly number[];
}

/** The `type` of the materials that a feature watches. */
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

/** For a module's `wire`: calls `tell` when such entries are added or changed, and on the changes of `also`. */
export function watchBag(watched: Watched, tell: () => unknown, ...also: Exclude<Change, 'entriesUpdated'>[]): void {
  for (const change of ['entriesUpdated', ...also] as const)
    BackpackCtrl.gInst().model.on(change, (entries) => {
      if (entries.some((entry) => isWatched(entry, watched))) tell();
    });
}
