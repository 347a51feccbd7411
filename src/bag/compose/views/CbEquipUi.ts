import { RoleCtrl } from '#framework';
import { HeroConst } from '#heroes/roster/HeroConst';
import { cbType, combBarIndex } from '../CombConst';
import { RecipePage } from './RecipePage';

const SLOT_TABS = ['bb_art_5wq', 'bb_art_6yf', 'bb_art_7mz', 'bb_art_8xz'];

/**
 * The smithy's page for equipment, with a tab for each slot. At a high level, there is a tab for divine equipment, too.
 */
export class CbEquipUi extends RecipePage {
  constructor() {
    const hasDivine = RoleCtrl.gInst().level >= HeroConst.GODEQ_SGC;
    super(cbType.equip, hasDivine ? [...SLOT_TABS, 'bb_art_jinzhuang'] : SLOT_TABS);
    this.tap(this.parts.autoBtn, () => this.ctrl.sd17052(this.tab));
  }

  protected override selectTab(tab: number): void {
    super.selectTab(tab);
    this.parts.autoBtn.visible = tab !== combBarIndex.godEquip;
  }
}
