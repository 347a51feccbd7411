/** The guild's constants, which the client, the server and the content share. */

/** The posts in a guild. The higher value ranks higher. */
export const Positions = { Member: 10, Elder: 60, ScoutLeader: 80, Leader: 100 } as const;

export const PositionName: Record<number, string> = {
  [Positions.Member]: '团员',
  [Positions.Elder]: '长老',
  [Positions.ScoutLeader]: '副团长',
  [Positions.Leader]: '团长',
};

export const JoinType = { open: 1, approval: 2 } as const;
/** The `flag` of message 18010: what has happened to a member. */
export const MemberChange = { changed: 1, gone: 2 } as const;

/** How much a player must have recharged to found a guild, in yuan. */
export const FOUNDING_YUAN = 30;
export const NAME_LENGTH = { min: 2, max: 6 };
export const NOTICE_LENGTH = 80;
export const FLAG_COUNT = 6;
export const RENAME_GOLD = 200;
/** The price of a recruitment notice. The first one each day is free. */
export const RECRUIT_GOLD = 20;
/** Mails to all members: their price (the day's first is free), the daily limit, and the text limits. */
export const GuildMail = { gold: 50, daily: 5, titleLength: 12, length: 120 };

/** The keys of the guild's red dots. */
export const GuildRed = {
  all: 'GD_RED',
  activeness: 'GD_RED1',
  skills: 'GD_RED2',
  fete: 'GD_RED3',
  help: 'GD_RED4',
  applications: 'GD_RED5',
  dungeon: 'GD_RED6',
  career: (career: number) => `GD_SKRED_${career - 1}`,
  warFight: 'GW9_EVT',
  warBox: 'GW10_EVT',
  war: 'GW11_EVT',
} as const;

/** The deeds that earn activeness. `rite` is the rite of type 1; the other two rites have the next numbers. */
export const ActiveEvent = { dungeon: 1, skill: 2, inspire: 3, shop: 4, rite: 5 } as const;

export const CAREERS = [1, 2, 3, 4];
export const CAREER_NAMES = ['输出', '控制', '肉盾', '辅助'];
export const SKILL_POSITIONS = [1, 2, 3, 4, 5, 6];

export const resetPrice = (resetCount: number, totalLev: number): number =>
  resetCount === 0 ? 300 : Math.max(500, 15 * totalLev);

export const HELP_FRAGMENTS = [100030, 100040, 100050, 100060];
export const HELP_POSITIONS = [1, 2];
/** The reward for completing both requests for help: coins and contribution. */
export const HELP_FINAL_REWARD = [
  { base_id: 4, num: 50_000 },
  { base_id: 9, num: 200 },
];
/** The `opera_type` of an aid record: whether the player gave the aid or received it. */
export const AidRole = { gave: 1, got: 2 } as const;

/** How many rounds a fight lasts in which only the damage counts: against a guild's bosses, and in the guild war. */
export const BOSS_ROUNDS = 5;
/** How many tries in the guild dungeon are free each day. */
export const DUNGEON_TRIES = 2;
/** How many more tries in the guild dungeon can be bought each day. */
export const DUNGEON_BUYS = 4;
export const ALL_KILLED = '今日的首领已全部击败';
export const NONE_TO_INSPIRE = '挑战次数已用完，无需鼓舞';
export const Inspiration = { max: 10, percent: 2, gold: 20, seconds: 7200 };
/** What the player does with a dungeon try that has just been bought. */
export const AfterBuying = { nothing: 0, attack: 1, sweep: 2 } as const;

/** The daily tries in each phase of the guild boss. */
export const BOSS_TRIES = 3;
/** The pause between two tries at the guild boss, in seconds. */
export const BOSS_COOLDOWN = 120;
/**
 * The `log_type` of a plunder record. As the attacker, the player took points or failed to. As the target, the player
 * was robbed or held off the attacker.
 */
export const RaidLog = { took: 1, failed: 2, robbed: 3, held: 4 } as const;

export const WAR_FIRST_DAY = 3;
/** The hour at which a guild war begins. */
export const WAR_OPENS = 10;
/** The hour at which a guild war ends. */
export const WAR_CLOSES = 22;
