/*
 * Fills a popup about one silk bag from the item that arrives with the event `EVT8`. The item's
 * `base_id` leads to its table row, power, description and the heroes who get something extra from
 * it, while `wayType` decides which of the two buttons appears. Tapping one of them hands over to
 * the backpack's sale or to the choice of another bag.
 */
import { RoleCtrl, ViewUiBase } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { itemConfigs } from '#items/tables';
import { fillHead } from '#items/tips/fillHead';
import type { SlotItem } from '#items/tips/SlotItem';
import { EWayType } from '#items/tips/TipsConst';
import { tipsHead, tipsPanel } from '#items/tips/tipsPanel';
import { button, defineSkin, heading, label, list } from '#ui';
import { HeroConst } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { TipsCtrl } from '../../tips/TipsCtrl';
import { getSilkDescList, silkPower } from '../silkRules';
import { SilkTipsRenderer } from './SilkTipsRenderer';

const skin = defineSkin(
  'tips/SilkTipsSkin',
  tipsPanel(
    tipsHead(label('powerLabel', { style: 'lightAccent' })),
    label('descLabel', { width: 528, style: 'light', lineSpacing: 10 }),
    heading('', '专属武将'),
    list('heroList', SilkTipsRenderer, { width: '100%', gap: 8 }),
    label('noHero', '该锦囊没有专属武将', { style: 'lightNote' }),
    label('levelNote', `主公${HeroConst.HSLIKOPLV_SGC}级后，${HeroConst.HSLIKNS_SGC}星武将可穿戴锦囊`, {
      style: 'lightBad',
    }),
    button('sellBtn', '出售', { tone: 'danger' }),
    button('replaceBtn', '更换', { tone: 'primary' }),
  ),
);

/** The tips of a silk bag. They offer to sell it if it lies in the backpack, and to replace it if a hero wears it. */
export class SilkTips extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    // Depends on the player's level alone, not on the bag, so it is set once here. The note is
    // already hidden when the level equals `HSLIKOPLV_SGC`.
    this.parts.levelNote.visible = RoleCtrl.gInst().level < HeroConst.HSLIKOPLV_SGC;
    this.aDEvtLit(TipsCtrl.gInst(), 'EVT8', this.fill);
  }

  /**
   * `id` and `pos` default to 0, so callers that just want to show a kind of bag can leave them
   * out. Selling uses `id` and replacing uses `pos`.
   */
  private fill({ base_id, id = 0, pos = 0, wayType }: SlotItem): void {
    const { powerLabel, descLabel, heroList, noHero, sellBtn, replaceBtn } = this.parts;
    const config = itemConfigs.row(base_id);
    // Returns before any part is touched, so an unknown `base_id` can't leave the popup half
    // filled.
    if (!config) return;
    const heroes = getSilkDescList(base_id);
    fillHead(this.parts, config);
    powerLabel.text = `战力：${silkPower(config)}`;
    descLabel.markup = config.desc;
    heroList.items = heroes;
    heroList.visible = heroes.length > 0;
    // The opposite of the condition for `heroList`, so the note takes the place of an empty list.
    noHero.visible = heroes.length === 0;
    sellBtn.visible = wayType === EWayType.backpack;
    replaceBtn.visible = wayType === EWayType.hero_equip;
    // Set per item, since the handler captures its `base_id` and `id`. The quantity is fixed at 1.
    this.closingTap(sellBtn, () => BackpackCtrl.gInst().sale.openSellGoodsUi({ base_id, id, quantity: 1 }));
    this.closingTap(replaceBtn, () => HeroCtrl.gInst().choice.openHeroChoiceSilkUi(pos));
  }
}
