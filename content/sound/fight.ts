import type { Tune } from './tune';

type Player =
  | 'lute'
  | 'zither'
  | 'flute'
  | 'longFlute'
  | 'fiddle'
  | 'shawm'
  | 'dulcimer'
  | 'moonLute'
  | 'bass'
  | 'greatDrum'
  | 'drum'
  | 'clappers'
  | 'woodblock';

/**
 * 点将: the theme of the fights and of the campaign, an army on the march. Most of it grows from its first two bars: a leap
 * of a fifth, a turn, and a short-long-short that lands.
 */
export const fight: Tune<Player> = {
  beatsPerMinute: 112,
  beatsPerBar: 4,
  players: {
    lute: { plays: 'lute', volume: 1.6 },
    zither: { plays: 'zither', volume: 0.9 },
    flute: { plays: 'flute', volume: 0.9 },
    longFlute: { plays: 'longFlute', volume: 1.2 },
    fiddle: { plays: 'fiddle', volume: 1.2 },
    shawm: { plays: 'shawm', volume: 0.9 },
    dulcimer: { plays: 'dulcimer', volume: 0.55 },
    moonLute: { plays: 'moonLute', volume: 0.65 },
    bass: { plays: 'bass', volume: 0.55 },
    greatDrum: { plays: 'greatDrum', volume: 0.8 },
    drum: { plays: 'drum', volume: 0.7 },
    clappers: { plays: 'clappers', volume: 1.3 },
    woodblock: { plays: 'woodblock', volume: 0.7 },
  },
  verses: [
    // The theme, on the lute. The zither answers wherever it holds a note, and the fiddle helps it up to the high one.
    {
      key: 'G',
      lines: {
        lute: `
          6, 3 2-12 3            | 35! -3 2 -             | 6, 3 2-12 3            | 2--1 6,1 p 5,~ - mf    |
          6 6-56 1' 2'           | 1'6! -5 3 -            | 5 3-21 2 3             | 21! -5, 6, -`,
        fiddle: `
          0 0 0 0                | 0 0 0 0                | 0 0 0 0                | 0 0 0 mp 35            |
          6 - 1' 2'              | 1'6 -5 3 -             | 5 3 2 3                | 21 -5, 6, -`,
        zither: `
          0 0 0 0                | 0 0 06 53              | 0 0 0 0                | 0 0 5,6, 1235          |
          0 0 0 0                | 0 0 06 1'6             | 0 0 0 0                | 0 0 03 561'2'`,
        dulcimer: `
          6,, [3,6,] 03,, [3,6,] | 1, [1,5,] 05,, [2,5,]  | 6,, [3,6,] 03,, [3,6,] | 2, [2,6,] 05,, [2,5,]  |
          4,, [1,4,] 05,, [2,5,] | 6,, [3,6,] 03,, [3,6,] | 1, [1,5,] 02, [2,6,]   | 5,, [2,5,] 06,, [3,6,]`,
        bass: `
          6,, -6,, 3,, 5,,       | 1, -5,, 2,, 5,,        | 6,, -6,, 3,, 5,,       | 2,, 3,, 5,, 3,,        |
          4,, -4,, 5,, -5,,      | 6,, -6,, 3,, 5,,6,,    | 1, 5,, 4,, 3,,         | 2,, -7,, 6,, 3,,`,
        greatDrum: '0 0 0 0 | x 0 0x 0',
        drum: `
          0 x 0x x               | 0 x 0x x0xx            | 0 x 0x x               | 0 xx 0x xx             |
          0 x 0x x               | 0 x 0x x0xx            | 0 x 0x x               | 0 x0xx 0x xxxx`,
        clappers: '0 x 0 x',
      },
    },
    // The flute takes it higher, and the lute runs around it. Its 7 in place of 1 leads to the next key.
    {
      key: 'G',
      lines: {
        flute: `
          (5)6 3' 2'-1'2' 3'   | 3'5' -6' 5' -     | 6' 5' 3'-2'3' 5' | 3'--2' 1'2' 6 -       |
          2' (5')6' 5'-3'5' 6' | 5' - -3' 2'       | 3' 2'-72' 3' 5'  | 3'2' -7 2' -`,
        lute: `
          p 6,1 35 2321 35     | 35 -6 5565 3235   | 6561' 53 3523 56 | 3532 12 6,16,5, 6,123 |
          23 65 5653 56        | 53 56 5653 23     | 35 2327, 23 56   | 32 -7, 2 -`,
        dulcimer: `
          6,, -3, - 6,         | 1, -5, - 2,       | 6,, -3, - 5,     | 1, -5, 6,, 3,         |
          2, -6, - 6,          | 5,, -2, - 5,      | 3,, -7,, - 3,    | 7,, -5, 2, 6,`,
        bass: `
          6,, 3,,5,, 6,, 5,,   | 1, -1, 5,, 2,,3,, | 6,, -5,, 3,, 5,, | 1, 5,, 6,, -5,,       |
          2,, 3,,5,, 6,, 5,,   | 5,, -5,, 3,, 2,,  | 3,, -3,, 7,, 5,, | 5,, -3,, 2,, -`,
        greatDrum: 'x 0 0x 0 | x 0 0x x',
        drum: 'x xx 0x x | 0 x0xx 0x x0xx | x xx 0x x | 0 x0xx 0x xX',
        clappers: '0 x 0 xx | 0 x 0x x',
      },
    },
    // A song of the men on foot, on the fiddle, to the clatter of hoofs. The lute recalls the theme between its lines.
    {
      key: 'D',
      lines: {
        fiddle: `
          5 - 6/1' 2'           | (2')3' - -2' 1'       | 6 1' -2' 6            | 5 - - -               |
          6 - 1'2' 3'           | (3')5' - -3' 2'       | 1' 2' -3' 1'          | 2' - - -`,
        lute: `
          0 0 0 0               | 0 0 0 0               | 0 0 0 0               | mp 5, 2 1-6,1 2       |
          0 0 0 0               | 0 0 0 0               | 0 0 0 0               | 2 6 5-35 6`,
        moonLute: `
          p 1,5, 15, 1,5, 15,   | 6,,3, 6,3, 6,,3, 6,3, | 4,,1, 4,1, 4,,1, 4,1, | 5,,2, 5,2, 5,,2, 5,2, |
          6,,3, 6,3, 6,,3, 6,3, | 1,5, 15, 1,5, 15,     | 4,,1, 4,1, 4,,1, 4,1, | 5,,2, 5,2, 6,,3, 6,3,`,
        bass: `
          1, - - 5,,            | 6,, - - 3,,           | 4, - - 1,             | 5,, - 2, 5,,          |
          6,, - - 5,,           | 1, - - 5,,            | 4, - - 1,             | 5,, - 6,, 3,,`,
        drum: 'p x 0 0 0 | x 0 0 xx',
        woodblock: 'mp x0xx x 0 x | x0xx x x0xx x',
      },
    },
    // The riders: the lute gallops, and the drum has its say whenever it stops. The 4 at the end opens the next key.
    {
      key: 'G',
      lines: {
        lute: `
          2!-22 6!-66 5 3  | 2 - 0 0          | 2!-22 6!-66 1' 6 | 5 - 0 0          |
          1'-1'1' 6-65 3 5 | 6-66 5-53 2 3    | 5-55 3-32 1 2    | 12 -4 2 -`,
        flute: `
          0 0 0 0          | 0 0 0 0          | 0 0 0 0          | 0 0 0 2'3'       |
          5' - -3' 5'      | 3' - -2' 3'      | 2' - -1' 2'      | 1'2' -4' 2' -`,
        dulcimer: `
          2, 06, 2, 06,    | 2, 06, 2, 06,    | 2, 06, 2, 06,    | 5,, 02, 5,, 02,  |
          1, 05, 5,, 02,   | 6,, 03, 2, 06,   | 5,, 02, 1, 05,   | 4,, 01, 2, 06,`,
        bass: `
          2,, -2,, 3,, 5,, | 2,, -2,, 2, 6,,  | 2,, -2,, 3,, 1,  | 5,, -5,, 5,, 2,, |
          1, -1, 5,, 5,,   | 6,, -6,, 5,, 3,, | 5,, -5,, 1, 5,,  | 1, -6,, 2,, 3,,`,
        greatDrum: 'x 0 x 0 | x 0 0x X',
        drum: '0 0 0x x | 0 x0xx x0xx xX | 0 0 0x x | 0 xxx0 xxx0 xxxx',
        woodblock: 'x0xx x0xx x 0x',
      },
    },
    // Camp at night: the theme at half its pace, on the long flute. The drums rest, and the watch makes its round.
    {
      key: 'C',
      lines: {
        longFlute: `
          6 - 3' -         | 2' 1'2' 3' -  | 3' (3')5' - 3' | 2' - - -       |
          1' - 5' -        | 3' 2'3' 1' 6  | 2' -1' 6 5     | 6 - - -`,
        zither: `
          mp 6,,3, 6,1 3 - | 1,5, 13 5 -   | 6,,3, 6,1 3 -  | 5,,2, 5,2 5 65 |
          4,1 45 1' -      | 6,,3, 6,1 3 - | 2,6, 24 2 -    | 6,,3, 6,1 3 -`,
        bass: `
          p 6,, - - 3,,    | 1, - - 5,,    | 6,, - - 3,,    | 5,, - - 2,     |
          4, - - 1,        | 6,, - - 3,,   | 2, - 5,, -     | 6,, - 3,, -`,
        woodblock: 'p x 0 0 0 | x 0 xx 0',
      },
    },
    // Reveille: lute and flute throw the theme to each other, in ever shorter pieces.
    {
      key: 'G',
      lines: {
        lute: `
          mp 6, 3 2-12 3  | 35 -3 2 -        | 0 0 0 0                     | 0 0 0 0                |
          <mf 2 6 5-35 6  | 0 0 0 0          | 1-6,1 2 0 0                 | 3-23 0 5-35 0`,
        flute: `
          0 0 0 0         | 0 0 0 0          | 1' 5' 3'-2'3' 5'            | 5'6' -5' 3' -          |
          0 0 0 0         | 3' 6' 5'-3'5' 6' | 0 0 2'-1'2' 3'              | 0 5'-3'5' 0 6'-5'6'`,
        moonLute: `
          p 6,, 0 6,, 0   | 6,, 0 6,, 6,,    | 1, 0 1, 1,                  | 1, 1, 3, 3,            |
          2, 2,2, 2, 2,2, | 3, 3,3, 3, 3,3,  | 5,,5,, 5,,5,, 5,,5,, 5,,5,, | 3,3, 3,3, 5,5, 5,5,`,
        bass: `
          p 6,, - - -     | 6,, - - 3,,      | 1, - - -                    | 1, - 3,, -             |
          2,, - 2,, -     | 3,, - 3,, -      | <mf 5,, - 5,, 2,,           | 3,, 3,, 5,, 5,,`,
        drum: `
          p x 0 x 0       | x 0 x 0x         | x 0 x 0x                    | x 0x x 0x              |
          x 0x x xx       | x 0x x xx        | xx xx xx xx                 | x0xx x0xx x0xx <f xxxx`,
        clappers: `
          0 0 0 0         | 0 0 0 0          | 0 0 0 0                     | 0 0 0 0                |
          0 x 0 x         | 0 x 0 x          | 0 x 0 x                     | 0x 0x 0x 0x`,
      },
    },
    // The whole army: the men sing their song, and the lute leaps beneath it as in the theme.
    {
      key: 'G',
      lines: {
        shawm: `
          5 - 61' 2'             | 3' - -2' 1'           | 6 1' -2' 6            | 5 - - -                |
          6 - 1'2' 3'            | 5' - -3' 2'           | 1' 2' -3' 1'          | 2' - 6 -`,
        flute: `
          5 - 61' 2'             | (2')3' - -2' 1'       | 6 1' -2' 6            | 5 0 06' 5'3'           |
          6 - 1'2' 3'            | (3')5' - -3' 2'       | 1' 2' -3' 1'          | 2'3' 2'1' 6 -`,
        fiddle: `
          mp 5, - 6,1 2          | 3 - -2 1              | 6, 1 -2 6,            | 5, - - -               |
          6, - 12 3              | 5 - -3 2              | 1 2 -3 1              | 2 - 6, -`,
        lute: `
          mp 5, 2 1-6,1 2        | 35 -6 3 -             | 6, 1 1-23 6           | 5 2--3 2 5,            |
          6 6-56 1' 3'           | 1'5 -3 5 2            | 5 2-35 23 5           | 25 -2 6, -`,
        dulcimer: `
          1, [1,5,] 01, [1,5,]   | 6,, [3,6,] 03, [3,6,] | 4,, [1,4,] 01, [1,4,] | 5,, [2,5,] 02, [2,5,]  |
          4,, [1,4,] 05,, [2,5,] | 1, [1,5,] 05,, [2,5,] | 1, [1,5,] 02, [2,6,]  | 5,, [2,5,] 06,, [3,6,]`,
        bass: `
          1, 5,, 1, 5,,          | 6,, -5,, 3,, 5,,      | 4,, -4,, 6,, 1,       | 5,, -5,, 2, 5,,        |
          4,, -4,, 5,, 5,,       | 1, -1, 3,, 5,,        | 1, 5,, 2,, 3,,        | 2,, -5,, 6,, -`,
        greatDrum: 'X 0 0x 0 | X 0 0x x',
        drum: 'x x0xx 0x x | x x0xx 0x x0xx | x x0xx 0x x | x x0xx xx xxxx',
        clappers: '0 x 0 x',
      },
    },
    // They march on, and the dust settles.
    {
      key: 'G',
      lines: {
        lute: `
          3 5-32 1 2           | 21 -2 3 -            | 0 0 0 0              | 0 0 0 3,5,`,
        zither: `
          0 0 0 0              | 0 0 0 0              | 3' 5'-3'2' 1' 2'     | 2'1' -5 6 -`,
        dulcimer: `
          1, [1,5,] 02, [2,6,] | 2, [2,6,] 03, [3,6,] | 1, [1,5,] 02, [2,5,] | 5,, [2,5,] 06,, [3,6,]`,
        bass: `
          1, -5,, 6,, 4,,      | 2,, -5,, 3,, 3,      | 1, -1, 5,, 2,,       | 5,, -5,, 6,, 3,,`,
        greatDrum: 'x 0 0 0',
        drum: '0 x 0x x | 0 x 0x x0xx | 0 x 0x x | 0 x 0x x0xx',
        clappers: '0 x 0 x',
      },
    },
  ],
};
