/** The standing check that a logout leaves nothing: each controller is then as it was before the first login. */
import { DisplayObject, EventDispatcher } from '#engine';
import { CtrlBase } from '#framework/core/CtrlBase';
import { Singleton } from '#framework/core/Singleton';
import { EStateGroup, StateMgr } from '#framework/state/StateMgr';
import { NetMgr } from '#net/NetMgr';
import { LoginCtrl } from '#platform/login/LoginCtrl';
import { problems } from './checks';
import { MAY_STAY } from './mayStay';
import { settle, tick } from './time';

/** What is held, as a text for each path such as "HeroCtrl.handbook.count". */
type State = Map<string, string>;

const singletons = new Set<object>();
const newStates = new Map<object, State>();

function entriesOf(holder: object): [unknown, unknown][] {
  if (holder instanceof Map) return [...holder];
  if (holder instanceof Set) return [...[...holder].entries()];
  const fields = Object.entries(holder);
  if (!(holder instanceof EventDispatcher)) return fields;
  // Who listens is not state, and a view that goes on listening is found when it closes.
  return fields.filter(([name]) => name !== 'registrations');
}

function stateOf(ctrl: object): State {
  const state: State = new Map();
  const seen = new Set<unknown>();
  // Breadth first, so that what is held twice is listed under its shortest path.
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

/** Notes each controller as it is created, and again at the first connection, when the features have been wired. */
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
    // One line for a list, not one for each of its entries.
    if (changed.has(holder) || (/\.\d+$/.test(path) && holders.has(holder))) continue;
    holders.add(holder);
    problems.add(`After a logout ${path} is ${now.get(path) ?? 'absent'}, not ${before.get(path) ?? 'absent'}`);
  }
}

/** Tells whether the player was in the game, and so now is at the login screen. */
export async function logOut(): Promise<boolean> {
  if (!StateMgr.gInst().isCurState(EStateGroup.main)) return false;
  LoginCtrl.gInst().backToLogin();
  await tick();
  await settle();
  for (const [ctrl, before] of newStates) compare(before, stateOf(ctrl));
  return true;
}
