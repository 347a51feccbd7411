/*
 * Holds the fight music as plain data: tempo, mix and seven verses, each with its own key and a
 * line of numbered notation per player. `music.assets.ts` passes the tune to `arrange`, performs
 * the resulting parts and levels them into one loop, so the last verse runs into the first. In
 * this notation a word is one beat and its signs share that beat evenly, while dynamic marks and
 * bar lines take no time. Spaces and line breaks only separate words, so the columns are there for
 * the reader. A bar line must fall on a multiple of four beats, or `readLine` throws.
 */
import type { Tune } from './tune';

/**
 * These names tie a verse's lines to the entries in `players`, and a verse lists just the players
 * it uses: the bass is in all seven, the shawm in one. Lines with the same beat meet in time, as
 * the opening shows. In `6, 36! -5 3` the signs give -3, 4, 9, 7 and 4 semitones at beats 0, 1,
 * 1.5, 2.5 and 3. The `-` holds the top note across beat 2, and its accent lifts the default force
 * from 0.71 to 0.85. The bass's `-6,,` and the great drum's `0x` also strike at 1.5, so moving one
 * means moving all three.
 */
type PlayerName =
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
 * 点将: the theme of fights and of the campaign, an army on the march. Most of it is based on the first bar, a call
 * that leaps up an octave. The call reaches its top note between two beats, together with the bass and the drums.
 */
