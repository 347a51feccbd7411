/** How the four-legged puppets move. */
import type { AnimationData, Key } from '#engine/formats';

type Beat = Pick<AnimationData, 'frameRate' | 'frames' | 'events'>;

/** How far a movement is from the rest pose at each frame: 1 at its peak, negative when it swings the other way. */
type Curve = (frame: number, frames: number) => number;

/**
 * The pose at a movement's peak: the body's offset and lean, the angles of head, jaw and tail, and the swing of the
 * legs.
 */
type Peak = Partial<Record<'x' | 'y' | 'lean' | 'head' | 'jaw' | 'tail' | 'fore' | 'hind' | 'stride', number>>;

const wave: Curve = (frame, frames) => Math.sin((2 * Math.PI * frame) / frames);
const swell: Curve = (frame, frames) => Math.sin((Math.PI * frame) / frames) ** 2;
const fall: Curve = (frame, frames) => Math.min(1, (2 * frame) / frames) ** 2;
const rise: Curve = (frame, frames) => (1 - frame / frames) ** 2;

/** Draws the beast back before each blow, and stretches it furthest as the blow lands. */
function lunges({ events = [] }: Beat): Curve {
  const blows = events.filter(({ name }) => name === 'atk').map(({ frame }) => frame);
  const bump = (distance: number) => Math.exp(-((distance / 2.2) ** 2));
  return (frame) => blows.reduce((sum, blow) => sum + bump(frame - blow) - 0.4 * bump(frame - blow + 4), 0);
}

function action(beat: Beat, curve: Curve, peak: Peak): AnimationData {
  const { frameRate, frames, events } = beat;
  const { x = 0, y = 0, lean = 0, head = 0, jaw = 0, tail = 0, fore = 0, hind = 0, stride = 0 } = peak;
  const keys = (amount: number) =>
    Array.from({ length: frames + 1 }, (_, frame): Key => [frame, Math.round(10 * amount * curve(frame, frames)) / 10]);
  const turns = {
    head,
    jaw,
    tail,
    wing: tail,
    nearForeShin: Math.abs(fore) / 2,
    farForeShin: Math.abs(fore) / 2,
    nearForeThigh: fore + stride,
    farForeThigh: fore - stride,
    nearHindThigh: hind - stride,
    farHindThigh: hind + stride,
  };
  const limbs = Object.entries(turns).flatMap(([bone, turn]) =>
    turn ? [[bone, { rotation: keys(turn) }] as const] : [],
  );
  return {
    frameRate,
    frames,
    events,
    bones: { body: { x: keys(x), y: keys(y), rotation: keys(lean) }, ...Object.fromEntries(limbs) },
  };
}

const lasting = (frames: number): Beat => ({ frameRate: 24, frames });
const fallen: Peak = { y: 44, lean: 4, head: 24, jaw: 14, tail: -50, fore: -78, hind: 72 };

export const beastActions = (): Record<string, AnimationData> => ({
  stand: action(lasting(48), wave, { y: 1.5, head: 4, jaw: 5, tail: 9 }),
  move: action(lasting(12), wave, { y: 4, head: 5, tail: 12, stride: 28 }),
  hit: action(lasting(10), swell, { x: -18, lean: -7, head: -16, jaw: 22, tail: -20 }),
  dead: action(lasting(20), fall, fallen),
  rise: action(lasting(5), rise, fallen),
  free: action(lasting(20), swell, { y: -22, lean: -20, head: -8, jaw: 24, tail: 24, fore: -46, hind: 20 }),
});

/**
 * A beast's attack, made from `beat`, the attack of another fighter. It has the same length, and the beast lunges
 * whenever that attack lands a blow.
 */
export const beastAttack = (beat: Beat): AnimationData =>
  action(beat, lunges(beat), { x: 34, y: -12, lean: -8, head: 14, jaw: 32, tail: 26, fore: -64, hind: 30 });
