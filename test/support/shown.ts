import { expect } from 'vitest';
import { Container, type DisplayObject } from '#engine';
import type { ViewId } from '#framework';
import { ResMgr } from '#framework/res/ResMgr';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { Image } from '#ui';
import { find, findAll, type Scope, shownIn, textsIn } from './page/find';
import type { TestClient } from './TestClient';
import { backTo } from './windows';

// Helpers that tell what a `TestClient` shows besides texts.

export const isShown = (scope: Scope, path: string) => find({ scope, path }) !== undefined;

/** Returns those of the paths at which a part is visible. */
export const shown = (scope: Scope, ...paths: string[]) => paths.filter((path) => isShown(scope, path));

export const count = (scope: Scope, path: string) => findAll({ scope, path }).length;

/** The names of the matching pictures. */
export const pictures = (scope: Scope, path: string) =>
  findAll({ scope, path }).flatMap((part) => (part instanceof Image ? String(part.source) : []));

export const pictureOf = (scope: Scope, path: string) => pictures(scope, path)[0] ?? '';

/** The texts that stand beside the matching dots or ticks. */
export const textsBeside = (scope: Scope, path: string) =>
  findAll({ scope, path }).flatMap(({ parent }) => (parent ? textsIn(parent) : []));

const iconPaths = new WeakMap<object, string>();

/**
 * Remembers the name of every picture that loads from now on, for `iconsIn`. This wraps `ResMgr.loadRemoteIcon`; a test
 * can still spy on that.
 */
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

/** The pictures from the folder "assets/icon/" that a part shows: items, heads and the like. */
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

/** The items in the slots of the first matching part. */
export const goodsIn = (scope: Scope, path: string) => findAll({ scope, path }).slice(0, 1).flatMap(goodsOf);

/** Returns the rewards of the last tap, and closes their popup. */
export async function takeRewards(client: TestClient, view: ViewId): Promise<string[]> {
  const texts = client.texts('backpackGetAwardTipsUi');
  backTo(view);
  // At first the window beneath ignores taps, because the player may not have seen it yet.
  await client.wait(500);
  return texts;
}

/** Taps a button that gives the goods shown beside it, and checks that they arrive. */
export async function takeGoods(client: TestClient, view: ViewId, button: string): Promise<void> {
  const around = find({ scope: view, path: button })?.lineage() ?? [];
  const goods = around.map(goodsOf).find(({ length }) => length > 0);
  await client.tap(view, button);
  // The rewards appear one by one.
  await client.wait(1000, 250);
  expect(goodsIn('backpackGetAwardTipsUi', 'goodsGroup'), `of ${button}`).toEqual(goods);
}
