import { ViewUiBase } from '#framework';
import { STYLE_COLOR_LIST3 } from '#items/PropsConst';
import type { SlotItem } from '#items/tips/SlotItem';
import { ItemCost } from '#items/widgets/ItemCost';
import { writeName } from '#items/widgets/writeName';
import { button, column, defineSkin, dialog, group, heading, label, list, redDot, row, text, widget } from '#ui';
import { attrSteps } from '../../equipment/pieces';
import { CostSlots } from '../../equipment/widgets/CostSlots';
import { HSCAIt, LEVEL_KEY } from '../../equipment/widgets/HSCAIt';
import { onPedestal, pedestal } from '../../equipment/widgets/pedestal';
import { ShenBingItemSlot } from '../../equipment/widgets/ShenBingItemSlot';
import { HeroConst } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import * as rules from '../weaponRules';

const skin = defineSkin(
  'hero/SBSTUiSk',
  dialog(
    { title: '神兵强化', gap: 12 },
    pedestal(widget('sbSlot', () => new ShenBingItemSlot(true), onPedestal)),
    list('attrList', HSCAIt, { width: '100%', gap: 4 }),
    label('talentLabel', { style: 'good' }),
    column(
      'costGroup',
      { gap: 12 },
      heading('', '强化消耗'),
      widget('costs', CostSlots),
      row(
        { gap: 8 },
        text('神兵不足时可用精铁代替', { style: 'note' }),
        widget('material', ItemCost, { mode: 'owned' }),
      ),
      group(button('strengBtn', '强 化', { tone: 'primary', size: 'large' }), redDot('red')),
    ),
    label('maxMark', '已强化至满级', { style: 'heading' }),
  ),
);

/** Strengthens the divine weapon that a hero wears. */
export class SBSTUi extends ViewUiBase.of(skin) {
  private readonly ctrl = HeroCtrl.gInst();
  private weapon: SlotItem | undefined;

  constructor() {
    super();
    const { ctrl, parts } = this;
    this.popup({ tween: parts.window, close: parts.closeBtn });
    parts.material.show({ base_id: HeroConst.HSBOM_SGC, num: 0 });
    this.tap(parts.strengBtn, () => {
      if (this.weapon) ctrl.weapon.strengthen(this.weapon);
    });
    this.aDEvtLit(ctrl, 'EVT73', this.show);
    this.aDEvtLit(ctrl, 'EVT64', this.showCosts);
    this.aDEvtLit(ctrl, 'EVT59', (worn) => {
      // Ignore the event if this view shows another hero's weapon by now.
      if (worn.hero_id !== this.weapon?.hero_id) return;
      this.show(worn);
      parts.sbSlot.setTween();
      HSCAIt.ripple(parts.attrList);
    });
  }

  private show(worn: SlotItem): void {
    const { parts } = this;
    const lev = rules.weaponLevel(worn);
    const cap = HeroConst.HSBMLEV_SGC;
    const next = lev < cap ? lev + 1 : undefined;
    const attrs = (level: number) => rules.getHeroShenBingAttrList(worn.base_id, level);
    this.weapon = worn;
    parts.sbSlot.updateData(worn);
    writeName(parts.nameLabel, worn.base_id, STYLE_COLOR_LIST3);
    parts.attrList.items = [
      { key: LEVEL_KEY, title: '等级', curValue: lev, nextValue: next, cap },
      ...attrSteps(attrs(lev), next ? attrs(next) : []),
    ];
    parts.talentLabel.text = rules.getNextShenBingTalentInfoData(worn.base_id, lev)?.desc ?? ' ';
    parts.costGroup.visible = next !== undefined;
    parts.maxMark.visible = next === undefined;
    this.showCosts();
  }

  private showCosts(): void {
    const { weapon: worn, parts } = this;
    if (!worn) return;
    parts.costs.show(rules.getShenBingStrengCostList(worn.base_id, rules.weaponLevel(worn)));
    parts.red.visible = this.ctrl.weapon.getShenBingStrengRed(worn);
  }
}
