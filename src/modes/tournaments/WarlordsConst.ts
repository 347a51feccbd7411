export const tabType = { tabIndex_1: 0, tabIndex_2: 1, tabIndex_3: 2, tabIndex_4: 3, tabIndex_5: 4 } as const;

/** The `status` of a tournament. Only the local one is ever `announced`, and only the cross-server one `waiting`. */
export const Status = { none: 0, running: 1, ended: 2, announced: 3, waiting: 4 } as const;
export const Stage = { qualifier: 1, of32: 2, of16: 3, of8: 4, semiFinal: 5, final: 6, champion: 7 } as const;
export const BattleStatus = { before: 1, fighting: 2 } as const;

export const GUESS_COIN = 1000170;
export const START_HOUR = 21;
/** The first server day on which the local tournament can be held. */
export const FIRST_DAY = 3;
export const ENTRANTS = 128;
/** The number of qualifying rounds before the knock-out rounds. */
export const QUALIFIERS = 7;
/** The most games in a knock-out match. */
export const GAMES = 3;
/** The games that win a knock-out match. */
export const WINS_NEEDED = 2;
export const TOP_PLACES = 4;

// biome-ignore format: a table
export const LOCAL_COMMANDS = {
  start: 14240, state: 14241, ownMatch: 14242, guess: 14243, bracket: 14244, bet: 14245, top: 14246, worship: 14247,
  games: 14248, latest: 14249, candidates: 14250, ended: 14251, coins: 14252, order: 14253, bets: 14254,
} as const;

// biome-ignore format: a table
export const CROSS_COMMANDS = {
  start: 14270, state: 14271, ownMatch: 14272, guess: 14273, bracket: 14274, bet: 14275, top: 14276, worship: 14277,
  games: 14278, latest: 14279, candidates: 14280, ended: 14281, coins: 14282, order: 14283, bets: 14294,
} as const;

export type Commands = typeof LOCAL_COMMANDS | typeof CROSS_COMMANDS;

/** When a tournament starts, every player who has fewer guess coins than this is topped up to this number. */
export const STARTING_COINS = 100;
/** What a correct guess pays, in percent of the stake. */
export const Odds = { local: 150, cross: 140 } as const;

export const payoutOf = (stake: number, odds: number): number => Math.ceil((stake * odds) / 100);

/** The backgrounds of the tournaments, below "assets/ui/". */
export const Scene = { local: 'warlords/zy_bg_wzdt.jpg', cross: 'warlords/kf_bg_wzdt.jpg' } as const;
