import { ViewMgr } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import type { HeroData } from '#heroes/roster/HeroData';
import { find, openViews } from './page/find';
import type { TestClient } from './TestClient';

// Helpers for the heroes of a `TestClient`.

/** The hero with this name; the strongest if there are several. */
export function heroNamed(name: string): HeroData {
  const namesakes = HeroCtrl.gInst()
    .getHeroDataByRealm()
    .filter((hero) => hero.name === name);
  const [strongest] = namesakes.sort((a, b) => b.fc - a.fc);
  if (!strongest) throw new Error(`There is no ${name}`);
  return strongest;
}

/** Opens a hero's window. Then taps each part in turn, in the foremost view that has it. */
export async function openHero(client: TestClient, name: string, ...taps: string[]): Promise<void> {
  ViewMgr.gInst().closeAllView();
  HeroCtrl.gInst().opHMainFun(heroNamed(name));
  await client.wait(500);
  for (const path of taps) {
    const view = openViews().findLast(({ viewId }) => viewId && find({ scope: viewId, path }));
    await client.tap(view?.viewId ?? 'stage', path);
  }
}

/** The player's first hero with this base id. */
export const ownHero = (kind: number) =>
  HeroCtrl.gInst()
    .getHeroDataByRealm()
    .find(({ base_id }) => base_id === kind);
