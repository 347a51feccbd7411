import type { HeroData } from '../roster/HeroData';
import { ENVOY_COUNT, VeinState } from './DgnConst';
import type { VeinRecord } from './shares';
import { veinSetting } from './tables';

export interface DgnSlotRow {
  /** The slot's number, starting from 1. */
  pos: number;
  isLock: boolean;
  /** True for all open slots, and for the next one that the player can unlock. */
  isCLock: boolean;
  isEnvoy: boolean;
  heroDt: HeroData | undefined;
  /** The hero's level outside the vein. */
  oldLv: number;
  /** When the cooldown ends. */
  eTime: number;
  /** Whether the slot is still cooling down. */
  isCd: boolean;
  /** Whether there is something to do: to unlock the slot with vein items, or to fill an envoy's seat. */
  red: boolean;
}

export interface Surroundings {
  now: number;
  /** Whether the player has the vein items for the next unlock. */
  canUnlock: boolean;
  hero(id: number): HeroData | undefined;
}

/** Every slot, open or not. Once the vein is activated, the first six are the envoys' seats. */
export function slotRows(
  { active_status, slot_num, slot_hero_list }: VeinRecord,
  { now, canUnlock, hero }: Surroundings,
): DgnSlotRow[] {
  const isActive = active_status === VeinState.sec1;
  return Array.from({ length: veinSetting(isActive ? 'max_slot_num' : 'max_unlock_num') }, (_, index) => {
    const pos = index + 1;
    const { hero_id = 0, put_lev = 0, cd = 0 } = slot_hero_list.findLast((slot) => slot.index === pos) ?? {};
    const heroDt = hero(hero_id);
    const isLock = pos > slot_num;
    const isCLock = pos <= slot_num + 1;
    const isCd = cd > now;
    const isEnvoy = isActive && pos <= ENVOY_COUNT;
    const canOpen = isCLock && canUnlock;
    const canFill = isEnvoy && !heroDt && !isCd;
    const red = isLock ? canOpen : canFill;
    return { pos, isLock, isCLock, isEnvoy, heroDt, oldLv: put_lev, eTime: cd, isCd, red };
  });
}
