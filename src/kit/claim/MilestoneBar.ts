import { assign } from '#engine/assign';
import { discard, discardChildren, GlobalCtrl, Widget } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import type { SlotItem } from '#items/tips/SlotItem';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { playEffect } from '#render/playEffect';
import { bar, defineSkin, group, image, label, picture, redDot, row, widget } from '#ui';
import { CHEST_GRADES, chestEffect, chestPicture } from './chests';
import { type ClaimState, milestoneFill } from './claimState';

export interface Milestone {
  need: number;
  /** The text below the mark; by default the value of `need`. */
  caption?: string;
  rewards: readonly SlotItem[];
  state: ClaimState;
  claim(): void;
  /** Called on a tap while the reward can't be claimed, instead of previewing the rewards. */
  look?(): void;
}

/** Shows the contents of a chest in a popup. `caption` is a text above them. */
export function previewRewards(rewards: readonly SlotItem[], caption?: string): void {
  const items = rewards.map(({ base_id, num, quantity }) => ({ itemId: base_id, count: num ?? quantity ?? 1 }));
  GlobalCtrl.gInst().showBoxPreviewAward(items, caption);
}

const MARK_WIDTH = 84;

const markSkin = defineSkin(
  'kit/MilestoneMark',
  { width: MARK_WIDTH, height: 112, solid: true, touchChildren: false },
  image('chest', '', { size: MARK_WIDTH }),
  widget('slot', () => new ItemSlot(true), { scale: 0.76, centerX: 0, top: 4 }),
  group('glow', { x: MARK_WIDTH / 2, y: MARK_WIDTH / 2 }),
  row(
    { centerX: 0, bottom: 0, minWidth: 56, height: 28, padding: [0, 8], justify: 'center' },
    picture('ui_panel_shade', { fill: true }),
    label('needLab', { style: 'outlinedSmall' }),
  ),
  redDot('redImg', { top: 0 }),
);

class MilestoneMark extends Widget.of(markSkin) {
  /** Shows a chest of this grade, or without a grade the first reward. */
  show({ need, caption, rewards, state, claim, look }: Milestone, grade?: number): void {
    const { chest, slot, glow, needLab, redImg } = this.parts;
    const [first] = rewards;
    const isClaimable = state === 'claimable';
    const isChest = grade !== undefined;
    needLab.text = caption ?? String(need);
    redImg.visible = isClaimable;
    chest.source = isChest && !isClaimable ? chestPicture(grade, state === 'claimed') : '';
    slot.updateData(isChest ? undefined : first);
    slot.setGetStatus(state === 'claimed');
    discardChildren(glow);
    if (isClaimable && isChest) playEffect(glow, chestEffect(grade), { loop: true });
    else if (isClaimable) slot.playEff();
    const preview = () => (!isChest && first ? BackpackCtrl.gInst().showItemTips(first) : previewRewards(rewards));
    this.tap(this, isClaimable ? claim : (look ?? preview));
  }
}

const skin = defineSkin(
  'kit/MilestoneBar',
  { height: 112 },
  bar('track', { left: 0, right: MARK_WIDTH / 2, top: 40, height: 24, bare: true }),
);

/**
 * A progress bar with one to seven evenly spaced chests or items, whose names are "box1", "box2" and so on. Give it a
 * width.
 */
export class MilestoneBar extends Widget.of(skin) {
  /** Shows the first reward of each milestone instead of a chest. */
  showsItems = false;
  private readonly marks: MilestoneMark[] = [];

  show(value: number, milestones: readonly Milestone[]): void {
    for (const spare of this.marks.splice(milestones.length)) discard(spare);
    for (const [index, milestone] of milestones.entries()) {
      const mark = this.marks[index] ?? this.addChild(assign(new MilestoneMark(), { name: `box${index + 1}` }));
      this.marks[index] = mark;
      mark.show(milestone, this.showsItems ? undefined : Math.min(index, CHEST_GRADES.length - 1));
    }
    const needs = milestones.map(({ need }) => need);
    this.parts.track.setProgress(Math.round(1000 * milestoneFill(value, needs)), 1000);
  }

  protected override arrange(width: number, height: number): void {
    super.arrange(width, height);
    const step = (width - MARK_WIDTH / 2) / this.marks.length;
    for (const [index, mark] of this.marks.entries()) mark.place((index + 1) * step - MARK_WIDTH / 2, 0);
  }
}
