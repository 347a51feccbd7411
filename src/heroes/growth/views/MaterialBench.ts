/*
 * Shows what a star-up or a wake costs: up to three material slots, one required item and the
 * button that starts it. show stores the cost and sets up the taps, and then leaves all numbers
 * and red dots to refresh. refresh reads the current choice and stock, so it can run again on
 * EVT52 or when the page asks for it. Before the first show it does nothing.
 */
import { Widget } from '#framework';
import { itemIconPath } from '#items/catalogue';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { PropsCtrl } from '#items/PropsCtrl';
import { button, defineSkin, group, image, label, redDot, repeat, row, widget } from '#ui';
import { HeroFuseCtrl } from '../../fusion/HeroFuseCtrl';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { HeroStarUpItemSlot } from '../../widgets/HeroStarUpItemSlot';
import type { StarUpCost } from '../materials';

const skin = defineSkin(
  'hero/MaterialBenchSkin',
  { layout: 'column', gap: 2 },
  row(
    { gap: 32 },
    repeat('slot', 3, (name) => widget(name, HeroStarUpItemSlot, { scale: 0.8 })),
  ),
  row(
    { gap: 32 },
    row(
      'costGroup',
      { minWidth: 200, height: 64, gap: 4, justify: 'center', solid: true },
      image('costIcon', { size: 44 }),
      label('costLabel', { style: 'strong' }),
    ),
    group(button('goBtn', '', { tone: 'primary', minWidth: 232 }), redDot('redImg')),
  ),
);

/** The material, the price and the button of a star-up or a wake. */
export class MaterialBench extends Widget.of(skin) {
  private readonly materials = HeroCtrl.gInst().materials;
  private cost: StarUpCost | undefined;

  constructor() {
    super();
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT52', this.refresh);
  }

  show(cost: StarUpCost, caption: string, go: () => unknown): void {
    const { slot, goBtn, costIcon, costGroup } = this.parts;
    // Only the first required item is drawn. If no item is found, the icon is hidden and a tap on
    // the price leads to hero fusion instead.
    const item = PropsCtrl.gInst().getItemDataConfigByBaseId(cost.items[0]?.base_id ?? 0);
    this.cost = cost;
    for (const [index, each] of slot.entries()) {
      const node = cost.nodes[index];
      each.visible = node !== undefined;
      if (node) each.updateData(node, () => this.materials.opHCUiFun(node));
    }
    costIcon.visible = item !== undefined;
    this.loadVIcon(item && itemIconPath(item), costIcon);
    this.tap(costGroup, () => {
      if (item) GetWayCtrl.gInst().showGetWayUi(item.base_id);
      else HeroFuseCtrl.gInst().openHFuUi();
    });
    goBtn.label = caption;
    this.tap(goBtn, go);
    // Needs the cost stored above, and fills in the slots that were just made visible.
    this.refresh();
  }

  /** Redraws the red dots, how much material is chosen, and how many of the required items the player has. */
  refresh(): void {
    const { cost, materials } = this;
    if (!cost) return;
    const { slot, costLabel, redImg } = this.parts;
    // Has to come before savedCount, so that the counts below leave out the material dropped here.
    materials.dropUnfit(cost.nodes);
    const inStock = cost.nodes.map((node) => materials.checkStarUpItemRedByNode(node));
    for (const [index, node] of cost.nodes.entries()) {
      const chosen = materials.savedCount(node);
      slot[index]?.setNum(chosen, node.num);
      // Red means the slot is short and can be filled: 2 of 4 chosen with stock at hand is red, 4
      // of 4 isn't.
      slot[index]?.setRed(chosen < node.num && inStock[index] === true);
    }
    // Goes by stock and not by what is already chosen. A cost without nodes passes the first test,
    // so the items alone decide.
    redImg.visible = inStock.every(Boolean) && materials.hasItems(cost);
    const [item] = cost.items;
    // Without an item this looks up id 0, but the number is then not used.
    const held = PropsCtrl.gInst().findGoodsNum(item?.base_id ?? 0);
    // Holding exactly the quantity isn't marked red: 10/10 keeps the normal colour.
    costLabel.markup = item
      ? `<font color=${held < item.quantity ? '#ff0000' : '#703622'}>${held}</font>/${item.quantity}`
      : '<font color=#2f7516><u>前往铜雀台</u></font>';
  }
}
