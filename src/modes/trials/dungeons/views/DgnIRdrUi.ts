import { RoleCtrl, setComponentGray, ViewMgr, VRdBase } from '#framework';
import { notePrice } from '#framework/util/newPrice';
import { RewardRow } from '#items/widgets/RewardRow';
import { button, card, column, defineSkin, group, image, label, picture, tag, widget } from '#ui';
import { buyType, type DungeonStageEntry } from '../DailyDungeonConst';
import { DailyDungeonCtrl } from '../DailyDungeonCtrl';
import { unmetCondition } from '../dungeonRules';
import { EntryButton } from './EntryButton';

export interface PricedStage extends DungeonStageEntry {
  /** The price of another entry in gold; 0 while the player still has an entry, or if none can be bought. */
  cost_money: number;
  /** Whether no entry is left today and none can be bought. */
  isSpent: boolean;
}

const skin = defineSkin(
  'dailydungeon/DgnIRdrSk',
  card(
    'itemGroup',
    { height: 128 },
    group(
      { size: 112 },
      picture('fb_icon_nd', { fill: true }),
      image('nanduImg', { centerX: 0, centerY: -6 }),
      image('nanduValue', { centerX: 0, bottom: 0 }),
    ),
    column(
      { width: '100%', align: 'start', gap: 2 },
      widget('rewardGroup', RewardRow),
      label('powerLabel', { style: 'note' }),
    ),
    column(
      'guideGroup',
      { width: 184, gap: 2 },
      label('kaiqiLabel'),
      widget('tiaozhanBtn', () => new EntryButton('primary')),
      widget('saodangBtn', EntryButton, { isFinal: true }),
      button('weikaiqi', '未开启', { size: 'small', width: 168, currentState: 'disabled' }),
    ),
    group('tuijianGroup', { left: 0, top: 2 }, tag('', '推荐')),
  ),
);

/** The condition that keeps the player from fighting a stage; `undefined` if all are met. */
function barOf({ dungeon_cfg, is_pass }: DungeonStageEntry) {
  return is_pass ? undefined : unmetCondition(dungeon_cfg, RoleCtrl.gInst().getRoleInfo() ?? { lev: 0, fc: 0 });
}

/** A stage of a resource dungeon. */
export class DgnIRdrUi extends VRdBase.of(skin)<PricedStage> {
  /** The button that the tutorial points at. */
  get action() {
    return this.data.is_pass ? this.parts.saodangBtn : this.parts.tiaozhanBtn;
  }

  protected override dataChanged(entry: PricedStage): void {
    const { dungeon_cfg: stage, is_pass, is_tuijian, cost_money, isSpent } = entry;
    const { parts } = this;
    const ctrl = DailyDungeonCtrl.gInst();
    const bar = barOf(entry);
    parts.rewardGroup.show(stage.award);
    parts.powerLabel.text = `推荐战力：${stage.fc}`;
    parts.tuijianGroup.visible = is_tuijian;
    parts.nanduImg.source = `fb_artf_nd${stage.diff}`;
    parts.nanduValue.source = stage.diff_lv ? `fb_artf_nd${stage.diff}_${stage.diff_lv}` : '';
    parts.kaiqiLabel.text = bar ? `需要${bar.value}${bar.name}` : '已通关';
    parts.kaiqiLabel.style = bar ? 'newfontStyle41' : 'newfontStyle14';
    parts.kaiqiLabel.visible = is_pass || bar !== undefined;
    parts.saodangBtn.visible = is_pass;
    // After a victory the sweep button appears beneath the finger. A second tap must not sweep at once.
    if (!is_pass) parts.saodangBtn.isFinal = true;
    parts.tiaozhanBtn.visible = !is_pass && !bar;
    parts.weikaiqi.visible = bar !== undefined;
    parts.saodangBtn.show('扫荡', cost_money);
    parts.tiaozhanBtn.show('挑战', cost_money);
    for (const entryButton of [parts.saodangBtn, parts.tiaozhanBtn]) {
      setComponentGray(entryButton, !isSpent);
      notePrice(entryButton, cost_money);
    }
    this.tap(parts.tiaozhanBtn, () => {
      if (cost_money) ctrl.send11007(stage, buyType.tiaozhan);
      else ctrl.send11001(stage.id);
    });
    this.tap(parts.saodangBtn, () => (cost_money ? ctrl.send11007(stage, buyType.saodang) : ctrl.send11005(stage.id)));
    this.tap(parts.weikaiqi, () => {
      if (bar) ViewMgr.gInst().showTips(bar.tip);
    });
  }
}
