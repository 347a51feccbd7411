/*
 * Paints the VIP window: a tall palace scene as its background, and a sheet with the level titles,
 * a headline and a herald. The scene is layered from back to front, and its ground, carpet and
 * building share the line at TERRACE. The two jobs take no input data, hence the null.
 */
import { draw, linear } from '#content/art/canvas';
import * as land from '#content/art/landscape/index';
import { goldEdge } from '#content/art/ornament';
import { scholar } from '#content/art/puppet/recipe';
import { fillShape, outline, rounded } from '#content/art/shapes';
import { wordArt } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import * as wood from '#content/hub/town/carpentry';
import { figure } from '#content/shop/figures';

/**
 * Must match the number of VIP levels in the VIP tables, where thirteen offices are listed. A
 * level beyond this number would have no title picture.
 */
const TOP_LEVEL = 13;
const WIDTH = 720;
const HEIGHT = 1600;
const TERRACE = 640;

const herald = scholar('official', 'foldingFan', ['crimson', 'gold', 'teal'], { beard: 'long' });

/** The palace in the morning light, at the end of a red carpet. */
const palace = () =>
  land.landscape(
    { width: WIDTH, height: HEIGHT, mood: 'lamplight', seed: 'palace', horizon: 0.36, front: 'field' },
    (brush) => {
      const { context } = brush;
      fillShape(
        context,
        rounded(0, TERRACE, WIDTH, HEIGHT, 0),
        linear(context, 0, TERRACE, 0, HEIGHT, ['#f0d4a0', '#b07848', '#4c2818']),
      );
      // The carpet widens from 140 pixels at the terrace to 600 at the bottom edge, centred on x =
      // 360, which gives the view its depth.
      const carpet = outline(`M290 ${TERRACE}H430L660 ${HEIGHT}H60Z`);
      fillShape(context, carpet, linear(context, 0, TERRACE, 0, HEIGHT, ['#b8301f', '#5e100c']));
      goldEdge(context, carpet, TERRACE, HEIGHT, 4);
      // Inside this call, positions are relative to the middle of the terrace line and scaled by
      // 2.1. The lanterns at 156 thus stand about 328 pixels from the centre, just inside the
      // 720-pixel width.
      land.placed(context, WIDTH / 2, TERRACE + 8, 2.1, () => {
        wood.storey(context, 0, -40, 280, 56, { bays: 7, door: true });
        wood.eaves(brush, 0, -94, 350, 26, wood.tiles.gold, 0.7);
        wood.storey(context, 0, -118, 210, 24, { bays: 7 });
        wood.eaves(brush, 0, -140, 300, 52, wood.tiles.gold);
        // The base, railing and stairs follow the storeys because they stand in front of them.
        wood.masonry(brush, 0, 0, 360, 40, wood.paints.stone, 6);
        wood.railing(context, 0, -40, 346, wood.paints.marble);
        wood.stairs(context, 0, 0, 70, 42, wood.paints.vermilion);
        for (const side of [-1, 1]) wood.lantern(context, side * 156, -92);
      });
    },
  );

export default [
  job('vip scene', null, (out) => out.image('assets/ui/vip/vip_bg_1.jpg', palace())),
  job('vip sheet', null, (out) => {
    // The names count from 1, so the sheet holds `vip_artf_tq1` to `vip_artf_tq13`.
    const titles = Array.from({ length: TOP_LEVEL }, (_, index) => index + 1).map((level) => [
      `vip_artf_tq${level}`,
      wordArt(`VIP${level}特权`, { size: 40, face: 'heavy' }),
    ]);
    const pictures = {
      ...Object.fromEntries(titles),
      vip_artf_top: wordArt('位极人臣', { size: 110 }),
      vip_herald: draw(260, 400, (context) => figure(context, herald, 116, 392, 380), 2),
    };
    out.sheet('assets/ui/vip', pictures, { density: 2 });
  }),
];
