/*
 * Connects the forge, the three material places and the grid of silk bags to the controller. Taps
 * go to the controller, and the display changes when its events come back: `SCBSSK_EVT` for the
 * product and price, `E7` for the materials, `E8` for a finished composition. The page stores no
 * choice of its own beyond the product that the forge shows.
 */
import { ViewUiBase } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import type { BagItem } from '#items/bag/BackpackConst';
import type { Amount } from '#items/tables';
import { button, defineSkin, heading, panel, row, scrollList, widget } from '#ui';
import { COLUMN_MAX_COUNT } from '../CombConst';
import { CombCtrl } from '../CombCtrl';
import { CbSilkISlot } from './CbSilkISlot';
import { Forge } from './Forge';

/**
 * The height of the list, which shows two rows of silk bags. On a taller screen, the forge above the list gets the
 * additional height.
 */
const PRODUCTS_HEIGHT = 288;

const skin = defineSkin(
  'comb/CbSilkUiSk',
  { layout: 'column', gap: 10, align: 'center' },
  widget('forge', Forge, { height: '100%' }),
  row({ height: 76, gap: 40 }, button('tjBtn', '锦囊图鉴'), button('hechengBtn', '合成', { tone: 'primary' })),
  heading('', '选择要合成的锦囊'),
  panel(
    { tone: 'well', width: '100%', height: PRODUCTS_HEIGHT, padding: 6 },
    scrollList('targets', CbSilkISlot, {
      width: '100%',
      height: '100%',
      padding: [10, 0],
      columns: COLUMN_MAX_COUNT,
      gap: 28,
      lineGap: 8,
      justify: 'center',
    }),
  ),
);

/** The smithy's page for silk bags. The player chooses which one to make, and which three to use as materials. */
export class CbSilkUi extends ViewUiBase.of(skin) {
  private readonly ctrl = CombCtrl.gInst();

  constructor() {
    super();
    const { ctrl } = this;
    const { forge, tjBtn, hechengBtn, targets } = this.parts;
    // Each place opens the same selection dialog, whichever one is tapped. The slot's own click
    // handling is turned off so that it does not compete with this tap.
    for (const place of this.places) {
      place.isUseClick = false;
      this.addVTapLit(place, () => ctrl.opCbChoiceUi());
    }
    this.tap(tjBtn, () => HeroCtrl.gInst().silk.openHeroSilkBookSystemUi());
    // Goes through `whenIdle`, so a tap during the animation gives a tip instead of a second
    // request.
    this.tap(hechengBtn, () => forge.whenIdle(() => ctrl.sd17054()));
    targets.on('itemTap', ({ base_id }) => ctrl.clickTargetItem(base_id), this);
    this.aDEvtLit(ctrl, 'SCBSSK_EVT', this.showTarget);
    this.aDEvtLit(ctrl, 'E7', this.showMaterials);
    // Empties the places before the animation starts, because the bags shown there have been used
    // up.
    this.aDEvtLit(ctrl, 'E8', () => {
      this.showMaterials([]);
      forge.play();
    });
    this.showMaterials([]);
  }

  /**
   * Selects the product again so that its data is requested anew. The forge's `target` is 0 until
   * a product has been shown, in which case the first silk bag is taken; with an empty list
   * nothing is selected.
   */
  override onShow(): void {
    const target = this.parts.forge.target || this.ctrl.gCombSiData()[0];
    if (target) this.ctrl.clickTargetItem(target);
  }

  override onHide(): void {}

  private get places() {
    const { left, middle, right } = this.parts.forge.parts;
    return [left, middle, right];
  }

  private showTarget(target: number, cost: Amount | undefined): void {
    const { forge, targets } = this.parts;
    forge.showTarget(target);
    forge.showPrice(cost);
    targets.items = this.ctrl.gCombSiData().map((base_id) => ({ base_id, isTicked: base_id === target }));
  }

  /**
   * Fills the places from the left. With two materials, the third place gets `undefined` and shows
   * the add sign. Visibility is set as well, because the forge's skin starts with the middle place
   * hidden.
   */
  private showMaterials(materials: readonly BagItem[]): void {
    for (const [index, place] of this.places.entries()) {
      place.updateData(materials[index]);
      place.setFlag('imgAdd', !materials[index]);
      place.visible = true;
    }
  }
}
