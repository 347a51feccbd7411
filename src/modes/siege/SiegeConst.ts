/** The phases of a siege, as `status` sends them. */
export const Phase = { closed: 0, deploy: 1, battle: 2, truce: 3, over: 4 } as const;

/** The four realms. The home base of each is the city with the same number. */
export const REALMS = [1, 2, 3, 4];
export const REALM_NAMES = ['', '朱雀', '青龙', '玄武', '白虎'];

/**
 * The two special values of `city_type`: a realm's home base, which can't be attacked, and the capital, where all
 * realms fight at the same time.
 */
export const CityType = { home: 0, capital: 1 } as const;

/** The state of a city, as the map shows it. */
export const CityStatus = { target: 1, besieged: 2, fighting: 3 } as const;

/** The button with which the leader marks a city, by the `is_flag` of its header. */
export const MarkButton = { none: 0, mark: 1, unmark: 2 } as const;
/** The button with which the player sends a team to a city, by the `city_status` of its header. */
export const MarchButton = { none: 0, attack: 1, defend: 2 } as const;

/**
 * Whether the player can see a city's garrison, by its `can_see`. Members below the level or power that the leader has
 * set can't.
 */
export const Sight = { belowThreshold: 0, clear: 1, tooFar: 2 } as const;

/** The value of `total_combat_seq` for the capital, where all realms fight at the same time. */
export const ALL_AT_ONCE = -1;

/** Whether request 31907 asks for the fights of a player, or for those of one fight against the guards. */
export const FightsOf = { player: 1, fight: 2 } as const;

/** The siege's rankings, by `rank_type`. */
export const SiegeBoard = { realms: 1, damage: 2, kills: 3 } as const;

/** The role levels that unlock the three teams. */
export const TEAM_LEVELS = [0, 120, 160];

/** The last day of a season, which begins on the first of the month. */
export const LAST_DAY = 25;

export const NOTICE_LENGTH = 50;
/** The unit in which the leader enters the power threshold. */
export const POWER_UNIT = 10_000;
export const HIGHEST_THRESHOLD = { level: 999, power: 99_999 };

export const SIEGE_ACTIVITY = 5401;
