export { type Color, type ColorMatrix, cssColor, GREY_MATRIX, parseColor } from './color';
export { Bitmap } from './display/Bitmap';
export { Container } from './display/Container';
export { type BlendMode, type Change, type DisplayEvents, DisplayObject } from './display/DisplayObject';
export { RenderTexture } from './display/RenderTexture';
export { Shape, type ShapeStyle } from './display/Shape';
export { Stage, type StageEvents, stage } from './display/Stage';
export { Texture } from './display/Texture';
export { type EventArgs, EventDispatcher } from './EventDispatcher';
export { type Point, type Rect, rectContains } from './geometry';
export { leftBehind, liveCounts } from './leaks';
export { Matrix } from './Matrix';
export { contain, report } from './report';
export { BitmapFont } from './text/BitmapFont';
export { BitmapText } from './text/BitmapText';
export {
  defaultTextFormat,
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
export type { Timer } from './time/Timer';
export { Tween } from './time/Tween';
export { Touch, type TouchEvents } from './touch/Touch';
