/*
 * Paints the city: the ground, each building as a separate picture, and a hanging name board for
 * each. `cityPlan` provides the plots and the names, and `EFuncType` decides which buildings are
 * made, so every type needs both a plot and a painter.
 */
import { type Context, draw } from '#content/art/canvas';
import { makeBrush } from '#content/art/landscape/index';
import { EDGE, goldEdge, lacquer, stud } from '#content/art/ornament';
import { palette, withAlpha } from '#content/art/palette';
import { dropShadow, notched, strokeShape } from '#content/art/shapes';
import { lettering, wordArt } from '#content/art/wordArt';
import { job } from '#content/build/assets';
import { CITY_SIZE, cityPlan, type Plot } from '#hub/city/cityPlan';
import { EFuncType } from '#hub/city/NCityConst';
import { buildingPainters } from './town/buildings';
import { inked, line, townMood } from './town/carpentry';
import { paintTown } from './town/town';

const DENSITY = 1.5;
const LETTER = 28;

/** A lacquer name board on its cord, with a tassel. */
function nameBoard(name: string) {
  // The board grows with the name, and the picture adds 16 above it for the cord and 22 below for
  // the tassel. Two letters give a board 72 high in a picture of 110.
  const height = name.length * LETTER + 16;
  const paint = (context: Context) => {
    const board = notched(6, 16, 40, height, 5);
    // The cord and the tassel precede the board, which covers the cord's lower ends.
    line(context, 'M12 18L26 4L40 18', EDGE, 1.5);
    stud(context, 26, 4, 2.5);
    line(context, `M26 ${height + 16}v8`, palette.gold, 1.5);
    inked(context, `M26 ${height + 22}q5 4 5 14h-10q0 -10 5 -14z`, '#d82c1c', 0.7);
    dropShadow(context, board, 4);
    lacquer(context, board, 16, height + 16, '#7a1612');
    goldEdge(context, board, 16, height + 16, 2);
    strokeShape(context, notched(10, 20, 32, height - 8, 3), withAlpha(palette.gold, 0.35), 0.8);
    // Centres the letters one below the other. For two letters the centres are 38 and 66, evenly
    // about the board's middle at 52.
    for (const [row, letter] of [...name].entries())
      lettering(context, letter, 26, 24 + (row + 0.5) * LETTER, { size: 27 });
  };
  return draw(52, height + 38, paint, DENSITY);
}

function building(type: EFuncType, { width, height }: Plot) {
  const paint = (context: Context) => {
    // Puts the origin at the middle of the bottom edge, one unit up, so a painter builds upwards
    // from the ground with negative y.
    context.translate(width / 2, height - 1);
    buildingPainters[type](makeBrush(context, townMood, type));
  };
  return draw(width, height, paint, DENSITY);
}

export default [
  job('city town', { size: CITY_SIZE, plots: Object.values(cityPlan) }, (out, { size: { width, height }, plots }) => {
    const paint = (context: Context) => paintTown(makeBrush(context, townMood, 'town'), width, height, plots);
    out.image('assets/ui/city/zc_town.avif', draw(width, height, paint, 1.2), { group: 'base' });
  }),
  job('city buildings', cityPlan, (out, plan) => {
    const types = Object.values(EFuncType);
    for (const type of types) {
      out.image(`assets/ui/city/zc_building_${type}.avif`, building(type, plan[type]), { group: 'base' });
    }
    // The type links a board to its building, since both names end in it.
    const boards = types.map((type) => [`zc_board_${type}`, nameBoard(plan[type].name)]);
    out.sheet('assets/ui/city', Object.fromEntries(boards), { density: DENSITY, group: 'base' });
  }),
  job('channel gift', null, (out) =>
    out.image('assets/ui/city/xh_artf_xchl.png', wordArt('新春好礼', { size: 72, density: 1 })),
  ),
];
