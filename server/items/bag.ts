import { IEquipAttrType } from '#framework/ComCt';
import { storageTypeGroup } from '#items/bag/BackpackConst';
import type { ItemExAttr } from '#items/catalogue';
import { ItemGroup } from '#items/PropsConst';
import { type ItemConfig, itemConfigs } from '#items/tables';
import { defineState, type Player, refuse, wholeNumber } from '../core';

/** The most entries in a bag. This is far below the 32,767 elements that a list in a message can hold. */
const MAX_ENTRIES = 5000;

/** One piece of gear, in the bag or worn by a hero. Its id is unique among everything that the player owns. */
export interface Piece {
  id: number;
  base_id: number;
  exattr: ItemExAttr[];
}

export interface Entry extends Piece {
  quantity: number;
}

const storage = defineState('bag', () => ({ nextId: 1, entries: [] as Entry[] }));

/**
 * The extra attributes that a player has put into a piece. A piece with any of them never stacks and is never taken as
 * a cost.
 */
const GROWTH: number[] = (
  [
    'weaponStren',
    'sealStren',
    'sealRefine',
    'mgLev',
    'godStren',
    'ysLev',
    'ysExp',
    'ysTlLev',
    'ysTlExp',
    'ysRankNum',
    'hrsLv',
    'hrsStar',
    'hrsStg',
  ] as const
).map((name) => IEquipAttrType[name]);

/**
 * Artifacts start at level 1. So every artifact counts as grown (`isGrown`), and no cost can take one that is deployed.
 */
const NEW_ARTIFACT: ItemExAttr[] = [{ type: IEquipAttrType.godStren, target: 0, value: 1, desc: '' }];

export const isGrown = ({ exattr }: Pick<Piece, 'exattr'>): boolean =>
  exattr.some(({ type, value }) => value !== 0 && GROWTH.includes(type));

const stacks = ({ exattr }: Pick<Piece, 'exattr'>) => exattr.every(({ value }) => value === 0);

export const configOf = (baseId: number): ItemConfig => itemConfigs.row(baseId) ?? refuse('物品不存在');

/** Everything in the player's bag and in the separate storage for artifacts. */
export const entriesOf = (player: Player): readonly Entry[] => storage.of(player).entries;

export const entryOf = (player: Player, id: number): Entry =>
  entriesOf(player).find((entry) => entry.id === id) ?? refuse('物品不存在');

/** Sets an extra attribute. If the piece is in the bag, call `tellChanged` afterwards. */
export function setExattr(piece: Pick<Piece, 'exattr'>, type: number, value: number): void {
  const attr = piece.exattr.find((each) => each.type === type);
  if (attr) attr.value = value;
  else piece.exattr.push({ type, target: 0, value, desc: '' });
}

const storageOf = ({ base_id }: Pick<Piece, 'base_id'>) =>
  itemConfigs.row(base_id)?.group === ItemGroup.artifact ? storageTypeGroup.godAnimal : storageTypeGroup.backpack;

function recordOf(entry: Entry) {
  const config = itemConfigs.row(entry.base_id);
  return { ...entry, pos: 0, bind: 1, lev: config?.lev ?? 0, color: config?.color ?? 0 };
}

export function sendStorage(player: Player, storagetype: number): void {
  const items = entriesOf(player).filter((entry) => storageOf(entry) === storagetype);
  player.send(17000, { storagetype, items: items.map(recordOf) });
}

/** Sends changed entries to the client, and removes those that are used up. */
export function tellChanged(player: Player, entries: readonly Entry[]): void {
  const state = storage.of(player);
  state.entries = state.entries.filter(({ quantity }) => quantity > 0);
  for (const [storagetype, changed] of byStorage(entries)) {
    const left = changed.filter(({ quantity }) => quantity > 0);
    const gone = changed.filter(({ quantity }) => quantity === 0);
    if (left.length > 0) player.send(17001, { storagetype, items: left.map(recordOf) });
    if (gone.length > 0) player.send(17002, { storagetype, items: gone.map(({ id }) => ({ id })) });
  }
}

const byStorage = (entries: readonly Entry[]) =>
  [storageTypeGroup.backpack, storageTypeGroup.godAnimal].map(
    (kind) => [kind, [...new Set(entries)].filter((entry) => storageOf(entry) === kind)] as const,
  );

/** Adds pieces to the bag, filling incomplete stacks first. Returns the changed entries: pass them to `tellChanged`. */
export function store(player: Player, base_id: number, quantity: number, from?: Partial<Piece>): Entry[] {
  const state = storage.of(player);
  const exattr = from?.exattr ?? (storageOf({ base_id }) === storageTypeGroup.godAnimal ? NEW_ARTIFACT : []);
  const limit = stacks({ exattr }) ? configOf(base_id).overlap : 1;
  const open = state.entries.filter((entry) => entry.base_id === base_id && entry.quantity < limit && stacks(entry));
  const changed: Entry[] = [];
  for (let left = quantity; left > 0; ) {
    let entry = open.shift();
    if (!entry) {
      if (state.entries.length >= MAX_ENTRIES) refuse('背包已满');
      entry = { id: from?.id ?? state.nextId++, base_id, quantity: 0, exattr: exattr.map((attr) => ({ ...attr })) };
      state.entries.push(entry);
    }
    const added = Math.min(left, limit - entry.quantity);
    entry.quantity += added;
    left -= added;
    changed.push(entry);
  }
  return changed;
}

/** Takes pieces from the entry with this id, or refuses. Returns what was taken. */
export function takeFromEntry(player: Player, id: number, quantity: number): Entry {
  const entry = entryOf(player, id);
  if (entry.quantity < wholeNumber(quantity, 1)) refuse('物品不足');
  entry.quantity -= quantity;
  tellChanged(player, [entry]);
  return { ...structuredClone(entry), quantity };
}

/** Takes one piece out of the bag for a hero to wear. A piece from a stack gets its own id. */
export function takePiece(player: Player, id: number): Piece {
  const isLast = entryOf(player, id).quantity === 1;
  const { base_id, exattr } = takeFromEntry(player, id, 1);
  return { id: isLast ? id : newPieceId(player), base_id, exattr };
}

/** Puts a worn piece back into the bag, or adds a new piece with extra attributes. Returns its entry. */
export function putPiece(player: Player, piece: Pick<Piece, 'base_id'> & Partial<Piece>): Entry {
  const changed = store(player, piece.base_id, 1, piece);
  tellChanged(player, changed);
  return changed[0] ?? refuse('背包已满');
}

/** An id for a piece that is created directly on a hero, without ever being in the bag. */
export const newPieceId = (player: Player): number => storage.of(player).nextId++;
