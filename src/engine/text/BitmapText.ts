/*
 * Places the pictures of characters side by side and hands them to a brush. The setters share one
 * path that drops the cached line, and the next measuring or painting builds it again. The layout
 * starts at 0, and painting adds the alignment, so the object's size can change without a new
 * layout.
 */
import { type Brush, type Patch, patchOf } from '../display/Brush';
import { DisplayObject } from '../display/DisplayObject';
import type { Rect } from '../geometry';
import { report } from '../report';
import type { BitmapFont } from './BitmapFont';
import { SHARE_BEFORE, type TextAlign, type VerticalAlign } from './format';

/** The width of a space in a font that has no picture for it, as a share of the line's height. */
const SPACE = 0.3;

interface Values {
  text: string;
  font: BitmapFont | undefined;
  letterSpacing: number;
  align: TextAlign;
  verticalAlign: VerticalAlign;
}

/** One line of text in a bitmap font. A character that the font lacks is reported and left out. */
export class BitmapText extends DisplayObject {
  private readonly values: Values;
  /**
   * The patches already include the offset `left` and `top`, so the three must change together.
   */
  private line: { patches: Patch[]; width: number; left: number; top: number } | undefined = undefined;

  constructor(text = '', font?: BitmapFont) {
    super();
    this.values = { text, font, letterSpacing: 0, align: 'left', verticalAlign: 'top' };
  }

  get text(): string {
    return this.values.text;
  }
  set text(text: string) {
    this.update('text', text);
  }

  get font(): BitmapFont | undefined {
    return this.values.font;
  }
  set font(font: BitmapFont | undefined) {
    this.update('font', font);
  }

  get letterSpacing(): number {
    return this.values.letterSpacing;
  }
  set letterSpacing(spacing: number) {
    this.update('letterSpacing', spacing);
  }

  /** Where the text lies within a width that was set. */
  get align(): TextAlign {
    return this.values.align;
  }
  set align(align: TextAlign) {
    this.update('align', align);
  }

  get verticalAlign(): VerticalAlign {
    return this.values.verticalAlign;
  }
  set verticalAlign(align: VerticalAlign) {
    this.update('verticalAlign', align);
  }

  get textWidth(): number {
    return this.typeset().width;
  }

  get textHeight(): number {
    return this.font?.lineHeight ?? 0;
  }

  override paint(brush: Brush): void {
    const line = this.typeset();
    const left = (this.width - line.width) * SHARE_BEFORE[this.align];
    const top = (this.height - this.textHeight) * SHARE_BEFORE[this.verticalAlign];
    for (const patch of line.patches) {
      // The patches are kept between paints, so only the difference is added. With 40 units to
      // spare and a share of 0.5, the first paint moves them by 20 and the next by 0.
      patch.to[0] += left - line.left;
      patch.to[1] += top - line.top;
      brush.patch(patch);
    }
    line.left = left;
    line.top = top;
  }

  protected override contentBounds(): Rect {
    return { x: 0, y: 0, width: this.textWidth, height: this.textHeight };
  }

  private update<Key extends keyof Values>(key: Key, value: Values[Key]): void {
    if (this.values[key] === value) return;
    this.values[key] = value;
    // Drop the line before announcing the change, so that measuring in response can't return the
    // old size.
    this.line = undefined;
    this.changed('size');
  }

  private typeset(): NonNullable<BitmapText['line']> {
    if (this.line) return this.line;
    const { font, text, letterSpacing } = this.values;
    const patches: Patch[] = [];
    let x = 0;
    // Without a font nothing is laid out or reported, and the width is 0.
    for (const char of font ? text : '') {
      const glyph = font?.glyph(char);
      // Centres each picture in the line: one 12 high in a line of 20 starts at 4.
      if (glyph) patches.push(patchOf(glyph, x, (this.textHeight - glyph.height) / 2));
      if (glyph || char === ' ') x += (glyph?.width ?? this.textHeight * SPACE) + letterSpacing;
      else report(`The bitmap font has no "${char}" for "${text}"`);
    }
    // The spacing after the last character doesn't count: two pictures 10 wide with a spacing of 2
    // give 24 - 2 = 22. An empty line stays at 0 instead of becoming negative.
    this.line = { patches, width: x === 0 ? 0 : x - letterSpacing, left: 0, top: 0 };
    return this.line;
  }
}
