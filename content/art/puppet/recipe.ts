/** The dyes of the workshop. A recipe names its colours from these, so that the whole cast looks like one troupe. */
export const dyes = {
  red: '#c9301f',
  crimson: '#931c22',
  orange: '#e2741f',
  gold: '#e9b53c',
  yellow: '#f2cf3a',
  green: '#23824a',
  jade: '#45a98a',
  teal: '#16747c',
  blue: '#2b5fae',
  sky: '#6aaad6',
  navy: '#253a70',
  purple: '#70389c',
  lilac: '#b48ad0',
  pink: '#ec8a9c',
  white: '#f6eed9',
  silver: '#c3cdd0',
  grey: '#85898a',
  brown: '#84502a',
  hide: '#d9a35c',
  black: '#2c2729',
} as const;

type Dye = keyof typeof dyes;
type Build = 'slim' | 'sturdy' | 'burly' | 'lady';
export type Dress = 'armour' | 'robe' | 'gown' | 'tunic';
export type Beard = 'long' | 'full' | 'bristle' | 'goatee' | 'moustache';
export type Pattern = 'scales' | 'mail' | 'snow' | 'clouds' | 'blossoms' | 'waves' | 'coins';
export type Mark = 'flame' | 'moon' | 'taiji' | 'dot' | 'spear' | 'coin';

export type Headdress =
  'helmet' | 'coronet' | 'horned' | 'crown' | 'official' | 'scholar' | 'topknot' | 'turban' | 'hat' | 'bun';

/** The schools of opera face paint: "plain" is only rouged, the others cover the face. */
export type FacePaint = 'plain' | 'whole' | 'tiles' | 'butterfly' | 'elder' | 'sly' | 'clown';

/** The family of each weapon. Weapons of one family are used in the same way, so they share their animations. */
export const weaponFamilies = {
  glaive: 'sweep',
  halberd: 'sweep',
  axe: 'sweep',
  club: 'sweep',
  spear: 'thrust',
  serpentSpear: 'thrust',
  sword: 'blade',
  sabre: 'blade',
  sabreAndShield: 'blade',
  twinSwords: 'twin',
  twinSabres: 'twin',
  twinAxes: 'twin',
  twinHalberds: 'twin',
  twinHammers: 'twin',
  bow: 'bow',
  featherFan: 'fan',
  silkFan: 'fan',
  foldingFan: 'fan',
  staff: 'spell',
  gourdStaff: 'spell',
  lantern: 'spell',
  lotus: 'spell',
  scroll: 'spell',
  flute: 'spell',
} as const;

export type Weapon = keyof typeof weaponFamilies;
export type Family = (typeof weaponFamilies)[Weapon];

/** Everything that defines a figure. Its puppet, map figure, portrait and card are all drawn from this. */
export interface Recipe {
  build: Build;
  dress: Dress;
  headdress: Headdress;
  weapon: Weapon;
  /** The colours of the dress, of its borders, and of small things such as sash, tassels and pompoms. */
  colors: readonly [main: Dye, border: Dye, accent: Dye];
  /** The pattern that is cut into the dress. */
  pattern: Pattern;
  paint: FacePaint;
  /** The ground colour of a painted face. */
  face?: Dye;
  /** The sign on the forehead. */
  mark?: Mark;
  beard?: Beard;
  /** The colour of hair and beard; black when absent. */
  hair?: Dye;
  /** The colour of the headdress, if it differs from the dress. */
  hat?: Dye;
  cape?: Dye;
  /** Two pheasant feathers on the headdress. */
  plumes?: boolean;
  eyePatch?: boolean;
}

type Details = Partial<Recipe>;
type Colors = Recipe['colors'];

const role =
  (usual: Pick<Recipe, 'build' | 'dress' | 'pattern'>) =>
  (headdress: Headdress, weapon: Weapon, colors: Colors, details: Details = {}): Recipe => ({
    ...usual,
    paint: 'plain',
    headdress,
    weapon,
    colors,
    ...details,
  });

export const general = role({ build: 'sturdy', dress: 'armour', pattern: 'scales' });
export const brute = role({ build: 'burly', dress: 'armour', pattern: 'mail' });
export const scholar = role({ build: 'slim', dress: 'robe', pattern: 'clouds' });
export const lady = role({ build: 'lady', dress: 'gown', pattern: 'blossoms' });
export const soldier = role({ build: 'slim', dress: 'tunic', pattern: 'coins' });
