/*
 * Builds the picture of a rage skill's name. The length of the name sets the width, and every
 * other part is measured from that width, so short and long names share one layout. Painting goes
 * from back to front: streaks of light, the board with its edging, the clouds at its ends and
 * finally the letters.
 */
import { type Context, draw, linear } from '#content/art/canvas';
import { cloud, goldEdge, lacquer } from '#content/art/ornament';
import { lighten, realmColors, withAlpha } from '#content/art/palette';
import { cartouche, dropShadow, fillShape, mirrored, outline, strokeShape } from '#content/art/shapes';
import { lettering } from '#content/art/wordArt';
import { type Job, job } from '#content/build/assets';
import { SeededRandom } from '#framework/util/SeededRandom';
import { SKILL_NAME_PRE_PATH } from '#render/EntityConst';

const HEIGHT = 112;
/**
 * Serves as both the letter size and the width allowed for each character.
 */
const LETTER = 54;

/** Streaks of light that run out from behind the board. */
function streaks(context: Context, width: number, color: string, random: SeededRandom): void {
  for (let count = 0; count < 16; count++) {
    const y = HEIGHT / 2 + random.between(-46, 46);
    // Streaks further from the middle line start further in, by up to 46, so the tips taper to a
    // point on each side.
    const start = random.between(0, 40) + Math.abs(y - HEIGHT / 2);
    const thickness = random.between(2, 7);
    // Each streak is a wedge that widens as far as the middle of the picture, where the mirrored
    // half meets it behind the board.
    const shape = outline(`M${start} ${y}L${width / 2} ${y - thickness}V${y + thickness}z`);
    const shades = [withAlpha(color, 0), withAlpha(count % 2 ? color : '#ffe9a8', 0.95), color];
    fillShape(context, shape, linear(context, start, 0, start + 90, 0, shades));
  }
}

/** A rage skill's name on a board in its realm's colour. The replay shows it over the caster. */
export const skillBanner = (skillId: number, name: string, realm: keyof typeof realmColors): Job =>
  job(`skill name ${skillId}`, { name, realm }, (out) => {
    const color = realmColors[realm];
    // Spreading counts code points, so a rare character stored as a surrogate pair counts once.
    // Four characters give 4 * 54 + 176 = 392, with a board of 288 around 216 of lettering.
    const width = [...name].length * LETTER + 176;
    const paint = (context: Context) => {
      // The generator is created inside the callback, so each run of it starts from the same seed.
      // That keeps both sides alike and the picture the same from build to build.
      mirrored(context, width, () => streaks(context, width, lighten(color, 0.35), new SeededRandom(skillId)));
      const board = cartouche(52, 20, width - 104, 72, 28);
      dropShadow(context, board, 6);
      lacquer(context, board, 20, 92, color);
      goldEdge(context, board, 20, 92, 3.5);
      strokeShape(context, cartouche(61, 27, width - 122, 58, 22), withAlpha('#ffe9a8', 0.45), 1.2);
      mirrored(context, width, () => cloud(context, 62, 86, -62));
      lettering(context, name, width / 2, 54, { size: LETTER });
    };
    out.image(`${SKILL_NAME_PRE_PATH}${skillId}skill.png`, draw(width, HEIGHT, paint, 2), { indexed: true });
  });
