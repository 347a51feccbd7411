import { clock } from '#engine';
import { button, column, cssColor, defineSkin, dialog, label, onPaper, row } from '#ui';
import { openPlace } from '../places';
import { fairylandPort } from '../ports';
import { ViewUiBase } from '../view/ViewUiBase';
import { type AlertData, alertType } from './AlertConst';

const skin = defineSkin(
  'alert/ComNormalAlertUiSkin',
  dialog(
    { name: 'group', width: 600, gap: 24 },
    column(
      { width: '100%', minHeight: 136, align: 'center', justify: 'center' },
      label('descLabel', { style: 'large', width: '100%', align: 'center' }),
    ),
    row(
      'fairylandGroup',
      { gap: 8, align: 'center' },
      label('fairylandLab', '激活秘境特权可获得更多次数', { style: 'note' }),
      label('fairylandLab1', { style: 'good' }),
    ),
    // The tutorial finds the confirm button by the names `uiGroup` and `btnGroup`.
    column('uiGroup', row('btnGroup', { gap: 48 }, button('noBtn'), button('okBtn', '', { tone: 'primary' }))),
  ),
);

/** The common alert: a question with a confirm and a cancel button. */
export class ComNormalAlertUi extends ViewUiBase.of(skin) {
  private itemData: AlertData | undefined;

  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    this.setMaskClickFunc(() => {
      if (!this.itemData?.isEmptyClose) this.onHide();
    });
    this.tap(this.parts.okBtn, this.clickOkBtn);
    this.tap(this.parts.noBtn, this.clickNoBtn);
    this.addVTapLit(this.parts.fairylandLab1, this.goBtnClick);
  }

  /** Sets every part, so that nothing of an earlier alert remains. */
  setData(data: AlertData): void {
    const { titleLabel, descLabel, noBtn, okBtn, closeBtn, fairylandGroup, fairylandLab1 } = this.parts;
    this.itemData = data;
    titleLabel.text = data.title || '提示';
    descLabel.markup = data.str;
    noBtn.label = data.leftName || '取消';
    okBtn.label = data.rightName || '确定';
    okBtn.isFinal = data.isFinal === true;
    // This alert may have replaced another question under the player's finger. So treat it as if it had come up by
    // itself: its button ignores taps for a second.
    if (data.isFinal) this.cameUnaskedAt = clock.now();
    noBtn.visible = !data.isSingle;
    closeBtn.visible = data.showClose === true;
    fairylandGroup.visible = data.type === alertType.fairyland;
    if (!fairylandGroup.visible) return;
    const isActive = fairylandPort.isActive();
    fairylandLab1.markup = isActive ? '（已激活）' : `<font color="${cssColor(onPaper.blue)}"><u>前往激活</u></font>`;
    fairylandLab1.touchable = !isActive;
  }

  private clickOkBtn(): void {
    this.onHide();
    this.itemData?.backFun?.();
  }

  private clickNoBtn(): void {
    const answered = this.itemData;
    answered?.backFun2?.();
    // The callback may have put a new alert into this view, which must stay open.
    if (this.itemData === answered && !this.isDestroyed) this.onHide();
  }

  private goBtnClick(): void {
    openPlace('realmPrivilege');
    this.onHide();
  }
}
