/*
 * Shows one floor of the tower or a road in a popup and passes the player's choice to fight, sweep
 * or watch to the shared floors object. An INRMCI_EVT names the floor, and draw looks it up in the
 * current view; EVT1 redraws it after a change. The clear records take a separate path: they
 * arrive with SCMD_11015 and are matched to the floor by id. A tap on the video button before that
 * leaves a flag, which the arriving records then honour.
 */
import { ViewUiBase } from '#framework';
import { unitHeroes } from '#framework/role/tables';
import { RewardRow } from '#items/widgets/RewardRow';
import { LineUpHeads } from '#kit/player/LineUpPreview';
import { triesLeft } from '#kit/tries/tryRules';
import { button, column, defineSkin, dialog, heading, label, panel, row, widget } from '#ui';
import type { FloorRecordInfo } from '../../dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from '../../dungeons/DailyDungeonCtrl';
import { roadRealmOf, triesOf } from '../../dungeons/dungeonRules';
import { EntryButton } from '../../dungeons/views/EntryButton';
import type { DungeonBaseRow } from '../../tables';

/**
 * Position numbers that draw appends to a unit id to find the guards.
 */
const POSITIONS = [1, 2, 3, 4, 5, 6];

const skin = defineSkin(
  'runningMan/RunningManChallengeSkin',
  dialog(
    { name: 'group' },
    heading('', '守关阵容'),
    widget('enemies', LineUpHeads, { scale: 0.86 }),
    label('powerLabel', { style: 'accent' }),
    heading('', '通关奖励'),
    widget('rewards', RewardRow, { slotScale: 0.92 }),
    panel(
      { tone: 'well', width: '100%', padding: [8, 16] },
      row(
        { width: '100%' },
        label('minLabel', { width: '100%', maxLines: 1 }),
        button('videoBtn', '通关录像', { size: 'small' }),
      ),
    ),
    column(
      'uiGroup',
      row(
        'guideGroup',
        { gap: 48 },
        button('okBtn', '挑战', { tone: 'primary' }),
        widget('sweepGroup', EntryButton, { width: 200, height: 72 }),
      ),
    ),
  ),
);

/** A floor, with its guards and rewards, and the buttons to fight it, sweep it or watch its records. */
export class RunningManChallengeUi extends ViewUiBase.of(skin) {
  private readonly floors = DailyDungeonCtrl.gInst().floors;
  /**
   * Id of the shown floor. It stays 0 until INRMCI_EVT sets it.
   */
  private floorId = 0;
  /**
   * Set by draw once the floor is found; until then a tap on the sweep button does nothing.
   */
  private floor: DungeonBaseRow | undefined;
  private records: FloorRecordInfo | undefined;
  /** Whether to open the records as soon as they arrive, because the player has already asked for them. */
  private awaitsRecords = false;

  constructor() {
    super();
    const { parts, floors } = this;
    this.popup({ tween: parts.group, close: parts.closeBtn });
    this.tap(parts.okBtn, () => floors.challenge());
    this.tap(parts.sweepGroup, () => {
      if (this.floor) floors.sweep(this.floor);
    });
    this.tap(parts.videoBtn, () => {
      // With records at hand the flag is cleared and they open at once. Otherwise the flag stays
      // set and the SCMD_11015 handler opens them.
      this.awaitsRecords = !this.records;
      if (this.records) floors.showRecords(this.records);
    });
    this.aDEvtLit(floors, 'EVT1', this.draw);
    this.aDEvtLit(floors, 'INRMCI_EVT', (id) => {
      // The id must be stored before drawing, because draw searches by it.
      this.floorId = id;
      this.draw();
    });
    this.aDEvtLit(floors, 'SCMD_11015', (info) => {
      // Records of another floor are dropped, so the name shown belongs to the floor on display.
      if (info.dungeon_id !== this.floorId) return;
      this.records = info;
      parts.minLabel.text = `最低战力：${info.minfc_role_name || '无'}`;
      if (this.awaitsRecords) floors.showRecords(info);
      this.awaitsRecords = false;
    });
  }

  private draw(): void {
    const { parts } = this;
    const { view } = this.floors;
    const entry = view?.dungeon_data_list.find(({ dungeon_cfg }) => dungeon_cfg.id === this.floorId);
    // Without a view or a matching entry, what was drawn before stays.
    if (!view || !entry) return;
    const { dungeon_cfg: floor, is_pass } = entry;
    // First-clear rewards are listed only until the floor is passed. They are spread into new
    // objects, so the mark does not end up in the table rows.
    const firstAward = is_pass ? [] : floor.first_award.map((reward) => ({ ...reward, is_special_goods: 1 }));
    // Row key is the unit id with the position as last digit: unit 12 at position 3 gives 123.
    // Positions without a row become an empty array, which flatMap drops.
    const guards = POSITIONS.flatMap((pos) => unitHeroes.row(floor.unit_id * 10 + pos) ?? []);
    this.floor = floor;
    parts.titleLabel.text = `第${floor.pass}层`;
    parts.powerLabel.text = `推荐战力：${floor.fc}`;
    parts.rewards.show([...firstAward, ...floor.award]);
    parts.enemies.show(guards.map((hero) => ({ ...hero, base_id: hero.hero_base_id, wakeLev: hero.wake_lev })));
    // A passed road floor can't be fought again from here, while a floor for which roadRealmOf
    // gives no road keeps the button beside the sweep button.
    parts.okBtn.visible = !is_pass || !roadRealmOf(floor.type);
    parts.sweepGroup.visible = is_pass;
    // As long as tries are left the sweep is labelled free and no price is passed.
    if (triesLeft(triesOf(view)) > 0) parts.sweepGroup.show('免费扫荡');
    else parts.sweepGroup.show('扫荡', view.price);
  }
}
