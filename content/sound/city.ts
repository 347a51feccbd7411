import type { Tune } from './tune';

type Player =
  | 'flute'
  | 'longFlute'
  | 'fiddle'
  | 'zither'
  | 'dulcimer'
  | 'mouthOrgan'
  | 'strings'
  | 'moonLute'
  | 'harp'
  | 'lowFiddle'
  | 'bass'
  | 'bells'
  | 'woodblock'
  | 'drum';

/**
 * 灯市: the city's theme. All of it grows from the first two bars: a turn, a leap of a fourth, and a step back.
 */
export const city: Tune<Player> = {
  beatsPerMinute: 76,
  beatsPerBar: 4,
  players: {
    flute: { plays: 'flute', volume: 0.8 },
    longFlute: { plays: 'longFlute', volume: 0.7 },
    fiddle: { plays: 'fiddle', volume: 0.9 },
    zither: { plays: 'zither', volume: 1 },
    dulcimer: { plays: 'dulcimer', volume: 0.5 },
    mouthOrgan: { plays: 'mouthOrgan', volume: 0.35 },
    strings: { plays: 'strings', volume: 0.4 },
    moonLute: { plays: 'moonLute', volume: 0.6 },
    harp: { plays: 'harp', volume: 0.7 },
    lowFiddle: { plays: 'lowFiddle', volume: 0.9 },
    bass: { plays: 'bass', volume: 0.7 },
    bells: { plays: 'bells', volume: 0.4 },
    woodblock: { plays: 'woodblock', volume: 0.25 },
    drum: { plays: 'drum', volume: 0.35 },
  },
  verses: [
    // The lamps are lit: the zither sings the theme. The long flute answers, then joins in, plainly where the zither adorns.
    {
      key: 'D',
      lines: {
        zither: `
          [3,3] -2 3     6    | [5,5]  -   0    0  | [2,2] -1  2  5  | [3,3] - 0    0  |
          35    6  53    61'  | [22'] -3' 2'1'  6  | 56   1'6 53 23  | [1,1] - 5,1  2  |`,
        longFlute: `mp
          0     0  0     0    | 0      0  1'6   5  | 0     0   0  0  | 0     0 56   1' |
          35    6  -     1'   | 2'     -  -1'   6  | 5     -6  53 2  | 1     - -    0  |`,
        moonLute: `mp
          05,   1  5,1   5,   | 05,    1  -5,   1  | 02,   5,  2,5, 2, | 03,   6, -1   6, |
          06,   1  05,   1    | 06,    2  06,   1  | 05,   1   02,  5, | 05,   1  3    -  |`,
        bass: `
          1,    -  5,    -    | 3,     -  1,    -  | 5,,   -   2,  -   | 6,,   -  -    3, |
          4,    -  3,    -    | 2,     -  4,    -  | 3,    -   5,, -   | 1,    -  5,,  -  |`,
      },
    },
    // On the bridge: the fiddle climbs with the theme's beginning, and turns towards the next key.
    {
      key: 'D',
      lines: {
        fiddle: `
          3     -2 3     /6   | 5      -  -     0  | 5     -3  5   /1' | 6     -  -    0  |
          6     -5 6     /2'  | 3'     -  -2'   1' | 6     -1' 5   4   | 5     -  -    0  |`,
        dulcimer: `mp
          0     0  0     0    | 0      13 51'   3'5' | 3'  0   0   0   | 0     46 1'4' 6'4' |
          2'6   26 2'6   46   | 3'1'   61' 3'1' 6  | 4'1'  61' 2'6 46  | 51'   2'5' 2'1' 5 |`,
        moonLute: `mp
          03,   6, 03,   6,   | 05,    1  -     5, | 05,   1   05, 1   | 06,   1  -    6, |
          06,   2  06,   2    | 06,    1  03,   6, | 06,   1   06, 2   | 05,   1  5,   -  |`,
        bass: `
          6,,   -  3,    -    | 3,     -  1,    -  | 1,    -   3,  -   | 4,    -  -    3, |
          2,    -  4,    -    | 3,     -  6,,   -  | 4,    -   2,  -   | 1,    -  5,,  1, |`,
      },
    },
    // The market: a dance for the flute, a fourth higher.
    {
      key: 'G',
      lines: {
        flute: `
          56   -5  3'    -    | 2'3'  -1' 2'    -  | 61'  -6   2'  -   | 1'    -  -    0  |
          1'2'  3' -     5'   | 6'     -  -5'   3' | 2'   -3'  2'1' 6  | 5     -  -    0  |`,
        mouthOrgan: `p
          [15]  -  -     -    | [5,2]  -  -     -  | [6,1]  -  -   -   | [5,1] -  -    -  |
          [6,3] -  -     -    | [6,1]  -  [5,1] -  | [6,2]  -  -   -   | [5,2] -  -    -  |`,
        moonLute: `mp
          0  [5,1] 0  [5,1]   | 0  [5,2]  0  [5,2] | 0  [6,1]  0 [6,1] | 0  [5,1] 5,1  5, |
          0  [3,6,] 0 [3,6,]  | 0  [4,6,] 0 [3,5,] | 0  [2,6,] 0 [4,6,] | 0 [2,5,] 2,5, 2 |`,
        bass: `
          1,   -1, 5,,   -    | 5,,   -5,, 2,,  -  | 4,,  -4,, 6,, -   | 3,,  -3,, 1,, -  |
          6,,  -6,, 5,,  -    | 4,,   -4,, 3,,  -  | 2,,  -2,, 4,, -   | 5,,  -5,, 5,, -  |`,
        woodblock: 'x 0 xx 0 | x 0 x xx',
      },
    },
    // A quiet lane: the theme upside down in the low fiddle, and the long flute's answer, in the mode on 6.
    {
      key: 'D',
      lines: {
        lowFiddle: `
          6,   -1  6,    3,   | 5,     -  -     -  | 3,    -   -   -   | 6,,   -  3,   -  |
          1    -2  1     5,   | 6,     -  -     -  | 4,    -   2,  -   | 5,,   -  -    -  |`,
        longFlute: `mp
          0     0  0     0    | 0      0  0     0  | 6    -5   6   2'  | 1'    -  -    0  |
          0     0  0     0    | 0      0  3'2' 1'6 | 2'   -1'  6   5   | 5     -  -    0  |`,
        harp: `mp
          6,,3, 6, -     -    | 1,5,   13 5     -  | 0     0   0   0   | 6,,3, 6,1 3   -  |
          1,5,  1  -     -    | 6,3    61' 3'   -  | 4,1   46  0   0   | 5,2   52' 5'  -  |`,
        bells: `
          0     0  0     0    | 0      0  0     5' | 0     0   0   0   | 0     0  0    3' |
          0     0  0     0    | 0      0  0     0  | 0     0   0   0   | 0     0  0    0  |`,
      },
    },
    // All lanterns at once: everybody plays the theme, and leaves it open, for its beginning to close.
    {
      key: 'D',
      lines: {
        flute: `
          3'   -2' 3'5'  6'   | 5'     -  -     3'5' | 2'  -1' 2'3' 5' | 3'    -  -    0  |
          5'6'  1'' -    2''  | 3''    -  -2''  1'' | 6'  -1'' 6'5' 3' | 5'    -  -    0  |
          0     0  0     0    | 0      0  0     0  |`,
        fiddle: `
          3    -2  3     /6   | 5      -  -     0  | 2    -1   2   /5  | 3     -  -    0  |
          56    1' -     2'   | 3'     -  -2'   1' | 6    -1'  65  3   | 5     -  -    0  |
          0     0  0     0    | 0      0  0     0  |`,
        zither: `
          1,5, 13  51'   35   | 3,5,  13  51'   35 | 5,,2, 5,2 52' 25  | 6,,3, 6,1 36  13 |
          4,6, 14  61'   46   | 3,5,  13  51'   35 | 4,6, 14   2,6, 24 | 5,,2, 5,2 5   -  |
          5    -6  53    5    | 2      -  -     -  |`,
        strings: `mp
          [5,3] -  -     -    | [5,1]  -  -     -  | [5,2] -   -   -   | [6,1]  - -    -  |
          [6,1] -  -     -    | [5,1]  -  -     -  | [6,1] -  [6,2] -  | [5,2]  - -    -  |
          [5,1] -  -     -    | [5,2]  -  -     -  |`,
        bass: `
          1,    -  5,    -    | 3,     -  1,    -  | 5,,   -   2,  -   | 6,,   -  -    3, |
          4,    -  -     4,   | 3,     -  6,,   -  | 4,    -   2,  -   | 5,,   -  2,   -  |
          3,    -  1,    -    | 5,,    -  -     -  |`,
        drum: `
          X     0  0     x    | x      0  xx    0  | X     0   0   x   | x      0 xx   0  |
          X     0  x     x    | X      0  xx    x  | x     0   x   0   | x      0 0    0  |
          0     0  0     0    | 0      0  0     0  |`,
      },
    },
  ],
};
