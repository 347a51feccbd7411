/*
 * Keeps each player's run through the maze and builds its layers. Entering a layer rolls its
 * events, with foes scaled to a share of the player's power and guests modelled on the strongest
 * hero, and stores them in the run. A run belongs to a two-day cycle and starts empty in the next
 * one, while the clears and the hard unlock are kept apart from the cycles. The send functions
 * only read this state, so changes must be made before sending.
 */
import { assign } from '#engine/assign';
import type { Place } from '#formation/EmbattleConst';
import { EEvtSt, LAST_LAYER, EEvtTp as T } from '#modes/maze/MzConst';
import { EVENT_ROWS } from '#modes/maze/path';
import { eventId, mazeEvents, mazeEventTypes, specialBoss } from '#modes/maze/tables';
import { DONE, definePeriod, definePeriodicState, defineState, type Player } from '#server/core';
import type { Wound } from '#server/fight/simulator/simulate';
import { healthAfter } from '#server/fight/wounds';
import { type Hero, heroEntry } from '#server/heroes/roster';
import type { Foe, Scars } from '#server/kit/party';
import { shuffled } from '#server/kit/shuffled';
import { foeMaker, strongest } from './foes';
import { guests, mazeStock } from './tables';

export interface MazeEvent {
  /** The number of the event's cell. */
  index: number;
  type: number;
  status: number;
  foe?: Foe;
  /** The wounds of both sides from the last defeat. The player can keep them, or drop them by fighting again. */
  scars?: Scars;
  /**
   * The heroes for rent in a tavern, or the single captive of a lair.
   */
  guests?: Hero[];
  wares?: { id: number; isSold: boolean }[];
  offers?: number[];
}

export const cycles = definePeriod({ days: 2 });
/** Where the ids of rented heroes begin: above the ids of any player's own heroes. */
const FIRST_RENTAL = 1_000_000;
const GUESTS = 3;
const WARES = 4;
const HARD = 1.3;

// biome-ignore format: a row to a line
/** The events of each row. Rows with three cells have at most one fight, so players can always avoid it. */
const ROW_TYPES = [
  [T.guard, T.guard],
  [T.tavern, T.tavern, T.shop],
  [T.guard, T.senior],
  [T.herb, T.healer, T.shop],
  [T.guard, T.senior],
  [T.lair, T.herb, T.tavern],
  [T.senior, T.senior],
  [T.treasure, T.healer, T.herb],
  [T.guard, T.senior],
  [T.leader],
];

/**
 * The power of each kind of foe on the first layer, relative to the player's. Each further layer adds a quarter of
 * that.
 */
const SHARES: Record<number, number> = {
  [T.guard]: 0.4,
  [T.senior]: 0.5,
  [T.leader]: 0.6,
  [T.treasure]: 0.7,
  [T.lair]: 0.3,
};

export const progress = defineState('maze', () => ({ clears: 0, isHardOpen: false }));

export const runs = definePeriodicState(
  'maze.run',
  (player) => cycles.at(player.world).number,
  () => ({
    /** The current layer. 0 until the player enters the maze. */
    layer: 0,
    isHard: false,
    events: [] as MazeEvent[],
    isChestClaimed: false,
    wounds: [] as Wound[],
    relics: [] as number[],
    rentals: [] as Hero[],
    placed: [] as Place[],
  }),
);

export type Run = ReturnType<typeof runs.of>;

export const isHardOpen = (player: Player): boolean => progress.of(player).isHardOpen || progress.of(player).clears > 0;

/**
 * Empty if there is no row for the event. `sendState` passes type 0 to get the award of the
 * layer's chest.
 */
export const awardOf = ({ layer, isHard }: Run, type: number) =>
  mazeEvents.row(eventId(type, layer, isHard))?.show_award ?? [];

