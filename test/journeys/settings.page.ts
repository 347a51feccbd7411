import { assign } from '#engine/assign';
import { GameConfig, GlobalCtrl, ResMgr, SoundMgr, ViewMgr } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { MainCtrl } from '#hub/main/MainCtrl';
import { NetMgr } from '#net/NetMgr';
import { PlatformMgr } from '#platform/PlatformMgr';
import { ScsmCtrl } from '#settings/announcement/ScsmCtrl';
import { GmCtrl } from '#settings/developer/GmCtrl';
import { LookTab } from '#settings/looks/lookRules';
import { SettingCtrl } from '#settings/SettingCtrl';
import { SurveyCtrl } from '#settings/survey/SurveyCtrl';
import { channelServices } from '#settings/tables';

export function state() {
  const { music, sound } = Reflect.get(SoundMgr.gInst(), 'settings');
  return { music, sound, speed: GameConfig.globalSpeed, isQuick: HeroCtrl.gInst().treasure.isKsqh };
}

export const quickenTreasures = () => HeroCtrl.gInst().treasure.setQuickMode(true);

export const storeSettings = (content: string) => NetMgr.gInst().sendMsg(11102, { content });

export const giveChannelContacts = () =>
  assign(channelServices.value, { '': { desc1: '灯影戏班', desc2: '客服群：123456', desc3: '' } });

export function dress(titleId: number, bubbleId: number): void {
  SettingCtrl.gInst().wearLook(LookTab.title, titleId);
  SettingCtrl.gInst().wearLook(LookTab.bubble, bubbleId);
}

/** Returns those of the given icon files that something on the screen has loaded. */
export const loadedIcons = (...paths: string[]) =>
  paths.filter((path) => ResMgr.gInst().isRemoteResExist(`assets/icon/${path}`));

export const openGiftExchange = () => SettingCtrl.gInst().openGiftExchangeUi();

export const showBorderTips = (id: number) => SettingCtrl.gInst().showHeadBorderTips(id);

export const announce = (title: string, text: string) => ScsmCtrl.gInst().backScsmData(title, text);

/** Gives the third question a kind for which there is no page. */
export function spoilThirdQuestion(): void {
  SurveyCtrl.gInst().model.once('EVT1', ({ answer_list }) => assign(answer_list[2], { specific_type: 2 }));
}

/** Does what the service window's buttons do. On a channel's build the tutorial blocks the way to them. */
export function useTheKit(): void {
  PlatformMgr.gInst().copyText('100001');
  SettingCtrl.gInst().contactService();
  SettingCtrl.gInst().enterForum();
}

export const typeInChat = (text: string) => MainCtrl.gInst().sendTalkChat(text);

export const sendCommand = (text: string) => GmCtrl.gInst().send10110Msg(text);

export const mapSkillOf = (heroId: number) => GlobalCtrl.gInst().res.getHeroHangupSkillId(heroId);

export function viewerEffects() {
  const parts = ViewMgr.gInst().getViewByName('hgModelTest')?.parts;
  return { standing: parts?.originGroup.children.length, flying: parts?.flyingGroup.children.length };
}
