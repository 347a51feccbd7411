import type { Texture } from '#engine';
import { ResMgr } from './ResMgr';
import type { SpriteNode } from './SpriteNode';

/**
 * Handles the answer to the request for a map tile. The tile's sprite must be the requester. `tileTable` holds every
 * path that the map has requested since its last reset, and whether the tile has arrived.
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
