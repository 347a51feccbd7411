/**
 * Describes each chat emoticon as a choice of ready-made parts and colours, without any drawing
 * code. The unions name the parts, and the painting code keeps records keyed by them, so a new
 * name also needs an entry there. `FACES` combines the parts, and a face's place in that list
 * becomes its id, so new faces belong at the end.
 */
export type Eyes = 'open' | 'glad' | 'shut' | 'fierce' | 'wide' | 'sad' | 'wink' | 'hearts' | 'dizzy';
export type Mouth = 'smile' | 'laugh' | 'flat' | 'frown' | 'wail' | 'round' | 'teeth' | 'smirk';
export type Hat = 'turban' | 'helmet' | 'official' | 'bun';
export type Prop =
  'fan' | 'tears' | 'sweat' | 'flame' | 'heart' | 'cup' | 'sleep' | 'query' | 'ingot' | 'star' | 'flag';
export type Motion = 'nod' | 'bounce' | 'shake' | 'sway' | 'swell';

/**
 * The fields are read by position, also by the chat tables, which take the hat, eyes and mouth
 * from places 1, 3 and 4. Only `prop`, the last, may be left out.
 */
export type Face = [skin: string, hat: Hat, dye: string, eyes: Eyes, mouth: Mouth, motion: Motion, prop?: Prop];

const FAIR = '#f8d9a0';
const ROSY = '#fbd2c0';
const RED = '#e2553a';
const PALE = '#f6eed9';
const TAN = '#d9a35c';

/** The faces. Their ids are their positions in this list, from 1. */
export const FACES: Face[] = [
  [FAIR, 'turban', '#23824a', 'open', 'smile', 'nod'],
  [FAIR, 'helmet', '#e9b53c', 'glad', 'laugh', 'bounce'],
  [ROSY, 'bun', '#ec8a9c', 'hearts', 'smile', 'swell', 'heart'],
  [PALE, 'official', '#253a70', 'shut', 'smirk', 'sway', 'fan'],
  [RED, 'turban', '#23824a', 'fierce', 'teeth', 'shake', 'flame'],
  [FAIR, 'turban', '#2b5fae', 'sad', 'wail', 'shake', 'tears'],
  [FAIR, 'official', '#931c22', 'wide', 'round', 'swell'],
  [TAN, 'helmet', '#c3cdd0', 'shut', 'flat', 'sway', 'sweat'],
  [ROSY, 'turban', '#70389c', 'glad', 'laugh', 'sway', 'cup'],
  [FAIR, 'turban', '#16747c', 'shut', 'round', 'nod', 'sleep'],
  [FAIR, 'helmet', '#2b5fae', 'open', 'frown', 'sway', 'query'],
  [FAIR, 'official', '#c9301f', 'glad', 'teeth', 'bounce', 'ingot'],
  [ROSY, 'bun', '#45a98a', 'wink', 'smile', 'sway', 'star'],
  [PALE, 'helmet', '#85898a', 'dizzy', 'wail', 'sway', 'star'],
  [TAN, 'helmet', '#c9301f', 'fierce', 'laugh', 'bounce', 'flag'],
  [PALE, 'official', '#70389c', 'fierce', 'smirk', 'nod'],
];