export const fight: Tune<PlayerName> = {
  beatsPerMinute: 112,
  beatsPerBar: 4,
  players: {
    lute: { plays: 'lute', volume: 1 },
    zither: { plays: 'zither', volume: 1.2 },
    flute: { plays: 'flute', volume: 0.9 },
    longFlute: { plays: 'longFlute', volume: 1.2 },
    fiddle: { plays: 'fiddle', volume: 1 },
    shawm: { plays: 'shawm', volume: 0.7 },
    dulcimer: { plays: 'dulcimer', volume: 0.45 },
    moonLute: { plays: 'moonLute', volume: 0.55 },
    bass: { plays: 'bass', volume: 0.6 },
    greatDrum: { plays: 'greatDrum', volume: 0.65 },
    drum: { plays: 'drum', volume: 0.5 },
    clappers: { plays: 'clappers', volume: 1 },
    woodblock: { plays: 'woodblock', volume: 0.7 },
  },
  verses: [
    // The theme, on zither and lute. The call first falls back, then climbs further.
    {
      key: 'G',
      lines: {
        zither: `
          6, 36! -5 3          | 2 35 3 2              | 1 1-23 5 3            | 2 - 03 21            |
          6, 3(5)6! -5 3       | 6 1'2'! -1' 6         | 5 5-65 3 2            | 1 5,6, - -`,
        lute: `
          mp 6, 36 -5 3        | 2 35 35 2             | 1 1-23 56 53          | 2~ - - 0             |
          6, 36 -5 3           | 6 1'2' -1' 6          | 56 5-65 35 23         | 1 5,6, - -`,
        fiddle: `
          0 0 0 0              | 0 0 0 0               | 0 0 0 0               | p 2 - - -            |
          mf 6, 36 -5 3        | 6 1'2' -1' 6          | 5 - 3 2               | 1 5,6, - -`,
        moonLute: `
          6,, 3,-6,3, 6,,6, 3, | 5,, 2,-5,2, 1,5, 5,2, | 6,,3, 6,3, 3,,5, 3,5, | 5,,2, 5,2, 5,2, 3,5, |
          6,, 3,-6,3, 6,,6, 3, | 4,, 1,-4,1, 5,,5, 2,  | 3,,5, 3,5, 1,5, 5,,2, | 4,,1, 0 0 3,5,`,
        bass: `
          6,, -6,, - 3,,       | 5,, - 1, 7,,          | 6,, - 3,, -           | 5,, -5,, 7,, 3,,     |
          6,, -6,, - 3,,       | 4,, -4,, 5,, -        | 3,, - 1, 5,,          | 4,, 06,, - 3,,`,
        greatDrum: `
          mp 0 0x 0 0          | x 0 x 0               | x 0 x 0               | x 0 0 0              |
          mf x 0x 0 0          | x 0x 0 0              | x 0 x 0               | x 0x 0 0`,
        drum: `
          mp 0 0 xx x          | 0 0 0 xx              | 0 xx 0 x              | 0 x0xx 0x x0xx       |
          mf 0 0 xx x          | 0 0 xx x0xx           | 0 xx 0 xx             | 0 0x 0 xxxx`,
        clappers: `
          mp 0 0 0 0           | 0 0 0 0               | 0 0 0 0               | 0 x0xx 0x x          |
          0 0 0x x             | 0 0 0x x              | 0 x 0 x               | 0 0 0 x0xx`,
      },
    },
    // The riders. They charge twice, and the drums answer twice. At the end, a 7 in place of the expected 1 leads to
    // the next key.
    {
      key: 'G',
      lines: {
        lute: `
          2!-22 6!-66 5 3            | 5-53 2-21 2~ -       | - - 0 3,5,6,1   |
          2!-22 6!-66 1' 6           | 2'!-2'1' 6-65 6~ -   | - - 0 0         |
          1' 1'2' -1' 6              | 5 56 -5 3            | 2-35 3-27, 2 -`,
        moonLute: `
          2,-2,2, 6,-6,6, 5,2, 3,6,, | 5,-5,3, 2,-2,1, 2, - | 0 0 0 0         |
          2,-2,2, 6,-6,6, 15, 6,3,   | 2-21 6,-6,5, 6, -    | 0 0 0 0         |
          4,, 1,-4,1, 4,,4, 1,       | 3,, 5,-3,5, 3,,3, 5, | 5,,2, 5,2, 5,,2, 5,2,`,
        flute: `
          0 0 0 0                    | 0 0 0 0              | 0 0 0 0         |
          0 0 0 0                    | 0 0 0 0              | 0 0 5 6         |
          1' 1'2' -1' 6              | 5 56 -5 3'           | 2' -7 2' -`,
        bass: `
          5,, - - 3,,                | 3,, - 5,, -          | 2,, 0 0 2,,3,,  |
          4,, - 6,, -                | 5,, - 1, -           | 6,, 0 0 5,,     |
          4,, -4,, - 6,,             | 3,, -3,, - 1,        | 5,, -5,, 2,, -`,
        greatDrum: `
          x 0 x 0                    | x 0 x 0              | 0 0x 0 X        |
          x 0 x 0                    | x 0 x 0              | X 0x 0x X       |
          x 0x 0 0                   | x 0x 0 0             | x 0 x 0`,
        drum: `
          f 0 0 0 0                  | 0 0 0 x              | x0xx x0 xx x0   |
          0 0 0 0x                   | 0 0 0 x0xx           | x0xx x0 x0 xxxx |
          mf 0 0 xx x                | 0 0 xx x             | 0 0 x 0`,
        clappers: `
          0 0 0 0                    | 0 0 0 0              | x0xx x0 xx x0   |
          0 0 0 0                    | 0 0 0 0              | x0xx x0 x0 xxxx |
          0 0 0 0                    | 0 0 0 0              | 0 0 0 0`,
        woodblock: `
          x0xx x0xx x x              | x0xx x0xx x 0        | 0 0 0 0         |
          x0xx x0xx x x              | x0xx x0xx x 0        | 0 0 0 0         |
          0 0 0 0                    | 0 0 0 0              | 0 0 0 0`,
      },
    },
    // A song of the foot soldiers. The fiddle plays it to the clatter of hooves, and between its lines the lute recalls
    // the call.
    {
      key: 'D',
      lines: {
        fiddle: `
          5 - 61' 2'            | (2')3' - -2' 1'       | 6 1' -2' 6            | 5 - - -               |
          6 - 1'2' 3'           | (3')5' - -3' 2'       | 1' 2' -3' 1'          | 2' - - -`,
        lute: `
          0 0 0 0               | 0 0 0 0               | 0 0 0 0               | 5, 25 -3 2            |
          0 0 0 0               | 0 0 0 0               | 0 0 0 0               | 2 62' -1' 6`,
        moonLute: `
          mp 1,5, 15, 1,5, 15,  | 6,,3, 6,3, 6,,3, 6,3, | 4,,1, 4,1, 4,,1, 4,1, | 5,,2, 5,2, 5,,2, 5,2, |
          4,,1, 4,1, 6,,3, 6,3, | 1,5, 15, 1,5, 15,     | 6,,3, 6,3, 6,,3, 6,3, | 5,,2, 5,2, 5,,2, 5,2,`,
        bass: `
          1, - 1, 5,,           | 6,, - 6,, 3,,         | 4, - 4, 1,            | 5,, - 2, 5,,          |
          4, - 6,, -            | 1, - 1, 5,,           | 6,, - 6,, 3,,         | 5,, - 2, 5,,`,
        greatDrum: 'p x 0 x 0 | x 0 x 0x',
        woodblock: `
          mp x0xx x x 0         | x0xx x x 0            | x0xx x x 0            | x 0 0 x0xx`,
      },
    },
    // The call in a brighter mode, high on the flute, while the drums join in one by one.
    {
      key: 'G',
      lines: {
        flute: `
          1' 3'5' -3' 2'  | 3' - - 2'3'      | 2' 5'6' -5' 3'    | 5' - - 3'5'     |
          6' - -5' 3'     | 5' - -3' 2'      | 1'2' 3' -1' 6     | 2' - - -`,
        fiddle: `
          0 0 0 0         | 0 0 0 0          | 0 0 0 0           | 0 0 0 35        |
          6 - -5 3        | 5 - -3 2         | 12 3 -1 6,        | 2 - - -`,
        dulcimer: `
          15 3-53 15 3-53 | 5,3 1-31 5 3-15, | 5,5 2-52 5,5 2-52 | 5,3 5-35 7 5-35 |
          14 6-46 14 6-36 | 15 3-53 5 3-15,  | 6,3 1-31 6,3 1-41 | 5,5 2-52 5252 5252`,
        bass: `
          1, - - -        | 1, - - -         | 7,, - 5,, -       | 3,, - 3, -      |
          4,, -4,, - 6,,  | 1, -1, - 5,,     | 6,, 6,, 3,, 4,,   | 5,, 5,, 2,, 5,,`,
        greatDrum: `
          p x 0 x 0       | x 0 x 0          | mf x 0x 0 0       | x 0x 0 0        |
          x 0x 0 0        | x 0x 0 0         | x 0x 0 0          | x 0 x 0`,
        drum: `
          0 0 0 0         | 0 0 0 0          | 0 0 0 0           | 0 0 0 x0xx      |
          0 0 0x x        | 0 0 0x x         | 0 0 0x x          | mp xx xx xxxx <f xxxx`,
        clappers: `
          x 0x 0 x        | x 0x 0 x         | x 0x 0 x          | 0 x 0 xx`,
      },
    },
    // The whole army. The men sing their song, and the call sounds below each of its long notes.
    {
      key: 'G',
      lines: {
        flute: `
          5 - 61' 2'             | (2')3' - -2' 1'        | 6 1' -2' 6             | 5 - - -               |
          6 - 1'2' 3'            | (3')5' - -3' 2'        | 1' 2' -3' 2'           | 1' 56 - -`,
        shawm: `
          0 0 0 0                | 0 0 0 0                | 0 0 0 0                | 0 0 0 0               |
          6 - 1'2' 3'            | 5' - -3' 2'            | 1' 2' -3' 2'           | 1' 56 - -`,
        fiddle: `
          5, - 6,1 2             | 3 - -2 1               | 6, 1 -2 6,             | 5, - - -              |
          6, - 12 3              | 5 - -3 2               | 1 2 -3 2               | 1 5,6, - -`,
        lute: `
          mp 0 0 0 0             | 6, 36 -5 3             | 0 0 0 0                | 5, 25 -3 2            |
          0 0 0 0                | 1 35 -3 2              | 0 0 0 0                | 1 5,6, - -`,
        zither: `
          mp 0 0 0 0             | 6, 36! -5 3            | 0 0 0 0                | 5, 25! -3 2           |
          0 0 0 0                | 1 35! -3 2             | 0 0 0 0                | 1 5,6, - -`,
        moonLute: `
          1, [5,1] 01, [2,5,]    | 6,, [3,6,] 06,, [3,6,] | 4,, [1,4,] 04,, [1,4,] | 5,, [2,5,] 02, [2,5,] |
          4,, [1,4,] 05,, [2,5,] | 1, [5,1] 01, [2,5,]    | 6,, [3,6,] 05,, [2,5,] | 3,, 0[3,6,] - 0`,
        bass: `
          1, 5,, 1, 7,,          | 6,, 3,, 6,, 5,,        | 4,, 1, 4,, 1,          | 5,, 2, 7,, 5,,        |
          4,, 1, 5,, 2,          | 1, 5,, 1, 7,,          | 6,, -6,, 7,, -         | 3,, 06,, - -`,
        greatDrum: `
          f x 0x x 0             | x 0x x 0               | x 0x x 0               | x 0x 0 x              |
          x 0x x 0               | x 0x x 0               | x 0 x 0                | x 0x 0 0`,
        drum: `
          0 xx 0x x              | 0 0 0x x0xx            | 0 xx 0x x              | 0 0 0x xxxx           |
          0 xx 0x x              | 0 0 0x x0xx            | 0 xx xx xxxx           | x 0 0 0`,
        clappers: `
          0 0 0 0                | 0 0 0 0                | 0 0 0 0                | 0 0 0 xx              |
          x 0x 0 x               | x 0x 0 x               | x 0x 0 x               | x 0 0 0`,
      },
    },
    // The camp at night. The long flute plays the call at half speed, the drums rest, and the watch makes its round.
    {
      key: 'C',
      lines: {
        longFlute: `
          mp 6 - 3' 6'     | - 5' 3' -    | 2' - 3' 5'    | - 3' 2' -       |
          1' - 1'2' 3'     | 5' -3' 2' -  | 1' - 5 -      | 6 - - -`,
        zither: `
          mp 6,,3, 6,1 3 - | 1,5, 13 5 -  | 5,,2, 5,2 5 - | 3,,7,, 3,5, 3 - |
          4,1 45 1' -      | 1,5, 13 5 65 | 4,1 4 3,5, 3  | 6,,3, 6,1 3 -`,
        bass: `
          p 6,, - - 3,,    | 1, - - 5,,   | 5,, - - 2,    | 3,, - - 5,,     |
          4, - 1, -        | 3, - - 1,    | 4, - 3, -     | 6,, - 3,, -`,
        woodblock: `
          p x 0 0 0        | x 0 xx 0`,
      },
    },
    // Reveille. Scattered signals gradually form the call, and its last two notes lead back to the first.
    {
      key: 'G',
      lines: {
        zither: `
          6, 3 - -                | 0 0 0 0              | 6, 36 - -         | 0 0 0 0          |
          2 56! -5 3              | 0 0 0 0              | 36! -5 0 0        | 5 3 2 15,`,
        lute: `
          p 6, 3~ - -             | 0 0 0 0              | 6, 36~ - -        | 0 0 0 0          |
          <mp 2 56 -5 3           | 0 0 0 0              | 36 -5 0 0         | 5 3-53 2-32 15,`,
        flute: `
          0 0 0 0                 | 6 3' - -             | 0 0 0 0           | 6 3'6' - -       |
          0 0 0 0                 | 2' 5'6' -5' 3'       | 0 0 3'6' -5'      | 5' 3' 2' 1'-50`,
        moonLute: `
          mp 6,, 3,-6,3, 6,,6, 3, | 6,, 3,-6,3, 6,,6, 3, | 1, 5,-15, 1,1 5,  | 1, 5,-15, 1,1 5, |
          5,, 2,-5,2, 5,,5, 2,    | 5,, 2,-5,2, 5,,5, 2, | 1,5, 15, 1,5, 15, | 3,5, 3,5, 5,2, 5,,3,,`,
        bass: `
          mp 6,, - - -            | 6,, - - 3,,          | 1, - - -          | 1, - - 5,,       |
          <mf 5,, - 5,, -         | 7,, - 7,, -          | 1, 1, 1, 1,       | 3, 3, 5,, 3,,`,
        greatDrum: `
          p x 0 x 0               | x 0x 0 0             | x 0 x 0           | x 0x 0 0         |
          x 0x 0 0                | x 0x 0 0             | x 0 x 0           | <mf x 0 x 0`,
        drum: `
          p 0 0 0x x              | 0 0 0 0              | 0 0 0x x          | 0 0 0 0          |
          0 0 0x x                | 0 0 0x x0xx          | 0x 0x xx xx       | xx xx <mf x0xx x0`,
      },
    },
  ],
};
