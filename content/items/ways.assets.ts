/*
 * Draws an icon for each place and fills its `getWays` row, both numbered ten times the place's
 * value: 3 gives row 30 and `bb_icon_30.png`.
 */
import { icon } from '#content/art/icon';
import { job } from '#content/build/assets';
import { fill } from '#content/build/tables';
import { getWays } from '#items/tables';
import { PLACES } from './ways.data';

const GROUNDS = ['#9c241c', '#2f7060', '#34588c', '#6a4428'];

export default Object.values(PLACES).map(([value, name, glyph]) => ({
  ...job(`get-way ${value}`, glyph, (out) => {
    // The colours repeat: value 5 takes the second, since 5 % 4 = 1.
    const picture = icon(glyph, { medallion: GROUNDS[value % GROUNDS.length], size: 88, density: 1.5 });
    out.image(`assets/icon/getWayIcon/bb_icon_${value * 10}.png`, picture);
  }),
  rows: [fill(getWays, { [value * 10]: { value, name } })],
}));
