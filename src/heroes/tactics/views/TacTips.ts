/*
 * Fills the popup that describes a tactic, each time EVT12 arrives. The texts come from two
 * tables, the item config and the tactic's own row, which share the same id. Whether the buttons
 * appear depends on `worn`, the hero and position that TacSlot passes along when a filled slot is
 * tapped.
 */
import { ViewUiBase } from '#framework';
import { itemConfigs } from '#items/tables';
import { fillHead } from '#items/tips/fillHead';
import { tipsHead, tipsPanel } from '#items/tips/tipsPanel';
import { button, column, defineSkin, heading, label, row, scrollList } from '#ui';
import type { TacTipsData } from '../TacticsConst';
import { TacticsCtrl } from '../TacticsCtrl';
import { tactics } from '../tables';
import { idsOf } from '../tacticRules';
import { HrsTipsRd } from './HrsTipsRd';

const skin = defineSkin(
  'tips/TacTipSk',
  tipsPanel(
    tipsHead(label('suitLabel', { style: 'light' }), label('powerLabel', { style: 'lightAccent' })),
    heading('', '战法效果'),
    label('descLabel', { width: 528, style: 'light', lineSpacing: 10 }),
    heading('', '适用武将'),
    column(
      'heroGroup',
      scrollList('heroes', HrsTipsRd, { width: 532, maxHeight: 300, columns: 5, gap: 8, lineGap: 8 }),
    ),
    label('anyLabel', '所有武将均可穿戴', { style: 'lightNote', fontSize: 22 }),
    row(
      'btnGroup',
      { gap: 40 },
      button('offBtn', '卸下', { tone: 'danger' }),
      button('changeBtn', '更换', { tone: 'primary' }),
    ),
  ),
);

/**
 * What a tactic does and whom it suits. If the player has opened the tips from a hero's slot, buttons take the tactic
 * off or change it.
 */
export class TacTips extends ViewUiBase.of(skin) {
  private readonly ctrl = TacticsCtrl.gInst();

  constructor() {
    super();
    this.popup({ close: this.parts.closeBtn });
    this.aDEvtLit(this.ctrl, 'EVT12', this.show);
  }

  private show({ base_id, worn }: TacTipsData): void {
    const { parts, ctrl } = this;
    const config = itemConfigs.row(base_id);
    const tactic = tactics.row(base_id);
    // Both rows are needed. If one is missing, nothing is written and the popup keeps what it had.
    if (!config || !tactic) return;
    fillHead(parts, config);
    parts.suitLabel.text = tactic.suit_hero_desc;
    parts.powerLabel.text = `评分：${tactic.power}`;
    parts.descLabel.markup = tactic.desc;
    parts.heroes.items = idsOf(tactic.suit_hero);
    // This condition and the next are opposites, so the player sees either the suited heroes or
    // the note that any hero can wear the tactic.
    parts.heroGroup.visible = tactic.suit_hero !== '';
    parts.anyLabel.visible = tactic.suit_hero === '';
    parts.btnGroup.visible = worn !== undefined;
    // The handlers below need a hero and a position. Without them the buttons are hidden, so there
    // is nothing to connect.
    if (!worn) return;
    this.closingTap(parts.offBtn, () => ctrl.sd12707(worn.hero_id, worn.pos));
    this.closingTap(parts.changeBtn, () => ctrl.opChange(worn.hero_id, worn.pos));
  }
}
