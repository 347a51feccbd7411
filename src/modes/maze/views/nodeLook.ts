import { EEvtSt, EEvtTp, LAST_LAYER, MazeEffect, type MzBaseInfo, mazePicture } from '../MzConst';
import { BOSS_CELL, EXIT, isOperable, PATH, rowOf, START, standingOf } from '../path';
import { mazeEventTypes, specialBoss, typeOf } from '../tables';
import type { NodeLook } from './MzNode';

/** How many rows ahead guards are visible. The mist hides those further on. */
const SIGHT = 2;
/** The chests that guards leave, by the type of the guard. Better relics lie in better chests. */
const CHESTS: Record<number, string> = {
  [EEvtTp.guard]: mazePicture('chest1'),
  [EEvtTp.senior]: mazePicture('chest2'),
  [EEvtTp.leader]: mazePicture('chest3'),
};

/** How to draw a place of the path. */
export function nodeLook({ event_list, boos_reward, layer, is_diff }: MzBaseInfo, place: number): NodeLook {
  const cell = PATH[place - 1] ?? 0;
  const event = event_list.find(({ index }) => index === cell);
  const isNext = isOperable(event_list, cell);
  const tile = mazePicture(`${is_diff ? 'hard' : 'tile'}${isNext ? 2 : 1}`);
  const glow = isNext ? MazeEffect.choice : undefined;
  if (place === EXIT) {
    if (boos_reward[0]?.status !== 1) return { tile, glow, picture: mazePicture('chest') };
    return layer === LAST_LAYER ? {} : { tile, glow: MazeEffect.exit, picture: mazePicture('exit') };
  }
  if (place === START || event?.status === EEvtSt.fns) return { tile };
  if (!event || event.status === EEvtSt.dsty) return {};
  const type = typeOf(event);
  if (event.status === EEvtSt.isRm) return { tile, glow, picture: CHESTS[type] ?? mazePicture('chest') };
  const isGuard = type === EEvtTp.guard || type === EEvtTp.senior;
  if (isGuard && rowOf(place) - rowOf(standingOf(event_list)) > SIGHT) return { tile };
  const isSpecial = cell === BOSS_CELL && layer === LAST_LAYER && is_diff === 1;
  const model = (isSpecial ? specialBoss.value : mazeEventTypes.row(type))?.model;
  const picture = model ? undefined : mazePicture(`event${type}`);
  return { tile, glow, model, power: event.fc, chest: CHESTS[type], picture };
}
