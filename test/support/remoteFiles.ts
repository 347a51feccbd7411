import { afterEach, beforeAll, expect } from 'vitest';
import { clock, loader } from '#engine';
import { ResMgr } from '#framework/res/ResMgr';
import { FakeFiles } from './FakeFiles';

/**
 * Starts the resource manager with fake files and nothing loaded. Each test must release all files that it has taken.
 */
export function useRemoteFiles(): { net: FakeFiles; loadAll(): Promise<void> } {
  const net = new FakeFiles();
  const res = ResMgr.gInst();

  async function loadAll(): Promise<void> {
    do {
      clock.step(0);
      await net.answerAll();
    } while (res.usage().waiting > 0);
  }

  beforeAll(() => res.initMgr());
  afterEach(async () => {
    await loadAll();
    expect(res.usage()).toEqual({ remote: new Map(), views: new Map(), waiting: 0 });
    res.clearUnuseRemoteRes();
    expect(net.asked.filter((address) => loader.get(address) !== undefined)).toEqual([]);
  });
  return { net, loadAll };
}
