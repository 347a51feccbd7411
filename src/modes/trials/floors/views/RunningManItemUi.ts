/*
 * Draws one floor as a row of the floor list, with its guard, recommended power, first-clear
 * rewards and the button that fits its state. The list's owner works out isCurrent and sweepPrice,
 * as they depend on the player's progress, and dataChanged turns them into visibility. Taps on the
 * guard, the buttons or the passed stamp go to the same clickFight call with the entry.
 */
import { setComponentGray, VRdBase } from '#framework';
import { units } from '#framework/role/tables';
import { heroBases } from '#heroes/roster/tables';
import { HeroFigure } from '#heroes/widgets/HeroFigure';
import { RewardRow } from '#items/widgets/RewardRow';
import { button, defineSkin, group, image, label, panel, row, text, widget } from '#ui';
import type { DungeonStageEntry } from '../../dungeons/DailyDungeonConst';
import { DailyDungeonCtrl } from '../../dungeons/DailyDungeonCtrl';
import { roadRealmOf } from '../../dungeons/dungeonRules';
import { EntryButton } from '../../dungeons/views/EntryButton';
import { FLOOR_SIZE, floorPicture, sourceOf } from '../../paintings';

/**
 * A stage entry plus the two values that depend on how many floors are passed.
 */
export interface ShownFloor extends DungeonStageEntry {
  /**
   * True for the floor right after the last passed one, which is the one that offers the fight
   * button.
   */
  isCurrent: boolean;
  /**
   * What it costs to sweep the floor, in gold. Only the highest passed floor has a price, and only while it can be
   * swept.
   */
  sweepPrice: number | undefined;
}

const skin = defineSkin(
  'runningMan/RunningManItemSkin',
  group(
    'group',
    FLOOR_SIZE,
    image('bgImg', { fill: true }),
    group('guard', { x: 336, y: 334, scaleX: -1 }, widget('figure', HeroFigure, { scale: 1.4 })),
    group('guideClose', { centerX: 0, bottom: 24, width: 220, height: 250, solid: true }),
    panel(
      { tone: 'shade', left: 16, top: 104, width: 184, padding: 10, gap: 2 },
      label('floorLabel', { style: 'lightHeading' }),
      row({ gap: 4 }, image('realmImg', { size: 28 }), label('nameLabel', { style: 'light' })),
      text('推荐战力', { style: 'lightNote' }),
      label('powerLabel', { style: 'lightAccent' }),
    ),
    panel(
      'firstGroup',
      { tone: 'shade', right: 16, top: 104, width: 184, padding: 10, gap: 4 },
      text('首通奖励', { style: 'lightSmall' }),
      widget('firstAward', RewardRow, { slotScale: 0.72, gap: 8 }),
    ),
    button('challengeBtn', '挑战', { tone: 'primary', size: 'small', width: 168, right: 24, bottom: 44 }),
    widget('sweepGroup', EntryButton, { right: 24, bottom: 44 }),
    image('passImg', 'gg_icon_ytg', { right: 40, top: 150 }),
  ),
);

/** A floor of the tower or of a road, with its guard. */
export class RunningManItemUi extends VRdBase.of(skin)<ShownFloor> {
  /**
   * Sets the visibility of the state-dependent parts in both directions, so that a row given
   * another entry does not keep the buttons of the former one.
   */
  protected override dataChanged(entry: ShownFloor): void {
    const { parts } = this;
    const { dungeon_cfg: floor, is_pass, isCurrent, sweepPrice } = entry;
    // The guard is found in two steps, from unit to hero base. A missing unit falls back to id 0,
    // and the result may be undefined, which the lines below allow for.
    const guard = heroBases.row(units.row(floor.unit_id)?.hero_base_id ?? 0);
    // Passed and not up for a sweep. The comparison with undefined matters, because a price of 0
    // is a free sweep and must not count as done.
    const isDone = is_pass && sweepPrice === undefined;
    parts.bgImg.source = sourceOf(floorPicture(roadRealmOf(floor.type)));
    parts.floorLabel.text = `第${floor.pass}层`;
    parts.powerLabel.text = String(floor.fc);
    parts.nameLabel.text = guard?.name ?? '';
    // The icon name ends in the guard's realm number: realm 2 gives sys_icon_zy2.
    parts.realmImg.source = guard ? `sys_icon_zy${guard.realm}` : '';
    if (guard) parts.figure.show(guard);
    setComponentGray(parts.guard, !isDone);
    parts.passImg.visible = isDone;
    parts.challengeBtn.visible = isCurrent;
    parts.sweepGroup.visible = sweepPrice !== undefined;
    // A price of 0 is falsy, so a free sweep gets the second caption, while a price of 50 gets the
    // first. With undefined the group is hidden by the line above.
    parts.sweepGroup.show(sweepPrice ? '扫荡' : '可扫荡', sweepPrice);
    parts.firstGroup.visible = !is_pass && floor.first_award.length > 0;
    // Shows at most the first two rewards.
    parts.firstAward.show(floor.first_award.slice(0, 2));
    for (const part of [parts.guideClose, parts.challengeBtn, parts.sweepGroup, parts.passImg])
      this.tap(part, () => DailyDungeonCtrl.gInst().floors.clickFight(entry));
  }
}
