import { ViewUiBase } from '#framework';
import { itemConfigs } from '#items/tables';
import type { SlotItem } from '#items/tips/SlotItem';
import { ItemCost } from '#items/widgets/ItemCost';
import { cancelOr, checkBox, defineSkin, dialog, label, widget } from '#ui';
import { HeroConst } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';

const skin = defineSkin(
  'hero/SBCAUiSk',
  dialog(
    { title: '提示', width: 600, close: false },
    label('descLabel', { style: 'large' }),
    widget('material', ItemCost),
    checkBox('notTipsBox', '本次登录不再提示'),
    cancelOr('确定'),
  ),
);

/**
 * Asks for confirmation before the common material replaces missing copies of a divine weapon. Closes once the weapon
 * has been strengthened.
 */
export class SBCAUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.cancelBtn });
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT74', this.ask);
  }

  private ask(worn: SlotItem, needNum: number): void {
    const { descLabel, material, notTipsBox, okBtn } = this.parts;
    const { weapon } = HeroCtrl.gInst();
    const [name, standIn] = [worn.base_id, HeroConst.HSBOM_SGC].map((id) => itemConfigs.row(id)?.name ?? '');
    descLabel.markup = `${name}不足，需要消耗<font color='#448822'>${needNum}个${standIn}</font>是否继续强化？`;
    material.show({ base_id: HeroConst.HSBOM_SGC, num: needNum });
    this.tap(okBtn, () => {
      weapon.send20022(worn);
      weapon.notTips = notTipsBox.selected;
    });
  }
}
