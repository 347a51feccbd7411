/*
 * Scatters loot icons around a point on the map layer, lets them bounce to the ground, and then
 * sends them to the chest. dropLoot starts a separate tween for each icon. When that tween ends,
 * awardMove moves the icon from the map to the idle view and removes it after its flight. Nothing
 * here adds an item to the player's stock.
 */
import { Ease, Tween } from '#engine';
import { assign } from '#engine/assign';
import { calculateLineTime, GameWorld, type PosData, ViewMgr } from '#framework';
import { SceneMgr } from '#render/SceneMgr';
import { Image } from '#ui';
import { GainId } from '../HangupConst';
import { anyOf, someOf } from './chance';

const ICON_SIZE = 40;
const DROP = { height: 50, ms: 200, restMs: 350 };
/** The chest's height above the bottom of the screen. */
const CHEST_HEIGHT = 411;
const PLACES: PosData[] = [
  { x: 20, y: 20 },
  { x: 10, y: -30 },
  { x: -30, y: -10 },
  { x: -20, y: 30 },
];

/** Drops one to four icons where a monster has fallen. Then they fly into the chest on the idle screen. */
export function dropLoot(at: PosData): void {
  const kinds = someOf(Object.values(GainId), anyOf([1, 2, 3, 4]) ?? 1);
  // Four kinds at the most need no more than the four entries of PLACES.
  for (const [index, { x, y }] of someOf(PLACES, kinds.length).entries()) {
    const icon = assign(new Image(`tubiao_${kinds[index]}`), {
      name: 'loot',
      width: ICON_SIZE,
      height: ICON_SIZE,
      anchorCenter: true,
      touchable: false,
      x: at.x + x,
      y: at.y + y - DROP.height,
    });
    SceneMgr.gInst().node.addChildToMapLayer(icon);
    Tween.of(icon)
      .to({ y: at.y + y }, DROP.ms, Ease.bounceOut)
      .wait(DROP.restMs)
      .call(() => awardMove(icon));
  }
}

function awardMove(icon: Image): void {
  icon.removeFromParent();
  const view = ViewMgr.gInst().getViewByName('hangupUi');
  const onStage = GameWorld.convertOpenToWorldPos(icon);
  // The icon has already left the map, so without the view it simply disappears.
  if (!view || !onStage) return;
  const chest = { x: GameWorld.winWidth / 2, y: GameWorld.winHeight - CHEST_HEIGHT };
  view.addChild(assign(icon, GameWorld.convertWorldToViewPos(onStage)));
  const speed = icon.x < GameWorld.winHeight / 2 ? 800 : 600;
  Tween.of(icon)
    .to(chest, calculateLineTime(icon, chest, speed), Ease.circOut)
    .call(() => icon.removeFromParent());
}
