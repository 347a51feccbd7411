import { clock } from '#engine';
import { inFlight } from '#engine/inFlight';
import { ResMgr } from '#framework/res/ResMgr';
import { wire } from './wire';

export const FRAME_MS = 20;
/** A game that never stops asking and loading must not hold up the journey. */
const MAX_SETTLE_TICKS = 500;
const MAX_LATE_TICKS = 500;

const { port1, port2 } = new MessageChannel();

/** Lets the browser's pending tasks and all promises run, without the delay of a timer. */
const nextTask = () =>
  new Promise((resolve) => {
    port1.onmessage = resolve;
    port2.postMessage(null);
  });

/** Waits, with the clock standing, for all that takes real time: loads and replies. Whether the server was asked. */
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

/** One tick of the game, with whatever it asked of the outside answered. */
export async function tick(ms = FRAME_MS): Promise<void> {
  wire.unread = Math.max(0, wire.unread - 1);
  clock.step(ms);
  wire.deliver();
  await catchUp();
}

/** Runs short ticks until every reply is handled and every picture asked for is there. */
export async function settle(): Promise<void> {
  if (!(await catchUp())) {
    await wire.exchange();
    // Only then does the game hear that its connection has ended.
    await nextTask();
  }
  let ticks = 0;
  do await tick(1);
  while ((wire.unread > 0 || ResMgr.gInst().usage().waiting > 0) && ++ticks < MAX_SETTLE_TICKS);
}

let hearing: Promise<void> | undefined;

/** On a slow line: lets time pass until the game has heard all that the server has said. Several may wait for that. */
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
