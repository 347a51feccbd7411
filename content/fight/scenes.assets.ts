/*
 * Paints the battlefield behind each fight and the weather that plays over it. A scene number
 * selects a mood, and the mood sets both the landscape's look and, through `WEATHER_OF`, one of
 * five looping effects. Each effect is one small clip shown at eight spots, and every spot is a
 * table row. `scene` and `weather` never exchange those rows: both derive the row ids from
 * `placements`, which is what keeps a scene's list of ids in step with the rows that exist.
 */
import { isolated, linear } from '#content/art/canvas';
import { effect, type Layer } from '#content/art/effect/index';
import { faded, glint } from '#content/art/effect/strokes';
import * as land from '#content/art/landscape/index';
import { darken, lighten, mix, palette, realmColors, withAlpha } from '#content/art/palette';
import { fillShape, outline, strokeShape } from '#content/art/shapes';
import { job } from '#content/build/assets';
import { fill } from '#content/build/tables';
import { FIGHT_SCENE_COUNT } from '#fight/FightConst';
import { fightScenes } from '#fight/tables';
import { type EffectRow, effects } from '#skills/tables';
import { warFlag } from './warFlag';

const WIDTH = 720;
const HEIGHT = 1280;
/**
 * A share of the picture's height: 0.29 of 1280 puts the horizon at about y 371. The camps are
 * placed relative to it.
 */
const HORIZON = 0.29;
/** The middle of the ground on which the fighters stand. */
const ARENA: land.Point = [360, 740];

/**
 * Draws around the middle of the tent's foot, which `placed` moves to x and y. The roof dips below
 * the top of the walls, so it is painted after them to cover the seam.
 */
function tent({ context, mood }: land.Brush, x: number, y: number, scale: number, color: string): void {
  land.placed(context, x, y, scale, () => {
    const [walls, top] = ['M-34 0V-24H34V0z', 'M-42 -22Q-14 -32 0 -56Q14 -32 42 -22Q0 -16 -42 -22z'].map(outline);
    // Two paths always give two shapes. The test only narrows the types of the destructured
    // elements.
    if (!walls || !top) return;
    const cloth = mix(palette.parchment, mood.haze, 0.4);
    fillShape(context, walls, linear(context, -34, 0, 34, 0, [cloth, darken(cloth, 0.25)]));
    fillShape(context, outline('M-10 0Q-4 -10 0 -21Q4 -10 10 0z'), mood.ink);
    fillShape(context, top, linear(context, -42, 0, 42, 0, [lighten(color, 0.15), darken(color, 0.3)]));
    for (const shape of [walls, top]) strokeShape(context, shape, withAlpha(mood.ink, 0.8), 1.4);
  });
}

/**
 * The rail is painted first, so the stakes cover it and it shows only between them. Each stake
 * takes several random numbers, so a change to their count or order alters whatever is painted
 * afterwards from the same brush.
 */
function palisade({ context, mood, random }: land.Brush, from: number, to: number, y: number): void {
  const wood = mix('#8a5c30', mood.foot, 0.35);
  strokeShape(context, outline(`M${from} ${y - 10}L${to} ${y - 10}`), darken(wood, 0.4), 3);
  for (let x = from; x < to; x += 8) {
    const stake = outline(`M${x} ${y + random.between(-1, 2)}v-${random.between(20, 26)}l3 -7l3 7V${y}z`);
    fillShape(context, stake, darken(wood, random.between(0, 0.25)));
    strokeShape(context, stake, withAlpha(mood.ink, 0.7), 0.9);
  }
}

/** An army's camp at the left edge. The other side's camp is its mirror image. */
function camp(brush: land.Brush, color: string): void {
  const { context } = brush;
  // This is the foot line of the camp, 62 below the horizon at about y 433. Things are painted
  // from far to near: tents 14 and 4 above the line, flags on it, and the palisade 8 below it,
  // covering their feet.
  const y = HEIGHT * HORIZON + 62;
  tent(brush, 150, y - 14, 0.7, color);
  tent(brush, 84, y - 4, 1, color);
  for (const [x, scale] of [[196, 0.36] as const, [122, 0.5] as const])
    land.placed(context, x, y, scale, () => warFlag(context, color, '#f0d080'));
  palisade(brush, 20, 214, y + 8);
}

