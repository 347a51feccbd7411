import { clock } from '#engine';
import { inFlight } from '#engine/inFlight';
import { ResMgr } from '#framework/res/ResMgr';
import { wire } from './wire';

export const FRAME_MS = 20;
/** The most ticks that one `settle` runs. A game that never stops asking or loading must not hold up the journey. */
const MAX_SETTLE_TICKS = 500;
const MAX_LATE_TICKS = 500;

const { port1, port2 } = new MessageChannel();

/** Lets the browser's pending tasks and promises run, without the delay of a timer. */
const nextTask = () =>
  new Promise((resolve) => {
    port1.onmessage = resolve;
    port2.postMessage(null);
  });

/** Waits for loads and replies while the game's clock stands still. Returns whether anything was sent to the server. */
async function catchUp(): Promise<boolean> {
  let hasAsked = false;
  await nextTask();
  while (inFlight() > 0 || wire.isHolding) {
    if (wire.isHolding) {
      await wire.exchange();
      hasAsked = true;
    } else await new Promise((resolve) => setTimeout(resolve, 4));
    await nextTask();
  }
  return hasAsked;
}

/** Runs one tick of the game, and waits for everything that it has asked for. */
export async function tick(ms = FRAME_MS): Promise<void> {
  wire.unread = Math.max(0, wire.unread - 1);
  clock.step(ms);
  wire.deliver();
  await catchUp();
}

/** Runs short ticks until all replies are handled and all pictures are loaded. */
export async function settle(): Promise<void> {
  if (!(await catchUp())) {
    await wire.exchange();
    // The game learns of a lost connection only in the next task.
    await nextTask();
  }
  let ticks = 0;
  do await tick(1);
  while ((wire.unread > 0 || ResMgr.gInst().usage().waiting > 0) && ++ticks < MAX_SETTLE_TICKS);
}

let hearing: Promise<void> | undefined;

/**
 * On a slow connection, lets game time pass until every message of the server has arrived. Several callers may wait at
 * once.
 */
export function hearAll(): Promise<void> {
  hearing ??= waitForAll().finally(() => {
    hearing = undefined;
  });
  return hearing;
}

async function waitForAll(): Promise<void> {
  await settle();
  for (let ticks = 0; wire.isLate && ticks < MAX_LATE_TICKS; ticks++) {
    await tick();
    if (!wire.isLate) await settle();
  }
}
