import type { Rect } from '../geometry';
import type { Brush, Patch } from './Brush';
import { createCanvas, Pixels, RIM } from './Pixels';

const MAX_SIDE = 4096;
const IDLE_FRAMES = 60;
const EASEL = { width: 1280, height: 256 };

const rasters = new Map<string, Raster>();
let frame = 0;
let easel: CanvasRenderingContext2D | undefined;

/**
 * The canvas to draw on. All but the largest drawings share one, since making a canvas costs more than drawing a text
 * on it.
 */
function easelFor(width: number, height: number): CanvasRenderingContext2D {
  if (width > EASEL.width || height > EASEL.height) return createCanvas(width, height, true);
  easel ??= createCanvas(EASEL.width, EASEL.height, true);
  return easel;
}

/**
 * Text or shapes, drawn on a canvas at the screen's resolution. Equal drawings share one raster, and unused rasters are
 * freed.
 */
export class Raster {
  private readonly patch: Patch;
  private lastUse = frame;

  private constructor(
    area: Rect,
    private readonly resolution: number,
    draw: (context: CanvasRenderingContext2D) => void,
  ) {
    const density = Math.min(resolution, (MAX_SIDE - 4) / Math.max(area.width, area.height));
    const left = Math.floor(area.x * density);
    const top = Math.floor(area.y * density);
    const width = Math.ceil(area.width * density) + 1;
    const height = Math.ceil(area.height * density) + 1;
    const fullWidth = width + 2 * RIM;
    const fullHeight = height + 2 * RIM;
    const drawing = {
      width: fullWidth,
      height: fullHeight,
      draw() {
        const context = easelFor(fullWidth, fullHeight);
        context.clearRect(0, 0, fullWidth, fullHeight);
        context.save();
        context.setTransform(density, 0, 0, density, RIM - left, RIM - top);
        try {
          draw(context);
        } finally {
          context.restore();
        }
        return context;
      },
    };
    this.patch = {
      pixels: new Pixels(drawing),
      from: [RIM, RIM, width, height],
      to: [left / density, top / density, width / density, height / density],
    };
  }

  /**
   * The raster for `key`, which must be different for every different drawing. `draw` must give the same result each
   * time it is called.
   */
  static of(key: string, area: Rect, resolution: number, draw: (context: CanvasRenderingContext2D) => void): Raster {
    const fullKey = `${resolution} ${key}`;
    const raster = rasters.get(fullKey) ?? new Raster(area, resolution, draw);
    rasters.set(fullKey, raster);
    return raster;
  }

  /** Called once per frame. Now and then it frees the rasters that have not been on the screen lately. */
  static sweep(picture: { allImages(): ReadonlySet<Pixels | undefined> }): void {
    if (++frame % (IDLE_FRAMES / 4) !== 0) return;
    const shown = picture.allImages();
    for (const [key, raster] of rasters) {
      if (shown.has(raster.patch.pixels)) raster.lastUse = frame;
      if (frame - raster.lastUse <= IDLE_FRAMES) continue;
      raster.patch.pixels?.destroy();
      rasters.delete(key);
    }
  }

  suits(brush: Brush): boolean {
    return this.resolution === brush.resolution && this.patch.pixels?.source !== undefined;
  }

  paint(brush: Brush): void {
    this.lastUse = frame;
    brush.patch(this.patch, 0xffffff, 1, true);
  }
}