/** The eight trigrams, scratched into the ground inside the ring. */
function trigramRing({ context, mood }: land.Brush): void {
  isolated(context, () => {
    context.translate(...ARENA);
    // The squeeze to 0.7 lays the ring flat on the ground. The circles in `arena` use the same
    // factor and must keep it to stay concentric with the trigrams.
    context.scale(1, 0.7);
    for (let trigram = 0; trigram < 8; trigram++) {
      // The rotations add up, so each trigram lands 45 degrees beyond the one before it.
      context.rotate(Math.PI / 4);
      for (let line = 0; line < 3; line++) {
        // The three lines lie at 262, 245 and 228 from the centre, within the circle of radius
        // 282. Strokes 8 wide at a pitch of 17 leave gaps of 9.
        const y = -262 + line * 17;
        // A set bit breaks the line into two pieces of 32 with a gap of 16. Trigram 5, binary 101,
        // has its outer and inner lines broken and the middle one whole.
        const stroke = trigram & (1 << line) ? `M-40 ${y}h32m16 0h32` : `M-40 ${y}h80`;
        strokeShape(context, outline(stroke), withAlpha(mood.ink, 0.11), 8);
      }
    }
  });
}

/** Bare, trodden earth. It is lit, since dark puppets need a light ground. */
function arena(brush: land.Brush): void {
  const { context, mood, random } = brush;
  const earth = mix(mood.ground, '#f6dfa8', 0.72);
  const [x, y] = ARENA;
  land.wash(context, ARENA, [640, 430], earth, 0.95);
  land.wash(context, ARENA, [420, 330], '#fff0c4', 0.4);
  for (const [radius, width, alpha] of [[300, 5, 0.2] as const, [282, 1.6, 0.2] as const, [96, 2.4, 0.14] as const]) {
    // A turn of 1 gives 6.5 radians, a little more than a full circle of about 6.28, so the end of
    // the stroke overlaps its start.
    const ring = land.sample(72, (turn) => [
      x + Math.cos(turn * 6.5) * radius,
      y + Math.sin(turn * 6.5) * radius * 0.7,
    ]);
    land.stroke(brush, ring, width, withAlpha(mood.ink, alpha));
  }
  // The trigrams go down before the ruts and grass, which then run across them as wear on the
  // ground.
  trigramRing(brush);
  for (let count = 0; count < 70; count++) {
    const left = random.between(0, WIDTH);
    const top = random.between(470, 1130);
    // Ruts lower in the picture are nearer and so longer: the factor is about 0.52 at y 470 and
    // 1.26 at y 1130.
    const length = random.between(20, 80) * (top / 900);
    const rut = land.sample(6, (share) => [left + share * length, top + Math.sin(share * 3) * 2]);
    land.stroke(brush, rut, random.between(1, 2.6), withAlpha(darken(earth, 0.5), random.between(0.1, 0.25)));
    if (count % 3 === 0) land.dab(context, left, top + 9, 4, 2.2, withAlpha(darken(earth, 0.45), 0.4));
  }
  for (let count = 0; count < 26; count++) {
    // The first 12 tufts fill the strip at the front. The other 14 stand 290 to 345 to either side
    // of the centre, at x 15 to 70 or 650 to 705, which leaves the fighting ground clear.
    const top = count < 12 ? random.between(1080, 1220) : random.between(470, 1080);
    const left = count < 12 ? random.between(0, WIDTH) : x + random.pick([-1, 1]) * random.between(290, 345);
    land.grass(brush, left, top, top / 46);
  }
}

const painting = (mood: land.MoodName, seed: number) =>
  land.landscape(
    { width: WIDTH, height: HEIGHT, mood, seed, horizon: HORIZON, front: 'field', density: 1.25 },
    (brush) => {
      arena(brush);
      camp(brush, palette.lacquer);
      isolated(brush.context, () => {
        // Maps x to 720 - x, so the tent at 150 appears at 570 and the flags fly to the left. The
        // stakes draw fresh random numbers, so they need not match the left side exactly.
        brush.context.transform(-1, 0, 0, 1, WIDTH, 0);
        camp(brush, realmColors.wei);
      });
    },
  );

