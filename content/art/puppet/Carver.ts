import { Path2D } from '@napi-rs/canvas';
import { type Context, isolated, radial } from '../canvas';
import { darken, lighten, mix, withAlpha } from '../palette';
import { CLOUD, circle, petals, tiles } from './patterns';
import { dyes, type Pattern } from './recipe';

export const INK = '#21130e';
/** The lamplight that shines through a hole in the leather. */
export const LAMP = '#fff1c6';

type Point = [x: number, y: number];

interface PanelOptions {
  pattern?: Pattern;
  /** The colour of a punched band along the edge. */
  border?: string;
  /** Paints inside the panel, below its band and outline. */
  inside?: () => void;
}

const isPale = (color: string) => Number.parseInt(color.slice(3, 5), 16) > 195;

/** The puppet maker's tools: dyes, cuts and punches leather. Shapes are SVG path texts. */
export class Carver {
  constructor(private readonly context: Context) {}

  /** A piece of dyed hide: bright where it is thin, dark towards its cut edge. */
  panel(shape: string, color: string, { pattern, border, inside }: PanelOptions = {}): void {
    const { context } = this;
    const path = new Path2D(shape);
    const [left, top, right, bottom] = path.computeTightBounds();
    const reach = Math.hypot(right - left, bottom - top) / 2;
    const glow = [
      color === dyes.black ? lighten(color, 0.06) : mix(lighten(color, 0.12), '#ffd060', 0.1),
      color,
      darken(color, 0.24),
    ];
    context.fillStyle = radial(context, (left + right) / 2, top * 0.58 + bottom * 0.42, reach, glow);
    context.fill(path);
    if (pattern || border || inside) {
      this.within(shape, () => {
        this.mottle(left, top, right - left, bottom - top);
        if (pattern) this.cutPattern(pattern, color, [left, top, right, bottom]);
        inside?.();
        if (border) this.rim(shape, border);
      });
    }
    this.line(shape, INK, 2.2);
  }

  /** A strip with dark edges and a row of punched holes. */
  band(shape: string, color: string, width = 8): void {
    this.cord(shape, color, width);
    isolated(this.context, () => {
      this.context.setLineDash([0.1, 5.5]);
      this.line(shape, isPale(color) ? darken(color, 0.5) : LAMP, 2.2);
    });
  }

  /** A plain strip with dark edges. */
  cord(shape: string, color: string, width = 4): void {
    this.line(shape, INK, width + 3);
    this.line(shape, color, width);
  }

  line(shape: string, color: string = INK, width = 1.5): void {
    this.context.strokeStyle = color;
    this.context.lineWidth = width;
    this.context.stroke(new Path2D(shape));
  }

  /** A line of alternating colours, as on a wound shaft. */
  striped(shape: string, color: string, stripe: string, width: number, dashes: number[]): void {
    this.cord(shape, color, width);
    isolated(this.context, () => {
      this.context.lineCap = 'butt';
      this.context.setLineDash(dashes);
      this.line(shape, stripe, width);
    });
  }

  fill(shape: string, color: string): void {
    this.context.fillStyle = color;
    this.context.fill(new Path2D(shape));
  }

  /** A soft round stain, such as rouge or the light round a lantern. */
  blush(x: number, y: number, radius: number, color: string, strength = 0.7): void {
    const colors = [strength, strength * 0.55, 0].map((alpha) => withAlpha(color, alpha));
    this.context.fillStyle = radial(this.context, x, y, radius, colors);
    this.context.fill(new Path2D(circle(x, y, radius)));
  }

  bead(x: number, y: number, radius: number, color: string): void {
    this.fill(circle(x, y, radius), color);
    this.line(circle(x, y, radius), INK, 1.4);
    this.fill(circle(x - radius * 0.25, y - radius * 0.3, radius * 0.3), withAlpha(LAMP, 0.85));
  }

  /** The knot that holds a joint. */
  rivet(x: number, y: number): void {
    this.bead(x, y, 4.2, dyes.gold);
    this.line(`M${x - 2} ${y - 2}l4 4m0 -4l-4 4`, INK, 1.1);
  }

  pompom(x: number, y: number, radius: number, color: string): void {
    this.panel(circle(x, y, radius), color);
    this.at({ x, y }, () => this.fill(petals(8, radius * 0.2, radius * 0.75, 0.3), withAlpha(LAMP, 0.75)));
  }

  flower(x: number, y: number, radius: number, color: string, heart: string = dyes.gold): void {
    this.at({ x, y }, () => {
      this.fill(petals(6, 0, radius * 1.2, 0.75), color);
      this.line(petals(6, 0, radius * 1.2, 0.75), INK, 1.3);
      this.fill(petals(6, radius * 0.3, radius * 0.72, 0.25), LAMP);
      this.bead(0, 0, radius * 0.28, heart);
    });
  }

  /** A round plate with an openwork rim. */
  medallion(x: number, y: number, radius: number, rim: string, centre: string): void {
    this.panel(circle(x, y, radius), rim);
    this.at({ x, y }, () => this.fill(petals(14, radius * 0.6, radius * 0.74, 0.32), darken(rim, 0.55)));
    this.bead(x, y, radius * 0.58, centre);
  }

