import { contain } from '#engine';
import { askForAll } from '#framework/fillAfresh';
import { EStateGroup, StateMgr } from '#framework/state/StateMgr';
import { NetMgr } from '#net/NetMgr';
import type { Feature } from './Feature';
import { install } from './install';

const modes = Object.values(import.meta.glob<Feature>('./features/modes/*.ts', { eager: true, import: 'default' }));

const isPlaying = () => StateMgr.gInst().isCurState(EStateGroup.main);

/**
 * Installs the modes and activities. If the player is already in the game, all features request their state again, as
 * after a reconnect.
 */
export function installModes(): void {
  install(modes);
  // Add the modes' message handlers now. The next login would do so, but a reconnect wouldn't, and the connection may
  // be down right now.
  const controllers = modes.flatMap((mode) => Object.values(mode.controllers ?? {}));
  for (const ctrl of controllers) contain(`${ctrl.name}.regNetLit`, () => ctrl.gInst().regNetLit());
  NetMgr.gInst().dispatchUnheard();
  if (isPlaying()) askForAll();
}
