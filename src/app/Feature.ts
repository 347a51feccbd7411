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

/**
 * The default export of each module in `features/`. It tells the rest of the client everything that it must know of the
 * feature.
 */
export interface Feature {
  /** Controller classes by their names, which `ctrlGroups.ts` lists. */
  controllers?: Record<string, CtrlClass>;
  /** View classes by view id. */
  views?: ViewRows;
  hooks?: AfterOpenHooks;
  /** How to open the feature's places. All kinds of links use these. */
  places?: RowsOf<typeof places>;
  /** What happens around the feature's fights, above all how their result is shown, by `ERoundFightType`. */
  fights?: RowsOf<typeof fightModes>;
  /** The assist heroes, health and conditions of the feature's formations, by `embattleType`. */
  formations?: RowsOf<typeof formationModes>;
  /** What happens after a formation has been saved, by `embattleSecType`. */
  afterSave?: RowsOf<typeof afterSave>;
  /** How a mode with several teams loads and saves them, by team type. */
  teams?: RowsOf<typeof teamFamilies>;
  /** How to ask for an activity's own data when the server lists the activity, by activity id. */
  activities?: RowsOf<typeof activityRequests>;
  /** How to open an activity's page, by activity id. Pages of the three gift hubs don't need this. */
  activityPages?: RowsOf<typeof activityPages>;
  /** The rewards of a run of an activity, by activity id, if they differ from run to run. */
  runRewards?: RowsOf<typeof runRewards>;
  /** Fills ports, listens to lower layers and adds layers to the world. Runs once, when the feature is installed. */
  wire?(): void;
  /** Runs on entering the main state, before the first requests; the lowest `order` first. */
  enterMain?: { order: number; run(): void };
}
