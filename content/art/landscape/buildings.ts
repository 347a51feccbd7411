import { isolated, linear } from '../canvas';
import { darken, lighten, mix, palette, withAlpha } from '../palette';
import { type Brush, dab, placed, sample, stroke, trace } from './brush';

export interface Roof {
  /** The middle of the eaves. */
  x: number;
  y: number;
  width: number;
  height: number;
  /** The length of the ridge, as a share of the roof's width; 0 makes a pointed roof. */
  ridge?: number;
  color?: string;
  /** The thickness of the roof's lines. By default it grows with the roof's width. */
  weight?: number;
}

/** A tiled roof with upturned eaves. */
export function roof({ context, mood }: Brush, shape: Roof): void {
  const { x, y, width, height, ridge = 0.5, color, weight = Math.max(0.5, width / 110) } = shape;
  const tile = color ?? mix(mood.peak, mood.ink, 0.45);
  const eaveAt = (across: number) => y - Math.abs(across) ** 4 * height * 0.36;
  /**
   * The line of a row of roof tiles, from the ridge down to the eaves. `across` says where it ends on the eaves, from
   * -1 (left) to 1 (right).
   */
  const row = (across: number) =>
    sample(12, (share) => [
      x + (across * width * (ridge + (1 - ridge) * share ** 1.7)) / 2,
      y - height + (eaveAt(across) - y + height) * share + Math.sin(share * Math.PI) * height * 0.2 * Math.abs(across),
    ]);
  const eaves = sample(30, (share) => [x + (share - 0.5) * width, eaveAt(share * 2 - 1)]);
  const line = (color: string, lineWidth: number) => {
    context.strokeStyle = color;
    context.lineWidth = lineWidth;
    context.stroke();
  };
  trace(context, [...row(-1), ...eaves, ...row(1).reverse()]);
  context.closePath();
  context.fillStyle = linear(context, 0, y - height, 0, y, [darken(tile, 0.2), tile, lighten(tile, 0.2)]);
  context.fill();
  line(mood.ink, weight);
  for (let across = -0.9; across < 0.95; across += 0.1) {
    trace(context, row(across));
    line(withAlpha(mood.ink, 0.45), weight * 0.6);
  }
  trace(context, eaves);
  line(mood.ink, weight * 2.6);
  line(palette.gold, weight * 1.2);
  const half = (width * ridge) / 2;
  if (ridge === 0) dab(context, x, y - height - weight * 2, weight * 2.4, weight * 3.6, palette.gold);
  else {
    trace(
      context,
      sample(16, (share) => [x + (share * 2 - 1) * half * 1.08, y - height - (share * 2 - 1) ** 10 * height * 0.16]),
    );
    line(darken(tile, 0.45), weight * 3);
  }
}

/** Red pillars on a floor at y = `floor`, with lit paper walls between them unless it is `open`. */
function storey({ context, mood }: Brush, floor: number, width: number, height: number, bays: number, open = false) {
  const left = -width / 2;
  const top = floor - height;
  if (!open) {
    context.fillStyle = linear(context, 0, top, 0, floor, ['#b98a4a', '#f6dfa4']);
    context.fillRect(left, top, width, height);
    context.fillStyle = withAlpha(mood.ink, 0.4);
    for (let x = left; x < width / 2; x += 2.5) context.fillRect(x, top, 0.4, height * 0.7);
  }
  context.fillStyle = lighten(palette.lacquer, 0.08);
  for (let bay = 0; bay <= bays; bay++) context.fillRect(left + (width * bay) / bays - 1.4, top, 2.8, height);
  context.fillRect(left, top, width, height * 0.16);
  context.fillRect(left - 3, floor - height * 0.26, width + 6, 1.3);
  for (let x = left - 3; x <= width / 2 + 3; x += 4) context.fillRect(x, floor - height * 0.26, 0.8, height * 0.26);
}

function terrace({ context, mood }: Brush, width: number): void {
  context.fillStyle = mix(mood.haze, '#9a9484', 0.5);
  context.strokeStyle = withAlpha(mood.ink, 0.7);
  context.lineWidth = 0.7;
  for (const [inset, top] of [
    [0, -4],
    [4, -8],
  ] as const) {
    context.fillRect(inset - width / 2, top, width - inset * 2, 4);
    context.strokeRect(inset - width / 2, top, width - inset * 2, 4);
  }
}

/** An open pavilion. Like the other buildings it stands on (x, y) and is `width` wide across its eaves. */
export function pavilion(brush: Brush, x: number, y: number, width: number): void {
  placed(brush.context, x, y, width / 100, () => {
    terrace(brush, 78);
    storey(brush, -8, 54, 42, 3, true);
    roof(brush, { x: 0, y: -46, width: 100, height: 40, ridge: 0 });
  });
}

/** A hall under two roofs. */
export function hall(brush: Brush, x: number, y: number, width: number): void {
  placed(brush.context, x, y, width / 100, () => {
    terrace(brush, 92);
    storey(brush, -8, 70, 23, 5);
    roof(brush, { x: 0, y: -29, width: 100, height: 13, ridge: 0.55 });
    storey(brush, -42, 48, 13, 3);
    roof(brush, { x: 0, y: -53, width: 78, height: 20 });
  });
}

export function pagoda(brush: Brush, x: number, y: number, width: number, floors = 5): void {
  placed(brush.context, x, y, width / 100, () => {
    terrace(brush, 84);
    for (let floor = 0; floor < floors; floor++) {
      const level = -8 - floor * 40;
      const size = 1 - (floor / floors) * 0.45;
      const last = floor === floors - 1;
      storey(brush, level, 54 * size, 29, 3);
      roof(brush, { x: 0, y: level - 26, width: 100 * size, height: last ? 30 : 15, ridge: last ? 0 : 0.5 });
    }
  });
}

/** A fishing boat under a ribbed sail. */
export function boat(brush: Brush, x: number, y: number, width: number): void {
  const { context, mood } = brush;
  placed(context, x, y, width / 100, () => {
    stroke(
      brush,
      sample(8, (share) => [share * 130 - 65, 6]),
      3,
      withAlpha(mood.peak, 0.3),
    );
    context.strokeStyle = mood.ink;
    context.lineWidth = 1.3;
    isolated(context, () => {
      context.beginPath();
      context.moveTo(-18, -16);
      context.lineTo(-12, -72);
      context.lineTo(16, -88);
      context.quadraticCurveTo(38, -50, 30, -18);
      context.closePath();
      context.fillStyle = mix(mood.haze, mood.sun, 0.25);
      context.fill();
      context.stroke();
      context.clip();
      for (let rib = 0; rib < 5; rib++) {
        trace(context, [
          [-20, -26 - rib * 10],
          [40, -30 - rib * 14],
        ]);
        context.stroke();
      }
    });
    trace(context, [
      [0, 0],
      [0, -92],
    ]);
    context.stroke();
    context.beginPath();
    context.moveTo(-50, -16);
    context.quadraticCurveTo(0, 0, 50, -20);
    context.bezierCurveTo(36, 10, -36, 10, -50, -16);
    context.fillStyle = mix('#8a5634', mood.ink, 0.35);
    context.fill();
    context.stroke();
  });
}
