/** The `status` of a siege. */
export const Phase = { closed: 0, deploy: 1, battle: 2, truce: 3, over: 4 } as const;

/** The four camps. The city with a realm's number is its home base. */
export const REALMS = [1, 2, 3, 4];
export const REALM_NAMES = ['', '朱雀', '青龙', '玄武', '白虎'];

/** The `city_type`s with rules of their own. The others are fought over by two sides at a time. */
export const CityType = { home: 0, capital: 1 } as const;

/** What the map shows of a city. */
export const CityStatus = { target: 1, besieged: 2, fighting: 3 } as const;

/** The `is_flag` and `city_status` of a city's header: its two buttons. */
export const MarkButton = { none: 0, mark: 1, unmark: 2 } as const;
export const MarchButton = { none: 0, attack: 1, defend: 2 } as const;

/** The `can_see` of a city's garrison. */
export const Sight = { belowThreshold: 0, clear: 1, tooFar: 2 } as const;

/** The `total_combat_seq` of the capital, where all realms fight at once. */
export const ALL_AT_ONCE = -1;

/** Whose fights 31907 lists. */
export const FightsOf = { player: 1, fight: 2 } as const;

/** The `rank_type` of each board. */
export const SiegeBoard = { realms: 1, damage: 2, kills: 3 } as const;

/** The role level that each of the three teams needs. */
export const TEAM_LEVELS = [0, 120, 160];

/** A season lasts from the first of a month to this day. */
export const LAST_DAY = 25;

export const NOTICE_LENGTH = 50;
/** The leader sets the power in this unit. */
export const POWER_UNIT = 10_000;
export const HIGHEST_THRESHOLD = { level: 999, power: 99_999 };

export const SIEGE_ACTIVITY = 5401;
