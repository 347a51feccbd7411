/*
 * Draws one selectable entry of the material list. A tap only passes the id to the shared
 * `materials`; the tick is read back from there, when the entry changes or on the event.
 */
import { VRdBase } from '#framework';
import { isSecondTap } from '#framework/util/doubleTap';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { gLock } from '../../roster/rosterRules';
import type { CardRecord } from '../../widgets/cardRecord';
import { cardRowSkin } from '../../widgets/heroGrid';
import type { Candidate } from '../HeroMaterials';

/** A hero or a card that can be chosen as material. */
export class HCItemRen extends VRdBase.of(cardRowSkin)<Candidate> {
  private readonly materials = HeroCtrl.gInst().materials;

  constructor() {
    super();
    // The `||` stops here on a second tap, so a double tap doesn't choose the same entry twice.
    this.parts.card.onTap = () => isSecondTap(this.data) || this.materials.choiceHeroItem(this.data.id);
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT72', this.showTick);
  }

  protected override dataChanged(entry: CardRecord): void {
    this.parts.card.updateData(entry);
    this.parts.card.setLockStatus(gLock(entry));
    this.showTick();
  }

  private showTick(): void {
    const { card } = this.parts;
    card.setSelect(this.materials.working.includes(card.hero?.id ?? 0));
  }
}
