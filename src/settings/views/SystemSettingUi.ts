/*
 * Offers switches for music and sound, and buttons to quit the game or change the account. Each
 * tap goes to the controller, and the boxes are set again from the stored values when it sends an
 * update event.
 */
import { ViewUiBase } from '#framework';
import { button, card, checkBox, defineSkin, dialog, picture, row, text } from '#ui';
import { SettingConst } from '../SettingConst';
import { SettingCtrl } from '../SettingCtrl';

const toggle = <Name extends string>(name: Name, icon: string, caption: string) =>
  card(picture(icon, { size: 64 }), text(caption, { style: 'large', width: '100%' }), checkBox(name, '开启'));

const skin = defineSkin(
  'setting/SystemSettingSkin',
  dialog(
    { title: '系统设置' },
    toggle('musicBox', 'sz_icon_music', '音乐'),
    toggle('soundBox', 'sz_icon_sound', '音效'),
    row({ gap: 40 }, button('quitBtn', '退出游戏', { tone: 'danger' }), button('switchBtn', '切换账号')),
  ),
);

export class SystemSettingUi extends ViewUiBase.of(skin) {
  private readonly ctrl = SettingCtrl.gInst();

  constructor() {
    super();
    const { ctrl, parts } = this;
    this.popup({ tween: parts.window, close: parts.closeBtn });
    this.tap(parts.quitBtn, () => ctrl.exitGame());
    this.tap(parts.switchBtn, () => ctrl.switchGame());
    parts.musicBox.on('change', (isOn) => ctrl.changeMusic(isOn));
    parts.soundBox.on('change', (isOn) => ctrl.changeSound(isOn));
    this.aDEvtLit(ctrl, 'UPDATE_SETTING_MUSIC', this.showSwitches);
    this.aDEvtLit(ctrl, 'UPDATE_SETTING_SOUND', this.showSwitches);
    // Sets the boxes at creation, because the two events only report later changes.
    this.showSwitches();
  }

  private showSwitches(): void {
    // A stored 0 or a missing value shows as off.
    this.parts.musicBox.selected = Boolean(this.ctrl.getSysSetValue(SettingConst.SET_MUSIC));
    this.parts.soundBox.selected = Boolean(this.ctrl.getSysSetValue(SettingConst.SET_SOUND));
  }
}
