import { convertNumber, RoleCtrl, Widget } from '#framework';
import { costLine, defineSkin } from '#ui';
import { BackpackCtrl } from '../bag/BackpackCtrl';
import { itemIconPath } from '../catalogue';
import { PropsCtrl } from '../PropsCtrl';
import { type Amount, itemConfigs } from '../tables';

const skin = defineSkin('compentex/ItemCost', costLine('line'));

/** A cost in money or items as "owned/need". It follows the bag and the balances, and turns red while short. */
export class ItemCost extends Widget.of(skin) {
  /** "need" is the price alone, still red while short; "owned" is the balance alone. */
  mode: 'both' | 'need' | 'owned' = 'both';
  private cost: Amount | undefined;

  constructor() {
    super();
    this.aDEvtLit(BackpackCtrl.gInst(), 'change', this.refresh);
    this.aDEvtLit(RoleCtrl.gInst(), 'update_role_attribute', this.refresh);
    this.aDEvtLit(RoleCtrl.gInst(), 'update_role_data', this.refresh);
  }

  /** Without a cost it is hidden. */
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
