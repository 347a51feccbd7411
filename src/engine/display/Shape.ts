/*
 * Keeps figures as lists of points and paints them by one of two routes. Each drawing call appends
 * a figure, which drops the current raster and reports a size change. A shape made up solely of
 * plain filled rectangles sends tinted patches straight to the brush; otherwise the whole list
 * goes onto a canvas, kept as a raster that equal shapes share. Bounds and touches are worked out
 * from the same points.
 */
import { type Color, cssColor, rgbOf } from '../color';
import { boundsOf, cornersOf, type Point, RADIANS_PER_DEGREE, type Rect } from '../geometry';
import type { Brush, Patch } from './Brush';
import { DisplayObject } from './DisplayObject';
import { Raster } from './Raster';

export interface ShapeStyle {
  fill?: Color;
  stroke?: Color;
  /** 1 by default. */
  lineWidth?: number;
  alpha?: number;
}

interface Figure extends ShapeStyle {
  points: readonly Point[];
  /**
   * Matters to the outline only. Filling and hit testing join the last point to the first either
   * way.
   */
  closed: boolean;
  /** Set for a plain filled rectangle, which needs no canvas. */
  block?: { patch: Patch; tint: number };
}

/**
 * A given style replaces this one entirely, so a style with only a stroke leaves the figure
 * unfilled and deaf to touches.
 */
const WHITE: ShapeStyle = { fill: 0xffffff };

function arcPoints(x: number, y: number, radius: number, from: number, to: number): Point[] {
  // Steps get finer with the root of the radius, which keeps each chord within about 0.05 units of
  // the arc. A full circle of radius 100 takes ceil(6.283 * 10 / 0.6) = 105 steps. An empty sweep
  // still takes one, as zero steps would make the angle NaN.
  const steps = Math.ceil((Math.abs(to - from) * RADIANS_PER_DEGREE * Math.sqrt(Math.max(radius, 1))) / 0.6) || 1;
  return Array.from({ length: steps + 1 }, (_, step) => {
    const angle = (from + ((to - from) * step) / steps) * RADIANS_PER_DEGREE;
    return { x: x + radius * Math.cos(angle), y: y + radius * Math.sin(angle) };
  });
}

function encloses(points: readonly Point[], x: number, y: number): boolean {
  let inside = false;
  points.forEach((a, index) => {
    const b = points.at(index - 1) ?? a;
    // Flips for each edge crossed on the way right from the point, so an odd count means inside.
    // Level edges fail the first test, which rules out a division by zero.
    if (a.y > y !== b.y > y && x < a.x + ((b.x - a.x) * (y - a.y)) / (b.y - a.y)) inside = !inside;
  });
  return inside;
}

function drawFigure(context: CanvasRenderingContext2D, figure: Figure): void {
  context.beginPath();
  for (const { x, y } of figure.points) context.lineTo(x, y);
  if (figure.closed) context.closePath();
  context.globalAlpha = figure.alpha ?? 1;
  if (figure.fill !== undefined) {
    context.fillStyle = cssColor(figure.fill);
    context.fill();
  }
  if (figure.stroke !== undefined) {
    context.strokeStyle = cssColor(figure.stroke);
    context.lineWidth = figure.lineWidth ?? 1;
    context.lineJoin = context.lineCap = 'round';
    context.stroke();
  }
}

/**
 * Filled and outlined figures, white unless a style is given. Angles are degrees, clockwise from the right.
 * Touches land on the filled figures.
 */
export class Shape extends DisplayObject {
  private figures: Figure[] = [];
  private raster: Raster | undefined = undefined;

  clear(): this {
    return this.setFigures([]);
  }

  rect(x: number, y: number, width: number, height: number, style = WHITE): this {
    const patch: Patch = { from: [0, 0, 1, 1], to: [x, y, width, height] };
    const block =
      style.fill !== undefined && style.stroke === undefined ? { patch, tint: rgbOf(style.fill) } : undefined;
    return this.add({ ...style, points: cornersOf({ x, y, width, height }), closed: true, block });
  }

  roundRect(x: number, y: number, width: number, height: number, cornerRadius: number, style = WHITE): this {
    const radius = Math.min(cornerRadius, width / 2, height / 2);
    const centres = cornersOf({ x: x + radius, y: y + radius, width: width - 2 * radius, height: height - 2 * radius });
    // The centres run clockwise from the top left: corner 0 sweeps 180 to 270 degrees, corner 1
    // sweeps 270 to 360.
    const corners = centres.flatMap((at, index) => arcPoints(at.x, at.y, radius, 180 + 90 * index, 270 + 90 * index));
    return this.polygon(corners, style);
  }

  circle(x: number, y: number, radius: number, style = WHITE): this {
    return this.polygon(arcPoints(x, y, radius, 0, 360), style);
  }

  /** A slice of a disc. It runs anticlockwise when `to` is less than `from`. */
  sector(x: number, y: number, radius: number, from: number, to: number, style = WHITE): this {
    return this.polygon([{ x, y }, ...arcPoints(x, y, radius, from, to)], style);
  }

  arc(x: number, y: number, radius: number, from: number, to: number, style: ShapeStyle): this {
    return this.line(arcPoints(x, y, radius, from, to), style);
  }

  polygon(points: readonly Point[], style = WHITE): this {
    return this.add({ ...style, points, closed: true });
  }

  line(points: readonly Point[], style: ShapeStyle): this {
    return this.add({ ...style, points, closed: false });
  }

  override paint(brush: Brush): void {
    if (this.figures.every((figure) => figure.block)) {
      for (const { block, alpha } of this.figures) if (block) brush.patch(block.patch, block.tint, alpha);
      return;
    }
    if (!this.raster?.suits(brush)) {
      const { x, y, width, height } = this.contentBounds();
      // Half of a line's width lies outside its points. A width of 6 gives a margin of 1 + 3 = 4.
      const margin = 1 + Math.max(...this.figures.map((figure) => figure.lineWidth ?? 1)) / 2;
      const area = { x: x - margin, y: y - margin, width: width + 2 * margin, height: height + 2 * margin };
      // The raster may call back after this shape has changed, so the callback holds this list,
      // which `setFigures` replaces and never alters.
      const { figures } = this;
      this.raster = Raster.of(JSON.stringify(figures), area, brush.resolution, (context) => {
        for (const figure of figures) drawFigure(context, figure);
      });
    }
    this.raster.paint(brush);
  }

  protected override contentBounds(): Rect {
    return boundsOf(this.figures.flatMap((figure) => figure.points));
  }

  protected override covers(x: number, y: number): boolean {
    return this.figures.some((figure) => figure.fill !== undefined && encloses(figure.points, x, y));
  }

  private add(figure: Figure): this {
    return this.setFigures([...this.figures, figure]);
  }

  private setFigures(figures: Figure[]): this {
    this.figures = figures;
    this.raster = undefined;
    this.changed('size');
    return this;
  }
}
