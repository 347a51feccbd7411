import type { SizeData } from '../util/TwVector';

export const DESIGN_RESOLUTION: SizeData = { width: 720, height: 1280 };

/** How the portrait design meets the screen: all of it, with fills at the sides only, or with fills all round. */
export const EGameFixType = { auto: 0, fixHeight: 1, fixAll: 2 } as const;
export type EGameFixType = (typeof EGameFixType)[keyof typeof EGameFixType];

export interface Fit {
  stageWidth: number;
  stageHeight: number;
  /** The fitted area, in stage pixels. */
  fixStageWidth: number;
  fixStageHeight: number;
  stageOrigX: number;
  stageOrigY: number;
  /** Stage pixels for each logical pixel of the view and fight layers. */
  uiScale: number;
  /** The logical size in which views lay themselves out. */
  winWidth: number;
  winHeight: number;
  /** The scale at which a background of the design size covers the view area. */
  reverseUiScale: number;
  /** The scale at which the world map, always of the design size, covers the fitted area. */
  openSceneScale: number;
}

export function fixViewport(stageWidth: number, stageHeight: number, mode: EGameFixType): Fit {
  const { width, height } = DESIGN_RESOLUTION;
  const sx = stageWidth / width;
  const sy = stageHeight / height;
  const fixStageWidth = mode !== EGameFixType.auto && sx > sy ? width * sy : stageWidth;
  const fixStageHeight = mode === EGameFixType.fixAll && sy > sx ? height * sx : stageHeight;
  const uiScale = Math.min(sx, sy);
  // Rounding keeps 719.9999999 from reaching the layouts.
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
