import { VRdBase } from '#framework';
import { defineSkin, label, repeat, tiles } from '#ui';
import type { HeroStatRow } from '../statistics';
import { heroHead, showHero, statisticsRow } from './statisticsRow';

const skin = defineSkin(
  'fight/FightEffectItemSkin',
  statisticsRow(
    heroHead(),
    tiles(
      { columns: 2, height: 52, align: 'start' },
      repeat('eftContent', 4, (name) => label(name, { style: 'small', fontSize: 18, width: 92, height: 26 })),
    ),
  ),
);

/** A row with the rage and control effects that a hero caused. It has room for four effects. */
export class FightEffectItem extends VRdBase.of(skin)<HeroStatRow> {
  protected override dataChanged(row: HeroStatRow): void {
    showHero(this.parts, row);
    const lines = row.contentGroup.length > 0 ? row.contentGroup : ['无'];
    for (const [index, line] of this.parts.eftContent.entries()) line.markup = lines[index] ?? '';
  }
}
