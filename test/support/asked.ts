import { vi } from 'vitest';
import { NetMgr } from '#net/NetMgr';
import type { SendId } from '#net/protocol';

// What a `TestClient` has asked of the server.

/** The spy on all requests of this test: `expect(requests()).toHaveBeenCalledWith(...)`, `requests().mockClear()`. */
export const requests = () => vi.mocked(NetMgr.gInst().sendMsg);

export const lastRequest = () => requests().mock.lastCall;

/** The fields of the last request with this command. */
export const lastAsked = (command: SendId) => requests().mock.calls.findLast(([id]) => id === command)?.[1];

/** Loses the next request on its way to the server. */
export const loseNextRequest = () => requests().mockReturnValueOnce(true);
