/** The entry of the page that journeys play: the real client, with a stepped clock and the driver's handle. */
import { boot } from '#app/boot';
import { clock } from '#engine';
import { track } from '#engine/inFlight';
import { startChecks } from './checks';
import { probe } from './probe';

declare global {
  /** Provided by the driver. */
  function getServerTime(): Promise<number>;
}

Object.assign(globalThis, { probe });
startChecks();
void track(
  getServerTime().then((date) => {
    clock.manual(date);
    void boot();
  }),
);
