import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { MainCtrl } from '#hub/main/MainCtrl';
import { NetMgr } from '#net/NetMgr';

export const postNotice = (showString: string, ...names: string[]) =>
  MainCtrl.gInst().model.showNotice({ showString, names });

export function offerActivity(name: keyof typeof EActivityId, seconds: number): void {
  const city = CityCtrl.gInst();
  city.addAcivityBtn(EActivityId[name]);
  city.setAcivityBtnTime(EActivityId[name], NetMgr.gInst().getTime() + seconds);
  city.setAcivityBtnRed(EActivityId[name], true);
}

export function endActivity(name: keyof typeof EActivityId): void {
  CityCtrl.gInst().setAcivityBtnRed(EActivityId[name], false);
  CityCtrl.gInst().delAcivityBtn(EActivityId[name]);
}

export const startGuide = (id: number) => GuideCtrl.gInst().starGuide(id);