/** A few petals, leaves or flakes that fall. With `rises`, sparks that float up instead. */
const drift = (color: string, rises: boolean): Layer => ({
  reach: [50, 100, 50, 100],
  // Draws one frame of a loop. The random offsets hold still from frame to frame only if `random`
  // gives the same sequence for each frame.
  paint(context, time, random) {
    for (let index = 0; index < 3; index++) {
      // The three particles are about a third of a cycle apart, and the remainder wraps each age
      // back to 0 so that the clip can loop.
      const age = (time + index / 3 + random.between(0, 0.2)) % 1;
      // The terms add up to at most 20 + 12 + 9 = 41 sideways, and y stays within 85, so a petal
      // fits the 50 and 100 of `reach`. Raise `reach` along with any of these numbers.
      const x = random.between(-20, 20) + (age - 0.5) * 24 + Math.sin(age * 7 + index) * 9;
      const y = (age - 0.5) * (rises ? -170 : 170);
      // The sine is 0 at both ends of a life, which hides the jump when a particle wraps from one
      // edge to the other.
      faded(context, Math.sin(age * Math.PI) * 1.6, () => {
        if (rises) return glint(context, x, y, 6, color);
        context.translate(x, y);
        context.rotate(age * 6 + index * 2);
        const petal = outline('M-6 0Q0 -6 7 0Q0 5 -6 0z');
        fillShape(context, petal, color);
        strokeShape(context, petal, darken(color, 0.3), 0.6);
      });
    }
  },
});

/**
 * Each id times ten, plus the number of a spot, becomes a row id in `placements`. Consecutive ids
 * therefore leave room for ten spots each.
 */
const WEATHER = { petals: 1000901, leaves: 1000902, snow: 1000903, sparks: 1000904, fireflies: 1000905 };

/**
 * The record type demands an entry for every mood, so a new mood does not compile until it has
 * weather.
 */
const WEATHER_OF: Record<land.MoodName, number> = {
  spring: WEATHER.petals,
  summer: WEATHER.petals,
  autumn: WEATHER.leaves,
  dusk: WEATHER.leaves,
  desert: WEATHER.sparks,
  fire: WEATHER.sparks,
  lamplight: WEATHER.sparks,
  winter: WEATHER.snow,
  marsh: WEATHER.fireflies,
  night: WEATHER.fireflies,
};

/**
 * Pairs of x and y offsets, so the 16 numbers make 8 spots. Spot 1 is at -120, -400 with a delay
 * of 310. More than ten spots would run into the row ids of the next effect.
 */
const SPOTS = [-290, -330, -120, -400, 40, -280, 270, -360, -10, 40, -200, 420, 180, 440, 320, -60];

/** Places a weather effect at every spot, each with its own delay. */
const placements = (aniId: number): [number, EffectRow][] =>
  Array.from({ length: SPOTS.length / 2 }, (_, spot) => [
    aniId * 10 + spot,
    {
      ani_id: aniId,
      offsetX: SPOTS[spot * 2] ?? 0,
      offsetY: SPOTS[spot * 2 + 1] ?? 0,
      delay: spot * 310,
      scaleX: spot % 3 ? 1.1 : -1.3,
      scaleY: spot % 3 ? 1.1 : 1.3,
      angle: 0,
      tween: '',
      bind_type: 2,
      floor_type: 2,
      node_type: 1,
      attack_type: 0,
      blend_type: 1,
    },
  ]);

/**
 * The clip may bring rows of its own, so the placements are added to them and do not replace them.
 */
function weather(aniId: number, layer: Layer) {
  const clip = effect(aniId, [layer], { frames: 48, rate: 18 });
  return { ...clip, rows: [...(clip.rows ?? []), fill(effects, Object.fromEntries(placements(aniId)))] };
}

function scene(id: number) {
  // The last scene is set in lamplight whatever its number. The others take the mood of their
  // chapter.
  const mood = id === FIGHT_SCENE_COUNT ? 'lamplight' : land.chapterMood(id);
  const picture = job(`fight/scene ${id}`, mood, (out) => {
    out.image(`assets/unpack/fightbg/roundfightbg${id}.jpg`, painting(mood, 800 + id));
  });
  // Only the ids are used here; `weather` writes the rows themselves. For snow they run from
  // 10009030 to 10009037.
  const rowIds = placements(WEATHER_OF[mood]).map(([rowId]) => rowId);
  return { ...picture, rows: [fill(fightScenes, { [id]: { effect: rowIds.join(';') } })] };
}

/**
 * Scene ids start at 1. Each effect in `WEATHER` needs its own call below, or scenes would name
 * placement rows that are never filled.
 */
export default [
  ...Array.from({ length: FIGHT_SCENE_COUNT }, (_, index) => scene(index + 1)),
  weather(WEATHER.petals, drift('#f8b4c0', false)),
  weather(WEATHER.leaves, drift('#e07a2c', false)),
  weather(WEATHER.snow, drift('#ffffff', false)),
  weather(WEATHER.sparks, drift('#ff9a3c', true)),
  weather(WEATHER.fireflies, drift('#c8f070', true)),
];
