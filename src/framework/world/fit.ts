import type { SizeData } from '../util/TwVector';

export const DESIGN_RESOLUTION: SizeData = { width: 720, height: 1280 };

/**
 * How the upright layout fits the screen. `auto` uses the whole screen. `fixHeight` may leave space at the sides, and
 * `fixAll` also above and below.
 */
export const EGameFixType = { auto: 0, fixHeight: 1, fixAll: 2 } as const;
export type EGameFixType = (typeof EGameFixType)[keyof typeof EGameFixType];

export interface Fit {
  stageWidth: number;
  stageHeight: number;
  /** The size of the area that the game's layers fill, in stage pixels. */
  fixStageWidth: number;
  fixStageHeight: number;
  stageOrigX: number;
  stageOrigY: number;
  /** How many stage pixels a logical pixel takes, in the layers of the views and of the fight. */
  uiScale: number;
  /** The size of the window in logical pixels, in which views lay themselves out. */
  winWidth: number;
  winHeight: number;
  /** The scale that makes a background of the design size cover the whole window. */
  reverseUiScale: number;
  /** The scale that makes the world map cover the area of the layers. The map always has the design size. */
  openSceneScale: number;
}

export function fixViewport(stageWidth: number, stageHeight: number, mode: EGameFixType): Fit {
  const { width, height } = DESIGN_RESOLUTION;
  const sx = stageWidth / width;
  const sy = stageHeight / height;
  let fixStageWidth = stageWidth;
  let fixStageHeight = stageHeight;
  if (mode !== EGameFixType.auto && sx > sy) fixStageWidth = width * sy;
  if (mode === EGameFixType.fixAll && sy > sx) fixStageHeight = height * sx;
  const uiScale = Math.min(sx, sy);
  // Round, so that layouts get 720 and not 719.9999999.
  const logical = (size: number) => Math.round((size / uiScale) * 1e6) / 1e6;
  const winWidth = logical(fixStageWidth);
  const winHeight = logical(fixStageHeight);
  return {
    stageWidth,
    stageHeight,
    fixStageWidth,
    fixStageHeight,
    stageOrigX: (stageWidth - fixStageWidth) / 2,
    stageOrigY: (stageHeight - fixStageHeight) / 2,
    uiScale,
    winWidth,
    winHeight,
    reverseUiScale: Math.max(winWidth / width, winHeight / height),
    openSceneScale: Math.max(fixStageWidth / width, fixStageHeight / height),
  };
}
