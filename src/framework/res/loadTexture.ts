import type { Texture } from '#engine';
import { ResMgr } from './ResMgr';
import type { SpriteNode } from './SpriteNode';

/**
 * Takes the answer to a map tile's request, made with the tile's sprite as the requester. `tileTable` holds the paths
 * that the map layer has asked for since its last reset, and whether each has arrived.
 */
export function loadTexture(
  sprite: SpriteNode,
  tileTable: Map<string, boolean>,
  texture: Texture | undefined,
  path: string,
): void {
  const awaited = sprite.preTextureName === path;
  if (!texture) {
    if (awaited) sprite.preTextureName = '';
    return;
  }
  const wanted = tileTable.has(path);
  if (wanted) tileTable.set(path, true);
  if (wanted && awaited) sprite.switchPreTexture(texture);
  else ResMgr.gInst().removeGameRemoteRes(path, sprite);
}
