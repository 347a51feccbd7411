import { assign } from '#engine/assign';
import { getTimeFormat, getTimeFormat2, gLang, ViewUiBase } from '#framework';
import { unrevealed } from '#hub/main/PassingNotice';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import type { SlotItem } from '#items/tips/SlotItem';
import { NetMgr } from '#net/NetMgr';
import { playEffect } from '#render/playEffect';
import { RecruitText } from '#shop/recruit/RecruitConst';
import { RecruitCtrl } from '#shop/recruit/RecruitCtrl';
import { Component, defineSkin, iconButton } from '#ui';
import { claimState } from '../claim/claimState';
import { skin } from './DrawPage.skin';
import { DRAW_EFFECT, TEN_DRAWS } from './drawRules';
import { checkOpen, costOf, type Draw, isFree, requestDraw, showDrawn } from './requestDraw';

export interface DrawLook {
  /** The source of the background picture. */
  scene: string;
  /** The word for a draw on the buttons: "搜寻" gives "搜寻1次" and "搜寻10次". */
  verb: string;
  rules(): void;
}

/** The boxes that open after certain numbers of draws, in the form of the server's replies. */
interface StageBoxes {
  /** The text before the number of draws, such as "宝阁值:". */
  caption: string;
  cur_stage: number;
  stage_list: readonly { stage: number; status: number; items: readonly SlotItem[] }[];
  claim(stage: number): void;
  /** Called on a tap on a box that can't be claimed, instead of showing the tips of its item. */
  look?(): void;
}

export interface DrawState extends Draw {
  /** Markup for the line about draws for gold. */
  goldText?: string;
  /** Markup for the lines that say which prizes are guaranteed. */
  pity?: readonly string[];
  /** The text before the remaining time. */
  timeCaption?: string;
  boxes?: StageBoxes;
}

/**
 * The page of a lottery: a scene for the prizes, and below it the player's tickets, the daily limit and the two draw
 * buttons. It fills its parent. Put the prizes into `parts.showcase`, call `show` with each new state, and `celebrate`
 * after each draw.
 */
export class DrawPage extends ViewUiBase.of(skin) {
  private draw: DrawState | undefined;
  private waitingReveal: (() => void) | undefined;

  constructor(private readonly look: DrawLook) {
    super();
    const { scene, tipsBtn, addBtn, once, ten, pityGroup } = this.parts;
    scene.image.source = look.scene;
    pityGroup.visible = once.visible = ten.visible = false;
    this.tap(tipsBtn, () => look.rules());
    this.tap(addBtn, this.addTickets);
    this.tap(once.parts.btn, () => {
      if (this.draw) requestDraw(this.draw, 1);
    });
    this.tap(ten.parts.btn, () => {
      if (this.draw) requestDraw(this.draw, TEN_DRAWS);
    });
    this.aDEvtLit(BackpackCtrl.gInst(), 'change', this.refresh);
    this.aDEvtLit(RecruitCtrl.gInst(), 'drawCap', this.refresh);
  }

  /** Adds a button with a picture to the column at the top right. */
  protected addLink(name: string, icon: string, caption: string, open: () => unknown) {
    const holder = this.parts.links.addChild(
      new Component(defineSkin('kit/DrawLinkSkin', iconButton('link', icon, caption))),
    );
    const link = assign(holder.parts.link, { name });
    this.tap(link, open);
    return link;
  }

  protected show(state: DrawState): void {
    this.draw = state;
    this.refresh();
  }

  /** Plays the effect of a draw (0 for none), and then shows the rewards. During the effect, the page takes no taps. */
  protected celebrate({ effect = DRAW_EFFECT, blockMs = 900, revealMs = 1100, reveal = showDrawn } = {}): void {
    const { maskGroup, effectGroup } = this.parts;
    this.reveal();
    this.waitingReveal = reveal;
    unrevealed.add(this);
    maskGroup.visible = true;
    if (effect) playEffect(effectGroup, effect, { scale: 4 });
    this.after(revealMs, this.reveal);
    this.after(blockMs, () => {
      maskGroup.visible = false;
    });
  }

  /** Shows the rewards even if the player leaves before the effect has ended, or before the server has replied. */
  protected override onDestroy(): void {
    BackpackCtrl.gInst().rewards.revealAtClosing(this.waitingReveal ? () => this.reveal() : showDrawn);
  }

  private reveal(): void {
    const reveal = this.waitingReveal;
    this.waitingReveal = undefined;
    unrevealed.delete(this);
    reveal?.();
  }

  private addTickets(): void {
    const ticket = this.draw?.prices.single_item_loss[0];
    if (ticket) GetWayCtrl.gInst().showGetWayUi(ticket.base_id);
  }

  private refresh(): void {
    const state = this.draw;
    if (!state) return;
    const { tickets, goldLab, capLab, numLab, pityGroup, timeLab } = this.parts;
    const { goldText = '', pity = [], end_time, timeCaption = '剩余时间：' } = state;
    const cap = RecruitCtrl.gInst().capOf(state.cap);
    tickets.show(state.prices.single_item_loss[0]);
    goldLab.markup = goldText;
    capLab.text = cap ? `${gLang(RecruitText.drawsToday)}${cap.cur}/${cap.max}` : '';
    pityGroup.visible = pity.length > 0;
    numLab.markup = pity.join('\n');
    const format = (left: number) => timeCaption + getTimeFormat2(left);
    if (end_time !== undefined) this.countdown(timeLab, end_time, { format, over: `${timeCaption}活动已结束` });
    this.showBoxes(state);
    this.showButtons(state);
  }

  private showBoxes(state: DrawState): void {
    const { stageGroup, stageLab, stageBar } = this.parts;
    stageGroup.visible = state.boxes !== undefined;
    if (!state.boxes) return;
    const { caption, cur_stage, stage_list, claim, look } = state.boxes;
    stageLab.text = `${caption}\n${cur_stage}`;
    stageBar.show(
      cur_stage,
      stage_list.map(({ stage, status, items }) => ({
        need: stage,
        rewards: items,
        state: claimState(status),
        look,
        claim: () => checkOpen(state) && claim(stage),
      })),
    );
  }

  private showButtons(state: DrawState): void {
    const { once, ten } = this.parts;
    const free = isFree(state, NetMgr.gInst().getTime());
    for (const [button, times] of [
      [once, 1],
      [ten, TEN_DRAWS],
    ] as const) {
      const cost = free && times === 1 ? undefined : costOf(state, times);
      button.visible = true;
      button.show(`${this.look.verb}${times}次`, cost, cost?.isGold ? state.goldShare : 1);
    }
    const { noteLabel } = once.parts;
    this.unbind(noteLabel);
    noteLabel.text = state.left_free_times > 0 ? `剩余免费次数：${state.left_free_times}` : '';
    if (free || state.next_free_time === 0) return;
    this.countdown(noteLabel, state.next_free_time, {
      format: (left) => `${getTimeFormat(left)}后刷新`,
      onEnd: this.refresh,
    });
  }
}
