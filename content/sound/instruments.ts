/** How a note begins and ends. A pluck rings on, a stroke is short, and a breath or a bow lasts as long as the note. */
type Touch = 'pluck' | 'stroke' | 'breath' | 'bow';

export interface Instrument {
  /** The MIDI program number in the sound bank. */
  program: number;
  variant?: number;
  touch: Touch;
  /** Makes the instrument as loud as the others. */
  gain: number;
  /** How many seconds a string rings on after its note. */
  rings?: number;
  /** How many seconds a bow or a breath takes until it is heard. Its notes start that much earlier. */
  speaksAfter?: number;
  /** The vibrato of a held note, in semitones. Recorded strings already have their own. */
  vibrato?: number;
  /** The MIDI key of a drum. A drum has only one pitch. */
  key?: number;
}

/** The instruments of the old theatre, or the closest ones in the sound bank. */
export const INSTRUMENTS = {
  /** 筝 */
  zither: { program: 107, touch: 'pluck', gain: 1, rings: 1.2 },
  /** 琵琶 */
  lute: { program: 106, touch: 'pluck', gain: 2, rings: 0.4 },
  /** 阮 */
  moonLute: { program: 24, touch: 'pluck', gain: 1.2, rings: 0.3 },
  /** 扬琴 */
  dulcimer: { program: 15, touch: 'pluck', gain: 2, rings: 1.2 },
  /** 箜篌 */
  harp: { program: 46, touch: 'pluck', gain: 1.2, rings: 1.2 },
  /** 笛子 */
  flute: { program: 73, touch: 'breath', gain: 0.7, speaksAfter: 0.05, vibrato: 0.1 },
  /** 箫 */
  longFlute: { program: 74, touch: 'breath', gain: 0.64, speaksAfter: 0.05, vibrato: 0.1 },
  /** 笙 */
  mouthOrgan: { program: 20, touch: 'breath', gain: 0.8, speaksAfter: 0.03 },
  /** 唢呐 */
  shawm: { program: 111, touch: 'breath', gain: 0.6, vibrato: 0.1 },
  /** 二胡 */
  fiddle: { program: 110, touch: 'bow', gain: 0.9, speaksAfter: 0.1 },
  /** 革胡 */
  lowFiddle: { program: 42, touch: 'bow', gain: 0.9, speaksAfter: 0.15 },
  strings: { program: 49, touch: 'bow', gain: 0.7, speaksAfter: 0.2 },
  bass: { program: 32, touch: 'pluck', gain: 0.8, rings: 0.2 },
  /** 铃 */
  bell: { program: 8, touch: 'pluck', gain: 1.2, rings: 1.2 },
  /** 大鼓 */
  greatDrum: { program: 117, touch: 'stroke', gain: 1.6, key: 45 },
  /** 堂鼓 */
  drum: { program: 117, touch: 'stroke', gain: 1.6, key: 55 },
  /** 木鱼 */
  woodblock: { program: 115, touch: 'stroke', gain: 2, key: 72 },
  /** 拍板 */
  clappers: { program: 115, variant: 8, touch: 'stroke', gain: 1.4, key: 72 },
} satisfies Record<string, Instrument>;
