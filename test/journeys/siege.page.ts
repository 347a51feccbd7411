import { Container, type DisplayObject, stage } from '#engine';
import { MapTiles } from '#modes/siege/views/map/MapTiles';

const tilesBelow = (node: DisplayObject): MapTiles[] =>
  node instanceof MapTiles ? [node] : node instanceof Container ? node.children.flatMap(tilesBelow) : [];

/** The pieces of the ground on the stage, and what the last frame took. */
export const mapLoad = () => ({
  pieces: tilesBelow(stage)[0]?.children.length ?? 0,
  drawCalls: stage.screen?.stats.drawCalls ?? Number.NaN,
});
