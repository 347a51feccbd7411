/*
 * Lays the player's head, zone, name, VIP level and level over a full-screen picture, with a QR
 * code if the controller has one. The constructor reads the role and the share data once and
 * listens to no event, so a change while the card is open does not show until it is opened again.
 */
import { RoleCtrl, ViewUiBase } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { column, defineSkin, group, image, label, panel, roundButton, row, scene, widget } from '#ui';
import { WelfareCtrl } from '../WelfareCtrl';
import { welfarePicture } from './pictures';

const skin = defineSkin(
  'welfare/AdInfoSkin',
  group({ fill: true, solid: true }, scene('', welfarePicture('adsbg2'))),
  panel(
    { tone: 'dark', left: 24, right: 24, bottom: 48, padding: 24 },
    row(
      { width: '100%', gap: 20 },
      widget('head', () => new HeadSlot(true)),
      column(
        { width: '100%', gap: 6, align: 'start' },
        label('zoneLab', { style: 'light' }),
        label('nameLab', { style: 'lightAccent' }),
        label('levelLab', { style: 'light' }),
      ),
      image('qrImg', '', { size: 150 }),
    ),
  ),
  roundButton('closeBtn', 'close', { right: 16, top: 24 }),
);

/** A full-screen card of the player, made for a screenshot. */
export class AdInfoUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { head, zoneLab, nameLab, levelLab, qrImg, closeBtn } = this.parts;
    const role = RoleCtrl.gInst().getRoleInfo();
    // The share data may not be there yet. The address then falls back to an empty string, which
    // also hides the image below.
    const qrUrl = WelfareCtrl.gInst().share?.qrUrl ?? '';
    head.updateData(role);
    zoneLab.text = `区服：${role?.zone_name ?? ''}`;
    nameLab.text = `角色名：${role?.name ?? ''}  V${role?.vip_lev ?? 0}`;
    levelLab.text = `等级：${role?.lev ?? 1}`;
    qrImg.source = qrUrl;
    qrImg.visible = qrUrl !== '';
    this.tap(closeBtn, this.onHide);
  }
}
