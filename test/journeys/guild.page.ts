import { GldWrCtrl } from '#modes/guild/war/GldWrCtrl';

/** The server time at which the current guild war ends. */
export const endOfWar = (): number => GldWrCtrl.gInst().wrBaseDt?.eTime ?? 0;
