/** In the page: a network that fails on demand. Install it before the game connects. */
import { SeededRandom } from '#framework/util/SeededRandom';
import { wire } from '#test/support/page/wire';

declare global {
  /** The run provides this function to the page. */
  function dropConnections(): Promise<void>;
}

/** The text in the report of each download that was made to fail. */
export const CUT_OFF = 'cut off by the soak';

let socket: WebSocket | undefined;

export const network = {
  /** The share of downloads that fail. */
  lossRate: 0,
  /** While this is set, no socket can be opened. */
  isDown: false,
  failedDownloads: 0,
  drops: 0,

  install(seed: number): void {
    globalThis.keepsFiles = true;
    const { fetch, WebSocket } = globalThis;
    const attempts = new Map<string, number>();
    globalThis.fetch = async (address, options) => {
      // Each file has its own random numbers, because the order of downloads varies.
      const path = new URL(String(address), location.href).pathname;
      attempts.set(path, (attempts.get(path) ?? 0) + 1);
      const fails = new SeededRandom(`${seed} ${path} ${attempts.get(path)}`).chance(network.lossRate);
      if (fails) {
        network.failedDownloads++;
        throw new Error(CUT_OFF);
      }
      return fetch(address, options);
    };
    globalThis.WebSocket = class extends WebSocket {
      constructor(address: string | URL) {
        if (network.isDown) throw new Error(CUT_OFF);
        super(address);
        socket = this;
      }
    };
  },

  /** Drops the connection. Either the game's latest requests are lost, or only the replies to them. */
  async drop(lost: 'requests' | 'replies'): Promise<void> {
    const current = socket;
    if (current?.readyState !== WebSocket.OPEN) return;
    const closed = new Promise((resolve) => current.addEventListener('close', resolve));
    wire.isDeaf = true;
    wire.loseLate();
    if (lost === 'replies') await wire.exchange();
    await Promise.all([dropConnections(), closed]);
    network.drops++;
  },
};
