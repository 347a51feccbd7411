/** Which main tab is open, and how a fight changes it. */
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';

type Tab = keyof typeof funcGroup;

export const isOnTab = (tab: Tab): boolean => MainCtrl.gInst().isCurFunc(funcGroup[tab]);

export const selectTab = (tab: Tab): void => MainCtrl.gInst().selectMainFunc(funcGroup[tab]);
