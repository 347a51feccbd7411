import type { Color } from '../color';
import type { Brush } from '../display/Brush';
import { type DisplayEvents, DisplayObject } from '../display/DisplayObject';
import { Raster } from '../display/Raster';
import { stage } from '../display/Stage';
import { type Rect, rectContains } from '../geometry';
import type { Touch } from '../touch/Touch';
import { drawText, eachGlyph, inkedArea, type PlacedLine } from './drawText';
import { defaultTextFormat, mergeFormat, SHARE_BEFORE, type TextFormat, type TextRun } from './format';
import { layoutText, type TextLayout } from './layoutText';
import { parseMarkup } from './markup';
import { fontGeneration, forgetMeasurements } from './measure';

export interface TextEvents extends DisplayEvents {
  /** A link was tapped. The value is the part of the link's address after "event:". */
  link: string;
}

const LINK_PREFIX = 'event:';
/** A tap this far above or below a link still counts, because lines of text are thin. */
const LINK_REACH = 8;

function invalidateTexts(): void {
  for (const node of stage.descendants()) if (node instanceof TextField) node.invalidateText();
}

/**
 * Measures and draws all text again after a web font has arrived. If several fonts arrive in one frame, this happens
 * only once.
 */
export function refreshText(): void {
  forgetMeasurements();
  stage.defer(invalidateTexts);
}

/** Plain or rich text, which wraps at its width (or `wrapWidth`) and can be measured at once. */
export class TextField extends DisplayObject {
  declare readonly eventTypes: TextEvents;
  private content: readonly TextRun[];
  private look = { ...defaultTextFormat };
  private widthLimit = Infinity;
  /**
   * Cached layouts: one without line breaks, for every width that the text fits into, and one for the last width that
   * was too small.
   */
  private laidOut: { generation: number; free: TextLayout; broken?: [limit: number, TextLayout] } | undefined =
    undefined;
  private drawn: { layout: TextLayout; width: number; height: number; raster: Raster } | undefined = undefined;

  constructor(text = '', format?: Partial<TextFormat>) {
    super();
    this.content = [{ text }];
    this.look = mergeFormat(this.look, format);
  }

  /** The text without styles. A text that is set here is never read as markup. */
  get text(): string {
    return this.content.map((run) => run.text).join('');
  }
  set text(text: string) {
    const [first, second] = this.content;
    if (second || first?.style || first?.text !== text) this.runs = [{ text }];
  }

  get runs(): readonly TextRun[] {
    return this.content;
  }
  /** Sets the text with its styles. If it contains links, the field becomes touchable. */
  set runs(runs: readonly TextRun[]) {
    this.content = runs;
    if (runs.some((run) => run.style?.href)) {
      this.touchable = true;
      this.on('tap', this.followLink, this);
    }
    this.invalidateText();
  }

  set markup(markup: string) {
    this.runs = parseMarkup(markup);
  }

  get format(): Readonly<TextFormat> {
    return this.look;
  }

  get color(): Color {
    return this.look.color;
  }
  set color(color: Color) {
    if (color !== this.look.color) this.setFormat({ color });
  }

  get size(): number {
    return this.look.size;
  }
  set size(size: number) {
    if (size !== this.look.size) this.setFormat({ size });
  }

  /** The width at which lines break while `width` is not set. The field is then as wide as its longest line. */
  get wrapWidth(): number {
    return this.widthLimit;
  }
  set wrapWidth(width: number) {
    if (width === this.widthLimit) return;
    this.widthLimit = width;
    this.invalidateText();
  }

  get textWidth(): number {
    return this.layout().width;
  }

  get textHeight(): number {
    return this.layout().height;
  }

  get lineCount(): number {
    return this.layout().lines.length;
  }

  /** Changes the given values and keeps the others. */
  setFormat(changes: Partial<TextFormat>): void {
    this.look = mergeFormat(this.look, changes);
    this.invalidateText();
  }

  /** The size that the text would have if its lines broke at `limit`. The field doesn't change. */
  measureText(limit = Infinity): { width: number; height: number } {
    return this.layout(this.look.wrap ? limit : Infinity);
  }

  /** The box of each character that is part of a link, in the field's own space, with the link's address. */
  linkAreas(): { href: string; area: Rect }[] {
    const areas: { href: string; area: Rect }[] = [];
    eachGlyph(this.placedLines(), ({ width, format: { href, size } }, x, bottom) => {
      if (href) areas.push({ href, area: { x, y: bottom - size, width, height: size } });
    });
    return areas;
  }

  invalidateText(): void {
    this.laidOut = undefined;
    this.changed('size');
  }

  override paint(brush: Brush): void {
    const layout = this.layout();
    if (layout.width === 0) return;
    const { width, height, drawn } = this;
    if (drawn?.layout === layout && drawn.width === width && drawn.height === height && drawn.raster.suits(brush)) {
      drawn.raster.paint(brush);
      return;
    }
    const lines = this.placedLines();
    const area = inkedArea(lines);
    if (!brush.sees(area)) return;
    const key = JSON.stringify([fontGeneration(), this.content, this.look, width, height, this.limit()]);
    const raster = Raster.of(key, area, brush.resolution, (context) => drawText(context, lines));
    this.drawn = { layout, width, height, raster };
    raster.paint(brush);
  }

  protected override contentBounds(): Rect {
    const { width, height } = this.layout();
    return { x: 0, y: 0, width, height };
  }

  private limit(): number {
    return this.look.wrap ? (this.explicitWidth ?? this.widthLimit) : Infinity;
  }

  private layout(limit = this.limit()): TextLayout {
    const generation = fontGeneration();
    if (this.laidOut?.generation !== generation)
      this.laidOut = { generation, free: layoutText(this.content, this.look) };
    const { laidOut } = this;
    if (laidOut.free.width <= limit) return laidOut.free;
    if (laidOut.broken?.[0] !== limit) laidOut.broken = [limit, layoutText(this.content, this.look, limit)];
    return laidOut.broken[1];
  }

  private placedLines(): PlacedLine[] {
    const { lines, height } = this.layout();
    const above = (this.height - height) * SHARE_BEFORE[this.look.verticalAlign];
    return lines.map((line) => ({
      ...line,
      left: (this.width - line.width) * SHARE_BEFORE[this.look.align],
      top: line.top + above,
    }));
  }

  private followLink(touch: Touch): void {
    const { x, y } = touch.local;
    const areas = this.linkAreas();
    const at = (offset: number) => areas.find(({ area }) => rectContains(area, x, y + offset));
    const href = (at(0) ?? at(LINK_REACH) ?? at(-LINK_REACH))?.href;
    if (href?.startsWith(LINK_PREFIX)) this.emit('link', href.slice(LINK_PREFIX.length));
  }
}
