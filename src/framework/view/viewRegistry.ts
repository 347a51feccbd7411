import { assign } from '#engine/assign';
import type { ViewId } from './ViewConst';
import type { ViewUiBase } from './ViewUiBase';

export type ViewRows = { [Id in ViewId]?: new () => ViewUiBase };

/**
 * For each view, a function that requests its data and fills it. It runs right after the view has opened, and again
 * after a reconnect.
 */
export type AfterOpenHooks = { [Id in ViewId]?: () => unknown };

/**
 * The class of each view, by its id, so that the compiler knows the types. Each module in the app that lists views adds
 * its own rows.
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging
export interface ViewClasses {}

/** This name appears at the end of the compiler's message when a view's id is missing from `ViewConst`. */
interface MissingInViewConst {
  readonly isMisspelt: unique symbol;
}

/**
 * Checks the ids of a module's views, and gives their type a name, because an interface can only extend a named type:
 * `interface ViewClasses extends Rows<typeof views> {}`.
 */
export type Rows<Views extends ViewRows & Record<Exclude<keyof Views, ViewId>, MissingInViewConst>> = Views;

export type ViewOf<Id extends ViewId> = Id extends keyof ViewClasses
  ? ViewClasses[Id] extends new () => infer View
    ? View
    : never
  : ViewUiBase;

/** The class of each view, by its id. */
export const mapClass: ViewRows = {};

export const afterOpenHooks: AfterOpenHooks = {};

export function registerViews(views: ViewRows = {}, hooks: AfterOpenHooks = {}): void {
  assign(mapClass, views);
  assign(afterOpenHooks, hooks);
}
