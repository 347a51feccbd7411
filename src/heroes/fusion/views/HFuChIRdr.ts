/*
 * Draws one hero card in the choice window and passes a tap on it to the controller. It keeps no
 * selection itself, so the list must be refreshed after each change.
 */
import { VRdBase } from '#framework';
import type { HeroData } from '../../roster/HeroData';
import { gLock } from '../../roster/rosterRules';
import { cardRowSkin } from '../../widgets/heroGrid';
import { IHFuTIndex } from '../HeroFuseConst';
import { HeroFuseCtrl } from '../HeroFuseCtrl';

/** A hero that can be chosen for a fusion or a conversion. */
export class HFuChIRdr extends VRdBase.of(cardRowSkin)<HeroData> {
  private readonly ctrl = HeroFuseCtrl.gInst();

  protected override dataChanged(hero: HeroData): void {
    const { card } = this.parts;
    card.onTap = () => this.ctrl.choHItem(hero);
    card.updateData(hero);
    // A hero in use may be raised but not used up, so the lock is left out only for the main slot.
    card.setLockStatus(this.ctrl.cChUiNdata?.listIndex !== IHFuTIndex.main && gLock(hero));
    card.setSelect(this.ctrl.choice?.isWorking(hero) ?? false);
  }
}
