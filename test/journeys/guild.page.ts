import { GldWrCtrl } from '#modes/guild/war/GldWrCtrl';

/** The server time at which the war that is on ends. */
export const endOfWar = (): number => GldWrCtrl.gInst().wrBaseDt?.eTime ?? 0;
