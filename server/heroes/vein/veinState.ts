import { GlobalParam, globalParam } from '#framework/global/tables';
import { EQUIP_SLOTS, TREASURE_POSITIONS } from '#heroes/equipment/slots';
import { gHLevLimit } from '#heroes/growth/levels';
import { colorOf, levelOf, Track } from '#heroes/treasure/growth';
import { ENVOY_COUNT, NotShared, VeinState } from '#heroes/vein/DgnConst';
import { veinLevels, veinSetting } from '#heroes/vein/tables';
import { weaponLevel } from '#heroes/weapon/weaponRules';
import { defineState, type Player } from '#server/core';
import { configOf } from '#server/items/bag';
import { wornEquipment } from '../equipment/equipment';
import { highestSix } from '../equipment/stock';
import type { Wardrobe, Worn } from '../equipment/Wardrobe';
import { findHero, type Hero } from '../roster';
import { wornTreasures } from '../treasure/treasures';
import { wornWeapons } from '../weapon/weapons';

export interface Slot {
  /** The hero in the slot, or 0. */
  hero_id: number;
  /** When the slot's cooldown ends. */
  cd: number;
}

export const emptySlot = (): Slot => ({ hero_id: 0, cd: 0 });

export const vein = defineState('dragonVein', () => ({
  /** 0 until the vein is activated. */
  level: 0,
  /** The open slots. Activating the vein adds six slots at the front, for the envoys. */
  slots: Array.from({ length: veinSetting('free_slot_num') }, emptySlot),
  unlocks: 0,
  /** The state that the client was last sent, as JSON. Shows whether a hero's growth has changed anything. */
  told: '',
}));

export const isActivated = (player: Player): boolean => vein.of(player).level > 0;

/** The highest level that a hero's stars allow. */
export const starCap = ({ star, wakeLev }: Pick<Hero, 'star' | 'wakeLev'>): number =>
  gHLevLimit(star, 1, wakeLev)?.star_lev_limit ?? 0;

/**
 * The vein's envoys. Until the vein is activated, these are the six heroes with the highest levels that are not in a
 * slot.
 */
export function envoysOf(player: Player): Hero[] {
  const { slots } = vein.of(player);
  if (!isActivated(player)) return highestSix(player, ({ id }) => !slots.some(({ hero_id }) => hero_id === id));
  return slots.slice(0, ENVOY_COUNT).flatMap(({ hero_id }) => findHero(player, hero_id) ?? []);
}

export function levelsOf(player: Player, envoys = envoysOf(player)) {
  const { level } = vein.of(player);
  if (isActivated(player)) {
    const cap = Math.min(Math.max(...envoys.map(starCap)), veinSetting('active_lev') + veinLevels.rows().length);
    return { dragon_level: level, max_dragon_level: Math.max(level, cap), active_status: VeinState.sec1 };
  }
  const lowest = envoys[ENVOY_COUNT - 1]?.lev ?? 1;
  const active_status = lowest >= veinSetting('active_lev') ? VeinState.sec0 : VeinState.fst;
  return { dragon_level: lowest, max_dragon_level: lowest, active_status };
}

/** The level that everybody sees for a hero, including what the vein lends. */
export function shownLevel(player: Player, hero: Pick<Hero, 'id' | 'lev' | 'star' | 'wakeLev'>): number {
  if (!vein.of(player).slots.some(({ hero_id }) => hero_id === hero.id)) return hero.lev;
  return Math.max(hero.lev, Math.min(levelsOf(player).dragon_level, starCap(hero)));
}

/** What the envoys share of one kind of gear: the worst piece and its wearer, or the reason why nothing is shared. */
interface Share {
  status: number;
  hero_id: number;
  reason: number;
  piece?: Worn;
}

/**
 * What the envoys share of one kind of gear: `count` pieces make a full set, and the piece with the lowest `rank` is the
 * worst.
 */
function shareOf(
  player: Player,
  envoys: readonly Hero[],
  wardrobe: Wardrobe,
  count: number,
  rank: (piece: Worn) => number,
): Share {
  const worn = envoys.flatMap((hero) => wardrobe.of(player, hero).map((piece) => ({ piece, hero_id: hero.id })));
  const [worst] = worn.sort((a, b) => rank(a.piece) - rank(b.piece));
  if (worst && worn.length === count * ENVOY_COUNT) return { ...worst, status: 1, reason: 0 };
  return notShared(envoys);
}

function notShared(envoys: readonly Hero[]): Share {
  const reason = envoys.length < ENVOY_COUNT ? NotShared.envoysMissing : NotShared.gearMissing;
  return { status: 0, hero_id: 0, reason };
}

/** Like `shareOf`, for the treasures' levels on a track. The vein shares them from the player level in `gate` on. */
function treasureShareOf(
  player: Player,
  envoys: readonly Hero[],
  track: Track,
  gate: typeof GlobalParam.shareTreasureLevel | typeof GlobalParam.shareDestinyLevel,
): Share {
  if (player.role.lev < (globalParam(gate) ?? 0)) return notShared(envoys);
  return shareOf(player, envoys, wornTreasures, TREASURE_POSITIONS.length, (piece) => levelOf(piece, track));
}

/** For each colour of the envoys' treasures, their lowest destiny level. */
function lowestDestinies(player: Player, envoys: readonly Hero[]): { color: number; lev: number }[] {
  const treasures = envoys.flatMap((hero) => wornTreasures.of(player, hero));
  const colors = [...new Set(treasures.map(({ base_id }) => colorOf(base_id)))].sort();
  return colors.map((color) => {
    const ofColor = treasures.filter(({ base_id }) => colorOf(base_id) === color);
    return { color, lev: Math.min(...ofColor.map((piece) => levelOf(piece, Track.destiny))) };
  });
}

/**
 * What the envoys share with the heroes in the slots. Each kind of gear is shared only if all six envoys wear a full
 * set of it.
 */
export function sharesOf(player: Player, envoys = envoysOf(player)) {
  const gearRank = ({ base_id }: Worn) => 100 * colorOf(base_id) + configOf(base_id).star;
  const gear = shareOf(player, envoys, wornEquipment, EQUIP_SLOTS.length, gearRank);
  const weapon = shareOf(player, envoys, wornWeapons, 1, weaponLevel);
  const strengthen = treasureShareOf(player, envoys, Track.strengthen, GlobalParam.shareTreasureLevel);
  const destiny = treasureShareOf(player, envoys, Track.destiny, GlobalParam.shareDestinyLevel);
  const grade = gear.piece && configOf(gear.piece.base_id);
  return {
    share_eqm_status: gear.status,
    eqm_hero_id: gear.hero_id,
    reason: gear.reason,
    eqm_color: grade?.color ?? 0,
    eqm_star: grade?.star ?? 0,
    share_weapon_status: weapon.status,
    weapon_hero_id: weapon.hero_id,
    reason2: weapon.reason,
    weapon_lev: weaponLevel(weapon.piece),
    share_seal_lev_status: strengthen.status,
    seal_hero_id: strengthen.hero_id,
    reason3: strengthen.reason,
    seal_lev: levelOf(strengthen.piece, Track.strengthen),
    share_destiny_status: destiny.status,
    destiny_hero_id: destiny.hero_id,
    reason4: destiny.reason,
    destiny_lev_list: destiny.status ? lowestDestinies(player, envoys) : [],
  };
}
