/** The pigments of one painting. All are "#rrggbb". */
export interface Mood {
  skyTop: string;
  /** The colour of the bare silk at the horizon, into which mist and distant things fade. */
  haze: string;
  sun: string;
  /** The colour of a mountain's top. Further down, the colour changes to `slope` and then to `foot`. */
  peak: string;
  slope: string;
  foot: string;
  ink: string;
  water: string;
  ground: string;
  leaf: string;
  blossom: string;
}

const pigments = (colors: string): Mood => {
  const [skyTop = '', haze = '', sun = '', peak = '', slope = '', foot = '', ...rest] = colors.split(' ');
  const [ink = '', water = '', ground = '', leaf = '', blossom = ''] = rest;
  return { skyTop, haze, sun, peak, slope, foot, ink, water, ground, leaf, blossom };
};

export const moods = {
  //                skyTop  haze    sun     peak    slope   foot    ink     water   ground  leaf    blossom
  spring: pigments('#a9c9bd #f3e8c8 #e8734e #1f6a94 #3f9c7c #c9ad6c #1f3434 #86b7ad #b9bd7e #2c6b4c #ee9aa0'),
  summer: pigments('#8dbcc4 #e9edcf #fff3c4 #175c84 #2a8f6c #a9b068 #17302e #62a7a8 #a6b67e #1d5c40 #f4e9c0'),
  autumn: pigments('#d7b981 #f5e2b4 #cf4a2c #35687a #7f9658 #cf9448 #38281c #9db5a0 #cdae6a #55622f #d4502a'),
  winter: pigments('#8fa3b2 #e9ecea #f3d9b8 #f7fafa #a9c0cc #6f8794 #2a3640 #8fa9b6 #dfe6e6 #35544f #c8323a'),
  dusk: pigments('#7d5f83 #f6c88e #e2452a #34456f #5d7180 #c28a5e #2a1f2c #b48f86 #ab8c60 #33453f #e8825c'),
  night: pigments('#101c38 #4a6a82 #f6ecc4 #14345c #1f5a66 #3f5f62 #0a121c #2a4c68 #3a5658 #12363a #b9a5c8'),
  desert: pigments('#c9c2a0 #f5e0b0 #e06a34 #94502f #c47f45 #dfb876 #46281a #8fb2a6 #dcbc7e #6b7038 #e0a838'),
  marsh: pigments('#8fa89a #dfe3c4 #f5efc8 #235a5c #467c54 #8f9458 #1a2a22 #6f9c8a #8a9c62 #1f4c34 #c878a8'),
  fire: pigments('#3a1418 #e88a44 #ffdf94 #2e1e2c #6a3028 #b85c30 #1a0c0c #8a3c2a #7f5234 #2e2a20 #ffb040'),
  /** The shadow-play screen: dyed leather in front of an oil lamp. */
  lamplight: pigments('#e2a552 #fbe9b6 #d8452a #25607c #4c9474 #dba556 #35200f #b5bf8e #d6ab5e #2c5f42 #d8503c'),
} as const satisfies Record<string, Mood>;

export type MoodName = keyof typeof moods;

const CHAPTER_MOODS: readonly MoodName[] = [
  'spring',
  'autumn',
  'summer',
  'dusk',
  'desert',
  'winter',
  'fire',
  'marsh',
  'night',
];

/** The mood of a chapter, counted from 1. Neighbouring chapters never share a mood. */
export const chapterMood = (chapter: number): MoodName =>
  CHAPTER_MOODS[(chapter - 1) % CHAPTER_MOODS.length] ?? 'spring';
