/*
 * Turns a list of features into a running game: it collects their controllers, registers their
 * views, adds their rows to the shared tables, and then wires them together. It runs once for the
 * main features and again for the modes.
 */
import { activityPages, runRewards } from '#calendar/activityPages';
import { activityRequests } from '#calendar/CalendarCtrl';
import { fightModes } from '#fight/handBack';
import { afterSave } from '#formation/afterSave';
import { formationModes } from '#formation/modes';
import { teamFamilies } from '#formation/teams/families';
import { type CtrlClass, setCtrlGroups } from '#framework/core/ctrlGroups';
import { places } from '#framework/places';
import { registerViews } from '#framework/view/viewRegistry';
import { CTRL_GROUPS } from './ctrlGroups';
import type { Feature } from './Feature';
import { mainScreens } from './states';

/**
 * Kept between calls, so installing the modes adds to the earlier controllers. A repeated name
 * replaces the class.
 */
const controllers = new Map<string, CtrlClass>();

/**
 * A feature may leave parts out, as the ranks have no `fights`, so `add` must accept undefined.
 */
function addRows(feature: Feature): void {
  places.add(feature.places);
  fightModes.add(feature.fights);
  formationModes.add(feature.formations);
  afterSave.add(feature.afterSave);
  teamFamilies.add(feature.teams);
  activityRequests.add(feature.activities);
  activityPages.add(feature.activityPages);
  runRewards.add(feature.runRewards);
}

export function install(features: readonly Feature[]): void {
  for (const [name, ctrl] of features.flatMap((each) => Object.entries(each.controllers ?? {})))
    controllers.set(name, ctrl);
  // Names without a controller are dropped.
  const classesOf = (names: readonly string[]) => names.flatMap((name) => controllers.get(name) ?? []);
  // Listed controllers come first, and the `Set` drops repeats: a group of B among A, B, C gives
  // B, A, C.
  setCtrlGroups((hook) => [...new Set([...classesOf(CTRL_GROUPS[hook]), ...controllers.values()])]);
  for (const { views, hooks } of features) registerViews(views, hooks);
  for (const feature of features) addRows(feature);
  // Runs after the rows of all features are in, so wiring may rely on them.
  for (const feature of features) feature.wire?.();
  mainScreens.push(...features.flatMap(({ enterMain }) => enterMain ?? []).sort((a, b) => a.order - b.order));
}
