/** The clips of skills. Each comes in any tint, and skills that use a clip in the same tint share it. */
import type { Job } from '#content/build/assets';
import { darken, mix } from '../../palette';
import { FLIGHT, FRAME_RATE } from '../../puppet/actions';
import { bolt, flash, pillar, shockwave, slash, smoke, sparks, splash, thrust } from '../bursts';
import { at, during, effect, flat, type Layer, once, together, turned } from '../index';
import { easeOut } from '../layer';
import { arrow, comet, embers, flames, glow, rays, swirl, trigrams } from '../loops';
import { chain, dragon, flying, looming, petals, sign, spikes, sword, wave } from './figures';
import { tints } from './tints';

export type Tint = keyof typeof tints;

/**
 * What a clip needs before it has a tint. `layers` and `impact` are matched by hand: nothing
 * derives the moment of the blow from the layers, so moving a blow in one means changing the
 * other.
 */
interface Design {
  frames: number;
  /** Frames per second. */
  rate: number;
  /** The moment when the clip's blow or spell lands, as a share of the clip's length. */
  impact: number;
  layers(color: string): Layer[];
}

/**
 * Takes its arguments in two steps, so that `quick`, `flight` and `grand` can fix the length and
 * speed of a family of clips, and each clip adds its impact and layers.
 */
const design =
  (frames: number, rate: number) =>
  (impact: number, layers: Design['layers']): Design => ({ frames, rate, impact, layers });
const quick = design(7, 24);
const flight = design(FLIGHT + 1, FRAME_RATE);
/**
 * The start of the last frame as a share of the clip. Multiplied by the `FLIGHT + 1` frames, it
 * gives `FLIGHT` frames again, so `impactOf` yields exactly the time that `FLIGHT` frames take.
 */
const ARRIVAL = FLIGHT / (FLIGHT + 1);
const grand = design(14, 18);

/**
 * The origin of these clips is at the feet, and negative y is up. The clips in `blows` and `shots`
 * already have their origin at the chest and do not use this.
 */
const chest = (layer: Layer) => at(0, -90, layer);
const ground = (color: string, from = 0.3) => during(from, 1, flat(shockwave(color, 125)));
/**
 * Flash and sparks both start afresh at `from`. Each motif that uses this passes the same share as
 * its impact, or leaves both at 0.3, so that the burst appears as the blow lands. Keep the two
 * equal.
 */
const blast = (color: string, from = 0.3) => during(from, 1, chest(together(flash(color, 90), sparks(color, 115))));
const each = (values: number[], layer: (value: number, index: number) => Layer) => together(...values.map(layer));
/**
 * Picks up speed like a falling thing and is down at a third of the time: 0.25 at time 1/6, then 1
 * from time 1/3 on.
 */
const dropping = (time: number) => Math.min(1, time * 3) ** 2;

const missiles = {
  arrow: (color: string) => arrow(color, 84),
  // The window is wider than the flight, so the slash is already swinging when the missile leaves
  // and has not faded away when it arrives: missile times 0 to 1 become 0.18 to 0.64 of the slash.
  gust: (color: string) => at(-40, 0, during(-0.4, 1.8, slash(color, 50))),
  orb: (color: string) => comet(color, 20),
};
export type Missile = keyof typeof missiles;

/**
 * A flight has two clips, because fighters stand at different distances: in its first half the missile leaves the
 * shooter, and in its second half it reaches the target. The missile itself plays once over both halves.
 */
const leaving = (missile: Layer) => during(0, 0.5, at(130, 0, flying(-100, 0, during(0, 2, missile))));
/**
 * The outer `during` stretches the second half of the clip to 0 to 1 for the movement, and the
 * inner one turns that back into 0.5 to 1 for the missile. At clip time 0.75 the movement is at
 * 0.5 and the missile at 0.75. `leaving` does the same with 0 to 0.5, so the missile carries on
 * where the other clip dropped it.
 */
const arriving = (missile: Layer) => during(0.5, 1, flying(-100, 0, during(-1, 1, missile)));

