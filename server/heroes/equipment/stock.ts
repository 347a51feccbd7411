import { HeroConst } from '#heroes/roster/HeroConst';
import { type ItemConfig, itemConfigs } from '#items/tables';
import type { RequestRecord } from '#net/protocol';
import { type Player, refuse, wholeNumber } from '#server/core';
import { configOf, entryOf, newPieceId, type Piece, setExattr, takeFromEntry } from '#server/items/bag';
import { type Hero, heroesOf } from '../roster';

const TEAM_SIZE = 6;

export const kindsOf = (group: number): ItemConfig[] => itemConfigs.rows().filter((config) => config.group === group);

/** The config of an item in the bag. Refuses if the item belongs to another group. */
export function kindInBag(player: Player, itemId: number, group: number): ItemConfig {
  const config = configOf(entryOf(player, itemId).base_id);
  return config.group === group ? config : refuse('物品类型不符');
}

/** Takes the pieces that the player wants to break up out of the bag. */
export function takeToResolve(player: Player, list: RequestRecord<20044>['list'], group: number): Piece[] {
  wholeNumber(list.length, 1, HeroConst.SHRESMX_SGC);
  return list.map(({ id, num }) => {
    kindInBag(player, id, group);
    return takeFromEntry(player, id, wholeNumber(num, 1, 1));
  });
}

/** Creates a piece. `levels` are its extra attributes, by type. */
export function makePiece(player: Player, base_id: number, levels: Record<number, number> = {}): Piece {
  const piece = { id: newPieceId(player), base_id, exattr: [] };
  for (const [type, value] of Object.entries(levels)) setExattr(piece, Number(type), value);
  return piece;
}

/** The six heroes with the highest levels. Among equals, older heroes come first. */
export const highestSix = (player: Player, isCandidate = (_hero: Hero) => true): Hero[] =>
  heroesOf(player)
    .filter(isCandidate)
    .sort((a, b) => b.lev - a.lev)
    .slice(0, TEAM_SIZE);
