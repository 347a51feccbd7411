/*
 * Lets the player choose a target for a potion and sends its use to the server. The kind of potion
 * and the chosen id are the window's whole state, and everything visible is derived from them and
 * the controller's main record in `draw`. Picking a hero or a guard goes through `aim`, which
 * stores the id and redraws. A new main record redraws too, so stocks and guards stay current
 * while the window is open.
 */
import { assign } from '#engine/assign';
import { ViewMgr, ViewUiBase, VRdBase } from '#framework';
import { ComHeroHeadSlot } from '#heroes/widgets/ComHeroHeadSlot';
import { button, column, defineSkin, dialog, heading, image, label, list, roundButton, row, widget } from '#ui';
import { type AdvGridCell, CellType, POTION_SHARE, Potion, tombPicture } from '../AdvConst';
import { AdvCtrl } from '../AdvCtrl';
import { foeLevel, foeName, hasFoe } from '../tombRules';
import { figureOf, foeStyle } from './AdvGridItem';
import { PartyBar } from './AdvHeroSlot';

/**
 * Keyed by potion, so the title, the effect and the tip for a missing target change together. The
 * percentage is rounded because a product such as 100 * 0.29 gives 28.999999999999996.
 */
const WORDS = {
  [Potion.life]: {
    name: '金疮药',
    desc: `效果：使用后可为武将回复${Math.round(100 * POTION_SHARE)}%的生命`,
    untargeted: '请选择使用目标',
  },
  [Potion.soul]: { name: '追魂散', desc: '效果：使用后可直接击杀1个守卫', untargeted: '请选择击杀目标' },
};

interface Target {
  cell: AdvGridCell;
  isTicked: boolean;
}

const targetSkin = defineSkin(
  'tomb/AdvUseSpBsUiSk',
  { layout: 'column', width: 132, gap: 2, align: 'center', solid: true },
  widget('head', ComHeroHeadSlot),
  label('nameLabel'),
);

/** A guard on which a soul potion can be used. */
class AdvUseSpBsItem extends VRdBase.of(targetSkin)<Target> {
  protected override dataChanged({ cell, isTicked }: Target): void {
    const { head, nameLabel } = this.parts;
    head.updateData({ base_id: figureOf(cell), star: 5 });
    head.sColorBg(foeLevel(cell.id));
    head.setSelect(isTicked);
    assign(nameLabel, { text: foeName(cell.id), style: foeStyle(cell.id), fontSize: 20 });
  }
}

const skin = defineSkin(
  'tomb/AdvUseSpUiSk',
  dialog(
    {},
    row(
      { width: '100%', gap: 16 },
      image('iconImg', { size: 100 }),
      column(
        { width: '100%', align: 'start', gap: 6 },
        label('descLabel', { style: 'small' }),
        label('remainLabel', { style: 'strong' }),
      ),
      roundButton('addBtn', 'add'),
    ),
    heading('', '选择目标'),
    widget('party', PartyBar),
    list('foes', AdvUseSpBsItem, { direction: 'horizontal', gap: 4 }),
    label('numLabel', { style: 'note' }),
    row({ gap: 40 }, button('noBtn', '取消'), button('okBtn', '使用', { tone: 'primary', isFinal: true })),
  ),
);

/** Lets the player use a life potion on a hero, or a soul potion on a guard. */
export class AdvUseSpUi extends ViewUiBase.of(skin) {
  private readonly ctrl = AdvCtrl.gInst();
  private kind: Potion = Potion.life;
  /** The chosen target: the id of a hero or of a cell; 0 for none. */
  private target = 0;

  constructor() {
    super();
    const { window, closeBtn, noBtn, okBtn, addBtn, party, foes } = this.parts;
    this.popup({ tween: window, close: [closeBtn, noBtn] });
    // A tap on a dead hero is ignored and the earlier choice stays.
    party.onPick = (member) => this.ctrl.isAlive(member) && this.aim(member.id);
    foes.on('itemTap', ({ cell }) => this.aim(cell.id));
    this.tap(addBtn, () => this.ctrl.openBchBuyUi());
    this.tap(okBtn, this.use);
    this.aDEvtLit(this.ctrl, 'MAIN_EVT', this.draw);
  }

  show(kind: Potion): void {
    const state = this.ctrl.mainUiDt;
    // The selected hero counts only while it has health left, because `aim` would otherwise preset
    // a target that a tap could not choose.
    const fighter = state?.hero_list.find(({ id, hp }) => id === state.select_hero_id && hp > 0);
    this.kind = kind;
    // A life potion starts on the living selected hero; without one, and for a soul potion, the
    // target is 0. `aim` draws at once, so `kind` has to be set before this call.
    this.aim((kind === Potion.life && fighter?.id) || 0);
  }

  private aim(target: number): void {
    this.target = target;
    this.draw();
  }

  private use(): void {
    // With target 0 nothing is sent, and the tip names what is missing for this potion.
    if (this.target === 0) ViewMgr.gInst().showTips(WORDS[this.kind].untargeted);
    else if (this.kind === Potion.life) this.ctrl.send11078(this.target);
    else this.ctrl.send11079(this.target);
  }

  private draw(): void {
    const { parts, target } = this;
    const state = this.ctrl.mainUiDt;
    // Before the main record has arrived there is nothing to draw; MAIN_EVT calls this method
    // again later.
    if (!state) return;
    const isLife = this.kind === Potion.life;
    const { name, desc } = WORDS[this.kind];
    parts.titleLabel.text = name;
    parts.descLabel.text = desc;
    parts.iconImg.source = tombPicture(isLife ? CellType.lifePotion : CellType.soulPotion);
    parts.remainLabel.text = `${name}剩余：${isLife ? state.life_potion : state.soul_potion}`;
    parts.numLabel.text = `本轮剩余使用次数：${isLife ? state.left_life_potion : state.left_soul_potion}`;
    parts.party.visible = isLife;
    parts.foes.visible = parts.addBtn.visible = !isLife;
    parts.party.show(state.hero_list, target);
    // The rows are rebuilt from the cells that hold a foe, and the tick is found again by cell id,
    // so it survives a refresh.
    parts.foes.items = state.grid_list.filter(hasFoe).map((cell) => ({ cell, isTicked: cell.id === target }));
  }
}
