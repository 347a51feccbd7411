import type { Tune } from './tune';

type PlayerName =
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
  | 'clappers'
  | 'drum';

/**
 * 灯市: the theme of the city. Four bars ask a question, and four bars answer it. Both phrases start with the same leap
 * of a fourth. In the question the melody then falls back, and in the answer it leaps on.
 */
export const city: Tune<PlayerName> = {
  beatsPerMinute: 76,
  beatsPerBar: 4,
  players: {
    flute: { plays: 'flute', volume: 1 },
    longFlute: { plays: 'longFlute', volume: 1 },
    fiddle: { plays: 'fiddle', volume: 0.85 },
    lowFiddle: { plays: 'lowFiddle', volume: 0.7 },
    zither: { plays: 'zither', volume: 1 },
    dulcimer: { plays: 'dulcimer', volume: 0.85 },
    moonLute: { plays: 'moonLute', volume: 0.55 },
    harp: { plays: 'harp', volume: 0.3 },
    mouthOrgan: { plays: 'mouthOrgan', volume: 0.5 },
    strings: { plays: 'strings', volume: 0.55 },
    bass: { plays: 'bass', volume: 0.55 },
    clappers: { plays: 'clappers', volume: 0.2 },
    drum: { plays: 'drum', volume: 0.35 },
  },
  verses: [
    // The lamps are lit. The zither plays the question and the long flute the answer, which the zither accompanies with
    // ornaments.
    {
      key: 'D',
      lines: {
        zither: `
          [3,3]  -2 3     (5)6 | [5,5]   -   -    35 | [6,6] 5  -3    5   | (3)[2,2] -   -   0  |
          mp 3,3 02 3,3   6,6  | [22']   -   2'1' 65 | 5,5   -6 53    2,2 | (2)[1,1] -   5,1 3`,
        longFlute: `
          0      0  0     0    | mp 5    -   -    0  | 0     0  0     0   | 2        -   -3  5  |
          mp 3   -2 3     (5)6 | <mf 2'  -   -1'  6  | 5     -6 53    2   | >mp 1    -   -   0`,
        moonLute: `
          mp 05, 1  06,   1    | 0       5,1 3    -  | 06,   1  05,   1   | 0        5,2 5   -  |
          06,    3  05,   3    | 01      4   02   6, | 05,   1  05,   2   | 0        5,1 3   -`,
        strings: `
          0      0  0     0    | p [5,1] -   -    0  | 0     0  0     0   | [5,2]    -   -   0  |
          [6,3]  -  [5,3] -    | [6,2]   -   -    -  | [5,1] -  [5,2] -   | [5,1]    -   -   0`,
        bass: `
          1,     -  6,,   -    | 3,      -   -    5, | 4,    -  3,    -   | 5,,      -   -   5, |
          6,     -  5,    -    | 4,      -   2,   -  | 3,    -  5,,   -   | 1,       -   3,  -`,
      },
    },
    // On the bridge. The fiddle sighs twice, then rises towards the next key.
    {
      key: 'D',
      lines: {
        fiddle: `
          mp 6   -  5    3   | 5        /6 -    0   | 5    -  3    2  | 3       /5 -   0  |
          6      -  1'   2'  | 3'       -  -2'  1'  | 6    1' -6   4  | 5       -  -   0`,
        harp: `
          3,6,   1  3    -   | 4,1      4  -    65  | 3,5, 13 5    -  | 1,5,    13 -   56 |
          4,1    46 6,3  -   | 1,5,     13 51'  3'  | 4,1  4  2,6, 24 | >mp 1,5, 13 51' -`,
        mouthOrgan: `
          0      0  0    0   | 0        0  0    0   | 0    0  0    0  | 0       0  0   0  |
          p [14] -  [13] 0   | [15]     -  [13] -   | [14] -  [24] -  | [15]    -  -   0`,
        bass: `
          6,,    -  3,   -   | 4,       -  -    6,, | 3,   -  6,,  -  | 1,      -  -   3, |
          4,     -  6,,  7,, | 1,       -  6,,  -   | 4,   -  2,   -  | 1,      -  -   3,`,
      },
    },
    // The market. The dulcimer plays the theme at double speed, then keeps time for the flute's dance.
    {
      key: 'G',
      lines: {
        dulcimer: `
          3--2     36   5    35   | 65       35   2      -    | 3--2  36 [22'] 1'6 | 56    32 1    -   |
          p 03     53   01   35   | 03       53   05     25   | 05    35 06    46  | 05    25 5,   -`,
        flute: `
          mp 0     0    0    0    | 0        0    2'3'   5'3' | 0     0  0     0   | 0     0  1'2' 3'  |
          5'(6')5' 6'5' 3'   2'3' | 5'(6')5' 6'5' (3')2' -    | 3'5'  2' -1'   6   | 5     -  -    0`,
        mouthOrgan: `
          0        0    0    0    | 0        0    0      0    | 0     0  0     0   | 0     0  0    0   |
          p [5,1]  -    -    -    | [5,3]    -    [5,2]  -    | [5,1] -  [6,1] -   | [5,2] -  -    0`,
        bass: `
          mp 1,    0    3,,  0    | 4,,      0    5,,    0    | 1,    0  4,,   0   | 5,,   0  1,   0   |
          1,       -    -5,, 1,   | 3,,      -    5,,    -    | 1,    -  4,,   -   | 5,,   -  -    3,,`,
        clappers: 'X 0 0 0',
        drum: `
          p 0      0    0    x    | 0        0    x      0    | 0     0  0     x   | 0     0  xx   x   |
          mp 0     x    0    xx   | 0        x    x      0    | 0     x  0     xx  | x     0  0    0`,
      },
    },
    // A quiet lane. The low fiddle plays the start of the theme slowly and upside down, and the long flute turns it the
    // right way up again.
    {
      key: 'D',
      lines: {
        lowFiddle: `
          6,       -    -1 6, | 3,    -  -    5, | 6,        -    -  -        |
          mp 3,    -    -  -  | 4,    -  2,   -  | 5,,       -    -  -`,
        longFlute: `
          0        0    0  0  | 0     0  0    0  | 0         0    0  0        |
          mp 3     -    -2 3  | <mf 6 -  -    1' | 2'        -    -  0`,
        zither: `
          p 0      3,6, 13 -  | 0     0  1,5, 13 | 0         3,6, 13 61'      |
          1,5,     13   5  -  | 4,1   46 1'   -  | 5,2       52'  5' 5,6,1235`,
        strings: `
          0        0    0  0  | 0     0  0    0  | 0         0    0  0        |
          pp [5,1] -    -  -  | [6,1] -  -    -  | <mp [5,2] -    -  -`,
      },
    },
    // All lanterns at once. The fiddle's sigh returns, now rising. Then comes the theme's answer, with an unexpected
    // bass under its last note.
    {
      key: 'D',
      lines: {
        flute: `
          p 6'      -   5'    3'   | 5'        6'  -     5'6' | 1''   -   6'    5'  | 6'       3'5' 2'    0   |
          3'        -2' 3'5'  6'   | <mp 2''   -   -1''  6'   | 5'    -6' 5'3'  2'  | >p 1'    -    -     0`,
        fiddle: `
          mp 6      -   5     3    | 5         6   -     56   | 1'    -   6     5   | 6        35   2     -   |
          3         -2  3     (5)6 | <mf 2'    -   -1'   6    | 5     -6  53    2   | >mp 1    -    -     0`,
        zither: `
          p 1,5,    13  3,5,  13   | 4,1       46  1'    -    | 3,5,  15  1,6,  13  | 2,6,     26,  5,,2, 5,2 |
          6,,3,     6,1 5,1   35   | 4,1       46  2,6,  24   | 3,5,  13  5,,2, 5,2 | 6,,3,    6,1  3     -`,
        lowFiddle: `
          p 3       -   -     1    | 1         -   6,    -    | 1     -   3     -   | 1        -    7,    -   |
          1         -   -     3    | 6,        -   4     -    | 1     -   7,    -   | 1        -    -     -`,
        strings: `
          p [6,3]   -   [5,1] -    | [6,1]     -   [6,2] -    | [5,1] -   [6,3] -   | [6,2]    -    [5,2] -   |
          [6,3]     -   [5,3] -    | <mp [6,2] -   -     -    | [5,1] -   [5,2] -   | >p [6,1] -    -     -`,
        bass: `
          1,        -1, 3,    -    | 4,        -4, 2,    -    | 3,    -3, 1,    6,, | 2,       -    5,,   7,, |
          6,,       -6, 5,    -    | 4,        -4, 2,    -    | 3,    -   5,,   5,  | 6,,      -    -     1,`,
        drum: `
          X         0   0     x    | x         0   xx    0    | X     0   0     x   | x        0    xx    xx  |
          X         0   x     x    | X         0   xx    x    | x     0   x     0   | x        0    0     0`,
      },
    },
    // The street empties. The long flute repeats the end of the theme, and the fiddle its question. The answer is the
    // beginning of the loop.
    {
      key: 'D',
      lines: {
        longFlute: `
          mp 5   -6 53  2 | 1       -   - 0  | 0    0 0   0 | 0     0   0 0`,
        fiddle: `
          0      0  0   0 | 0       0   0 0  | mp 6 5 -3  5 | >p 2  -   - 0`,
        moonLute: `
          mp 05, 1  05, 2 | 0       5,1 3 -  | 06,  1 05, 1 | 0     5,2 5 -`,
        strings: `
          0      0  0   0 | p [5,1] -   - 0  | 0    0 0   0 | pp [5,2] - - -`,
        bass: `
          mp 3,  -  5,, - | 1,      -   - 3, | 4,   - 3,  - | 5,,   -   - 5,`,
      },
    },
  ],
};
