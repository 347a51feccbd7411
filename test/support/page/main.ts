/**
 * The entry of the page that journeys play: the real client with a stepped clock, and the object through which the
 * driver controls it.
 */
import './keptFiles';
import { boot } from '#app/boot';
import { clock } from '#engine';
import { track } from '#engine/inFlight';
import { startChecks } from './checks';
import { watchControllers } from './logout';
import { makeLinePatchy } from './patchyLine';
import { probe } from './probe';

declare global {
  /** Provided by the journey driver. */
  function getServerTime(): Promise<number>;
  function getConfigOverrides(): Promise<object>;
}

// Changes the configuration as the game fetches it. A route of the driver would slow down every request and switch the
// browser's cache off.
const plainFetch = fetch;
globalThis.fetch = async (address, options) => {
  const response = await plainFetch(address, options);
  if (!response.ok || !String(address).includes('/DynamicConfig.json')) return response;
  return Response.json({ ...(await response.json()), ...(await getConfigOverrides()) });
};

/** Lets the game play its sounds without producing any. Real audio would cost each page a twentieth of a processor. */
class SilentAudio extends AudioContext {
  constructor() {
    super();
    void super.suspend();
    Object.defineProperty(this, 'state', { value: 'running' });
  }

  override resume(): Promise<void> {
    return Promise.resolve();
  }

  override async decodeAudioData(_file: ArrayBuffer): Promise<AudioBuffer> {
    return this.createBuffer(1, 1, this.sampleRate);
  }
}

Object.assign(globalThis, { probe, AudioContext: SilentAudio });
startChecks();
watchControllers();
void track(
  getServerTime().then((date) => {
    clock.manual(date);
    void boot();
    makeLinePatchy();
  }),
);
