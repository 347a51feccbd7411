/*
 * Paints the posters of the small activities and the three pictures of coin heaps for the levies.
 * One job does both: it adds the common size to each poster, then walks through `HEAPS`, whose
 * order decides the number in a picture's name.
 */
import { POSTER_SIZE, smallPicture } from '#activities/small/pictures';
import { draw } from '#content/art/canvas';
import * as land from '#content/art/landscape/index';
import { rays } from '#content/art/ornament';
import { lady, scholar } from '#content/art/puppet/recipe';
import { job } from '#content/build/assets';
import { casket, coins } from '#content/items/objects';
import { POSTER_DENSITY, type Poster, poster } from '#content/kit/poster';
import { recipeOf } from '#content/kit/recipeOf';

const collector = scholar('official', 'scroll', ['green', 'gold', 'red'], { beard: 'goatee', pattern: 'coins' });
const lampBearer = lady('bun', 'lantern', ['sky', 'gold', 'pink']);

// biome-ignore format: a table
const posters: Record<string, Poster> = {
  levy: { title: '开仓征税', lines: ['每日三征 府库充盈'], mood: 'autumn', color: '#b4661c', puppet: collector, emblem: 'abacus' },
  online: { title: '掌灯相伴', lines: ['在线即领', '五星名将压轴'], mood: 'night', color: '#2c5a92', puppet: lampBearer },
  halfYear: { title: '半载同庆', lines: ['十连招募 登门即送'], mood: 'lamplight', color: '#a82820', puppet: recipeOf('刘备'), emblem: 'drum' },
  newbie: { title: '三日送吕布', mood: 'fire', color: '#6c3a8c', puppet: recipeOf('吕布') },
};

/** Where the coins lie in the picture of each kind of levy. */
// biome-ignore format: places
const HEAPS = [[[80, 78]], [[80, 54], [52, 88], [108, 88]], [[34, 96], [126, 96], [80, 102]]] as const;

const heap = (places: (typeof HEAPS)[number], hasCasket: boolean) =>
  draw(
    160,
    124,
    (context) => {
      land.wash(context, [80, 68], [78, 56], '#ffd870', 0.8);
      rays(context, 80, 64, 62, '#fff6d4', 0.7);
      // Painted before the coins, so that they lie in front of it.
      if (hasCasket) land.placed(context, 25, -6, 1.1, () => casket('#a82820')(context));
      const sizeAlone = places.length > 1 ? 64 : 84;
      // Coins shrink as the picture fills: 84 for a single heap, 64 for three, and 48 beside the
      // casket. A size of 84 at [80, 78] starts at x = 38 and is scaled by 0.84.
      const size = hasCasket ? 48 : sizeAlone;
      for (const [x, y] of places)
        land.placed(context, x - size / 2, y - size * 0.6, size / 100, () => coins('#dc9a48')(context));
    },
    POSTER_DENSITY,
  );

export default [
  job('small activities', posters, (out, looks) => {
    for (const [name, look] of Object.entries(looks))
      out.image(smallPicture(name), poster({ ...look, size: POSTER_SIZE }));
    // The index starts at 0, so the casket belongs to `levy3`.
    for (const [index, places] of HEAPS.entries())
      out.image(smallPicture(`levy${index + 1}`), heap(places, index === 2));
  }),
];
