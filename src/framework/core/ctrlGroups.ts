import { contain } from '#engine/report';

/** The hooks that can be called on a whole group of controllers. */
export type CtrlHook = 'regNetLit' | 'reqDataBeforeEnter' | 'clearCtrlState' | 'startAutoConnect' | 'finishAutoConnect';

export interface CtrlClass {
  readonly name: string;
  gInst(): Record<CtrlHook, () => void>;
}

let groupOf = (_hook: CtrlHook): readonly CtrlClass[] => [];

export function setCtrlGroups(members: typeof groupOf): void {
  groupOf = members;
}

/** Calls a hook on every controller of its group, in order. If one throws, the others are still called. */
export function callCtrlGroup(hook: CtrlHook): void {
  for (const ctrl of groupOf(hook)) contain(`${ctrl.name}.${hook}`, () => ctrl.gInst()[hook]());
}
