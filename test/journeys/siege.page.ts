import { Container, type DisplayObject, stage } from '#engine';
import { SiegeCtrl } from '#modes/siege/SiegeCtrl';
import { MapTiles } from '#modes/siege/views/map/MapTiles';
import { int64 } from '#net/protocol';

function tilesBelow(node: DisplayObject): MapTiles[] {
  if (node instanceof MapTiles) return [node];
  return node instanceof Container ? node.children.flatMap(tilesBelow) : [];
}

/** The number of ground tiles on the stage, and the cost of the last frame. */
export const mapLoad = () => ({
  pieces: tilesBelow(stage)[0]?.children.length ?? 0,
  drawCalls: stage.screen?.stats.drawCalls ?? Number.NaN,
});

/**
 * Shows a city as it looks to a member of the realm who is too weak for the threshold that the leader has set. Setting
 * a real threshold would take a second player in the realm.
 */
export function barByThreshold(min_lev: number, power: number): void {
  SiegeCtrl.gInst().sendEvent('garrison', {
    city_id: 17,
    can_see: 0,
    role_list: [],
    min_lev,
    min_fc: int64.from(power),
  });
}
