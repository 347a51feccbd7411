import type { EaseName, Key } from '../formats';
import { Ease, type EaseFunction } from '../time/Ease';

const EASES: Record<EaseName, EaseFunction> = {
  linear: (share) => share,
  in: Ease.quadIn,
  out: Ease.quadOut,
  inOut: Ease.quadInOut,
  back: Ease.backOut,
  hold: () => 0,
};

const EASE_NAMES = Object.keys(EASES);
const EASE_LIST = Object.values(EASES);

/** Frame, value and ease of each key in one flat list, which is read much faster than the keys themselves. */
export type Timeline = readonly number[];

const timelines = new WeakMap<readonly Key[], Timeline>();

export function timelineOf(keys: readonly Key[] | undefined): Timeline | undefined {
  if (!keys?.length) return undefined;
  const timeline =
    timelines.get(keys) ?? keys.flatMap(([frame, value, ease = 'linear']) => [frame, value, EASE_NAMES.indexOf(ease)]);
  timelines.set(keys, timeline);
  return timeline;
}

/** The value of a timeline at a frame. Before its first key and after its last it holds that key's value. */
export function sample(timeline: Timeline | undefined, frame: number, absent: number): number {
  if (!timeline) return absent;
  let at = 0;
  while (at + 3 < timeline.length && frame >= (timeline[at + 3] ?? 0)) at += 3;
  const start = timeline[at] ?? 0;
  const value = timeline[at + 1] ?? 0;
  if (frame < start || at + 3 >= timeline.length) return value;
  const share = (frame - start) / ((timeline[at + 3] ?? 0) - start);
  return value + ((timeline[at + 4] ?? 0) - value) * (EASE_LIST[timeline[at + 2] ?? 0]?.(share) ?? share);
}
