import { defineSkin, type RowClass, scrollList, widget } from '#ui';
import { HeroConst } from '../roster/HeroConst';
import { HeroItemSlot } from './HeroItemSlot';

/** The skin of a list row that is a single hero card. */
export const cardRowSkin = defineSkin('hero/HeroItemRendererSkin', { layout: 'row' }, widget('card', HeroItemSlot));

/** A scrolling grid of hero cards, four to a line. It is 640 wide and takes up all the height that is left. */
export const heroGrid = <Name extends string, Item>(name: Name, row: RowClass<Item>) =>
  scrollList(name, row, {
    width: 640,
    height: '100%',
    columns: HeroConst.COLUMN_MAX_COUNT,
    gap: 10,
    lineGap: 8,
    padding: 5,
  });
