import { GlobalCtrl, type GuideStep, getTimeFormat3, RoleCtrl, ViewUiBase } from '#framework';
import { GlobalParam } from '#framework/global/tables';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { PropsCtrl } from '#items/PropsCtrl';
import { itemConfigs } from '#items/tables';
import { GoodsRndr } from '#items/widgets/GoodsRndr';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { button, column, defineSkin, dialog, group, heading, label, nested, row, scrollList, widget } from '#ui';
import { outputsOf } from '../mineRules';
import { shovels } from '../tables';
import { YsEctCtrl } from '../YsEctCtrl';

const KINDS = ['c0', 'c1', 'c2', 'c3'] as const;

const kind = <Name extends string>(name: Name) =>
  nested(
    name,
    { layout: 'column', width: 128, gap: 6, solid: true, touchChildren: false },
    widget('slot', () => new ItemSlot(true)),
    label('nameLab', { style: 'small' }),
  );

const skin = defineSkin(
  'yscollect/YsEctKcSk',
  dialog(
    { name: 'guideGp', title: '开采玉石' },
    column('guideGp2', { gap: 12 }, heading('', '选择矿铲'), row('cp3', { gap: 8 }, KINDS.map(kind))),
    column(
      'guideGp3',
      { gap: 12 },
      heading('', '可能获得'),
      group(
        'cp4',
        { solid: true },
        scrollList('outputs', GoodsRndr, { width: 520, height: 340, columns: 4, gap: 24, lineGap: 0 }),
        group('shield', { fill: true, solid: true, visible: false }),
      ),
      label('timeLab', { style: 'strong' }),
      row({ gap: 40 }, button('combineBtn', '合成玉石'), button('guideBtn', '开采', { tone: 'primary' })),
    ),
  ),
);

const owned = (id: number) => PropsCtrl.gInst().findGoodsNum(id);

/** Lets the player choose a shovel for a free field. */
export class YsEctKcUi extends ViewUiBase.of(skin) {
  private readonly ids = shovels.rows().map(({ shovel_id }) => shovel_id);
  private selected = this.best;

  constructor() {
    super();
    const { parts } = this;
    const combineLevel = GlobalCtrl.gInst().gConstVByK(GlobalParam.shovelComposeLevel) ?? 0;
    this.popup({ tween: parts.guideGp, close: parts.closeBtn });
    parts.combineBtn.visible = RoleCtrl.gInst().level >= combineLevel;
    this.tap(parts.combineBtn, () => YsEctCtrl.gInst().showView('ysCbUi'));
    for (const [index, name] of KINDS.entries()) this.tap(parts[name], () => this.select(this.ids[index] ?? 0));
    this.aDEvtLit(BackpackCtrl.gInst(), 'change', () => {
      // Choose another kind of shovel if the previous dig has used up the chosen kind. The reply to that dig may arrive
      // only now.
      if (owned(this.selected)) this.drawShovels();
      else this.select(this.best);
    });
  }

  show(fieldId: number): void {
    const mine = YsEctCtrl.gInst();
    this.tap(this.parts.guideBtn, () => mine.send20102(this.selected, fieldId));
    // Close the dialog if a dig has begun in this field. The reply to the previous request may arrive only now.
    this.aDEvtLit(mine, 'E7', () => {
      const field = mine.fields.find(({ id }) => id === fieldId);
      if (field && mine.stateOf(field) !== 'free') this.onHide();
    });
    this.select(this.selected);
  }

  /** While the tutorial points at the list, taps on its items don't open their details. */
  override guideProgress(step: GuideStep): void {
    this.parts.shield.visible = step.targetPath.endsWith('cp4');
    super.guideProgress(step);
  }

  /** The best kind of shovel that the bag holds. */
  private get best(): number {
    return this.ids.findLast(owned) ?? this.ids[0] ?? 0;
  }

  private select(id: number): void {
    this.selected = id;
    this.parts.outputs.items = outputsOf(id).map(({ item_id }) => ({ base_id: item_id, num: 0, showName: true }));
    this.parts.timeLab.text = `开采耗时：${getTimeFormat3(shovels.row(id)?.time)}`;
    this.drawShovels();
  }

  private drawShovels(): void {
    for (const [index, name] of KINDS.entries()) {
      const { slot, nameLab } = this.parts[name].parts;
      const id = this.ids[index] ?? 0;
      slot.showKind(id);
      slot.setNum(owned(id), true);
      slot.setSelect(id === this.selected);
      nameLab.text = itemConfigs.row(id)?.name ?? '';
    }
  }
}
