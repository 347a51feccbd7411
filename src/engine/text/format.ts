import type { Color } from '../color';

/** The styles that can change within a text. */
export interface RunStyle {
  size?: number;
  color?: Color;
  bold?: boolean;
  italic?: boolean;
  underline?: boolean;
  /** Width of the outline. */
  stroke?: number;
  strokeColor?: Color;
  /** A tap on a run whose link is "event:x" raises "link" with "x". */
  href?: string;
}

/** A piece of text in one style. Values that the style leaves out come from the text field. */
export interface TextRun {
  text: string;
  style?: RunStyle;
}

export type TextAlign = 'left' | 'center' | 'right';
export type VerticalAlign = 'top' | 'middle' | 'bottom';

/** The look of a whole text field. */
export interface TextFormat extends Required<RunStyle> {
  /** A CSS list of font families. */
  fontFamily: string;
  align: TextAlign;
  verticalAlign: VerticalAlign;
  /** Extra space between lines. Each line is as high as its largest type size. */
  lineSpacing: number;
  /** Whether long lines break at the field's width. */
  wrap: boolean;
  /** A text that needs more lines is cut short with "…". */
  maxLines: number;
}

/** The format that every new text field starts with. The theme sets its `fontFamily`. */
export const defaultTextFormat: TextFormat = {
  fontFamily: 'sans-serif',
  size: 24,
  color: 0xffffff,
  bold: false,
  italic: false,
  underline: false,
  stroke: 0,
  strokeColor: 0x000000,
  href: '',
  align: 'left',
  verticalAlign: 'top',
  lineSpacing: 0,
  wrap: true,
  maxLines: Infinity,
};

/** `base` with the values that `changes` defines. */
export function mergeFormat(base: TextFormat, changes: Partial<TextFormat> | undefined): TextFormat {
  if (!changes) return base;
  return {
    fontFamily: changes.fontFamily ?? base.fontFamily,
    size: changes.size ?? base.size,
    color: changes.color ?? base.color,
    bold: changes.bold ?? base.bold,
    italic: changes.italic ?? base.italic,
    underline: changes.underline ?? base.underline,
    stroke: changes.stroke ?? base.stroke,
    strokeColor: changes.strokeColor ?? base.strokeColor,
    href: changes.href ?? base.href,
    align: changes.align ?? base.align,
    verticalAlign: changes.verticalAlign ?? base.verticalAlign,
    lineSpacing: changes.lineSpacing ?? base.lineSpacing,
    wrap: changes.wrap ?? base.wrap,
    maxLines: changes.maxLines ?? base.maxLines,
  };
}

/** For each alignment, the share of the spare room that lies before the text. */
export const SHARE_BEFORE = { left: 0, top: 0, center: 0.5, middle: 0.5, right: 1, bottom: 1 };
