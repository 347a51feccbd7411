import { clock, type Ticker } from '#engine';
import { SceneMgr } from '../SceneMgr';

/** Short enough not to be noticed when the map comes back. */
const HIDDEN_STEP_MS = 100;

/** Behind other screens life on the map goes on, but in ten steps a second. */
export function restWhileHidden(ticker: Ticker): void {
  if (SceneMgr.gInst().node.isHidden)
    ticker.restsUntil = (Math.floor(clock.played / HIDDEN_STEP_MS) + 1) * HIDDEN_STEP_MS;
}
