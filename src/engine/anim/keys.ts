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

/** The value of a timeline at a frame. Before its first key and after its last it holds that key's value. */
export function sample(keys: readonly Key[] | undefined, frame: number, absent: number): number {
  let before = keys?.[0];
  if (!keys || !before) return absent;
  if (frame < before[0]) return before[1];
  for (const key of keys) {
    if (frame < key[0]) {
      const way = EASES[before[2] ?? 'linear']((frame - before[0]) / (key[0] - before[0]));
      return before[1] + (key[1] - before[1]) * way;
    }
    before = key;
  }
  return before[1];
}
