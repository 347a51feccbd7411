/*
 * Connects the choice window to the controller: `EVT4` brings the candidates for a slot, `EVT5` a
 * changed selection. Taps change only the selection in progress, which the confirm button saves
 * for the node.
 */
import type { MaterialNode } from '../../growth/materials';
import { MaterialChoiceView } from '../../growth/views/MaterialChoiceView';
import type { HeroData } from '../../roster/HeroData';
import { IHFuTIndex } from '../HeroFuseConst';
import { HeroFuseCtrl } from '../HeroFuseCtrl';
import { HFuChIRdr } from './HFuChIRdr';

/** Lets the player choose the heroes for one material slot of a fusion, or for a conversion. */
export class HFuChUi extends MaterialChoiceView<HeroData> {
  private readonly ctrl = HeroFuseCtrl.gInst();

  constructor() {
    super(HFuChIRdr);
    this.parts.clearBtn.visible = false;
    this.aDEvtLit(this.ctrl, 'EVT4', this.chooseFor);
    this.aDEvtLit(this.ctrl, 'EVT5', this.showChoice);
  }

  private chooseFor(candidates: HeroData[], node: MaterialNode): void {
    const { autoBtn, okBtn } = this.parts;
    this.offer(candidates, node);
    // A conversion offers no automatic choice; there the kind of the material decides what the
    // hero becomes.
    autoBtn.visible = node.listIndex !== IHFuTIndex.tran;
    this.tap(autoBtn, () => this.ctrl.autoChoice(node));
    this.closingTap(okBtn, () => this.ctrl.saSUpData(node));
    this.showChoice();
  }

  private showChoice(): void {
    this.showCount(this.ctrl.choice?.working.length ?? 0);
    // The cards read their marks from the controller, so they have to be drawn again.
    this.parts.list.collection.refresh();
  }
}