/** Clips for a fighter who is hit, drawn around the chest. */
const blows = {
  cut: quick(0, (color) => [flash(color, 60), at(-40, 0, turned(-20, slash(color, 76))), sparks(color, 80, 9)]),
  stab: quick(0, (color) => [flash(color, 55), thrust(color, 230), at(20, 0, sparks(color, 66, 8))]),
  smash: quick(0, (color) => [splash(color, 66), shockwave(color, 66), flash(color, 50), sparks(color, 80, 8)]),
  burst: quick(0, (color) => [flash(color, 70), once(swirl(color, 56)), sparks(color, 74, 8)]),
  arrow: flight(ARRIVAL, (color) => [arriving(missiles.arrow(color))]),
  gust: flight(ARRIVAL, (color) => [arriving(missiles.gust(color))]),
  orb: flight(ARRIVAL, (color) => [arriving(missiles.orb(color))]),
};

/** Clips for the shooter of a missile, drawn around the chest. */
const shots = {
  arrowShot: flight(ARRIVAL, (color) => [leaving(missiles.arrow(color))]),
  gustShot: flight(ARRIVAL, (color) => [leaving(missiles.gust(color))]),
  orbShot: flight(ARRIVAL, (color) => [leaving(missiles.orb(color))]),
};

/** Clips for the target of a rage skill, drawn around the feet. */
const motifs = {
  crescent: grand(0.2, (color) => [
    ground(color, 0.2),
    during(0, 0.7, at(-70, -105, slash(color, 150))),
    during(0.2, 1, chest(splash(darken(color, 0.2), 105))),
    blast(color, 0.2),
  ]),
  cross: grand(0.2, (color) => [
    during(0.2, 1, chest(splash(color, 100))),
    each([45, 135], (angle, index) =>
      during(index * 0.12, 0.7 + index * 0.12, chest(turned(angle, thrust(color, 280)))),
    ),
    blast(color, 0.2),
  ]),
  claws: grand(0.15, (color) => [
    during(0.15, 1, chest(splash(tints.blood, 95))),
    each([-40, 0, 40], (x) => during(0, 0.8, at(x, -95, turned(62, thrust(color, 230))))),
    blast(color, 0.15),
  ]),
  lances: grand(0.35, (color) => [
    each([-130, -50, -105, -70, -90], (y, index) =>
      during(index * 0.07, 0.45 + index * 0.1, at(-10, y, thrust(color, 220 + index * 25))),
    ),
    during(0.35, 1, at(30, -90, shockwave(color, 85))),
    blast(color, 0.35),
  ]),
  quake: grand(0.1, (color) => [
    ground(color, 0),
    smoke('#cdb48a', 105),
    spikes(mix(color, '#7a5a3a', 0.7), 160, 190),
    blast(color, 0.1),
  ]),
  icicles: grand(0.15, (color) => [
    ground(color, 0),
    spikes(color, 150, 220),
    once(embers('#bfe6ff', 190, 220)),
    blast(color, 0.15),
  ]),
  volley: grand(0.4, (color) => [
    each([-50, 35, -15, 60, -70, 10, 0], (x, index) =>
      during(
        index * 0.05,
        0.24 + index * 0.05,
        at(x, -30 - (index % 3) * 35, flying(-120, -150, turned(51, arrow(color, 80)))),
      ),
    ),
    ground(color),
    blast(color, 0.4),
  ]),
  swords: grand(0.3, (color) => [
    ground(color),
    each([-66, 66, -34, 36, 0], (x, index) =>
      during(index * 0.035, 1, at(x, index * 4 - 6, flying(0, -110, sword(color, x ? 130 : 200), dropping))),
    ),
    blast(color),
  ]),
  inferno: grand(0.2, (color) => [
    ground(color, 0),
    looming(flames(color, 170, 260)),
    once(embers('#ffc040', 190, 270, 16)),
  ]),
  thunder: grand(0.15, (color) => [
    ground(color, 0.1),
    during(0, 0.6, at(-34, 0, bolt(color, 300))),
    during(0.1, 1, bolt('#f5c21e', 360)),
    blast(color, 0.15),
  ]),
  whirl: grand(0.3, (color) => [
    smoke(mix(color, '#e8dcc0', 0.6), 80),
    once(
      each([0, 1, 2, 3, 4], (level) =>
        at(level % 2 ? 8 : -8, -15 - level * 44, flat(during(-level, 1, swirl(color, 44 + level * 17)), 0.4)),
      ),
    ),
    petals(color, 190, 220),
  ]),
  tide: grand(0.4, (color) => [ground(color), wave(color, 200), during(0.4, 1, at(30, -70, splash('#bfe6ff', 100)))]),
  miasma: grand(0.3, (color) => [
    each([0, -60, -120], (y) => at(0, y, smoke(darken(color, 0.25 + y / 600), 95 + y / 6))),
    at(0, -130, flying(0, 50, looming(sign('dread-skull', color, 120), 0.9), easeOut)),
    once(embers(color, 180, 220)),
  ]),
  petals: grand(0.3, (color) => [ground(color, 0), chest(flash(color, 105)), petals(color, 220, 240)]),
  array: grand(0.35, (color) => [
    once(flat(trigrams(color, 120), 0.4)),
    during(0.2, 1, pillar(color, 130, 290)),
    during(0.3, 0.8, bolt(color, 290)),
  ]),
  chains: grand(0.3, (color) => [
    once(flames(color, 130, 110)),
    each([-32, 32, 0], (angle) => chest(chain(color, 230, angle))),
    blast(color),
  ]),
  roar: grand(0.2, (color) => [
    each([0, 0.15, 0.3, 0.45], (from) => during(from, from + 0.55, chest(shockwave(color, 130)))),
    smoke('#cdb48a', 100),
    blast(color, 0.2),
  ]),
  dragon: grand(0.45, (color) => [ground(color, 0.4), chest(dragon(color)), blast(color, 0.45)]),
  stampede: grand(0.4, (color) => [
    each([-130, 0], (x, index) => during(index * 0.25, 1, at(x, 0, smoke('#cdb48a', 90)))),
    each([-150, -100, -55], (y, index) =>
      during(
        index * 0.1,
        0.7 + index * 0.1,
        at(120, y, flying(-300, 0, looming(together(comet(color, 28), sign('cavalry', color, 105))))),
      ),
    ),
    blast(color, 0.4),
  ]),
};

