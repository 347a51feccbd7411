/*
 * Paints a red envelope with a glowing moon disc and exports a list with the single job that saves
 * it as a webp. Coordinates are units of a 560 by 860 canvas, which the density of 1.5 turns into
 * 840 by 1290 pixels. Paint order is depth, so the body comes first and the gold rim near the end.
 */
import { type Context, draw, radial } from '#content/art/canvas';
import { cloud, fretCorner, goldEdge, keyFret, lacquer, rays } from '#content/art/ornament';
import { palette, withAlpha } from '#content/art/palette';
import { disc, fillShape, inCorners, inside, outline, rounded } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { lantern } from './town/carpentry';

/** A large red envelope, with a lit window for the puppet who brings it. */
function packet(context: Context): void {
  const envelope = rounded(6, 6, 548, 848, 28);
  lacquer(context, envelope, 0, 1400, '#c42a1c');
  inside(context, envelope, () => {
    const faint = { fill: withAlpha('#e85a38', 0.3), line: withAlpha('#7a1410', 0.4) };
    // Even clouds start at x 60 and odd ones at 500 with a negative width, so the sides alternate
    // down to y 794 for index 11.
    for (let index = 0; index < 12; index++)
      cloud(context, index % 2 ? 500 : 60, 200 + index * 54, index % 2 ? -130 : 130, faint);
    const flap = outline('M0 0H560V96Q280 210 0 96z');
    lacquer(context, flap, 0, 160, '#a01c14');
    goldEdge(context, flap, 60, 170, 4);
    keyFret(context, 0, 818, 560, 16, withAlpha(palette.gold, 0.7));
  });
  const moon = disc(280, 370, 180);
  fillShape(context, moon, radial(context, 280, 370, 180, ['#fff8dc', '#fde6a8', '#f0a848']));
  rays(context, 280, 370, 176, '#ffffff', 0.7);
  goldEdge(context, moon, 190, 550, 7);
  for (const side of [-1, 1]) {
    cloud(context, 280 + side * 130, 526, side * 150);
    lantern(context, 280 + side * 222, 122, 24);
  }
  lettering(context, '鸿运当头', 280, 74, { size: 70 });
  goldEdge(context, envelope, 0, 860, 5);
  inCorners(context, 560, 860, () => fretCorner(context, 20, 20, 34));
}

export default [
  job('red packet', null, (out) => out.image('assets/ui/city/hb_packet.webp', draw(560, 860, packet, 1.5))),
];
