import type { Tune } from './tune';

type Player = 'lute' | 'bass' | 'drum';

/** 点将: the theme of the fights and of the campaign. */
export const fight: Tune<Player> = {
  beatsPerMinute: 112,
  beatsPerBar: 4,
  players: {
    lute: { plays: 'lute', volume: 1 },
    bass: { plays: 'bass', volume: 0.7 },
    drum: { plays: 'drum', volume: 0.6 },
  },
  verses: [
    {
      key: 'D',
      lines: {
        lute: '6, 6,1 2 3 | 56 53 2 - | 3 36 5 3 | 2 1 6, -',
        bass: '6,, 6,, 3, 3, | 2, 2, 5,, 5,,',
        drum: 'X 0 xx 0',
      },
    },
  ],
};
