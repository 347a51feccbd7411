/*
 * Draws one row of a pass's step list: a piece of the progress bar with a medal, the free and
 * advanced rewards, and a button. Each row takes its step from the pass by row index, asks
 * `passRules` for the state, the rewards due and the marks, and hands the results to its reward
 * cells. Cells and button share one claim callback, which identifies the step by `need`. A tap
 * only calls the pass; the row changes no marks itself.
 */
import { VRdBase, Widget } from '#framework';
import type { Amount } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { button, defineSkin, group, image, label, picture, rect, repeat, row, widget } from '#ui';
import type { Pass } from './Pass';
import { markOf, owed, stepState, stretchFill } from './passRules';

/**
 * The row, the bar's track and the stretch all use this height, so a fill of 1 spans the row from
 * edge to edge and meets the next row's stretch.
 */
const STEP_HEIGHT = 118;
/** The widths of the columns. The captions above the list use them, too. */
export const STEP_COLUMNS = { need: 96, free: 124, advanced: 212 };

/**
 * The keys are the results of `stepState`.
 */
const CAPTIONS = { claimable: '领 取', locked: '继续领取', claimed: '已领取', ahead: '未达成' };

const cellSkin = defineSkin(
  'kit/PassCell',
  { size: 88 },
  widget('item', ItemSlot, { scale: 0.88 }),
  group('maskGroup', { fill: true, solid: true }),
  group(
    'lockImg',
    { size: 38, right: -8, top: -6, touchable: false },
    picture('ui_medallion', { fill: true }),
    picture('ui_lock', { fill: 7 }),
  ),
);

/** A single reward. While it can be claimed, a tap claims it instead of showing its tips. */
class ZLBuyLvItem extends Widget.of(cellSkin) {
  /**
   * `maskGroup` lies over the item and is visible only while the reward can be claimed, so that it
   * takes the tap then. A cell without a reward gets neither lock nor mask, as when a step has one
   * advanced reward for two cells.
   */
  show(reward: Amount | undefined, { isClaimed = false, canGet = false, isLocked = false }, claim: () => void): void {
    const { item, maskGroup, lockImg } = this.parts;
    item.updateData(reward);
    item.setSelectStatus(isClaimed);
    lockImg.visible = isLocked && reward !== undefined;
    maskGroup.visible = canGet && reward !== undefined;
    if (maskGroup.visible) item.playEff();
    this.addVTapLit(maskGroup, claim);
  }
}

const skin = defineSkin(
  'kit/PassStepRow',
  { layout: 'row', height: STEP_HEIGHT, padding: [0, 16, 0, 0], align: 'center' },
  picture('ui_card_plain', { fill: 1, left: STEP_COLUMNS.need, when: { claimable: { source: 'ui_card_lit' } } }),
  group(
    { width: STEP_COLUMNS.need, height: STEP_HEIGHT },
    rect('', { color: 0x6a4a34, width: 12, height: STEP_HEIGHT, centerX: 0 }),
    rect('stretch', { color: 0xf0b838, width: 8, centerX: 0, top: 0 }),
    image('medal', 'ui_medallion', { size: 72, center: true }),
    label('needLab', { style: 'outlinedGold', center: true }),
  ),
  row({ width: STEP_COLUMNS.free, justify: 'center' }, widget('normalItem', ZLBuyLvItem)),
  row(
    { width: STEP_COLUMNS.advanced, height: 102, gap: 12, justify: 'center' },
    rect('', { color: 0xd98a2b, alpha: 0.22, fill: true }),
    repeat('specialItem', 2, (name) => widget(name, ZLBuyLvItem)),
  ),
  row(
    { width: '100%', justify: 'end' },
    button('getBtn', '', { tone: 'primary', size: 'small', width: 140, padding: [0, 0, 4] }),
  ),
);

export class PassStepRow extends VRdBase.of(skin)<Pass> {
  /** Each item of the list is the pass itself. The index of the row says which step to show. */
  protected override dataChanged(pass: Pass): void {
    const { steps, standing } = pass;
    const step = steps[this.itemIndex];
    if (!step || !standing) return;
    const { stretch, medal, needLab, normalItem, specialItem, getBtn } = this.parts;
    const state = stepState(step, standing);
    const due = owed(step, standing);
    const mark = markOf(standing, step.need);
    const claim = () => pass.claim(step.need);
    this.currentState = state;
    needLab.text = String(step.need);
    medal.tint = standing.reached >= step.need ? 0xffffff : 0x8c8c8c;
    // With steps at 10 and 20 and 13 reached, the first fill is 0.8, so its stretch is 94.4 high
    // and the second is 0. Exactly at `need` it is 59, the middle of the medal.
    stretch.height = STEP_HEIGHT * stretchFill(steps, this.itemIndex, standing.reached);
    normalItem.show(step.free[0], { isClaimed: mark.is_reward === 1, canGet: due.free }, claim);
    // One mark covers all advanced rewards of a step, so both cells share these flags.
    const advanced = { isClaimed: mark.is_adv_reward === 1, canGet: due.advanced, isLocked: !standing.isAdvanced };
    for (const [index, cell] of specialItem.entries()) cell.show(step.advanced[index], advanced, claim);
    getBtn.label = CAPTIONS[state];
    getBtn.enabled = state === 'claimable' || state === 'locked';
    // "locked" comes up only when no free reward is waiting, so this tap can lead to the offer
    // without hiding a claim.
    this.tap(getBtn, state === 'locked' ? () => pass.openOffer() : claim);
  }
}
