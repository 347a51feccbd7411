import { vi } from 'vitest';
import { ConfigRows } from '#framework/config/ConfigTable';
import { GProtoSendMsg, int64 } from '#net/protocol';
import type { NetMessage } from '#net/schema';
import type { Feature } from '#server/core/feature';
import { carryOut, foresee, type Request } from './deals';
import type { TestPlayer } from './TestPlayer';

/** Whether a request only reads a page: it has no field, except perhaps the activity's id. */
const isPage = (id: number): boolean => (GProtoSendMsg[id] ?? []).every(({ name }) => name === 'activity_id');

const NO_SUCH_ROW = 999_999_999;
/** Numbers to try in any request, because days, places and tasks are often counted from 1. */
const SMALL = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12];
/** How many variants of a request are tried at most, by the request's number of fields. */
const MOST = [1, 300, 120, 60];

const isNumber = (type: string) => type !== 'int64' && type.includes('int');

/** Collects the numbers in a reply, by field name. */
function collect(value: unknown, into: Map<string, Set<number>>): void {
  if (typeof value !== 'object' || value === null || value instanceof int64) return;
  for (const [name, field] of Object.entries(value)) {
    if (typeof field === 'number') into.set(name, (into.get(name) ?? new Set()).add(field));
    else collect(field, into);
  }
}

/** The keys of the tables in which the handler looks up a number of the request. */
function keysFor(player: TestPlayer, request: Request): number[] {
  const lookUp = vi.spyOn(ConfigRows.prototype, 'row');
  foresee(player, (self) => {
    // A reply that repeats `NO_SUCH_ROW` would be reported, since few fields can hold it.
    self.send = () => {};
    carryOut(request)(self);
  });
  const { calls, contexts } = lookUp.mock;
  lookUp.mockRestore();
  const tables = contexts.filter((_, index) => calls[index]?.[0] === NO_SUCH_ROW);
  return tables.flatMap((table) => Object.keys((table as ConfigRows<unknown>).value ?? {}).map(Number));
}

/**
 * The feature's requests that may have an effect now. Their numbers come from the replies to its pages, from the tables
 * that its handlers read, and from 1 to 12.
 */
export function sensibleRequests(player: TestPlayer, { requests = {} }: Feature): Request[] {
  const commands = Object.keys(requests).map(Number);
  const shown = new Map<string, Set<number>>();
  for (const command of commands.filter(isPage))
    collect(foresee(player, carryOut({ command, request: { activity_id: 0 } })).replies, shown);

  return commands.flatMap((command) => {
    const schema = GProtoSendMsg[command] ?? [];
    if (!schema.every(({ type }) => isNumber(type))) return [];
    const most = MOST[schema.length] ?? 0;
    let found: NetMessage[] = [{}];
    for (const { name } of schema) {
      const unknown = Object.fromEntries(schema.map((field) => [field.name, field.name === name ? NO_SUCH_ROW : 1]));
      const numbers = [
        ...(shown.get(name) ?? shown.get('id') ?? []),
        ...keysFor(player, { command, request: unknown }),
      ];
      const options = [...new Set([...SMALL.slice(0, SMALL.length / schema.length), ...numbers])].slice(0, most);
      found = found.flatMap((request) => options.map((option) => ({ ...request, [name]: option })));
    }
    const requests = found.slice(0, most).map((request) => ({ command, request }));
    // Don't try requests that roll dice, such as fights and draws: they are slow, and do the same with any number.
    return requests.some((request, index) => index < 3 && foresee(player, carryOut(request)).isChance) ? [] : requests;
  });
}
