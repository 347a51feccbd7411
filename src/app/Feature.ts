import type { activityPages, runRewards } from '#calendar/activityPages';
import type { activityRequests } from '#calendar/CalendarCtrl';
import type { fightModes } from '#fight/handBack';
import type { afterSave } from '#formation/afterSave';
import type { formationModes } from '#formation/modes';
import type { teamFamilies } from '#formation/teams/families';
import type { CtrlClass } from '#framework/core/ctrlGroups';
import type { RowsOf } from '#framework/core/Registry';
import type { places } from '#framework/places';
import type { AfterOpenHooks, ViewRows } from '#framework/view/viewRegistry';

/** The default export of each module in `features/`: all that the rest of the client must know of a feature. */
export interface Feature {
  /** By class name, which is how `ctrlGroups.ts` lists them. */
  controllers?: Record<string, CtrlClass>;
  /** The classes by view id. */
  views?: ViewRows;
  hooks?: AfterOpenHooks;
  /** The openers of its places, which every kind of link shares. */
  places?: RowsOf<typeof places>;
  /** By `ERoundFightType`: above all, the result that follows its fights. */
  fights?: RowsOf<typeof fightModes>;
  /** By `embattleType`: its assist heroes, health and conditions. */
  formations?: RowsOf<typeof formationModes>;
  /** By `embattleSecType`: what follows a saved formation. */
  afterSave?: RowsOf<typeof afterSave>;
  /** By team type: how its several teams are loaded and saved. */
  teams?: RowsOf<typeof teamFamilies>;
  /** By activity id: what asks for the activity's own data when the server lists it. */
  activities?: RowsOf<typeof activityRequests>;
  /** By activity id: what opens its page, unless one of the three gift hubs has it. */
  activityPages?: RowsOf<typeof activityPages>;
  /** By activity id: what a run gives, if that changes from run to run. */
  runRewards?: RowsOf<typeof runRewards>;
  /** Fills ports, listens to what lies beneath and brings world layers. It runs once, after the world is entered and before the first login. */
  wire?(): void;
  /** Runs on entering the main state, before the first requests; the lowest `order` first. */
  enterMain?: { order: number; run(): void };
}
