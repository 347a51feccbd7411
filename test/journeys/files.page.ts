import { ViewMgr } from '#framework';
import { funcGroup } from '#hub/main/MainConst';
import { MainCtrl } from '#hub/main/MainCtrl';
import { HangupCtrl } from '#idle/HangupCtrl';

export const currentTab = () => Object.entries(funcGroup).find(([, group]) => MainCtrl.gInst().isCurFunc(group))?.[0];

export const openChapters = () => HangupCtrl.gInst().openChapterView();

export const openRenaming = () => void ViewMgr.gInst().showView('changNameUi');
