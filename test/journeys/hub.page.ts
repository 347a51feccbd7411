import { assign } from '#engine/assign';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { channelGifts } from '#hub/city/tables';
import { GuideCtrl } from '#hub/guide/GuideCtrl';
import { storyLines } from '#hub/guide/tables';
import { MainCtrl } from '#hub/main/MainCtrl';
import { NetMgr } from '#net/NetMgr';
import { PlatformMgr } from '#platform/PlatformMgr';

export const postNotice = (showString: string, ...names: string[]) =>
  MainCtrl.gInst().model.showNotice({ showString, names });

export function offerActivity(name: keyof typeof EActivityId, seconds: number): void {
  const city = CityCtrl.gInst();
  city.addAcivityBtn(EActivityId[name]);
  city.setAcivityBtnTime(EActivityId[name], NetMgr.gInst().getTime() + seconds);
  city.setAcivityBtnRed(EActivityId[name], true);
}

export const endActivity = (name: keyof typeof EActivityId) => CityCtrl.gInst().delAcivityBtn(EActivityId[name]);

export const startGuide = (id: number) => GuideCtrl.gInst().starGuide(id);

export function eraseStory(storyId: number): void {
  for (const line of storyLines.rows()) if (line.story_id === storyId) line.story_id = 0;
}

/** Makes the game act as the build for a distribution channel that has a gift. */
export function offerChannelGift(): void {
  Object.defineProperty(PlatformMgr.gInst(), 'channelId', { value: 'spring' });
  assign(channelGifts.value, {
    spring: { award: ['gold,888', '', 'coin,50000', '1000070,1,10'], link: '' },
  });
  CityCtrl.gInst().sfGiftShow = true;
}
