/*
 * Fills the settings window from the role data and turns taps into requests or other windows. The
 * constructor attaches the taps and events, and `onShow` fills the parts. After that, role events
 * redraw the card and another event updates the red dot. Choosing a place only sends request
 * 12076; the panels close when the controller sends `SCMD_12076`, and the new place names are
 * drawn when the role attributes change.
 */
import { RoleCtrl, ViewUiBase } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { lookOf, titleIcon } from '#looks/catalogues';
import { lookType } from '#looks/lookIds';
import { LookTab } from '../looks/lookRules';
import { SettingCtrl } from '../SettingCtrl';
import { settingPort } from '../settingPort';
import { skin } from './SettingUi.skin';

const UNSET = '未设置';

/** The settings window, with the player's own card and a button for every service window. */
export class SettingUi extends ViewUiBase.of(skin) {
  private readonly ctrl = SettingCtrl.gInst();
  private readonly roles = RoleCtrl.gInst();
  /** The province whose cities are offered while the player has no home city. */
  private selectProviceId = 0;

  constructor() {
    super();
    const { ctrl, roles, parts } = this;
    this.popup({ tween: parts.window, close: parts.closeBtn });
    // The head and the button for it share this handler, which names no tab, unlike the buttons
    // for figure and title.
    parts.head.onTap = () => ctrl.showChangeLookView();
    this.tap(parts.changeHeadBtn, parts.head.onTap);
    this.tap(parts.changeFigureBtn, () => ctrl.showChangeLookView(LookTab.figure));
    this.tap(parts.changeTitleBtn, () => ctrl.showChangeLookView(LookTab.title));
    this.tap(parts.changeNameBtn, () => ctrl.showView('changNameUi'));
    this.tap(parts.systemBtn, () => ctrl.showView('systemSettingUi', ['setting.json']));
    this.tap(parts.serviceBtn, () => ctrl.openSerSetUi());
    this.addVTapLit(parts.provinceBtn, this.toggleProvinces);
    this.addVTapLit(parts.cityBtn, this.toggleCities);
    // The rows of both lists carry a `cid`, so choosing a province goes through the same request
    // as choosing a city.
    for (const list of [parts.provinces, parts.cities]) list.on('itemTap', ({ cid }) => ctrl.send12076(cid));
    this.aDEvtLit(ctrl, 'SCMD_12076', () => {
      parts.provinceGroup.visible = false;
      parts.cityGroup.visible = false;
    });
    this.aDEvtLit(ctrl, 'SET_SYS_TITLE_RED', this.showRed);
    // These are the attributes that the card prints as text. Changes to other attributes don't
    // redraw it.
    this.aDEvtLit(roles, 'update_role_attribute', (field) => {
      if (['name', 'lev', 'guild_name', 'attr_role_province', 'attr_role_city'].includes(field)) this.showRole();
    });
    this.aDEvtLit(roles, 'UPDATE_ROLE_LOOK', this.showRole);
  }

  override onShow(): void {
    super.onShow();
    // The line-up and the rank text have no listener in this class, so they are set only here.
    this.parts.lineUp.show(HeroCtrl.gInst().reds.mainSzHeroList);
    this.parts.danTxt.text = settingPort.myDanStr();
    this.showRole();
    this.showRed();
  }

  private showRole(): void {
    const { parts } = this;
    const role = this.roles.getRoleInfo();
    if (!role) return;
    parts.head.updateData({ id: role.rid, level: role.lev, looks: role.looks });
    parts.figure.show({ looks: role.looks });
    parts.nameTxt.text = role.name;
    parts.levTxt.text = String(role.lev);
    parts.guildTxt.text = role.guild_name || '无';
    parts.provinceTxt.text = role.attr_role_province || UNSET;
    parts.cityTxt.text = role.attr_role_city || UNSET;
    const title = titleIcon(lookOf(role.looks, lookType.title));
    this.loadVIcon(title, parts.titleImg);
    if (!title) parts.titleImg.source = 'sz_bg_zanwu';
  }

  private showRed(): void {
    this.parts.headRed.visible = this.ctrl.model.getSettingRedStatus();
  }

  /**
   * The rows are rebuilt at every tap, even one that hides the panel, so the tick follows the
   * current home province.
   */
  private toggleProvinces(): void {
    const { provinceGroup, provinces } = this.parts;
    const home = this.roles.getRoleInfo()?.attr_role_province;
    const rows = this.ctrl.model.getProviceList();
    provinceGroup.visible = !provinceGroup.visible;
    this.selectProviceId = rows[0]?.pid ?? 0;
    provinces.items = rows.map(({ cid, province }) => ({ cid, name: province, isHome: province === home }));
  }

  private toggleCities(): void {
    const { cityGroup, cities, cityHint } = this.parts;
    const { model } = this.ctrl;
    const home = this.roles.getRoleInfo()?.attr_role_city ?? '';
    // The province of the home city wins. The fallback is the first province of the list, or 0
    // until the province button has been tapped. If the result has no cities, the hint is shown.
    const rows = model.getArenaListById(model.getCityConfigByName(home)?.pid ?? this.selectProviceId);
    cityGroup.visible = !cityGroup.visible;
    cityHint.visible = rows.length === 0;
    cities.items = rows.map(({ cid, city }) => ({ cid, name: city, isHome: city === home }));
  }
}
