import { assign } from '#engine/assign';
import type { ViewId } from './ViewConst';
import type { ViewUiBase } from './ViewUiBase';

export type ViewRows = { [Id in ViewId]?: new () => ViewUiBase };

/** What fills a view and asks for its data: it runs right after the view is created, and again after a reconnect. */
export type AfterOpenHooks = { [Id in ViewId]?: () => unknown };

/** The classes by view id, for the compiler. Each module of the app that lists views adds its rows to it. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by declaration merging
export interface ViewClasses {}

/** The compiler's message ends with this name. */
interface MissingInViewConst {
  readonly isMisspelt: unique symbol;
}

/**
 * An interface can extend a named type only: `interface ViewClasses extends Rows<typeof views> {}`. A key that is no view's
 * id does not compile.
 */
export type Rows<Views extends ViewRows & Record<Exclude<keyof Views, ViewId>, MissingInViewConst>> = Views;

export type ViewOf<Id extends ViewId> = Id extends keyof ViewClasses
  ? ViewClasses[Id] extends new () => infer View
    ? View
    : never
  : ViewUiBase;

/** The class that the view manager constructs for an id. */
export const mapClass: ViewRows = {};

export const afterOpenHooks: AfterOpenHooks = {};

export function registerViews(views: ViewRows = {}, hooks: AfterOpenHooks = {}): void {
  assign(mapClass, views);
  assign(afterOpenHooks, hooks);
}