/** Clips for the caster, and for fighters who are healed, drawn around the feet. */
const auras = {
  charge: grand(0, (color) => [once(flat(trigrams(color, 100))), pillar(color, 120, 220)]),
  mend: grand(0, (color) => [
    flat(shockwave(color, 90)),
    pillar(mix(color, '#7be08a', 0.4), 110, 230),
    petals(color, 130, 190),
  ]),
};

/**
 * The order of the keys decides the ids in `clipId`, and `effect` seeds its random numbers with
 * the id. A clip inserted in the middle therefore renumbers all clips after it and changes their
 * random details; one added at the end of `shots` leaves the others alone. Names must differ
 * between the four groups, or a later clip replaces an earlier one.
 */
const designs = { ...blows, ...motifs, ...auras, ...shots };

export type Motif = keyof typeof motifs;
export type ClipName = keyof typeof designs;

const FIRST_CLIP = 7100000;

/**
 * Each clip has a block of 100 ids, one for each tint: `stab` is the second clip, so in the third
 * tint it gets 7100000 + 100 + 2 = 7100102. More than 100 tints would run into the next clip's
 * block.
 */
export const clipId = (name: ClipName, tint: Tint) =>
  FIRST_CLIP + Object.keys(designs).indexOf(name) * 100 + Object.keys(tints).indexOf(tint);

/** Milliseconds from the start of a clip to the moment when it lands, which should coincide with a blow. */
export function impactOf(name: ClipName): number {
  // For `crescent`, 14 frames at 18 per second with an impact of 0.2 give 155.6, rounded to 156
  // milliseconds. The clips with impact 0 land as they start.
  const { frames, rate, impact } = designs[name];
  return Math.round((1000 * frames * impact) / rate);
}

/**
 * The id follows from name and tint alone, so two skills that ask for the same pair get jobs for
 * the same clip, with the same picture path and table row.
 */
export function sharedClip(name: ClipName, tint: Tint): Job {
  const { frames, rate, layers } = designs[name];
  return effect(clipId(name, tint), layers(tints[tint]), { frames, rate });
}

/** A hero's emblem, which appears behind the hero as a rage skill begins. */
export function apparition(id: number, emblem: string, tint: Tint): Job {
  const color = tints[tint];
  // Painted from back to front: the rays, the glow over them, and the emblem on top.
  const figure = together(rays(color, 150), glow(color, 135), sign(emblem, color, 190));
  // Emblem and tint go in as `input` because the reaches, which `effect` also hands to the job, do
  // not tell one tint from another.
  return effect(id, [at(0, -215, looming(figure, 0.92))], { frames: 12, rate: 10, input: [emblem, tint] });
}
