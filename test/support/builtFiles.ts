import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { vi } from 'vitest';
import { useBuiltTables } from '#content/build/builtTables';
import { resourceRoot } from '#content/build/paths';
import { clock, loader } from '#engine';
import { inFlight } from '#engine/inFlight';
import { Sound } from '#engine/load/Sound';
import { ResMgr } from '#framework/res/ResMgr';

/** Files that fail to load, as patterns of their addresses. */
export const lostFiles = new Set<RegExp>();

const silence = new Proxy({}, { get: (_, name) => (name === 'then' ? undefined : () => {}) }) as Sound;

async function answer(address: string): Promise<Response> {
  const file = join(resourceRoot, address.replace(/^resource\/|\?.*/g, ''));
  if (!existsSync(file) || [...lostFiles].some((lost) => lost.test(address))) return new Response('', { status: 404 });
  return new Response(/\.(json|fnt|jmap)$/.test(file) ? readFileSync(file) : '');
}

/** Lets the client's code in Node load the built tables, sheets and animations. Images are blank and sounds silent. */
export async function useBuiltFiles(): Promise<void> {
  useBuiltTables();
  vi.stubGlobal('fetch', answer);
  vi.stubGlobal('createImageBitmap', async () => ({ width: 256, height: 256 }));
  Sound.load = async (address) => {
    if (!(await answer(address)).ok) throw new Error('Not found');
    return silence;
  };
  await loader.loadConfig('default.res.json', '');
  loader.createGroup('shared', ['preload', 'base', 'num', 'later']);
  await loader.loadGroup('shared');
  ResMgr.gInst().initMgr();
}

/** Runs one tick, and waits for the files that it has begun to load. */
export async function stepAndLoad(ms: number): Promise<void> {
  clock.step(ms);
  while (inFlight() > 0) await new Promise(setImmediate);
}
