/** The standing check that a logout resets everything: each controller must be as it was before the first login. */
import { DisplayObject, EventDispatcher } from '#engine';
import { CtrlBase } from '#framework/core/CtrlBase';
import { Singleton } from '#framework/core/Singleton';
import { EStateGroup, StateMgr } from '#framework/state/StateMgr';
import { NetMgr } from '#net/NetMgr';
import { LoginCtrl } from '#platform/login/LoginCtrl';
import { problems } from './checks';
import { MAY_STAY } from './mayStay';
import { settle, tick } from './time';

/** The state of the controllers: each value as a text, by a path such as "HeroCtrl.handbook.count". */
type State = Map<string, string>;

const singletons = new Set<object>();
const newStates = new Map<object, State>();

function entriesOf(holder: object): [unknown, unknown][] {
  if (holder instanceof Map) return [...holder];
  if (holder instanceof Set) return [...[...holder].entries()];
  const fields = Object.entries(holder);
  if (!(holder instanceof EventDispatcher)) return fields;
  // Listeners are no state. A view that fails to remove its listeners is found when it closes.
  return fields.filter(([name]) => name !== 'registrations');
}

function stateOf(ctrl: object): State {
  const state: State = new Map();
  const seen = new Set<unknown>();
  // Searches breadth first, so that an object with several holders gets its shortest path.
  const queue: [path: string, value: unknown][] = [[ctrl.constructor.name, ctrl]];
  for (const [path, value] of queue) {
    if (value === undefined || value === null || MAY_STAY.includes(path)) continue;
    if (typeof value !== 'object') state.set(path, typeof value === 'function' ? 'a function' : JSON.stringify(value));
    else if (value instanceof DisplayObject) state.set(path, `a ${value.constructor.name}`);
    else if (value === ctrl || !singletons.has(value)) {
      state.set(path, 'an object');
      if (seen.has(value)) continue;
      seen.add(value);
      for (const [key, held] of entriesOf(value)) queue.push([`${path}.${String(key)}`, held]);
    }
  }
  return state;
}

function noteNew(instance: object): void {
  if (instance instanceof CtrlBase) newStates.set(instance, stateOf(instance));
}

/**
 * Records the state of each controller when it is created, and again at the first connection, after the features have
 * been wired.
 */
export function watchControllers(): void {
  const { gInst } = Singleton;
  Singleton.gInst = function <Instance>(this: new () => Instance): Instance {
    const instance = gInst.call<typeof this, [], Instance>(this);
    if (instance instanceof Singleton && !singletons.has(instance)) {
      singletons.add(instance);
      noteNew(instance);
    }
    return instance;
  };
  const noteAll = () => {
    for (const instance of singletons) noteNew(instance);
  };
  NetMgr.gInst().once('socketconnected', noteAll, null, 1);
}

function compare(before: State, now: State): void {
  const changed = new Set([...now.keys(), ...before.keys()].filter((path) => now.get(path) !== before.get(path)));
  const holders = new Set<string>();
  for (const path of changed) {
    const holder = path.slice(0, path.lastIndexOf('.'));
    // A changed list is reported once, and not once for each of its entries.
    if (changed.has(holder) || (/\.\d+$/.test(path) && holders.has(holder))) continue;
    holders.add(holder);
    problems.add(`After a logout ${path} is ${now.get(path) ?? 'absent'}, not ${before.get(path) ?? 'absent'}`);
  }
}

/** Goes back to the login screen. Returns whether the player was in the game. */
export async function logOut(): Promise<boolean> {
  if (!StateMgr.gInst().isCurState(EStateGroup.main)) return false;
  LoginCtrl.gInst().backToLogin();
  await tick();
  await settle();
  for (const [ctrl, before] of newStates) compare(before, stateOf(ctrl));
  return true;
}
