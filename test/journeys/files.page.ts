import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';

export const currentTab = () => Object.entries(funcGroup).find(([, group]) => MainCtrl.gInst().isCurFunc(group))?.[0];
