/*
 * Defines the two kinds of rows on the dungeon screen: chapters and lines of the damage ranking.
 * The screen prepares the extra fields, such as the flags and the rank, and dataChanged only shows
 * them. It sets each part that depends on the item, so nothing of an item shown earlier stays
 * behind.
 */
import { setComponentGray, VRdBase } from '#framework';
import { units } from '#framework/role/tables';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { RankMark } from '#kit/rank/RankMark';
import type { RecvRecord } from '#net/protocol';
import { bar, card, defineSkin, group, image, label, picture, row, tag, widget } from '#ui';
import type { ChapterRow } from '../tables';

/**
 * Gives 0 if the unit has no row. The screen uses the same id for the large figure, so the icon
 * and the figure agree.
 */
export const bossOf = ({ unit_id }: ChapterRow): number => units.row(unit_id)?.hero_base_id ?? 0;

/**
 * The flags are not in the table. drawChapters works them out from the server's list, and select
 * later changes isSelected alone.
 */
export type Chapter = ChapterRow & { isLocked: boolean; isKilled: boolean; isSelected: boolean };

const chapterSkin = defineSkin(
  'guild/GuildDungeonItemSkin',
  { width: 144, height: 128, solid: true },
  group('face', { size: 100, centerX: 0, top: 6 }, picture('sys_icon_djbg6'), image('icon', { fill: 7 })),
  image('selectImg', 'ui_selection', { size: 112, centerX: 0, top: 0 }),
  image('lockImg', 'ui_lock', { centerX: 32, centerY: 12, scale: 0.7 }),
  group('killedGroup', { left: 14, top: 8 }, tag('', '已击败')),
  row(
    { centerX: 0, bottom: 0, height: 30, padding: [0, 10] },
    picture('ui_panel_shade', { fill: true }),
    label('nameLab', { style: 'outlinedSmall' }),
  ),
);

/** A chapter of the guild dungeon. */
export class GdDgnItem extends VRdBase.of(chapterSkin)<Chapter> {
  protected override dataChanged(chapter: Chapter): void {
    const { face, icon, selectImg, lockImg, killedGroup, nameLab } = this.parts;
    this.loadVIcon(`hero/${bossOf(chapter)}.png`, icon);
    // True means in colour here, so a chapter turns gray once its boss is killed.
    setComponentGray(face, !chapter.isKilled);
    nameLab.text = chapter.name;
    selectImg.visible = chapter.isSelected;
    lockImg.visible = chapter.isLocked;
    killedGroup.visible = chapter.isKilled;
  }
}

/** A line of the damage ranking. `top` is the damage of the first place. */
type Striker = RecvRecord<18051>['rank_list'][number] & { rank: number; top: number };

const rankSkin = defineSkin(
  'guild/GuildDungeonRankItemSkin',
  card(
    { minHeight: 76, padding: [2, 20, 6, 8], gap: 8 },
    widget('mark', RankMark, { scale: 0.85 }),
    widget('head', HeadSlot, { scale: 0.66 }),
    label('nameLab', { style: 'strong', fontSize: 22, width: '100%', maxLines: 1 }),
    bar('hurtBar', { width: 270, tone: 'red' }),
  ),
);

/** A member's line in the damage ranking. */
export class GdDgnRankRdr extends VRdBase.of(rankSkin)<Striker> {
  protected override dataChanged({ rank, top, role_id, role_name, role_lev, role_looks, total_hurt }: Striker): void {
    const { mark, head, nameLab, hurtBar } = this.parts;
    mark.show(rank);
    head.updateData({ role_id, lev: role_lev, looks: role_looks });
    nameLab.text = role_name;
    // String uses only its first argument, so the bar shows the damage itself and not a share of
    // the top.
    hurtBar.labelFunction = String;
    // The first place fills its bar; 29 against a top of 30 fills 29/30.
    hurtBar.setProgress(total_hurt.dataNum, top);
  }
}
