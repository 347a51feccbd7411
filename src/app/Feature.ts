import type { CtrlClass } from '#framework/core/ctrlGroups';
import type { AfterOpenHooks, ViewRows } from '#framework/view/viewRegistry';

/** The default export of each module in `features/`: all that the rest of the client must know of a feature. */
export interface Feature {
  /** By class name, which is how `ctrlGroups.ts` lists them. */
  controllers?: Record<string, CtrlClass>;
  /** The classes by view id. */
  views?: ViewRows;
  hooks?: AfterOpenHooks;
  /** Fills ports and brings world layers. It runs once, after the world is entered and before the first login. */
  wire?(): void;
  /** Runs on entering the main state, before the first requests; the lowest `order` first. */
  enterMain?: { order: number; run(): void };
}