export function enterLayer(player: Player, layer: number, isHard: boolean): void {
  const { dice } = player;
  const makeFoe = foeMaker(player);
  // Guests take the level and stage of the strongest hero, and its star limited to 5 to 10, so
  // star 12 gives 10. Without any hero, they get level 1, stage 1 and star 5.
  const { lev = 1, stage = 1, star = 5 } = strongest(player)[0] ?? {};
  // Builds the id from layer, cell and position, so that guests of different events don't clash:
  // layer 2, cell 13, second guest gives 1,000,000 + 20,000 + 130 + 1 = 1,020,131. This holds
  // while an event has at most ten guests.
  const guest = (index: number) => (base_id: number, at: number) => ({
    id: FIRST_RENTAL + layer * 10_000 + index * 10 + at,
    base_id,
    lev,
    stage,
    star: Math.max(5, Math.min(star, 10)),
    wakeLev: 0,
    locked: false,
  });
  const eventOf = (index: number, type: number): MazeEvent => {
    const event = { index, type, status: EEvtSt.nSel };
    // The layer factor is 1 on layer 1 and 1.5 on layer 3, so a senior there on hard has a share
    // of 0.5 * 1.5 * 1.3 = 0.975. Types without an entry in SHARES get 0, which below means an
    // event without a foe.
    const share = (SHARES[type] ?? 0) * (0.75 + layer / 4) * (isHard ? HARD : 1);
    if (type === T.tavern)
      return {
        ...event,
        guests: shuffled(dice, guests.value?.tavern ?? [])
          .slice(0, GUESTS)
          .map(guest(index)),
      };
    if (type === T.shop)
      return {
        ...event,
        wares: shuffled(dice, mazeStock.rows())
          .slice(0, WARES)
          .map(({ id }) => ({ id, isSold: false })),
      };
    if (type === T.lair) {
      const { base_id, unit } = dice.pick(guests.value?.lairs ?? []);
      return { ...event, guests: [guest(index)(base_id, 0)], foe: makeFoe(unit, share) };
    }
    if (share === 0) return event;
    // Any falsy result, including a special boss that isn't configured, falls back to a random
    // unit of the event's type.
    const special = type === T.leader && layer === LAST_LAYER && isHard && specialBoss.value?.unit;
    return { ...event, foe: makeFoe(special || dice.pick(mazeEventTypes.row(type)?.units ?? []), share) };
  };
  const events = EVENT_ROWS.flatMap((cells, row) =>
    shuffled(dice, ROW_TYPES[row] ?? []).map((type, at) => eventOf(cells[at] ?? 0, type)),
  );
  // Wounds, relics, rentals and placements are left out on purpose of this write: they carry over
  // from layer to layer.
  assign(runs.of(player), { layer, isHard, events, isChestClaimed: false });
}

const eventRecord = ({ layer, isHard }: Run, { index, type, status, foe, offers = [] }: MazeEvent) => ({
  event_id: eventId(type, layer, isHard),
  index,
  status,
  fc: foe?.fc ?? 0,
  relic_list: offers.map((id, at) => ({ index: at + 1, id, num: 1, selected: 0 })),
});

/**
 * The run stores one entry per copy of a relic, so [7, 7, 9] becomes 7 with num 2 and 9 with num
 * 1.
 */
export const relicRecord = ({ relics }: Run) => ({
  relic_list: [...new Set(relics)].map((id) => ({ id, num: relics.filter((each) => each === id).length })),
});

export const rentRecord = (player: Player) => ({
  rent_list: runs.of(player).rentals.map((hero) => heroEntry(player, hero)),
});

export function pushEvents(player: Player, events: readonly MazeEvent[]): void {
  player.send(20208, { event_list: events.map((event) => eventRecord(runs.of(player), event)) });
}

export function sendLives(player: Player): void {
  // Ids from FIRST_RENTAL on are rented heroes, which go out with role 0 instead of the player's
  // id.
  const hp_list = runs.of(player).wounds.map((wound) => ({
    role_id: wound.id < FIRST_RENTAL ? player.id : 0,
    id: wound.id,
    hp: healthAfter(wound),
  }));
  player.send(20217, { hp_list });
}

export function sendState(player: Player): void {
  const run = runs.of(player);
  const chest = awardOf(run, 0).map(({ base_id, num }) => ({ id: base_id, num }));
  player.send(20201, {
    ...DONE,
    layer: run.layer,
    reset_time: cycles.at(player.world).end,
    is_activity_open: 1,
    open_diff: Number(isHardOpen(player)),
    is_diff: Number(run.isHard),
    boos_reward: [{ status: Number(run.isChestClaimed), item_list: chest }],
    event_list: run.events.map((event) => eventRecord(run, event)),
    ...relicRecord(run),
    ...rentRecord(player),
  });
}
