/*
 * Paints the pictures of the settings windows: five framed stage scenes and a sheet of small
 * icons. `painting` supplies the shared cloth, floor and gilt frame, and a scene passes a callback
 * that draws its figures, objects and lettering in between. The scene's name selects the output
 * path from PAINTINGS, and its size comes from the same module.
 */
import { type Context, draw, isolated } from '#content/art/canvas';
import { glyph, icon } from '#content/art/icon';
import { fretCorner, goldEdge, rays } from '#content/art/ornament';
import { palette, withAlpha } from '#content/art/palette';
import { general, lady, scholar } from '#content/art/puppet/recipe';
import { cartouche, fillShape, inCorners, rounded } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { floor, litCloth } from '#content/heroes/stageArt';
import { lantern } from '#content/hub/town/carpentry';
import { figure } from '#content/shop/figures';
import { BANNER, BOOTH, PAINTINGS } from '#settings/paintings';

/**
 * The ground line on which the puppets of the banners stand. It is measured from the top, so it
 * has to suit the height of BANNER.
 */
const FEET = 258;

/** A lit screen in a gilt frame. `play` paints what is on its stage. */
function painting(
  name: keyof typeof PAINTINGS,
  size: { width: number; height: number },
  play?: (context: Context) => void,
) {
  // The path and the size are handed to the job as its input, next to the callback that paints.
  return job(`service painting ${name}`, [PAINTINGS[name], size], (out) => {
    const { width, height } = size;
    const paint = (context: Context) => {
      // The order matters: cloth and floor lie behind the play, while the edge and corners follow
      // it and cover whatever reaches the frame. A scene without `play`, such as the stage, shows
      // the bare set.
      litCloth(context, width, height, name, height * 0.55);
      floor(context, width, height - 44, height);
      isolated(context, () => play?.(context));
      goldEdge(context, rounded(2, 2, width - 4, height - 4, 4), 0, height, 3);
      inCorners(context, width, height, () => fretCorner(context, 4, 4, 26));
    };
    out.image(PAINTINGS[name], draw(width, height, paint, 1.5));
  });
}

const noTitle = () =>
  draw(
    180,
    48,
    (context) => {
      // The plaque leaves 16 pixels at the sides and 8 above and below, so the text at (90, 24)
      // sits in its middle.
      fillShape(context, cartouche(16, 8, 148, 32, 13), withAlpha(palette.ink, 0.55));
      lettering(context, '暂无称号', 90, 24, { size: 22, tone: 'silver' });
    },
    2,
  );

export default [
  painting('stage', BANNER),
  painting('booth', BOOTH, (context) => {
    for (const x of [40, 268]) lantern(context, x, 4, 14);
  }),
  painting('gift', BANNER, (context) => {
    figure(context, lady('bun', 'lantern', ['red', 'gold', 'jade']), 120, FEET, 210);
    // The rays precede the chest and share its x of 400, so they shine out from behind it.
    rays(context, 400, 190, 130, '#ffffff', 0.8);
    glyph(context, 'open-treasure-chest', 400, 196, 130, ['#ffd860', '#c8502a']);
    glyph(context, 'coins-pile', 500, 228, 70);
    glyph(context, 'tied-scroll', 304, 230, 64, '#e8d0a0');
    lettering(context, '戏班有赏', 400, 72, { size: 64 });
  }),
  painting('community', BANNER, (context) => {
    figure(context, scholar('crown', 'sword', ['crimson', 'navy', 'gold'], { beard: 'full' }), 110, FEET, 200);
    // The figure on the right takes a final -1, unlike the one on the left; the survey scholar,
    // also on the right, does the same.
    figure(context, general('turban', 'twinSwords', ['green', 'gold', 'red'], { beard: 'goatee' }), 502, FEET, 200, -1);
    glyph(context, 'teapot', 306, 218, 84, palette.jade);
    lettering(context, '煮酒论英雄', 306, 84, { size: 52 });
  }),
  painting('survey', BANNER, (context) => {
    figure(context, scholar('official', 'scroll', ['teal', 'gold', 'white'], { beard: 'goatee' }), 490, FEET, 210, -1);
    glyph(context, 'scroll-unfurled', 210, 200, 110, '#f0dcae');
    lettering(context, '广开言路', 210, 84, { size: 64 });
  }),
  job('settings sheet', null, (out) => {
    // The entries share one size and differ in glyph and medallion, where jade and lacquer
    // alternate.
    const entry = (name: string, medallion: string) => icon(name, { medallion, size: 80 });
    const pictures = {
      sz_bg_zanwu: noTitle(),
      sz_icon_system: entry('abacus', palette.jade),
      sz_icon_service: entry('teapot', palette.lacquer),
      sz_icon_music: entry('flute', palette.jade),
      sz_icon_sound: entry('gong', palette.lacquer),
    };
    out.sheet('assets/ui/setting', pictures, { density: 2 });
  }),
];
