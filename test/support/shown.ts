import { expect } from 'vitest';
import { Container, type DisplayObject } from '#engine';
import type { ViewId } from '#framework';
import { ResMgr } from '#framework/res/ResMgr';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { Image } from '#ui';
import { find, findAll, type Scope, shownIn, textsIn } from './page/find';
import type { TestClient } from './TestClient';
import { backTo } from './windows';

// What a `TestClient` shows beside its texts.

export const isShown = (scope: Scope, path: string) => find({ scope, path }) !== undefined;

/** Which of these parts are in sight. */
export const shown = (scope: Scope, ...paths: string[]) => paths.filter((path) => isShown(scope, path));

export const count = (scope: Scope, path: string) => findAll({ scope, path }).length;

/** The names of the pictures there. */
export const pictures = (scope: Scope, path: string) =>
  findAll({ scope, path }).flatMap((part) => (part instanceof Image ? String(part.source) : []));

export const pictureOf = (scope: Scope, path: string) => pictures(scope, path)[0] ?? '';

/** What is written where such a dot or tick is. */
export const textsBeside = (scope: Scope, path: string) =>
  findAll({ scope, path }).flatMap(({ parent }) => (parent ? textsIn(parent) : []));

const iconPaths = new WeakMap<object, string>();

/** For `iconsIn`: the pictures that are loaded from now on keep their names. A test may still spy on the method. */
export function watchIcons(): void {
  const { loadRemoteIcon } = ResMgr.prototype;
  ResMgr.prototype.loadRemoteIcon = function (path, arrived, requester) {
    const keep: typeof arrived = (texture, address) => {
      if (texture) iconPaths.set(texture, path.replace('.png', ''));
      arrived(texture, address);
    };
    loadRemoteIcon.call(this, path, keep, requester);
  };
}

/** What a part shows from below "assets/icon/": items, heads and the like. */
export const iconsIn = (part: DisplayObject): string[] => {
  if (!part.visible) return [];
  const own = part instanceof Image && part.texture ? iconPaths.get(part.texture) : undefined;
  return [...(own ? [own] : []), ...(part instanceof Container ? part.children.flatMap(iconsIn) : [])];
};

export const icons = (scope: Scope, path: string) => findAll({ scope, path }).flatMap(iconsIn);

function goodsOf(place: DisplayObject): string[] {
  const goods = shownIn(place).flatMap((each) => (each instanceof ItemSlot && Reflect.get(each, 'item')) || []);
  return goods.map(({ base_id, num, quantity }) => `${base_id} x ${num || quantity || 1}`).sort();
}

/** What lies in the item slots of a part. */
export const goodsIn = (scope: Scope, path: string) => findAll({ scope, path }).slice(0, 1).flatMap(goodsOf);

/** What the last tap has brought, which is then closed. */
export async function takeRewards(client: TestClient, view: ViewId): Promise<string[]> {
  const texts = client.texts('backpackGetAwardTipsUi');
  backTo(view);
  // Until then no tap is taken as meant.
  await client.wait(500);
  return texts;
}

/** Taps a button that gives the goods beside it. */
export async function takeGoods(client: TestClient, view: ViewId, button: string): Promise<void> {
  const around = find({ scope: view, path: button })?.lineage() ?? [];
  const goods = around.map(goodsOf).find(({ length }) => length > 0);
  await client.tap(view, button);
  // They appear one by one.
  await client.wait(1000, 250);
  expect(goodsIn('backpackGetAwardTipsUi', 'goodsGroup'), `of ${button}`).toEqual(goods);
}
