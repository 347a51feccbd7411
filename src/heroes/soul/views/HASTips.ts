/*
 * Previews a soul item by looping its effect on the stage and filling the inherited window.
 */
import { discardChildren, gLang } from '#framework';
import type { TippedItem } from '#items/bag/BackpackConst';
import { itemConfigs } from '#items/tables';
import { EWayType } from '#items/tips/TipsConst';
import { playEffect } from '#render/playEffect';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { ShowCase } from '../../skin/views/ShowCase';

/** The preview of a soul item. If the item lies in the bag, the button uses it. */
export class HASTips extends ShowCase {
  constructor() {
    super();
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT95', this.fill);
  }

  private fill(item: TippedItem): void {
    const config = itemConfigs.row(item.base_id);
    if (!config) return;
    // Each filling adds a new looping effect, so the old one must go first or both would play.
    discardChildren(this.parts.stage);
    playEffect(this.parts.stage, config.extra, { y: -170, scale: 1.4, loop: true });
    // Goes through `sASAlert`, which asks before an item is spent on a soul that is already
    // permanent.
    if (item.wayType === EWayType.backpack)
      this.present(config, gLang(10414), () => HeroCtrl.gInst().soul.sASAlert(item));
    else this.present(config, gLang(10418));
  }
}
