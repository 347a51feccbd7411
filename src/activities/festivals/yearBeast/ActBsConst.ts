export const YEAR_BEAST = 3401;

/** What request 19202 does with a buff: take it out of its slot, or put it in. */
export const ESel = { del: 0, sel: 1 } as const;

/** The ids of the year beast's texts in the language table. */
// biome-ignore format: a table
export const ActBsText = {
  difficulty: 524, buffDifficulty: 525, baseScore: 526, tries: 529, buys: 530, unlocksAt: 531, buyQuestion: 532,
  noBuys: 533, triesFull: 534, boxNotReached: 535, firstRule: 537, noTries: 547, score: 548, rankRewards: 549,
  boxProgress: 550,
} as const;

/**
 * The number of sections in the rules. Each has a title and a paragraph. Their ids in the language table start with
 * `ActBsText.firstRule`.
 */
export const RULE_SECTIONS = 5;

/** The path of one of the year beast's icons, below the icon folder. */
export const yearBeastIcon = (name: string): string => `yearBeast/${name}.png`;
