/** Plays the choreography frame by frame, for the skeleton's keys and for the baked map figures alike. */
import type { Beat } from './actions';
import type { Look } from './look';
import { type BonePoses, poseBones, type Stance } from './stance';

export interface Performance {
  /**
   * All frames, including frame 0 and the last one. `alphas` has the opacity of the slots that appear and disappear.
   */
  frames: { bones: BonePoses; alphas: Record<string, number> }[];
  /** The numbers of the frames on which blows land. */
  blows: number[];
  /** For each blow, the number of the frame on which its strike ends, and on which its missile leaves. */
  strikes: number[];
}

const paces = {
  strike: (time: number) => time ** 1.8,
  settle: (time: number) => 1 - (1 - time) ** 2.4,
  even: (time: number) => time,
  smooth: (time: number) => (1 - Math.cos(time * Math.PI)) / 2,
};

const clamp = (value: number, min: number, max: number) => Math.min(Math.max(value, min), max);

function between(from: Stance, to: Stance, share: number): Stance {
  const stance = { ...from };
  for (const key of Object.keys(from) as (keyof Stance)[]) stance[key] += (to[key] - from[key]) * share;
  return stance;
}

/**
 * Plays an action's beats. A looping action starts in its last pose, and any other action in the stance `guard`.
 * `headwind` blows cape, plumes and beard back.
 */
export function perform(look: Look, guard: Stance, beats: Beat[], { loops = false, headwind = 0 } = {}): Performance {
  let from: Stance = { ...guard, ...(loops ? beats.at(-1)?.to : {}) };
  const stances = [from];
  const blows: number[] = [];
  const strikes: number[] = [];
  const striking = new Set<number>();
  for (const { frames, to, pace, flight = 0 } of beats) {
    const target = { ...guard, ...to };
    for (let frame = 1; frame <= frames; frame++) {
      if (pace === 'strike') striking.add(stances.length);
      stances.push(between(from, target, paces[pace ?? 'smooth'](frame / frames)));
    }
    if (pace === 'strike') {
      strikes.push(stances.length - 1);
      blows.push(stances.length - 1 + flight);
    }
    from = target;
  }

  const last = stances.length - 1;
  const shoulderX = ({ x, sway, lean }: Stance) => x + sway + lean * 1.7;
  let drag = 0;
  let trail = 0;
  const frames = stances.map((stance, frame) => {
    const before = stances[frame - 1] ?? stance;
    const speed = shoulderX(stance) - shoulderX(before) + Math.max(before.lift - stance.lift, 0) * 0.6;
    drag += (clamp(speed * 1.6, -14, 46) - drag) * 0.3;
    trail = Math.max(striking.has(frame) ? clamp((stance.weapon - before.weapon - 12) / 36, 0, 1) : 0, trail - 0.45);
    const wind = {
      drag: headwind + (loops ? 0 : drag * clamp((last - frame) / 5, 0, 1)),
      flutter: Math.sin((frame / last) * Math.PI * 2) * 3,
    };
    return { bones: poseBones(look, stance, wind), alphas: { trail, nearGrip: stance.held } };
  });
  return { frames, blows, strikes };
}
