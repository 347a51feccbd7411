import { contain } from '#engine';
import { askForAll } from '#framework/fillAfresh';
import { EStateGroup, StateMgr } from '#framework/state/StateMgr';
import { NetMgr } from '#net/NetMgr';
import type { Feature } from './Feature';
import { install } from './install';

const modes = Object.values(import.meta.glob<Feature>('./features/modes/*.ts', { eager: true, import: 'default' }));

const isPlaying = () => StateMgr.gInst().isCurState(EStateGroup.main);

/** The modes and activities. A player who was quicker than they has them catch up, as after a reconnect. */
export function installModes(): void {
  install(modes);
  // The next login would register them, but not a reconnect: the line may be down just now.
  const controllers = modes.flatMap((mode) => Object.values(mode.controllers ?? {}));
  for (const ctrl of controllers) contain(`${ctrl.name}.regNetLit`, () => ctrl.gInst().regNetLit());
  NetMgr.gInst().dispatchUnheard();
  if (isPlaying()) askForAll();
}
