import { contain } from '#engine';
import { callCtrlGroup } from '#framework/core/ctrlGroups';
import { EStateGroup, StateMgr } from '#framework/state/StateMgr';
import { NetMgr } from '#net/NetMgr';
import type { Feature } from './Feature';
import { install } from './install';

const modes = Object.values(import.meta.glob<Feature>('./features/modes/*.ts', { eager: true, import: 'default' }));

const isPlaying = () => StateMgr.gInst().isCurState(EStateGroup.main);

/** The modes and activities. A player who was quicker than they has them catch up, as after a reconnect. */
export function installModes(): void {
  install(modes);
  const hasConnected = NetMgr.gInst().isConnecting() || isPlaying();
  const missed = hasConnected ? modes.flatMap(({ controllers = {} }) => Object.values(controllers)) : [];
  for (const ctrl of missed) contain(`${ctrl.name}.regNetLit`, () => ctrl.gInst().regNetLit());
  NetMgr.gInst().dispatchUnheard();
  if (isPlaying()) callCtrlGroup('reqDataBeforeEnter');
}
