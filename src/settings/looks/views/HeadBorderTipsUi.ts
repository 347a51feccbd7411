/*
 * A small popup with the details of one border, which it draws with the same pieces as the border
 * page. It is filled by an event that carries the border's id, and a tap on its content hides it.
 */
import { ViewUiBase } from '#framework';
import { column, defineSkin } from '#ui';
import { SettingCtrl } from '../../SettingCtrl';
import { borderDetails, borderTime } from './BorderPage';

const skin = defineSkin(
  'setting/HeadBorderTipsSkin',
  column('content', { width: 520, center: true, solid: true }, borderDetails()),
);

export class HeadBorderTipsUi extends ViewUiBase.of(skin) {
  override isMainDown = false;

  constructor() {
    super();
    const { parts } = this;
    const ctrl = SettingCtrl.gInst();
    // The shared details include the recharged amount. The popup hides it once here and never
    // fills it.
    parts.moneyTxt.visible = false;
    this.addVTapLit(parts.content, this.onHide);
    this.aDEvtLit(ctrl, 'SET_HEAD_BORDER_TIPS_DATA_EVT', (id) => {
      const border = ctrl.model.getHeadBorderConfigById(id);
      if (!border) return;
      parts.border.show(id);
      parts.nameTxt.text = border.name;
      parts.descTxt.markup = border.desc;
      // A border without a time limit gets this wording whether or not the player holds it.
      parts.timeTxt.text = border.time ? borderTime(border) : '使用期限：永久';
    });
  }
}
