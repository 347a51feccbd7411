/** Head icons and cards: a hero from the front, in face paint, on the colour of the realm. */
import type { Canvas } from '@napi-rs/canvas';
import { type Context, draw, linear, radial } from '../canvas';
import { darken, lighten, mix, withAlpha } from '../palette';
import { beastMask } from './body';
import { Carver, LAMP } from './Carver';
import { paintFace } from './facePaint';
import { headdresses } from './headdresses';
import { type Look, lookOf } from './look';
import { circle, petals } from './patterns';
import { dyes, type Recipe } from './recipe';
import { weapons } from './weapons';

const { gold, white, silver } = dyes;

/**
 * The calls run from back to front: cape, neck, dress, then what lies on the dress, so a panel
 * moved earlier would be covered by the later ones.
 */
function shoulders(carver: Carver, look: Look): void {
  const { main, border, accent, pattern, dress, cape } = look;
  carver.at({ wide: look.width }, () => {
    if (cape) carver.panel('M-30 48C-90 48 -112 90 -122 200H122C112 90 90 48 30 48Z', cape, { pattern: 'clouds' });
    carver.panel('M-19 30H19V70L0 96L-19 70Z', darken(look.hand, 0.08));
    carver.panel('M-22 56C-44 70 -78 68 -88 96L-102 200H102L88 96C78 68 44 70 22 56L0 84Z', main, { pattern });
    // Armour and gown share the broad collar with its clouds and differ only in its colours and in
    // the shoulder pieces that armour adds first. Robe and tunic get crossed bands instead, which
    // are not mirrored, because one side has to lie over the other.
    if (dress === 'armour' || dress === 'gown') {
      carver.mirrored(() => {
        if (dress === 'armour') {
          carver.panel('M54 70C84 58 106 80 112 132Q88 132 70 150C60 124 52 100 54 70Z', main, { pattern, border });
          carver.at({ x: 82, y: 92, rotation: 24, scale: 0.9 }, () => beastMask(carver, gold));
        }
        carver.panel(
          'M0 82L22 54C36 64 54 66 66 74C68 90 54 96 46 90C48 108 30 114 22 104C18 116 8 114 0 122Z',
          dress === 'gown' ? border : accent,
        );
        carver.cloud(40, 80, 0.8);
        carver.cloud(16, 96, 0.6);
        carver.band('M21 54Q18 72 0 84', dress === 'gown' ? white : border, 6);
      });
    } else {
      carver.cord('M-19 56Q-14 76 8 96M19 56Q12 84 -46 134', white, 6);
      carver.band('M-28 60Q-22 80 -4 96', border, 10);
      carver.band('M28 59Q22 92 -56 156', border, 12);
      carver.mirrored(() => carver.line('M62 116L66 200'));
    }
  });
  // These are drawn outside the block that applies `look.width`, so a burly build does not stretch
  // them.
  if (dress === 'armour') carver.medallion(0, 146, 24, gold, silver);
  if (dress === 'gown') carver.flower(0, 126, 12, accent);
}

/** A half-length figure about the middle of its face: it reaches 140 up and 200 down. */
export function paintBust(context: Context, look: Look, isArmed: boolean): void {
  const carver = new Carver(context);
  const { main, off, reach } = weapons[look.weapon];
  // A bow is held in the other hand, so its picture is found in `off`, as `buildRig` also hangs it
  // on the far grip.
  const shown = look.weapon === 'bow' && off ? off : main;
  // Weapons with a reach above 130 are painted before the shoulders and so stand behind the
  // figure; shorter ones are painted last, in front of it.
  const isLong = reach > 130;
  if (isArmed && isLong) {
    // The height makes up for the reach. At a scale of 0.9, a point `reach` above the grip ends
    // 112 above the middle of the face, before the slight tilt: for a reach of 200 the grip is at
    // 68, and 68 - 180 = -112. A `wide` of -1 gives the mirrored twin.
    const lean = (wide: number) =>
      carver.at({ wide }, () =>
        carver.at({ x: 64, y: reach * 0.9 - 112, rotation: 6, scale: 0.9 }, () => shown(carver, look)),
      );
    lean(1);
    if (off === main) lean(-1);
  }
  if (look.plumes) carver.mirrored(() => carver.feather([16, -70, 30, -170, 116, -150, 98, -20], look.accent));
  // Loose hair has to come before the shoulders and the face, so that it falls behind both.
  if (look.isLady || look.headdress === 'topknot') {
    carver.mirrored(() =>
      carver.hair('M0 -40H46C56 10 50 50 64 90H0Z', look.hair, [30, 0, 30, 50, 34, 90], [46, -20, 50, 50, 60, 90], 6),
    );
  }
  shoulders(carver, look);
  paintFace(carver, look);
  headdresses[look.headdress].front(carver, look);
  if (isArmed && !isLong) {
    const place =
      look.weapon === 'bow'
        ? { x: 80, y: 90, rotation: 96 }
        : { x: look.weapon === 'lantern' ? 30 : 50, y: 164, rotation: 12 };
    carver.at(place, () => shown(carver, look));
  }
}

/** The lamp behind the screen: a glow with rays, about (x, y). */
function paintGround(context: Context, color: string, x: number, y: number, radius: number): void {
  const carver = new Carver(context);
  context.fillStyle = radial(context, x, y, radius, [
    mix(lighten(color, 0.75), gold, 0.2),
    lighten(color, 0.25),
    darken(color, 0.35),
  ]);
  // The rectangle is given in canvas pixels, so the ground must be painted before the caller moves
  // or scales the context.
  context.fillRect(0, 0, context.canvas.width, context.canvas.height);
  carver.at({ x, y }, () => {
    // The petals start at the centre itself, which turns them into rays.
    carver.fill(petals(20, 0, radius * 1.5, 0.4), withAlpha(LAMP, 0.12));
    carver.line(circle(0, 0, radius * 0.54), withAlpha(LAMP, 0.45), 2);
  });
}

/**
 * The offsets in `drawHead` are written for this size and must change with it.
 */
const HEAD_SIDE = 128;

/** A square head icon without a frame. */
export function drawHead(recipe: Recipe, ground: string): Canvas {
  return draw(HEAD_SIDE, HEAD_SIDE, (context) => {
    paintGround(context, ground, 64, 60, 100);
    // At 0.68 the icon shows about 115 units above the middle of the face and 74 below (78 / 0.68
    // and 50 / 0.68), so the tips of tall headdresses and most of the shoulders are cut off by the
    // edge.
    context.translate(64, 78);
    context.scale(0.68, 0.68);
    paintBust(context, lookOf(recipe), false);
  });
}

/** A half-length card picture of 3 by 4 without a frame; its foot is dark, for the stars and the name. */
export function drawCard(recipe: Recipe, ground: string): Canvas {
  return draw(210, 280, (context) => {
    paintGround(context, ground, 105, 104, 180);
    const carver = new Carver(context);
    for (const [x, y] of [
      [24, 30],
      [186, 52],
      [16, 150],
      [196, 166],
    ] as const)
      carver.cloud(x, y, 1.6, withAlpha(LAMP, 0.5));
    carver.at({ x: 105, y: 126, scale: 0.92 }, () => paintBust(context, lookOf(recipe), true));
    // The shade comes after the figure, and outside its scaled block, because it has to darken the
    // bust too. It fades in from nothing at 224 to 0.6 at the foot.
    context.fillStyle = linear(
      context,
      0,
      224,
      0,
      280,
      [0, 0.6].map((alpha) => withAlpha(darken(ground, 0.7), alpha)),
    );
    context.fillRect(0, 224, 210, 56);
  });
}
