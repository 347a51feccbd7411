import { convertNumber, RoleCtrl, Widget } from '#framework';
import { costLine, defineSkin } from '#ui';
import { BackpackCtrl } from '../bag/BackpackCtrl';
import { itemIconPath } from '../catalogue';
import { PropsCtrl } from '../PropsCtrl';
import { type Amount, itemConfigs } from '../tables';

const skin = defineSkin('compentex/ItemCost', costLine('line'));

/**
 * Shows a cost in money or items as "owned/need". It updates when the bag or the balances change, and is red while the
 * player has too little.
 */
export class ItemCost extends Widget.of(skin) {
  /** "need" shows only the price, also red while the player has too little. "owned" shows only the balance. */
  mode: 'both' | 'need' | 'owned' = 'both';
  private cost: Amount | undefined;

  constructor() {
    super();
    this.aDEvtLit(BackpackCtrl.gInst(), 'change', this.refresh);
    this.aDEvtLit(RoleCtrl.gInst(), 'update_role_attribute', this.refresh);
    this.aDEvtLit(RoleCtrl.gInst(), 'update_role_data', this.refresh);
  }

  /** Shows a cost; without one, the widget hides. */
  show(cost: Amount | undefined): void {
    const config = cost && itemConfigs.row(cost.base_id);
    if (cost?.base_id !== this.cost?.base_id)
      this.loadVIcon(config && itemIconPath(config), this.parts.line.parts.icon);
    this.cost = cost;
    this.visible = cost !== undefined;
    this.refresh();
  }

  private refresh(): void {
    if (!this.cost) return;
    const { base_id, num } = this.cost;
    const { line } = this.parts;
    const owned = PropsCtrl.gInst().getOwned(base_id);
    const amounts = { both: { need: num, owned }, need: { need: num }, owned: { need: owned } };
    line.show(amounts[this.mode], (amount) => convertNumber(amount, 1, base_id));
    if (this.mode === 'need' && owned < num) line.currentState = 'short';
  }
}
