/**
 * Holds the shared colours and the arithmetic for blending them. The helpers all read colours
 * through `channels`, which understands only "#rrggbb", so `withAlpha` must come last: its rgba
 * text cannot be mixed again.
 */
export const palette = {
  ink: '#1d1613',
  lacquer: '#8c1f1a',
  gold: '#d9b45b',
  parchment: '#f1e3c2',
  jade: '#3f8f73',
  mist: '#9db8b2',
} as const;

export const realmColors = { wei: '#3b6ea8', shu: '#3f8f4f', wu: '#b8392e', qun: '#7a4fa3' } as const;

const channels = (color: string) => [1, 3, 5].map((at) => Number.parseInt(color.slice(at, at + 2), 16));

/** Mixes two colours: a `share` of 0 gives `from`, and 1 gives `to`. All colours are written as "#rrggbb". */
export function mix(from: string, to: string, share: number): string {
  // Nothing clamps the share, so callers must keep it between 0 and 1 for valid channel values.
  const target = channels(to);
  const mixed = channels(from).map((value, index) => Math.round(value + ((target[index] ?? 0) - value) * share));
  return `#${mixed.map((value) => value.toString(16).padStart(2, '0')).join('')}`;
}

export const lighten = (color: string, share: number) => mix(color, '#fff8e6', share);

export const darken = (color: string, share: number) => mix(color, '#120c0a', share);

export const withAlpha = (color: string, alpha: number) => `rgba(${channels(color).join(',')},${alpha})`;
