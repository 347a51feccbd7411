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
 * The default export of each module in `features/`. It registers everything that the rest of the client needs of the
 * feature.
 */
export interface Feature {
  /** Controller classes by their names, which `ctrlGroups.ts` lists. */
  controllers?: Record<string, CtrlClass>;
  /** View classes by view id. */
  views?: ViewRows;
  hooks?: AfterOpenHooks;
  /** How to open the feature's screens from a link. `Place` names them. */
  places?: RowsOf<typeof places>;
  /** What happens around the feature's fights, above all how their result is shown, by `ERoundFightType`. */
  fights?: RowsOf<typeof fightModes>;
  /** The assist heroes, health and conditions of the feature's formations, by `embattleType`. */
  formations?: RowsOf<typeof formationModes>;
  /** What happens after a formation has been saved, by `embattleSecType`. */
  afterSave?: RowsOf<typeof afterSave>;
  /** How a mode with several teams loads and saves them, by team type. */
  teams?: RowsOf<typeof teamFamilies>;
  /**
   * How to request an activity's own data, by activity id. This runs when the server's list of activities contains the
   * activity.
   */
  activities?: RowsOf<typeof activityRequests>;
  /** How to open an activity's page, by activity id. Pages of the three gift hubs don't need this. */
  activityPages?: RowsOf<typeof activityPages>;
  /** An activity's rewards, by activity id, if they differ each time that the activity takes place. */
  runRewards?: RowsOf<typeof runRewards>;
  /**
   * Fills ports, listens to events of other modules, and adds display layers to `GameWorld`. Runs once, when the
   * feature is installed.
   */
  wire?(): void;
  /**
   * Runs when the player enters the game, before the first requests. The feature with the lowest `order` comes first.
   */
  enterMain?: { order: number; run(): void };
}
