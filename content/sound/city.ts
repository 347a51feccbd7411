import type { Tune } from './tune';

type Player =
  | 'flute'
  | 'longFlute'
  | 'fiddle'
  | 'lowFiddle'
  | 'zither'
  | 'dulcimer'
  | 'moonLute'
  | 'harp'
  | 'mouthOrgan'
  | 'strings'
  | 'bass'
  | 'bells'
  | 'clappers'
  | 'drum';

/** 灯市: the city's theme. All of it grows from the first two bars: a turn, a leap of a fourth, and a step back. */
export const city: Tune<Player> = {
  beatsPerMinute: 76,
  beatsPerBar: 4,
  players: {
    flute: { plays: 'flute', volume: 1 },
    longFlute: { plays: 'longFlute', volume: 0.8 },
    fiddle: { plays: 'fiddle', volume: 0.8 },
    lowFiddle: { plays: 'lowFiddle', volume: 0.7 },
    zither: { plays: 'zither', volume: 1 },
    dulcimer: { plays: 'dulcimer', volume: 0.6 },
    moonLute: { plays: 'moonLute', volume: 0.55 },
    harp: { plays: 'harp', volume: 0.55 },
    mouthOrgan: { plays: 'mouthOrgan', volume: 0.5 },
    strings: { plays: 'strings', volume: 0.5 },
    bass: { plays: 'bass', volume: 0.6 },
    bells: { plays: 'bells', volume: 0.4 },
    clappers: { plays: 'clappers', volume: 0.2 },
    drum: { plays: 'drum', volume: 0.4 },
  },
  verses: [
    // The lamps are lit: the zither sings the theme. The long flute answers, then plays it plainly while the zither adorns it.
    {
      key: 'D',
      lines: {
        zither: `
          [3,3]  -2 3   6   | [5,5]     -   0      0 | [2,2] -1  2    (3)5 | [3,3]    -  0   0 |
          35     6  -5  61' | (1')[22'] -3' 2'1'   6 | 56    1'6 53   23   | (2)[1,1] -  5,1 2`,
        longFlute: `
          0      0  0   0   | 0         0   mp 1'6 5 | 0     0   0    0    | 0        0  65  3 |
          35     6  -   1'  | <mf 2'    -   -1'    6 | 5     -6  53   2    | >p 1     -  -   0`,
        moonLute: `
          mp 05, 1  5,1 5,  | 05,       1   -5,    1 | 02,   5,  2,5, 2,   | 03,      6, -1  6, |
          06,    1  06, 1   | 06,       2   06,    1 | 05,   1   02,  5,   | 05,      1  3   -`,
        bass: `
          1,     -  5,  -   | 3,        -   1,     - | 5,,   -   2,   -    | 6,,      -  -   3, |
          4,     -  3,  -   | 2,        -   4,     - | 3,    -   5,,  -    | 1,       -  5,, -`,
      },
    },
    // On the bridge: the fiddle climbs with the theme's beginning, higher each time, and turns towards the next key.
    {
      key: 'D',
      lines: {
        fiddle: `
          mp 3    -2  3   /6  | (6)5      -   -   0   | 5     -3  5     /1' | (1')6    -   -   0 |
          65      6   -   /2' | <f 3'     -   -2' 1'  | 6     -1' 5     4   | >mp 5    -   -   0`,
        zither: `
          p 6,,3, 6,1 3   0   | 0         05, 13  51' | 1,5,  13  5     0   | 0        04, 6,1 46 |
          2,6,    24  6   2   | <mp 3,6,  13  61' 3'  | 4,6,  14  2,6,  24  | 1,5,     12  52' 5`,
        strings: `
          0       0   0   0   | 0         0   0   0   | 0     0   0     0   | p [6,1]  -   -   - |
          [6,2]   -   -   -   | <mp [6,1] -   -   -   | [6,1] -   [6,2] -   | >p [5,2] -   -   -`,
        bass: `
          6,,     -   -   3,  | 3,        -   -   2,  | 1,    -   -     1,  | 4,       -   6,, - |
          2,      -   -4, 2,  | 3,        -   6,, -   | 4,    -   2,    -   | 1,       -   -   3,`,
      },
    },
    // The market: a dance for the flute, a fourth higher, with the dulcimer's running version of it below.
    {
      key: 'G',
      lines: {
        flute: `
          56     -5  (5')3' -   | 2'3'  -1' (3')2' -  | 61'   -6  (1')2' -   | (2')1'   -    -   0 |
          1'2'   3'  -      5'  | 6'    -   -5'    3' | 2'    -3' 2'1'   6   | >mp (6)5 -    -   0`,
        dulcimer: `
          5,6,   15, 3      32  | 23    51  2      -2 | 6,1   26, 2      21  | 16,      5,6, 12  35 |
          12     35  3      35  | 61'   65  -5     32 | 23    53  21     6,1 | 5,6,     12   5   -`,
        mouthOrgan: `
          p [15] -   -      -   | [5,2] -   -      -  | [6,1] -   -      -   | [5,1]    -    -   - |
          [6,3]  -   -      -   | [6,1] -   [5,1]  -  | [6,2] -   -      -   | [5,2]    -    -   -`,
        bass: `
          mp 1,  -   -5,,   1,  | 5,,   -   2,,    -  | 4,,   -   -6,,   4,, | 3,,      -    1,  - |
          6,,    -   -5,,   6,, | 4,,   -   3,,    -  | 2,,   -   4,,    -   | 5,,      -    3,, -`,
        clappers: 'X 0 0 0',
        drum: 'p 0 x 0 xx | 0 x x 0',
      },
    },
    // A quiet lane: the theme slow and upside down in the low fiddle; the long flute turns it up again. In the mode on 6.
    {
      key: 'D',
      lines: {
        lowFiddle: `
          6,     -  -1 6, | 3, - 5,      -  | 4,       -  3,    - | >mp 6,,   -    -  - |
          mf 1   -  -2 1  | 5, - 6,      -  | 2,       -  4,    - | 5,,       -    -  -`,
        longFlute: `
          0      0  0  0  | 0  0 0       0  | 6        -  -5    6 | (3')2'    -    1' - |
          0      0  0  0  | 0  0 mp 1'2' 3' | <mf 2'   -  -1'   6 | >mp 5     -    -  0`,
        harp: `
          p 3,6, 13 6  -  | 0  0 1,5,    13 | 4,1      46 -     - | 0         3,6, 13 6 |
          1,5,   13 5  -  | 0  0 3,6,    13 | 2,6,     24 6     - | 5,2       52'  5' 5,6,1235`,
        strings: `
          0      0  0  0  | 0  0 0       0  | 0        0  0     0 | 0         0    0  0 |
          0      0  0  0  | 0  0 0       0  | pp [6,2] -  [6,1] - | <mp [5,2] -    -  -`,
        bells: "0 0 0 0 | 0 0 0 1' | 0 0 0 0 | 0 0 0 3'",
      },
    },
    // All lanterns at once: everybody plays the theme, up to its highest note.
    {
      key: 'D',
      lines: {
        flute: `
          p 3'    -2' 3'5' 6'  | (6')5'    -  0    5'3' | 2'    -1'  2'3' 5'  | (5')3'   -   0  2'3' |
          5'6'    1'' -    2'' | <mp 3''   -  -2'' 1''  | 6'    -1'' 6'5' 6'  | >p 5'    -   -  0`,
        fiddle: `
          3       -2  3    /6  | 5         -  -    0    | 2     -1   2    /5  | 3        -   -  0 |
          56      1'  -    2'  | <f 3'     -  -2'  1'   | 6     -1'  65   6   | >mp 5    -   -  0`,
        zither: `
          p 1,5,  13  51'  35  | 3,5,      13 5    -    | 5,,2, 5,2  52'  25  | 6,,3,    6,1 3  - |
          4,6,    14  61'  46  | <mf 3,6,  13 61'  36   | 4,6,  13   2,6, 16, | >p 5,,2, 5,2 5  -`,
        strings: `
          p [5,3] -   -    -   | [5,1]     -  -    -    | [5,2] -    -    -   | [6,1]    -   -  - |
          [6,1]   -   -    -   | <mp [6,3] -  -    -    | [6,1] -    -    -   | >p [5,2] -   -  -`,
        bass: `
          1,      -   5,   -   | 3,        -  1,   -    | 5,,   -    2,   -   | 6,,      -   -  3, |
          4,      -   -    4,  | 3,        -  6,,  -    | 4,    3,   2,   1,  | 5,,      -   2, -`,
        drum: `
          X       0   0    x   | x         0  xx   0    | X     0    0    x   | x        0   xx 0 |
          X       0   x    x   | X         0  xx   x    | x     0    x    0   | x        0   0  0`,
      },
    },
    // The street empties. The last phrase stays open, for the beginning to close.
    {
      key: 'D',
      lines: {
        moonLute: `
          mp 05,  1  5,1 5, | 02,   5, 2  -`,
        longFlute: `
          mp 5    -6 53  5  | >p 2  -  -  0`,
        strings: `
          p [5,1] -  -   -  | [5,2] -  -  -`,
        bass: `
          mp 3,   -  1,  -  | 5,,   -  2, -`,
      },
    },
  ],
};
