import { defineSkin, type RowClass, scrollList, widget } from '#ui';
import { HeroConst } from '../roster/HeroConst';
import { HeroItemSlot } from './HeroItemSlot';

/** The skin of a row that is one hero card. */
export const cardRowSkin = defineSkin('hero/HeroItemRendererSkin', { layout: 'row' }, widget('card', HeroItemSlot));

/** Hero cards four to a line, in all the height that is left; it is 640 wide. */
export const heroGrid = <Name extends string, Item>(name: Name, row: RowClass<Item>) =>
  scrollList(name, row, {
    width: 640,
    height: '100%',
    columns: HeroConst.COLUMN_MAX_COUNT,
    gap: 10,
    lineGap: 8,
    padding: 5,
  });
