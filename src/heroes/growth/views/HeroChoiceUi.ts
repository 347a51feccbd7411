/*
 * Fills the material popup for one slot. EVT28 brings the candidates with their node and ties the
 * three buttons to that node, while EVT72 only updates the count from the working choice in the
 * shared materials model.
 */
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { Candidate } from '../HeroMaterials';
import type { MaterialNode } from '../materials';
import { HCItemRen } from './HCItemRen';
import { MaterialChoiceView } from './MaterialChoiceView';

/** Lets the player choose the heroes and cards for one material slot of a star-up or a wake. */
export class HeroChoiceUi extends MaterialChoiceView<Candidate> {
  private readonly materials = HeroCtrl.gInst().materials;

  constructor() {
    super(HCItemRen);
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT72', () => this.showCount(this.materials.working.length));
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT28', this.chooseFor);
  }

  private chooseFor(candidates: Candidate[], node: MaterialNode): void {
    const { materials, parts } = this;
    // Comes before showCount below, because it stores the number needed: 2 chosen for a node that
    // needs 4 reads 2/4.
    this.offer(candidates, node);
    this.tap(parts.autoBtn, () => materials.autoChoice(node));
    this.closingTap(parts.okBtn, () => materials.saveStarUpDataByType(node.listIndex));
    this.closingTap(parts.clearBtn, () => materials.clearSaveStarUpChoiceData(node.listIndex));
    this.showCount(materials.working.length);
  }
}
