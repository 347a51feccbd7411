const ICON_NUMBERS = new Map(
  Object.entries({
    exp: 1,
    gold: 2,
    coin: 4,
    hero_soul: 5,
    prestige: 6,
    exploit: 7,
    explore: 8,
    contribution: 9,
    energy: 10,
    hero_exp: 13,
    travel: 14,
    artifact_soul: 16,
    strategy: 17,
    jade: 18,
    zl_score: 30,
    ancient_iron: 32,
    honour: 38,
    cloth: 40,
    regress_point: 81,
    sword_door_score: 42,
    reputation: 47,
    horse_soul: 49,
    trigrams_money: 53,
    military_exploit: 57,
  }),
);

/** The small icon of a currency. An unknown label gives the icon of experience. */
export const getAssetsImgByLabel = (label: string): string => `tubiao_${ICON_NUMBERS.get(label) ?? 1}`;
