import type { Piece } from '../equipment/pieces';
import { EHrsOpT, HeroConst } from '../roster/HeroConst';
import { compareHorses, horseOf } from './growth';
import { horseRiders } from './tables';

export const HORSE_SLOTS = [1, 2];
export const SECOND_SLOT_STAR = 12;

export interface Rider {
  base_id: number;
  horse_list: readonly (Piece & { pos: number })[];
}

/** Which horse slots are open for a hero, as an `EHrsOpT`. */
export function gHrsOpenT(roleLevel: number, { star }: { star: number }): number {
  if (roleLevel < HeroConst.HRS_SGC) return EHrsOpT.close;
  if (roleLevel < HeroConst.HRS_SGC1) return EHrsOpT.one;
  return star < SECOND_SLOT_STAR ? EHrsOpT.two : EHrsOpT.all;
}

export function isSlotOpen(state: number, pos: number): boolean {
  if (pos === 1) return state !== EHrsOpT.close;
  return pos === 2 && state === EHrsOpT.all;
}

/** The base ids of the heroes that may ride a horse. Empty if all may. */
export const gHrsHeros = (baseId: number): number[] =>
  (horseRiders.row(baseId)?.suit_hero ?? '').split(',').filter(Boolean).map(Number);

export function mayRide(heroKind: number, baseId: number): boolean {
  const riders = gHrsHeros(baseId);
  return riders.length === 0 || riders.includes(heroKind);
}

/** Why a hero may not ride a horse in a slot, or undefined if it may. `roster` holds all the player's heroes. */
export function whyUnsuitable(hero: Rider, baseId: number, pos: number, roster: readonly Rider[]): string | undefined {
  const limit = horseRiders.row(baseId)?.wear_num;
  if (limit === undefined || !mayRide(hero.base_id, baseId)) return '该武将无法骑乘此战马';
  const ofKind = ({ horse_list }: Rider) => horse_list.filter(({ base_id }) => base_id === baseId);
  if (ofKind(hero).some((horse) => horse.pos !== pos)) return '不能同时骑乘两匹相同的战马';
  // The horse that the hero rides now doesn't count towards `limit`, since it will be replaced.
  const isLimited = limit > 0 && roster.flatMap(ofKind).length - ofKind(hero).length >= limit;
  return isLimited ? `该战马全军最多骑乘${limit}匹` : undefined;
}

/**
 * Whether the hero may ride the horse in that slot. With `compare`, the horse must also be better than the one there.
 */
export function chkHrsSy(hero: Rider, horse: Piece, pos: number, roster: readonly Rider[], compare = true): boolean {
  const ridden = compare && hero.horse_list.find((each) => each.pos === pos);
  if (ridden && compareHorses(horseOf(horse), horseOf(ridden)) <= 0) return false;
  return !whyUnsuitable(hero, horse.base_id, pos, roster);
}
