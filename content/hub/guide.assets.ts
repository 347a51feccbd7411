/** The tutorial's pictures, effects and voices. */
import { type Context, draw, linear, radial } from '#content/art/canvas';
import { during, effect, runningFrame, shockwave } from '#content/art/effect/index';
import { icon } from '#content/art/icon';
import { landscape } from '#content/art/landscape/index';
import { cloud, EDGE, fretCorner, goldEdge, lacquer, parchment } from '#content/art/ornament';
import { palette, withAlpha } from '#content/art/palette';
import { lookOf } from '#content/art/puppet/look';
import { paintRig } from '#content/art/puppet/paintRig';
import { general, lady, type Recipe } from '#content/art/puppet/recipe';
import { repertoireOf } from '#content/art/puppet/repertoire';
import { buildRig } from '#content/art/puppet/rig';
import { disc, fillShape, halo, inCorners, inside, notched, outline, rounded, strokeShape } from '#content/art/shapes';
import { job } from '#content/build/assets';
import { sound } from '#content/sound/record';
import { picture, sliced } from '#content/theme/picture';
import { SeededRandom } from '#framework/util/SeededRandom';
import { unlocks } from './functions.data';

/**
 * Has to equal the number of steps marked voiced in guides.data, 19 now. guide.tables numbers
 * those steps from 1 and asks for a sound file for each, so a twentieth voiced step needs a
 * twentieth voice here.
 */
const VOICES = 19;
const GOLD = '#ffd45a';

/** Paints a puppet at rest, with its feet at (x, y). */
function standing(context: Context, recipe: Recipe, x: number, y: number, scale: number): void {
  // Moves and scales the context without undoing it, so whatever is painted later in the same
  // state shifts too. That is why sexCard paints the puppet last inside its clip.
  const look = lookOf(recipe);
  const [pose] = repertoireOf(look, false).stand.frames;
  // The move comes before the scaling so that x and y stay in the caller's units. The feet of a
  // card's figure land at (104, 280); with the two calls swapped, a scale of 0.56 would put them
  // near (58, 157).
  context.translate(x, y);
  context.scale(scale, scale);
  if (pose) paintRig(context, buildRig(look), pose);
}

const sexCard = (recipe: Recipe, seed: string) =>
  picture(226, 300, (context, width, height) => {
    const card = notched(4, 4, width - 8, height - 8, 10);
    inside(context, card, () => {
      // The scene is painted at 540 by 720 and shrunk to the card, which has nearly the same 3:4
      // shape, so it is barely distorted. The seed differs per card and gives each its own
      // landscape.
      const scene = landscape({ width: 540, height: 720, mood: 'lamplight', seed, horizon: 0.8, front: 'field' });
      context.drawImage(scene, 0, 0, width, height);
      // The pale veil goes over the landscape but under the figure, so the background fades while
      // the puppet keeps its full colour.
      fillShape(context, card, withAlpha('#fbe9b6', 0.45));
      standing(context, recipe, 104, 280, 0.56);
    });
    goldEdge(context, card, 0, height, 4);
  });

/** The round, lamp-lit screen behind the lantern girl. */
function moonScreen(context: Context): void {
  const moon = disc(300, 280, 250);
  halo(context, moon, '#ffb04a', 28, 0.8);
  inside(context, moon, () => {
    context.drawImage(landscape({ width: 600, height: 560, mood: 'lamplight', seed: 'story', horizon: 0.86 }), 0, 0);
    fillShape(
      context,
      moon,
      radial(
        context,
        300,
        300,
        260,
        [0.85, 0.6, 0.1].map((alpha) => withAlpha('#fff2c8', alpha)),
      ),
    );
  });
  // A stroke of 16 centred on radius 250 covers 242 to 258, and the two gold edges below sit
  // exactly on those rims. Change the radius or the stroke width and both numbers must follow.
  strokeShape(context, moon, palette.lacquer, 16);
  for (const radius of [242, 258]) goldEdge(context, disc(300, 280, radius), 20, 540, 3);
  cloud(context, 84, 430, -150);
  cloud(context, 512, 130, 130);
}

/**
 * The hand's path has its fingertip at (0, 0). Moving first and rotating second makes the tip the
 * pivot, so it stays at (14, 8) whatever the angle, and the hand hangs down to the right of it.
 * Code that places this picture has to aim with that point, not with the centre.
 */
function finger(context: Context): void {
  context.translate(14, 8);
  context.rotate(-0.6);
  const hand = outline(
    'M-8 8a8 8 0 0 1 16 0V34q6-7 13 0q7-5 12 3q8-3 10 7V66q0 10-6 18H0q-6-10-14-20l-12-15q-3-8 5-10q6 0 13 10z',
  );
  halo(context, hand, '#140804', 5, 0.5);
  fillShape(context, hand, linear(context, -20, 0, 40, 90, ['#fff6e0', '#f6d6a8']));
  strokeShape(context, hand, EDGE, 2.5);
  // The three creases start at x 8, 21 and 33, where the curves of the folded fingers meet in the
  // path above, so they have to move with it.
  strokeShape(context, outline('M8 34V48M21 35V49M33 38V51'), EDGE, 1.6);
  // The cuff comes last because it starts at y 80 while the hand ends at 84, and so it hides the
  // outline of the wrist.
  const cuff = rounded(-6, 80, 50, 18, 5);
  lacquer(context, cuff, 80, 98, '#c0301e');
  goldEdge(context, cuff, 80, 98, 2);
}

