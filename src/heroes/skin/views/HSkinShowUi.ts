/*
 * Previews a skin item on a double-sized hero figure. An event from the hero controller brings the
 * item, whose base id finds both the texts and the skin to show, and `present` then fills the
 * window that it inherits.
 */
import { assign } from '#engine/assign';
import type { TippedItem } from '#items/bag/BackpackConst';
import { itemConfigs } from '#items/tables';
import { EWayType } from '#items/tips/TipsConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { HeroFigure } from '../../widgets/HeroFigure';
import { gskCfg } from '../tables';
import { ShowCase } from './ShowCase';

/** The preview of a skin item. If the item lies in the bag, the button uses it. */
export class HSkinShowUi extends ShowCase {
  private readonly figure = this.parts.stage.addChild(assign(new HeroFigure(), { scaleX: 2, scaleY: 2 }));

  constructor() {
    super();
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT5', this.fill);
  }

  private fill(item: TippedItem): void {
    const config = itemConfigs.row(item.base_id);
    const row = gskCfg(item.base_id);
    if (!config) return;
    if (row) this.figure.show({ base_id: row.hero_id, skin_id: row.skin_id });
    // Only an item from the bag gets a callback. Elsewhere the button merely closes the window.
    if (item.wayType === EWayType.backpack)
      this.present(config, '使 用', () => HeroCtrl.gInst().skin.clickUseBtn(item));
    else this.present(config, '确 认');
  }
}