  cloud(x: number, y: number, scale: number, color: string = LAMP): void {
    this.at({ x, y, scale }, () => this.line(CLOUD, color, 1.6 / scale));
  }

  /** A tassel that hangs from (x, y). */
  tassel(x: number, y: number, length: number, color: string, rotation = 0): void {
    this.at({ x, y, rotation, scale: length / 30 }, () => {
      this.panel('M0 0C-7 6 -7 18 -9 30L-4 27L0 32L4 27L9 30C7 18 7 6 0 0Z', color);
      this.line('M-2 9L-4 23M2 9L4 23', LAMP, 1);
      this.bead(0, 2, 3.4, dyes.gold);
    });
  }

  /** A pheasant's barred tail feather along a cubic curve, thinning to its tip. */
  feather(curve: [...Point, ...Point, ...Point, ...Point], tint: string): void {
    const steps = 40;
    const point = (step: number) => {
      const t = step / steps;
      const u = 1 - step / steps;
      const weights = [u ** 3, 3 * u * u * t, 3 * u * t * t, t ** 3];
      return [0, 1].map((axis) => weights.reduce((sum, weight, n) => sum + weight * (curve[n * 2 + axis] ?? 0), 0));
    };
    const bars = [mix(dyes.hide, tint, 0.35), LAMP, darken(dyes.brown, 0.3)];
    for (const isOutline of [true, false]) {
      for (let step = 0; step < steps; step++) {
        const width = 0.8 + 7.5 * Math.sin(Math.PI * (0.2 + (0.8 * step) / steps));
        const color = isOutline ? INK : (bars[step % 3] ?? INK);
        this.line(`M${point(step)}L${point(step + 1)}`, color, isOutline ? width + 2.4 : width);
      }
    }
  }

  /** A mass of hair, combed by fine slits that run from `from` to `to` in `count` steps. */
  hair(shape: string, color: string, from: number[], to: number[], count: number): void {
    const strand = (share: number) => {
      const [x, y, ...curve] = from.map((value, index) => value + ((to[index] ?? value) - value) * share);
      return `M${x} ${y}Q${curve.join(' ')}`;
    };
    const strands = Array.from({ length: count }, (_, n) => strand(n / (count - 1))).join('');
    const slit = isPale(color) ? withAlpha(INK, 0.45) : withAlpha(LAMP, 0.26);
    this.panel(shape, color);
    this.within(shape, () => this.line(strands, slit, 0.9));
  }

  within(shape: string, paint: () => void): void {
    isolated(this.context, () => {
      this.context.clip(new Path2D(shape));
      paint();
    });
  }

  /** Runs `paint` in a place that is moved, turned (in degrees) and scaled. `wide` only stretches sideways. */
  at(place: { x?: number; y?: number; rotation?: number; scale?: number; wide?: number }, paint: () => void): void {
    const { x = 0, y = 0, rotation = 0, scale = 1, wide = 1 } = place;
    isolated(this.context, () => {
      this.context.translate(x, y);
      this.context.rotate((rotation * Math.PI) / 180);
      this.context.scale(scale * wide, scale);
      paint();
    });
  }

  /** Paints the right half of something, and its mirror image. */
  mirrored(paint: () => void): void {
    paint();
    this.at({ wide: -1 }, paint);
  }

  /** Uneven thickness of the hide, which lets more of the lamp through in places. */
  private mottle(left: number, top: number, width: number, height: number): void {
    const radius = Math.min(width, height) * 0.45;
    this.blush(left + width * 0.62, top + height * 0.3, radius, '#ffcf6a', 0.22);
    this.blush(left + width * 0.35, top + height * 0.72, radius, '#ffb347', 0.16);
  }

  /** The inner half of a band along a panel's edge, notched like a comb. */
  private rim(shape: string, color: string): void {
    this.cord(shape, color, 14);
    isolated(this.context, () => {
      this.context.lineCap = 'butt';
      this.context.setLineDash([2.2, 3.4]);
      this.line(shape, isPale(color) ? darken(color, 0.45) : withAlpha(LAMP, 0.9), 10.4);
    });
    this.line(shape, color, 5.6);
  }

  private cutPattern(pattern: Pattern, color: string, [left, top, right, bottom]: [number, number, number, number]) {
    const { width, height, holes, slits, scores } = tiles[pattern];
    const repeated = (shape: string) => {
      const tile = new Path2D(shape);
      const all = new Path2D();
      for (let row = Math.floor(top / height); row * height < bottom + height; row++) {
        for (let column = Math.floor(left / width); column * width < right + width; column++) {
          all.addPath(tile, { a: 1, b: 0, c: 0, d: 1, e: (column - (row & 1) / 2) * width, f: row * height });
        }
      }
      return all;
    };
    const { context } = this;
    const light = isPale(color) ? mix(color, '#6b3d1c', 0.5) : mix(color, LAMP, 0.85);
    context.lineWidth = 1.1;
    context.strokeStyle = withAlpha(INK, 0.6);
    if (scores) context.stroke(repeated(scores));
    context.lineWidth = 1.4;
    context.strokeStyle = light;
    context.fillStyle = light;
    if (slits) context.stroke(repeated(slits));
    if (holes) context.fill(repeated(holes));
  }
}
