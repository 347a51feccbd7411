import { Path2D } from '@napi-rs/canvas';
import { type Context, isolated } from './canvas';
import { withAlpha } from './palette';

type Paint = Context['fillStyle'];

/** An outline from SVG path data. */
export const outline = (data: string) => new Path2D(data);

export function rounded(x: number, y: number, width: number, height: number, radius: number): Path2D {
  const path = new Path2D();
  path.roundRect(x, y, width, height, radius);
  return path;
}

export function disc(x: number, y: number, radius: number): Path2D {
  const path = new Path2D();
  path.arc(x, y, radius, 0, Math.PI * 2);
  path.closePath();
  return path;
}

/** A rectangle whose corners are bitten out, as on a lacquer tray. */
export function notched(x: number, y: number, width: number, height: number, bite: number): Path2D {
  const arc = (dx: number, dy: number) => `a${bite} ${bite} 0 0 0 ${dx * bite} ${dy * bite}`;
  const across = width - 2 * bite;
  const down = height - 2 * bite;
  return outline(
    `M${x + bite} ${y}h${across}${arc(1, 1)}v${down}${arc(-1, 1)}h${-across}${arc(-1, -1)}v${-down}${arc(1, -1)}z`,
  );
}

/** A name board: straight above and below, with lobed and pointed ends that are `end` wide. */
export function cartouche(x: number, y: number, width: number, height: number, end = height / 3): Path2D {
  const side = (sign: number) => {
    const at = (across: number, down: number) => `${sign * across * end} ${sign * down * height}`;
    return (
      `q${at(0.36, 0)} ${at(0.38, 0.15)}q${at(0.36, 0.02)} ${at(0.38, 0.2)}q${at(0.02, 0.1)} ${at(0.24, 0.15)}` +
      `q${at(-0.22, 0.05)} ${at(-0.24, 0.15)}q${at(-0.02, 0.18)} ${at(-0.38, 0.2)}q${at(-0.02, 0.15)} ${at(-0.38, 0.15)}`
    );
  };
  return outline(`M${x + end} ${y}H${x + width - end}${side(1)}H${x + end}${side(-1)}z`);
}

/** A star, or with `inner` near `radius` a rosette; the first point is at the top. */
export function starShape(x: number, y: number, radius: number, inner: number, points = 5): Path2D {
  const corners = Array.from({ length: points * 2 }, (_, index) => {
    const reach = index % 2 ? inner : radius;
    const angle = (index * Math.PI) / points;
    return `${x + Math.sin(angle) * reach} ${y - Math.cos(angle) * reach}`;
  });
  return outline(`M${corners.join('L')}z`);
}

export function fillShape(context: Context, path: Path2D, paint: Paint): void {
  context.fillStyle = paint;
  context.fill(path);
}

export function strokeShape(context: Context, path: Path2D, paint: Paint, width: number): void {
  context.strokeStyle = paint;
  context.lineWidth = width;
  context.stroke(path);
}

/** Runs `paint` clipped to the shape. */
export function inside(context: Context, path: Path2D, paint: () => void): void {
  isolated(context, () => {
    context.clip(path);
    paint();
  });
}

/** A soft band that fades out within `reach` of the outline. */
export function halo(context: Context, path: Path2D, color: string, reach: number, strength: number): void {
  isolated(context, () => {
    context.filter = `blur(${reach / 3}px)`;
    strokeShape(context, path, withAlpha(color, Math.min(1, strength * 1.15)), reach * 0.8);
  });
}

export function innerShadow(context: Context, path: Path2D, color: string, reach: number, strength = 0.5): void {
  inside(context, path, () => halo(context, path, color, reach, strength));
}

export function dropShadow(context: Context, path: Path2D, reach = 4, strength = 0.5): void {
  isolated(context, () => {
    context.translate(0, reach / 2);
    halo(context, path, '#140804', reach, strength);
  });
}

/** Runs `paint`, and again flipped about the middle of a picture that is `width` wide. */
export function mirrored(context: Context, width: number, paint: () => void): void {
  isolated(context, paint);
  isolated(context, () => {
    context.transform(-1, 0, 0, 1, width, 0);
    paint();
  });
}

/** Runs `paint`, which draws at the top left, for all four corners. */
export function inCorners(context: Context, width: number, height: number, paint: () => void): void {
  mirrored(context, width, paint);
  isolated(context, () => {
    context.transform(1, 0, 0, -1, 0, height);
    mirrored(context, width, paint);
  });
}
