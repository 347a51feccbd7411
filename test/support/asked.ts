import { vi } from 'vitest';
import { NetMgr } from '#net/NetMgr';
import type { SendId } from '#net/protocol';

// What a `TestClient` asks of the server.

/** All requests of this test: for `expect(requests()).toHaveBeenCalledWith(...)`, `requests().mockClear()` and the like. */
export const requests = () => vi.mocked(NetMgr.gInst().sendMsg);

export const lastRequest = () => requests().mock.lastCall;

/** What was last asked by that command. */
export const lastAsked = (command: SendId) => requests().mock.calls.findLast(([id]) => id === command)?.[1];

/** The server never hears the next request. */
export const loseNextRequest = () => requests().mockReturnValueOnce(true);
