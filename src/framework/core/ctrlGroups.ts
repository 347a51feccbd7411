import { contain } from '#engine/report';

/** The moments of the game at which a group of controllers is called. */
export type CtrlHook = 'regNetLit' | 'reqDataBeforeEnter' | 'clearCtrlState' | 'startAutoConnect' | 'finishAutoConnect';

export interface CtrlClass {
  readonly name: string;
  gInst(): Record<CtrlHook, () => void>;
}

let groupOf = (_hook: CtrlHook): readonly CtrlClass[] => [];

export function setCtrlGroups(members: typeof groupOf): void {
  groupOf = members;
}

/** Calls the hook on every controller of its group, in order. One that fails does not keep the rest from their turn. */
export function callCtrlGroup(hook: CtrlHook): void {
  for (const ctrl of groupOf(hook)) contain(`${ctrl.name}.${hook}`, () => ctrl.gInst()[hook]());
}
