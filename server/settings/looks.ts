import { Bubble, lookType } from '#looks/lookIds';
import { borders, bubbles, figures, heads, titles } from '#looks/tables';
import { defineState, type Player, refuse } from '../core';
import { defineWorldState } from '../core/state';
import { heroesOf, pushHeroes } from '../heroes/roster';

export const CATALOGUES = { head: heads, figure: figures, headBorder: borders, title: titles, bubble: bubbles };
export type LookKind = keyof typeof CATALOGUES;
/** The kinds of look that the client lists with the time at which they end. */
export type HonourKind = 'headBorder' | 'title' | 'bubble';

const GAINED = { title: 12214, headBorder: 12224, bubble: 12252 } as const;
const LOST = { title: 12215, headBorder: 12225 } as const;
export const TAKEN_OFF = { title: 12212, headBorder: 12222 } as const;
const LATEST = 2 ** 31 - 1;

/** The heroes whose head and figure new roles wear. */
const FIRST_HERO = { lord: 205010, lady: 405060 };
const WOMAN = 0;

interface Held {
  kind: LookKind;
  id: number;
  /** The server time at which the look ends, or 0 if it never does. */
  time: number;
  /** The client has not been told of this look yet. */
  unheard?: boolean;
}

const wardrobe = defineState('looks', () => ({ held: [] as Held[] }));

/** By role id: when the next of its looks ends. Other players see a role's looks even while it is offline. */
const nextEnds = defineWorldState('looks.ends', () => ({ byRole: {} as Record<number, number> }));

export const isHonour = (kind: LookKind): kind is HonourKind => kind in GAINED;

export const wornLook = ({ role }: Player, kind: LookKind): number =>
  role.looks.find(({ key }) => key === lookType[kind])?.val ?? 0;

/** The player's looks of a kind, including those that everybody has from the start. */
export function heldLooks(player: Player, kind: LookKind): { id: number; time: number }[] {
  const free = isHonour(kind) ? CATALOGUES[kind].rows().filter(({ act }) => act) : [];
  return [...free.map(({ id }) => ({ id, time: 0 })), ...wardrobe.of(player).held.filter((held) => held.kind === kind)];
}

export const heldLook = (player: Player, kind: LookKind, id: number) =>
  heldLooks(player, kind).find((held) => held.id === id);

/** Wears a look. With 0, the player takes the present one off. */
export function wear(player: Player, kind: LookKind, val: number): void {
  const look = player.role.looks.find(({ key }) => key === lookType[kind]);
  if (!look || look.val === val) return;
  look.val = val;
  player.send(12201, { list: [look] });
  if (kind === 'title') pushHeroes(player, heroesOf(player));
}

export function wearFirst(player: Player, kind: 'head' | 'figure'): void {
  // Use the man's look until the player has chosen a name: the player chooses the sex together with the name.
  const hero = player.role.rename_cnt > 0 && player.role.sex === WOMAN ? FIRST_HERO.lady : FIRST_HERO.lord;
  wear(player, kind, CATALOGUES[kind].rows().find((row) => row.hero_id === hero && !row.skin_id)?.id ?? 0);
}

export function sendBubbles(player: Player): void {
  player.send(12251, { wear_id: wornLook(player, 'bubble') || Bubble.first, arr: heldLooks(player, 'bubble') });
}

/**
 * Gives a player a look until the server time `until`, or for good if that is 0. By default it lasts as long as its row
 * says. If the player already has it, the later of the two ends counts.
 */
export function grantLook(player: Player, kind: LookKind, id: number, until?: number): void {
  const { now } = player.world;
  const row = CATALOGUES[kind].row(id) ?? refuse('没有这个外观');
  // Add a second: what is granted in the last second of a day or season must last through the whole next one.
  const usualEnd = 'time' in row && row.time ? now + row.time + 1 : 0;
  const time = Math.min(until ?? usualEnd, LATEST);
  const before = heldLook(player, kind, id);
  if (before?.time === 0 || (time !== 0 && time <= Math.max(now, before?.time ?? 0))) return;
  const state = wardrobe.of(player);
  state.held = [...state.held.filter((held) => held !== before), { kind, id, time, unheard: true }];
  noteNextEnd(player);
  tellGains(player);
}

export function tellGains(player: Player): void {
  if (!player.online) return;
  for (const held of wardrobe.of(player).held.filter(({ unheard }) => unheard)) {
    held.unheard = undefined;
    if (isHonour(held.kind)) player.send(GAINED[held.kind], held);
  }
}

export function takeLooks(player: Player, isLost: (held: Readonly<Held>) => boolean): void {
  const state = wardrobe.of(player);
  const lost = state.held.filter(isLost);
  state.held = state.held.filter((held) => !lost.includes(held));
  noteNextEnd(player);
  for (const { kind, id } of lost) {
    const wasWorn = wornLook(player, kind) === id;
    if (!isHonour(kind)) {
      if (wasWorn) wearFirst(player, kind);
      continue;
    }
    if (wasWorn) wear(player, kind, 0);
    if (kind === 'bubble') sendBubbles(player);
    else {
      if (wasWorn) player.send(TAKEN_OFF[kind], { res: 1, msg: '', id });
      player.send(LOST[kind], { id });
    }
  }
}

/** Ends all looks that have expired, for every role. */
export function endDueLooks({ world }: Player): void {
  for (const [id, end] of Object.entries(nextEnds.of(world).byRole)) {
    const owner = end <= world.now && world.player(Number(id));
    if (owner) takeLooks(owner, ({ time }) => time !== 0 && time <= world.now);
  }
}

function noteNextEnd(player: Player): void {
  const { byRole } = nextEnds.of(player.world);
  const ends = wardrobe.of(player).held.flatMap(({ time }) => time || []);
  if (ends.length > 0) byRole[player.id] = Math.min(...ends);
  else delete byRole[player.id];
}
