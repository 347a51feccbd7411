/**
 * The difficulty and the rewards of each stage. `server/idle/balance.test.ts` checks them with a simulated new player.
 */
import { equipmentId, equipmentSet } from '#content/heroes/equipment/gearIds';
import { Item } from '#content/items/items.data';
import { gain } from '#content/items/rewards';
import { curve } from '#framework/util/curve';

export const enemyLevel = curve({
  1: 1,
  3: 2,
  5: 8,
  6: 10,
  7: 15,
  10: 18,
  20: 29,
  40: 45,
  60: 64,
  76: 95,
  90: 125,
  100: 155,
  120: 220,
});
/**
 * The attributes of enemies, in percent of those of a hero without equipment. High values make up for the troops' low
 * stars and missing equipment.
 */
export const enemyStrength = curve({
  1: 40,
  3: 45,
  5: 78,
  6: 95,
  7: 150,
  10: 165,
  12: 150,
  15: 140,
  20: 122,
  25: 140,
  40: 140,
  50: 160,
  60: 150,
  76: 190,
  80: 170,
  85: 190,
  90: 220,
  100: 285,
  110: 425,
  120: 630,
});
/** How much stronger the enemies are when a general leads the stage. */
export const GENERAL_BONUS = 1.05;
/**
 * Enemies hit hard and fall fast, which halves the length of an even fight. Short fights matter here, because new
 * players cannot skip them yet.
 */
export const ENEMY_BUILD = { strength: 1.5, life: 0.45 };
export const enemyStar = curve({ 1: 3, 20: 4, 40: 5, 76: 6, 90: 7, 105: 8 });
export const enemyCount = curve({ 1: 1, 3: 3, 12: 6 });
export const levelNeeded = curve({ 1: 1, 3: 2, 10: 5, 20: 10, 40: 20, 76: 45, 100: 80, 120: 120 });

/** The grade of the equipment that drops at a stage. */
const gearGrade = curve({ 1: 0, 20: 2, 76: 6, 100: 8, 120: 9 });

// The experience for the role and for the heroes climbs fast at first, so that players notice the gains of the first
// hour. The role's experience climbs steeply again later, since nothing else gets players to the levels for tactics,
// jade and horses.
const roleExpRate = curve({ 1: 4, 3: 5, 10: 18, 20: 28, 45: 45, 60: 80, 76: 200, 90: 320, 120: 480 });
const heroExpRate = curve({ 1: 20, 10: 70, 20: 100, 60: 170, 90: 260, 120: 320 });

export const idleRates = (stage: number) => ({
  pm_role_exp: roleExpRate(stage),
  pm_hero_exp: heroExpRate(stage),
  pm_coin: 2 * heroExpRate(stage),
  pm_info: 2 + Math.floor(stage / 20),
});

export const idleDrops = (stage: number) => [
  { base_id: Item.growthPill, minutes: Math.round(800 / (40 + stage)) },
  { base_id: Item.threeStarFragment, minutes: 20 },
  ...(stage > 10 ? [{ base_id: Item.fourStarFragment, minutes: 60 }] : []),
  ...(stage > 40 ? [{ base_id: Item.fiveStarFragment, minutes: 180 }] : []),
  ...equipmentSet(gearGrade(stage)).map((base_id) => ({ base_id, minutes: 150 })),
];

export const winReward = (stage: number, hasGeneral: boolean) => [
  gain(Item.roleExp, 50 + 14 * stage),
  gain(Item.heroExp, 200 + 60 * stage),
  gain(Item.coin, 400 + 100 * stage),
  ...(hasGeneral ? [gain(Item.growthPill, 5 + stage)] : [gain(equipmentId(stage % 5, gearGrade(stage)))]),
];
