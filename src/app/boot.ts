import { clock, host, loader, stage } from '#engine';
import { track } from '#engine/inFlight';
import { Screen } from '#engine/screen/Screen';
import { setTableSource } from '#framework/config/ConfigTable';
import { VersionController } from '#framework/config/VersionController';
import { featuresPort, fillPort, resumePort, updatePort } from '#framework/ports';
import { explainMissing, noticeUpdate } from '#framework/res/explainMissing';
import { EStateGroup, StateMgr } from '#framework/state/StateMgr';
import { Schedule } from '#framework/util/Schedule';
import { ViewMgr } from '#framework/view/ViewMgr';
import { registerViews } from '#framework/view/viewRegistry';
import { GameWorld } from '#framework/world/GameWorld';
import { NetMgr } from '#net/NetMgr';
import { loadFeatures, loadModes } from './loadFeatures';
import { wirePlatform } from './platform';
import { startViews } from './startViews';
import { stateActions } from './states';

/** Stops the game while it is out of sight. Only phones do this: on a desktop the game goes on. */
function pauseInBackground(): void {
  stage.on('background', () => clock.pause());
  stage.on('foreground', () => {
    clock.resume();
    Schedule.gInst().exeResume();
    resumePort.seeAdGain();
  });
}

/** Starts the client in the page's "game" element. */
export async function boot(): Promise<void> {
  loader.setVersionHook(VersionController.gInst());
  setTableSource((table) => loader.get(table));
  registerViews(startViews);
  fillPort(featuresPort, { ready: loadFeatures, loadModes });
  fillPort(updatePort, { noticeUpdate });
  NetMgr.gInst().keepUnheard();
  ViewMgr.gInst().events.on('missing', (_, files) => void explainMissing(files));
  wirePlatform();

  stage.mount(await track(Screen.open(stage, 'game')));
  if (host.isMobile) pauseInBackground();
  // When the device goes offline, close the connection at once. The browser would keep the dead one open, and the
  // heartbeat needs a minute and a half to notice.
  stage.on('offline', () => NetMgr.gInst().closeSocket());
  stage.on('foreground', () => NetMgr.gInst().playerReturned());
  stage.addChild(GameWorld.instance);
  StateMgr.gInst().actions = stateActions;
  StateMgr.gInst().setState(EStateGroup.start);
}
