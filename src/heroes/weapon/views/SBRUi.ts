import { ViewUiBase } from '#framework';
import { BASE_ID_GOLD } from '#items/PropsConst';
import { itemConfigs } from '#items/tables';
import type { SlotItem } from '#items/tips/SlotItem';
import { ItemCost } from '#items/widgets/ItemCost';
import { RewardRow } from '#items/widgets/RewardRow';
import { cancelOr, defineSkin, dialog, heading, label, row, text, widget } from '#ui';
import { HeroConst } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { weaponLevels } from '../tables';
import { resolvePrice, weaponLevel } from '../weaponRules';

const skin = defineSkin(
  'hero/SBRUiSk',
  dialog(
    { title: '神兵回收' },
    row({ gap: 8 }, text('回收需要消耗', { style: 'large' }), widget('price', ItemCost, { mode: 'need' })),
    label('descLabel', { style: 'body' }),
    heading('', '返还物品'),
    widget('returns', RewardRow, { slotScale: 1 }),
    cancelOr('回收'),
  ),
);

/** Asks for confirmation before a divine weapon from the bag is broken up. */
export class SBRUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, cancelBtn } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT75', this.ask);
  }

  private ask(item: SlotItem): void {
    const { price, descLabel, returns, okBtn } = this.parts;
    const lev = weaponLevel(item);
    const material = itemConfigs.row(HeroConst.HSBOM_SGC)?.name ?? '';
    price.show({ base_id: BASE_ID_GOLD, num: resolvePrice(lev) });
    descLabel.markup = `回收神兵将会消失，同时<font color='#448822'>100%返还</font>神兵升级所消耗的材料（本体神兵将会转化为兵魂返还，材料统一使用${material}返还）`;
    returns.show(weaponLevels.row(lev)?.back ?? []);
    this.tap(okBtn, () => HeroCtrl.gInst().weapon.send20023(item.id));
  }
}
