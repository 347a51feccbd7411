import type { Tune } from './tune';

type Player = 'zither' | 'flute' | 'bass';

/** 灯市: the city's theme. */
export const city: Tune<Player> = {
  beatsPerMinute: 76,
  beatsPerBar: 4,
  players: {
    zither: { plays: 'zither', volume: 1 },
    flute: { plays: 'flute', volume: 0.8 },
    bass: { plays: 'bass', volume: 0.7 },
  },
  verses: [
    {
      key: 'D',
      lines: {
        zither: "3 35 6 1'6 | 5 - 56 5 | 6 53 2 35 | 2 - - 0",
        flute: "0 0 0 0 | 0 0 0 1'2' | 3' - - 2'1' | 2' - - -",
        bass: '1, - 5, - | 1, - 3, - | 6,, - 2, - | 5,, - - -',
      },
    },
  ],
};
