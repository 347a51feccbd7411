/*
 * Brings together the settings screens, the survey, the announcements and the developer panel.
 * Views and places lead to the controllers in the usual way, while `wire` handles what other
 * features need: it fills their ports and listens to their models. The setting values that come
 * from fights and heroes are all stored through `SettingCtrl`, under keys from `SettingConst`.
 */
import { RoleCtrl } from '#framework';
import { fightSpeedPort } from '#framework/global/fightSpeedPort';
import { fillPort } from '#framework/ports';
import { rolePort } from '#framework/role/rolePort';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { publisherPort } from '#platform/ports';
import { ScsmCtrl } from '#settings/announcement/ScsmCtrl';
import { ScsmUi } from '#settings/announcement/views/ScsmUi';
import { GmCtrl, gmPort } from '#settings/developer/GmCtrl';
import { GmUi } from '#settings/developer/views/GmUi';
import { HgModelTest } from '#settings/developer/views/HgModelTest';
import { ChangeLookUi } from '#settings/looks/views/ChangeLookUi';
import { HeadBorderTipsUi } from '#settings/looks/views/HeadBorderTipsUi';
import { SettingConst } from '#settings/SettingConst';
import { SettingCtrl } from '#settings/SettingCtrl';
import { CommitBugUi } from '#settings/service/views/CommitBugUi';
import { GiftExchangeUi } from '#settings/service/views/GiftExchangeUi';
import { RoleInformUi } from '#settings/service/views/RoleInformUi';
import { SerSetUi } from '#settings/service/views/SerSetUi';
import { SurveyCtrl } from '#settings/survey/SurveyCtrl';
import { SurveyUi } from '#settings/survey/views/SurveyUi';
import { ChangeNameUi } from '#settings/views/ChangeNameUi';
import { SettingUi } from '#settings/views/SettingUi';
import { SystemSettingUi } from '#settings/views/SystemSettingUi';
import { ChatCtrl } from '#social/chat/ChatCtrl';
import { socialPort } from '#social/socialPort';
import type { Feature } from '../Feature';

/**
 * The id `changNameUi` is spelled this way elsewhere too, for example in the page tests. Renaming
 * it means changing each use.
 */
const views = {
  settingUi: SettingUi,
  systemSettingUi: SystemSettingUi,
  changNameUi: ChangeNameUi,
  changeLookUi: ChangeLookUi,
  headBorderTipsUi: HeadBorderTipsUi,
  serviceSettingUi: SerSetUi,
  giftExchangeUi: GiftExchangeUi,
  commitBugUi: CommitBugUi,
  roleInformUi: RoleInformUi,
  surveyUi: SurveyUi,
  scsmUi: ScsmUi,
  hgModelTest: HgModelTest,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

/**
 * Makes a `refusal` from a check. Undefined means that the place may be opened, and a text is the
 * reason why not. The check runs on each call, so a survey that opens later is no longer refused:
 * `openStatus` false gives the text, true gives undefined.
 */
const closedUnless = (isOpen: () => boolean) => () => (isOpen() ? undefined : '暂未开放');

export default {
  controllers: { SettingCtrl, SurveyCtrl, ScsmCtrl, GmCtrl },
  views,
  hooks: {
    serviceSettingUi: () => SettingCtrl.gInst().eASerSetUi(),
    roleInformUi: () => SettingCtrl.gInst().exeRoleInformUi(),
    surveyUi: () => SurveyCtrl.gInst().send11142(),
    scsmUi: () => ScsmCtrl.gInst().exeScsmUi(),
  },
  places: {
    settings: () => SettingCtrl.gInst().openSettingUi(),
    survey: {
      // Opening does not look at `openStatus` itself. Only `refusal` does.
      open: () => SurveyCtrl.gInst().showSurveyView(),
      refusal: closedUnless(() => SurveyCtrl.gInst().openStatus),
    },
    announcement: {
      // As with the survey, the check for whether the entry is shown sits in `refusal`, not in
      // this call.
      open: () => ScsmCtrl.gInst().clickScsmBtn(),
      refusal: closedUnless(() => ScsmCtrl.gInst().getIsShowScsmEnter()),
    },
    developerPanel: () => GmCtrl.gInst().showUi(),
  },
  wire() {
    // Fetched once; the handlers below that use `settings` share this instance.
    const settings = SettingCtrl.gInst();
    fillPort(fightSpeedPort, {
      // Reading and saving must use the same key, or the chosen fight speed would not be found
      // again.
      savedStep: () => settings.getSysSetValue(SettingConst.SET_RFSCALE),
      saveStep: (step) => settings.setSysSetValue(SettingConst.SET_RFSCALE, step),
    });
    fillPort(rolePort, { closeChangeNameView: () => settings.closeChangeNameView() });
    fillPort(publisherPort, { backScsmData: () => ScsmCtrl.gInst().backScsmData() });
    fillPort(socialPort, { report: (target) => settings.openRoleInformUi(target) });
    // The chat only announces the record. Showing it is left to the settings, so the chat needs no
    // import from here.
    ChatCtrl.gInst().model.on('chatRecord', (record) => settings.showChatRecord(record));
    // One event serves two settings: `isDestiny` picks `SET_BQKSSJ`, otherwise it is `SET_BQKSQH`.
    // The switch is stored as a number, so true becomes 1 and false becomes 0.
    HeroCtrl.gInst().model.on('quickMode', (isDestiny, isOn) =>
      settings.setSysSetValue(isDestiny ? SettingConst.SET_BQKSSJ : SettingConst.SET_BQKSQH, Number(isOn)),
    );
    // The panel is built when `createPanel` is called, not during wiring.
    fillPort(gmPort, { createPanel: () => new GmUi() });
    // Close the rename dialog here, too: the reply that normally closes it may have been lost.
    RoleCtrl.gInst().model.on('update_role_attribute', (field) => {
      // The event names the attribute that changed, and all but the name are ignored. A rename can
      // thus call this twice, once through `rolePort` and once here, so closing must also work
      // when the dialog is already gone.
      if (field === 'name') settings.closeChangeNameView();
    });
  },
} satisfies Feature;
