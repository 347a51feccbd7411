/*
 * Draws one row of a secret realm's stage list, with the buttons to challenge or sweep the stage.
 * `dataChanged` derives the whole row from its entry: `is_pass` decides which rewards are shown,
 * how they are tagged and which of the two buttons is visible. `isClosed` matters only for a stage
 * that is not passed yet, whose button it locks. Both buttons hand the entry to the same
 * controller method.
 */
import { assign } from '#engine/assign';
import { realmNeedText } from '#formation/modes';
import { setComponentGray, VRdBase } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { card, column, defineSkin, group, label, nested, repeat, row, tag, widget } from '#ui';
import type { DungeonStageEntry } from '../../dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from '../../dungeons/DailyDungeonCtrl';
import { EntryButton } from '../../dungeons/views/EntryButton';
import { firstPassRewards, realmNeedOfStage } from '../realmRules';

export interface RealmStage extends DungeonStageEntry {
  /** Whether the stage lies beyond the current one, and so is still locked. */
  isClosed: boolean;
  /**
   * Undefined while entries are left. The buttons then get their labels without a price.
   */
  price: number | undefined;
}

const reward = <Name extends string>(name: Name) =>
  nested(
    name,
    { width: 88, height: 100 },
    widget('slot', ItemSlot, { scale: 0.84, bottom: 0, left: 2 }),
    group('tagImg', { centerX: 0, top: -4 }, tag('tagLab', '', { height: 26, tone: 'gold' })),
  );

const skin = defineSkin(
  'fairyland/FaSelItemRdrSk',
  card(
    { height: 184, gap: 8 },
    column(
      { width: '100%', align: 'start', gap: 10 },
      row({ gap: 16 }, label('nameLab', { style: 'strong' }), label('powerLab', { style: 'note' })),
      row({ gap: 6 }, repeat('item', 4, reward)),
    ),
    column(
      { width: 208, gap: 6 },
      label('statusLab'),
      widget('challengeBtn', () => new EntryButton('primary')),
      widget('sweepBtn', EntryButton, { isFinal: true }),
    ),
  ),
);

/** A stage of a secret realm. */
export class FaSelectItem extends VRdBase.of(skin)<RealmStage> {
  protected override dataChanged(entry: RealmStage): void {
    const { nameLab, powerLab, statusLab, challengeBtn, sweepBtn, item } = this.parts;
    const { dungeon_cfg: stage, is_pass, isClosed, price } = entry;
    const { show_award: chances = [], award } = stage;
    const need = realmNeedOfStage(stage);
    // The possible rewards must come first, because the tags below are counted from the front.
    // With two in `show_award` and three in `award`, the slots 0 and 1 are tagged '概率', 2 and 3
    // are not, and the fifth reward has no slot.
    const rewards = is_pass ? [...chances, ...award] : firstPassRewards(stage);
    nameLab.text = stage.name;
    powerLab.text = `推荐战力:  ${stage.fc}`;
    if (is_pass) assign(statusLab, { text: '已通关', style: 'newfontStyle45' });
    else if (isClosed) assign(statusLab, { text: '未开启', style: 'newfontStyle41' });
    else assign(statusLab, { text: need ? realmNeedText(need) : '', style: 'newfontStyle80' });
    statusLab.fontSize = 20;
    for (const [index, { parts }] of item.entries()) {
      // With fewer than four rewards the index runs past the end, and the slot is given undefined.
      parts.slot.updateData(rewards[index]);
      // Before the first pass every filled slot is tagged, since the bound is then the number of
      // rewards.
      parts.tagImg.visible = index < (is_pass ? chances : rewards).length;
      parts.tagLab.text = is_pass ? '概率' : '首通';
    }
    sweepBtn.visible = is_pass;
    // After a victory the sweep button appears beneath the finger. A second tap must not sweep at once.
    if (!is_pass) sweepBtn.isFinal = true;
    sweepBtn.show(price ? '扫荡' : '扫 荡', price);
    challengeBtn.visible = !is_pass;
    challengeBtn.touchable = challengeBtn.touchChildren = !isClosed;
    if (isClosed) challengeBtn.show('未开启');
    else challengeBtn.show(price ? '挑战' : '挑 战', price);
    setComponentGray(challengeBtn, !isClosed);
    // The handlers capture `entry`, so they are set again whenever the row's data changes.
    for (const button of [challengeBtn, sweepBtn])
      this.tap(button, () => DailyDungeonCtrl.gInst().realms.cliFaSelItem(entry));
  }
}
