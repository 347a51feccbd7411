import { Container, type DisplayObject, stage } from '#engine';
import { SiegeCtrl } from '#modes/siege/SiegeCtrl';
import { MapTiles } from '#modes/siege/views/map/MapTiles';
import { int64 } from '#net/protocol';

const tilesBelow = (node: DisplayObject): MapTiles[] =>
  node instanceof MapTiles ? [node] : node instanceof Container ? node.children.flatMap(tilesBelow) : [];

/** The pieces of the ground on the stage, and what the last frame took. */
export const mapLoad = () => ({
  pieces: tilesBelow(stage)[0]?.children.length ?? 0,
  drawCalls: stage.screen?.stats.drawCalls ?? Number.NaN,
});

/** What a member below the threshold is told of a city. It takes a second real player in the realm to be one. */
export function barByThreshold(min_lev: number, power: number): void {
  SiegeCtrl.gInst().sendEvent('garrison', {
    city_id: 17,
    can_see: 0,
    role_list: [],
    min_lev,
    min_fc: int64.from(power),
  });
}
