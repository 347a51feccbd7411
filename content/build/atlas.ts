import { type Canvas, createCanvas } from '@napi-rs/canvas';
import { MaxRectsPacker } from 'maxrects-packer/dist/maxrects-packer.mjs';
import type { AtlasFrame, Box } from '#engine/formats';
import type { Rect } from '#engine/geometry';
import type { Picture } from './assets';

const MAX_SIDE = 4096;

/**
 * How often the edge pixels of a picture are repeated around it. One pixel would not be enough: in the smaller copies
 * that the graphics card makes of the atlas, each pixel is the average of several.
 */
const RIM = 4;

/** The visible part of a picture, plus one transparent pixel on each side so that its edge stays soft. */
export function inkedBox(canvas: Canvas): Box {
  const { width, height } = canvas;
  const { data } = canvas.getContext('2d').getImageData(0, 0, width, height);
  let left = width;
  let top = height;
  let right = -1;
  let bottom = -1;
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      if (data[(y * width + x) * 4 + 3] === 0) continue;
      if (x < left) left = x;
      if (x > right) right = x;
      if (y < top) top = y;
      bottom = y;
    }
  }
  if (right < 0) return [0, 0, 1, 1];
  left = Math.max(0, left - 1);
  top = Math.max(0, top - 1);
  return [left, top, Math.min(width, right + 2) - left, Math.min(height, bottom + 2) - top];
}

function isOpaque(canvas: Canvas): boolean {
  const { data } = canvas.getContext('2d').getImageData(0, 0, canvas.width, canvas.height);
  return data.every((value, index) => index % 4 < 3 || value === 255);
}

function arrange(rectangles: Rect[]) {
  const area = rectangles.reduce((sum, { width, height }) => sum + width * height, 0);
  const longest = Math.max(1, ...rectangles.flatMap(({ width, height }) => [width, height]));
  for (let side = Math.max(longest, Math.ceil(Math.sqrt(area))); ; side = Math.ceil(side * 1.08)) {
    const limit = Math.min(side, MAX_SIDE);
    const packer = new MaxRectsPacker<Rect>(limit, limit, 0, { smart: true, pot: false });
    packer.addArray(rectangles);
    if (packer.bins.length <= 1 && longest <= limit) return packer.bins[0] ?? { width: 1, height: 1 };
    if (limit === MAX_SIDE) throw new Error(`The pictures do not fit one atlas of ${MAX_SIDE} pixels`);
  }
}

/** A section of a picture along one axis, and the section of the atlas that it fills. */
type Section = [from: number, fromSize: number, to: number, toSize: number];

function withRim(from: number, size: number, to: number): Section[] {
  return [
    [from, 1, to - RIM, RIM],
    [from, size, to, size],
    [from + size - 1, 1, to + size, RIM],
  ];
}

/**
 * Packs pictures into one image. Around each picture, its edge pixels are repeated, so that its neighbours don't bleed
 * into it when it is scaled.
 */
export function packAtlas(pictures: Record<string, Picture>): { image: Canvas; frames: Record<string, AtlasFrame> } {
  const pieces = Object.entries(pictures).map(([name, picture]) => {
    const { canvas, grid } = 'grid' in picture ? picture : { canvas: picture, grid: undefined };
    const inked: Box = grid ? [0, 0, canvas.width, canvas.height] : inkedBox(canvas);
    return { name, canvas, grid, inked, place: { x: 0, y: 0, width: inked[2] + 2 * RIM, height: inked[3] + 2 * RIM } };
  });
  const size = arrange(pieces.map(({ place }) => place));
  const image = createCanvas(size.width, size.height);
  const context = image.getContext('2d');
  context.imageSmoothingEnabled = false;

  const frames: Record<string, AtlasFrame> = {};
  for (const { name, canvas, grid, inked, place } of pieces) {
    const [left, top, width, height] = inked;
    const x = place.x + RIM;
    const y = place.y + RIM;
    for (const [fromX, fromWidth, toX, toWidth] of withRim(left, width, x)) {
      for (const [fromY, fromHeight, toY, toHeight] of withRim(top, height, y)) {
        context.drawImage(canvas, fromX, fromY, fromWidth, fromHeight, toX, toY, toWidth, toHeight);
      }
    }
    const trimmed = width < canvas.width || height < canvas.height;
    frames[name] = {
      box: [x, y, width, height],
      grid,
      trim: trimmed ? [left, top, canvas.width, canvas.height] : undefined,
      isOpaque: isOpaque(canvas) || undefined,
    };
  }
  return { image, frames };
}
