import { contain } from '#engine';
import { callCtrlGroup } from '#framework/core/ctrlGroups';
import { askForAll } from '#framework/fillAfresh';
import { RedCtrl } from '#framework/red/RedCtrl';
import { SoundMgr } from '#framework/sound/SoundMgr';
import { LoadCtrl } from '#framework/state/LoadCtrl';
import { EStateGroup, type StateActions } from '#framework/state/StateMgr';
import { Schedule } from '#framework/util/Schedule';
import type { ViewId } from '#framework/view/ViewConst';
import { ViewMgr } from '#framework/view/ViewMgr';
import { LoginCtrl } from '#platform/login/LoginCtrl';
import { PlatformMgr } from '#platform/PlatformMgr';
import { UpdateCtrl } from '#platform/update/UpdateCtrl';

/** What the features show when the game enters the main state, in this order. */
export const mainScreens: { run(): void }[] = [];

const closing =
  (...ids: ViewId[]) =>
  () => {
    for (const id of ids) ViewMgr.gInst().closeView(id);
  };

export const stateActions: StateActions = {
  [EStateGroup.start]: {
    enter: () => LoadCtrl.gInst().loadBaseResAndTheme(),
  },

  [EStateGroup.update]: {
    enter() {
      LoginCtrl.gInst().showLoginBgUi();
      UpdateCtrl.gInst().checkUpdate();
    },
    leave: closing('updateUi'),
  },

  [EStateGroup.login]: {
    enter() {
      LoginCtrl.gInst().showLoginUi();
      LoadCtrl.gInst().prefetchGame();
      const platform = PlatformMgr.gInst();
      if (platform.isOutside() && !platform.getPlatformLoginData())
        Schedule.gInst().onceCall(100, () => platform.login());
    },
    leave: closing('loginUi', 'selectServerUi', 'serverListUi'),
  },

  [EStateGroup.load]: {
    enter: () => LoadCtrl.gInst().loadGameRes(),
    leave() {
      LoadCtrl.gInst().leaveLoadState();
      ViewMgr.gInst().closeView('loginBgUi');
    },
  },

  [EStateGroup.main]: {
    enter() {
      for (const screen of mainScreens) contain('Showing a main screen', () => screen.run());
      LoginCtrl.gInst().clearServerList();
      askForAll();
      LoadCtrl.gInst().prefetchRest();
    },
    leave() {
      // Close the views before the controllers forget their state, because a closing view may still call its
      // controller. It may also open another view, so close all views again afterwards.
      ViewMgr.gInst().closeAllView();
      callCtrlGroup('clearCtrlState');
      ViewMgr.gInst().closeAllView();
      // Clear the red dots last: any controller may have changed its own while it forgot its state.
      RedCtrl.gInst().clearCtrlState();
      SoundMgr.gInst().stopMusic();
    },
  },
};
