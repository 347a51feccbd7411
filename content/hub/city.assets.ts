import { draw } from '#content/art/canvas';
import { hall, landscape, makeBrush } from '#content/art/landscape/index';
import { wordArt } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { CITY_SIZE, cityPlan } from '#hub/city/cityPlan';

export default [
  job('city town', CITY_SIZE, (out, size) =>
    out.image(
      'assets/ui/city/zc_town.webp',
      landscape({ ...size, mood: 'spring', seed: 1, horizon: 0.35, front: 'field' }),
      { group: 'base' },
    ),
  ),
  job('city buildings', cityPlan, (out, plan) => {
    const pictures = Object.entries(plan).flatMap(([type, { name, width, height }]) => [
      [
        `zc_building_${type}`,
        draw(width, height, (context) => hall(makeBrush(context, 'spring', 1), width / 2, height, width), 2),
      ],
      [`zc_board_${type}`, wordArt(name, { vertical: true, size: 32 })],
    ]);
    out.sheet('assets/ui/city', Object.fromEntries(pictures), { density: 2, group: 'base' });
  }),
];
