import { clock, type Ticker } from '#engine';
import { SceneMgr } from '../SceneMgr';

/** The time between two steps of the hidden map. It is short enough that nobody notices it when the map comes back. */
const HIDDEN_STEP_MS = 100;

/** Slows a ticker of the world map down to ten steps a second while another screen covers the map. */
export function restWhileHidden(ticker: Ticker): void {
  if (SceneMgr.gInst().node.isHidden)
    ticker.restsUntil = (Math.floor(clock.played / HIDDEN_STEP_MS) + 1) * HIDDEN_STEP_MS;
}
