import type { Player } from './Player';
import type { World } from './World';

// Saved state is plain JSON that handlers change in place. The names are keys of the save file, so don't change them.

const takenNames = new Set<string>();

function claim(name: string): void {
  if (takenNames.has(name)) throw new Error(`Two states are named "${name}"`);
  takenNames.add(name);
}

interface State<Owner, Value> {
  of(owner: Owner): Value;
  /** Resets the state to its defaults. */
  reset(owner: Owner): Value;
}

/** Defines a feature's part of each player's save. */
export function defineState<Value extends object>(name: string, defaults: () => Value): State<Player, Value> {
  claim(name);
  return {
    of: ({ world, id }) => world.documents.open(name, id, defaults),
    reset: ({ world, id }) => world.documents.put(name, id, defaults()),
  };
}

/** Defines a part of each player's save that is reset whenever `periodOf` returns a different number. */
export function definePeriodicState<Value extends object>(
  name: string,
  periodOf: (player: Player) => number,
  defaults: () => Value,
): State<Player, Value> {
  const state = defineState(name, () => ({ ...defaults(), $day: 0 }));
  const reset = (player: Player) => {
    const fresh = state.reset(player);
    fresh.$day = periodOf(player);
    return fresh;
  };
  const of = (player: Player) => {
    const value = state.of(player);
    return value.$day === periodOf(player) ? value : reset(player);
  };
  return { of, reset };
}

/** Defines a part of each player's save that is reset at midnight. */
export const defineDailyState = <Value extends object>(name: string, defaults: () => Value): State<Player, Value> =>
  definePeriodicState(name, (player) => player.day, defaults);

/** Defines state that all players share. */
export function defineWorldState<Value extends object>(name: string, defaults: () => Value): State<World, Value> {
  claim(name);
  return {
    of: (world) => world.documents.open(name, 0, defaults),
    reset: (world) => world.documents.put(name, 0, defaults()),
  };
}

/** Defines shared records that are loaded one by one, such as roles, guilds or replays. Ids are never reused. */
export function defineCollection<Value extends object>(
  name: string,
  firstId: number,
  defaults: (world: World) => Value,
) {
  claim(name);
  const counter = defineWorldState(`${name}.counter`, () => ({ nextId: firstId }));
  const find = (world: World, id: number) => world.documents.find(name, id, () => defaults(world));
  return {
    find,
    all: (world: World): Value[] => world.documents.ids(name).flatMap((id) => find(world, id) ?? []),
    add(world: World, make: (id: number) => Value): Value {
      const id = Math.max(counter.of(world).nextId, firstId);
      counter.of(world).nextId = id + 1;
      return world.documents.put(name, id, make(id));
    },
    remove: (world: World, id: number): void => world.documents.remove(name, id),
  };
}
