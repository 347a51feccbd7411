/*
 * Supplies the common layout of the statistics rows and the hero part that two of them share.
 * heroHead creates the picture parts, statisticsRow adds the name, and showHero fills all three,
 * so a row that calls showHero needs both builders in its skin.
 */
import type { DisplayObject } from '#engine';
import { ComHeroHeadSlot } from '#heroes/widgets/ComHeroHeadSlot';
import { type Child, card, column, group, image, type Label, label, widget } from '#ui';
import type { HeroStatRow } from '../statistics';

export const ROW_HEIGHT = 108;

/** A row of a fight's statistics: a picture on the left, and on the right the hero's name above the details. */
export const statisticsRow = <Head extends Child, C extends Child[]>(head: Head, ...details: C) =>
  card(
    { height: ROW_HEIGHT, padding: [4, 12, 8], gap: 8 },
    head,
    column({ width: '100%', gap: 4, align: 'start' }, label('heroName', { style: 'newfontStyle15' }), ...details),
  );

export const heroHead = () =>
  group(
    { size: 84 },
    widget('heroItem', () => new ComHeroHeadSlot(), { scale: 0.84 }),
    image('deadImage', 'fight_fallen', { center: true }),
  );

interface HeroParts {
  heroItem: ComHeroHeadSlot;
  heroName: Label;
  deadImage: DisplayObject;
}

/**
 * Sets the opacity and the fallen mark for living heroes too, so that a row given new data keeps
 * nothing from a dead one.
 */
export function showHero({ heroItem, heroName, deadImage }: HeroParts, row: HeroStatRow): void {
  heroItem.updateData(row.heroHeadData);
  heroItem.alpha = row.isDead ? 0.6 : 1;
  heroName.text = row.heroName;
  deadImage.visible = row.isDead;
}
