/*
 * Draws one team as a small block: its number, its power and six portraits. The same skin serves
 * two layouts, one row of six or two rows of three, chosen by the constructor's columns and scale.
 */
import { numberToChinese, Widget } from '#framework';
import { ComHeroHeadSlot } from '#heroes/widgets/ComHeroHeadSlot';
import { defineSkin, label, nested, repeat, row, spacer, tiles, widget } from '#ui';
import { lineUpOf } from '../../views/loggedFights';
import type { PostedTeam } from '../DzrCtrl';

/**
 * Each column takes its scaled portrait plus a gap of 4: six columns at 0.86 are 6 * (86 + 4) =
 * 540 wide, three at 0.78 are 246.
 */
const skinOf = (columns: number, scale: number) =>
  defineSkin(
    'dzrarena/TeamBox',
    { layout: 'column', gap: 2, width: columns * (100 * scale + 4) },
    row(
      { width: '100%' },
      label('nameLab', { style: 'accent', fontSize: 20 }),
      spacer(),
      label('powerLab', { style: 'small', fontSize: 18 }),
    ),
    tiles(
      { columns, gap: 4 },
      repeat('item', 6, (name) =>
        nested(
          name,
          { size: 100 * scale },
          widget('head', ComHeroHeadSlot, { scale }),
          label('whImg', '?', { style: 'outlinedGold', center: true, visible: false }),
        ),
      ),
    ),
  );

/** One of the three teams, with its name, its power and its six portraits. */
export class TeamBox extends Widget<ReturnType<typeof skinOf>> {
  constructor(columns: number, scale: number) {
    super(skinOf(columns, scale));
  }

  /** `index` counts from 0. A team that the opponent hides (`isVeiled`) shows question marks. */
  show(team: PostedTeam | undefined, index: number, isVeiled = false): void {
    const { nameLab, powerLab, item } = this.parts;
    const heroes = lineUpOf(team?.s_hero_list);
    nameLab.text = `队伍${numberToChinese(index + 1)}`;
    powerLab.text = `战力：${isVeiled ? '???' : (team?.fc ?? 0)}`;
    for (const [place, { parts }] of item.entries()) {
      // A veiled team passes no hero on, so its line-up is not drawn beneath the question marks.
      parts.head.updateData(isVeiled ? undefined : heroes[place]);
      parts.whImg.visible = isVeiled;
    }
  }
}
