import { gLang, ViewUiBase } from '#framework';
import { notePrice } from '#framework/util/newPrice';
import { PropsCtrl } from '#items/PropsCtrl';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import { button, column, defineSkin, heading, image, label, list, panel, roundButton, row, widget } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { JadePage } from '../JadeGrowth';
import { ascentOf, type Jade, MAX_ROLLS, refineLevelOf, rolledAttrs, rollsOf } from '../jadeRules';
import { attrLineOf, JadeAttrRow, sweepRows } from './JadeAttrRow';
import { JadeStand, jadeStage } from './JadeStand';

const skin = defineSkin(
  'hero/HYsSjUiSk',
  { layout: 'column', gap: 8, align: 'center' },
  jadeStage(
    row(
      { center: true, gap: 40 },
      widget('stand', JadeStand),
      image('arrow', 'ui_arrow', { size: 56 }),
      widget('nextStand', JadeStand),
    ),
    roundButton('helpBtn', 'help', { right: 8, top: 8 }),
  ),
  heading('', '附加属性'),
  panel({ width: '100%', height: 258 }, list('attrList', JadeAttrRow, { width: 480, gap: 4 })),
  label('ruleLabel', { style: 'note' }),
  row(
    'costGroup',
    { gap: 16, height: 112 },
    widget('costItem', () => new ItemSlot(true)),
    column({ width: 160, gap: 8, align: 'start' }, label('costName'), label('costCount', { style: 'strong' })),
    button('ascendBtn', '升阶', { tone: 'primary' }),
  ),
  row('topNote', { height: 112 }, label('', '该玉石已升至最高阶', { style: 'heading' })),
);

/** The page of the jade's cultivation window on which a jade ascends to its next rank. */
export class HYsSjUi extends ViewUiBase.of(skin) {
  private readonly growth = HeroCtrl.gInst().jadeGrowth;

  constructor() {
    super();
    const { growth, parts } = this;
    parts.ruleLabel.text = gLang(11003);
    this.tap(parts.helpBtn, () => growth.showSjTip());
    this.tap(parts.ascendBtn, () => growth.cliSjBtn());
    this.aDEvtLit(growth, 'EVT131', this.show);
    this.aDEvtLit(growth, 'EVT137', () => {
      parts.stand.celebrate();
      // Light up only the last row. It is still a placeholder, but the page is about to be redrawn, and then that row
      // shows the new attribute.
      sweepRows(parts.attrList, parts.attrList.items.length - 1);
    });
  }

  override onShow(): void {
    this.growth.setYsDt(JadePage.ascend);
  }

  private show(jade: Jade): void {
    const { stand, arrow, nextStand, attrList, costGroup, costItem, costName, costCount, topNote } = this.parts;
    const lines = rolledAttrs(rollsOf(jade), refineLevelOf(jade)).map((attr) => attrLineOf(attr));
    const ascent = ascentOf(jade);
    stand.show(jade);
    attrList.items = lines.length < MAX_ROLLS ? [...lines, ['？？？', '？？%']] : lines;
    arrow.visible = nextStand.visible = costGroup.visible = ascent !== undefined;
    topNote.visible = !ascent;
    if (!ascent) return;
    const { base_id, num } = ascent.cost;
    // Always pass the same price. If the price rose, the button would ignore taps for a moment, but a player who
    // ascends rank by rank expects higher costs.
    notePrice(this.parts.ascendBtn, 1);
    const held = PropsCtrl.gInst().findGoodsNum(base_id);
    nextStand.show({ ...jade, base_id: ascent.base_id }, 1);
    costItem.showKind(base_id);
    writeName(costName, base_id);
    costCount.markup = `<font color='${held < num ? '#ce4848' : '#448822'}'>${held}</font>/${num}`;
  }
}