/**
 * A function, so that nothing is painted until the guide job runs.
 */
const pictures = () => ({
  xs_hole: sliced(56, 56, 24, 24, (context) => {
    fillShape(context, rounded(0, 0, 56, 56, 0), '#000000');
    // From here on painting erases: the second shape cuts a rounded hole out of the black square,
    // and only its opacity matters, not its colour. Both settings must follow the first fill, or
    // the square would not be laid down whole and its outer border would blur as well.
    context.globalCompositeOperation = 'destination-out';
    context.filter = 'blur(1px)';
    fillShape(context, rounded(2, 2, 52, 52, 18), '#000000');
  }),
  xs_finger: picture(104, 104, finger),
  xs_bubble: sliced(64, 64, 26, 26, (context) => {
    const bubble = rounded(3, 3, 58, 58, 20);
    parchment(context, bubble, 10);
    goldEdge(context, bubble, 0, 64, 2.5);
  }),
  xs_arrow: picture(36, 28, (context) => {
    const tail = outline('M4 0Q12 18 30 26Q24 14 28 0');
    fillShape(context, tail, '#e4cfa2');
    // Unlike the fill, which closes itself across the top, this open line starts and ends at y 4.
    // The tail thus has no stroke where it joins what lies above it.
    strokeShape(context, outline('M6 4Q14 18 30 26Q24 14 27 4'), EDGE, 2);
  }),
  xs_face: picture(80, 80, (context) => {
    context.drawImage(icon('asian-lantern', { medallion: palette.lacquer, size: 80 }), 0, 0, 80, 80);
  }),
  xs_line: sliced(140, 140, 60, 60, (context) => {
    const sheet = notched(8, 8, 124, 124, 8);
    parchment(context, sheet, 18);
    strokeShape(context, sheet, palette.lacquer, 10);
    goldEdge(context, notched(3, 3, 134, 134, 10), 0, 140, 2);
    inCorners(context, 140, 140, () => fretCorner(context, 8, 8, 22));
  }),
});

/** The lantern girl's voice. Like all puppets she speaks without words: a few sung syllables over a plucked string. */
const voice = (number: number) =>
  sound(`packin/yindao_${number}`, 1.2, (tape) => {
    // Seeded with the voice's number, so a rebuild sings the same tune. The draws are taken in
    // order, the base note first and then one per syllable; an extra draw in between would change
    // the notes after it.
    const random = new SeededRandom(number);
    const first = random.int(4, 7);
    tape.woodblock(0, 0.3).pluck(0, first - 5, 0.5);
    for (let syllable = 0; syllable < 3; syllable++) {
      // The syllables start at 0.08, 0.25 and 0.42. The last is held for 0.45 and ends at 0.87,
      // which leaves room within the clip's 1.2.
      tape.flute(0.08 + syllable * 0.17, first + random.int(-1, 3), syllable < 2 ? 0.16 : 0.45, 0.8);
    }
  });

export default [
  job('guide', null, (out) => {
    out.sheet('assets/ui/guide', pictures(), { density: 2, group: 'base' });
    out.image('assets/ui/guide/xs_screen.webp', draw(600, 540, moonScreen, 1.5));
  }),
  job('guide naming', null, (out) => {
    const cards = {
      xs_lord: sexCard(general('coronet', 'sword', ['red', 'gold', 'jade']), 'lord'),
      xs_lady: sexCard(lady('bun', 'silkFan', ['jade', 'gold', 'red']), 'lady'),
    };
    out.sheet('assets/ui/guide2', cards, { density: 2 });
  }),
  job('unlock icons', unlocks, (out, rows) => {
    // The file number is the position plus one, the same id that guide.tables gives the row, so
    // the first unlock gets 1.png.
    for (const [index, [, , , shape]] of rows.entries()) {
      out.image(
        `assets/icon/openfunction/${index + 1}.png`,
        icon(shape, { medallion: palette.lacquer, size: 80, density: 1.5 }),
      );
    }
  }),
  effect(1000098, [shockwave(GOLD, 70)], { frames: 12, rate: 14 }),
  effect(1000099, [shockwave('#ff6a48', 130), during(0.3, 1, shockwave(GOLD, 110))], { frames: 10 }),
  effect(1000163, [runningFrame(GOLD, 160, 56, 20)], { rate: 12 }),
  ...Array.from({ length: VOICES }, (_, index) => voice(index + 1)),
];
