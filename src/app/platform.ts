/*
 * Fills the framework's platform port with functions that pass each call on to the platform and
 * login singletons, which are looked up when the call is made, not during the wiring.
 */
import { fillPort, platformPort } from '#framework/ports';
import { adapters } from '#platform/adapters/adapters';
import { LoginCtrl } from '#platform/login/LoginCtrl';
import { ESubmitType } from '#platform/PlatformConst';
import { PlatformMgr } from '#platform/PlatformMgr';

export function wirePlatform(): void {
  PlatformMgr.adapters = adapters;
  fillPort(platformPort, {
    start: () => PlatformMgr.gInst().start(),
    activeDevice: () => PlatformMgr.gInst().activeDevice(),
    isOutside: () => PlatformMgr.gInst().isOutside(),
    checkIsCreateRole: () => LoginCtrl.gInst().checkIsCreateRole(),
    // Fields in `role` win over those of the login's role info, because they are spread last.
    reportLevelUp: (role) =>
      PlatformMgr.gInst().submitRoleInfo(ESubmitType.upgrade, { ...LoginCtrl.gInst().getSubmitRoleInfo(), ...role }),
  });
}
