/*
 * Shows two sets of rolled attributes of one jade side by side. onShow tells `growth` which page
 * is open, and the jade arrives with EVT133, from which `show` redraws both lists, the price and
 * the button. The buttons only call `growth`. EVT139 and EVT140 then run a light over the offered
 * and the current attributes.
 */
import { gLang, IEquipAttrType, ViewUiBase } from '#framework';
import { notePrice } from '#framework/util/newPrice';
import { ItemCost } from '#items/widgets/ItemCost';
import { button, type Child, column, defineSkin, label, list, panel, roundButton, row, text, widget } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { JadePage } from '../JadeGrowth';
import { type Jade, refineLevelOf, reforgeCostOf, rolledAttrs, rollsOf } from '../jadeRules';
import { attrLineOf, JadeAttrRow, sweepRows } from './JadeAttrRow';
import { JadeStand, jadeStage } from './JadeStand';

/**
 * Gives both panels the same size and heading style. The type parameter keeps the exact types of
 * the children that are passed in.
 */
const side = <C extends Child[]>(title: string, ...children: C) =>
  panel({ width: '100%', height: 312 }, text(title, { style: 'heading' }), ...children);

const skin = defineSkin(
  'hero/HYsXlUiSk',
  { layout: 'column', gap: 8, align: 'center' },
  jadeStage(widget('stand', JadeStand, { center: true }), roundButton('helpBtn', 'help', { right: 8, top: 8 })),
  row(
    { width: '100%', gap: 8 },
    side('当前属性', list('attrList', JadeAttrRow, { width: '100%', gap: 4 })),
    side(
      '洗炼结果',
      list('offerList', JadeAttrRow, { width: '100%', gap: 4 }),
      label('noOffer', '尚未洗炼', { style: 'note', center: true }),
    ),
  ),
  label('ruleLabel', { style: 'note' }),
  row(
    { gap: 48, align: 'end' },
    button('replaceBtn', '替换'),
    column({ gap: 2 }, widget('cost', ItemCost), button('reforgeBtn', '', { tone: 'primary' })),
  ),
);

/**
 * The page of the jade's cultivation window on which a jade is reforged. It shows the jade's additional attributes,
 * next to those that the last reforge offers instead.
 */
export class HYsXlUi extends ViewUiBase.of(skin) {
  private readonly growth = HeroCtrl.gInst().jadeGrowth;

  constructor() {
    super();
    const { growth, parts } = this;
    parts.ruleLabel.text = gLang(11004);
    this.tap(parts.helpBtn, () => growth.showSjTip());
    this.tap(parts.replaceBtn, () => growth.cliXlChangeBtn());
    this.tap(parts.reforgeBtn, () => growth.cliXlBtn());
    this.aDEvtLit(growth, 'EVT133', this.show);
    // Wait for the next tick, because the page lists the new attributes only after this event.
    this.aDEvtLit(growth, 'EVT139', () => this.after(0, () => sweepRows(parts.offerList)));
    // This sweep runs at once, over the rows that `attrList` holds when the event arrives.
    this.aDEvtLit(growth, 'EVT140', () => sweepRows(parts.attrList));
  }

  override onShow(): void {
    this.growth.setYsDt(JadePage.reforge);
  }

  private show(jade: Jade): void {
    const { stand, attrList, offerList, noOffer, cost, reforgeBtn } = this.parts;
    // The two sets differ only in the attribute type from which rollsOf starts reading. Both use
    // the jade's one refine level, so their values can be compared directly.
    const linesOf = (first: number) =>
      rolledAttrs(rollsOf(jade, first), refineLevelOf(jade)).map((attr) => attrLineOf(attr));
    const price = reforgeCostOf(jade);
    stand.show(jade);
    attrList.items = linesOf(IEquipAttrType.ysAttr1);
    offerList.items = linesOf(IEquipAttrType.ysAttr1_t);
    noOffer.visible = offerList.items.length === 0;
    cost.show(price);
    // Passes the real price, unlike the ascending page, so a price that rose makes the button
    // ignore taps for a moment. A jade without a reforge cost counts as 0.
    notePrice(reforgeBtn, price?.num ?? 0);
    // A price of 5 gives the label 5洗炼. Without a price only the word remains.
    reforgeBtn.label = `${price?.num ?? ''}洗炼`;
  }
}
