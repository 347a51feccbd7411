export type { Clip } from './anim/Clip';
export { ClipFactory } from './anim/ClipFactory';
export type { FrameEvent, Skeleton } from './anim/Skeleton';
export { SkeletonFactory } from './anim/SkeletonFactory';
export { bridge, type NativeShell } from './bridge';
export { type Color, type ColorMatrix, cssColor, GREY_MATRIX, parseColor } from './color';
export { Bitmap } from './display/Bitmap';
export { Container } from './display/Container';
export { type BlendMode, type Change, type DisplayEvents, DisplayObject } from './display/DisplayObject';
export { RenderTexture } from './display/RenderTexture';
export { Shape, type ShapeStyle } from './display/Shape';
export { Stage, type StageEvents, stage } from './display/Stage';
export { Texture } from './display/Texture';
export { type EventArgs, EventDispatcher, sourcesOf } from './EventDispatcher';
export { type Point, type Rect, rectContains } from './geometry';
export { host } from './host';
export { type HttpOptions, http } from './http';
export { leftBehind, liveCounts } from './leaks';
export { loader, RETRY_MS, type Spare, type VersionHook } from './load/Loader';
export type { Resources } from './load/readResource';
export type { Sound } from './load/Sound';
export { Matrix } from './Matrix';
export { contain, report } from './report';
export { Socket } from './Socket';
export { storage } from './storage';
export { BitmapFont } from './text/BitmapFont';
export { BitmapText } from './text/BitmapText';
export { setFaceGaps } from './text/faceGaps';
export {
  defaultTextFormat,
  mergeFormat,
  type RunStyle,
  type TextAlign,
  type TextFormat,
  type TextRun,
  type VerticalAlign,
} from './text/format';
export { escapeMarkup, parseMarkup } from './text/markup';
export { type EditOptions, limitText, TextEditor } from './text/TextEditor';
export { refreshText, type TextEvents, TextField } from './text/TextField';
export { clock } from './time/Clock';
export { Ease, type EaseFunction } from './time/Ease';
export type { Ticker } from './time/Ticker';
export type { Timer } from './time/Timer';
export { Tween } from './time/Tween';
export { Touch, type TouchEvents } from './touch/Touch';
