import { deflateSync } from 'node:zlib';
import type { Canvas } from '@napi-rs/canvas';

const PALETTE_SIZE = 256;

/**
 * A group of pixels that have almost the same colour. The colour is multiplied by alpha, so that faint pixels matter
 * little.
 */
interface Shade {
  color: [red: number, green: number, blue: number, alpha: number];
  pixels: number;
  paletteIndex: number;
}

const CHANNELS = [0, 1, 2, 3] as const;

/** A group of shades that will share a palette entry, and the channel in which they differ most. */
function clusterOf(shades: Shade[]) {
  const spreads = CHANNELS.map((channel) => {
    let weight = 0;
    let sum = 0;
    let squares = 0;
    for (const { color, pixels } of shades) {
      weight += pixels;
      sum += color[channel] * pixels;
      squares += color[channel] ** 2 * pixels;
    }
    return { channel, mean: sum / weight, error: squares - (sum * sum) / weight };
  });
  const widest = spreads.reduce((worst, spread) => (spread.error > worst.error ? spread : worst));
  return { shades, means: spreads.map(({ mean }) => mean), ...widest };
}

/** Splits the shades into `count` clusters, always splitting the one with the largest error. */
function cluster(shades: Shade[], count: number) {
  const clusters = shades.length > 0 ? [clusterOf(shades)] : [];
  while (clusters.length > 0 && clusters.length < count) {
    const worst = clusters.reduce((found, each) => (each.error > found.error ? each : found));
    if (worst.error < 1) break;
    const isLow = ({ color }: Shade) => color[worst.channel] <= worst.mean;
    const halves = [worst.shades.filter(isLow), worst.shades.filter((shade) => !isLow(shade))];
    clusters.splice(clusters.indexOf(worst), 1, ...halves.map(clusterOf));
  }
  return clusters;
}

const crcTable = Int32Array.from({ length: 256 }, (_, byte) => {
  let crc = byte;
  for (let bit = 0; bit < 8; bit++) crc = crc & 1 ? 0xedb88320 ^ (crc >>> 1) : crc >>> 1;
  return crc;
});

function chunk(type: string, data: Uint8Array): Buffer {
  const bytes = Buffer.alloc(data.length + 12);
  bytes.writeUInt32BE(data.length);
  bytes.write(type, 4);
  bytes.set(data, 8);
  let crc = -1;
  for (const byte of bytes.subarray(4, -4)) crc = (crcTable[(crc ^ byte) & 0xff] ?? 0) ^ (crc >>> 8);
  bytes.writeInt32BE(~crc, bytes.length - 4);
  return bytes;
}

/**
 * Encodes a PNG with at most 256 colours. It is about a third of the size of a full one, and flat, outlined art looks
 * just as good.
 */
export function encodeIndexedPng(canvas: Canvas): Uint8Array {
  const { width, height } = canvas;
  const { data } = canvas.getContext('2d').getImageData(0, 0, width, height);
  const rgba = new DataView(data.buffer, data.byteOffset);
  const shades = new Map<number, Shade>();
  const shadeAt: (Shade | undefined)[] = new Array(width * height);
  for (let pixel = 0; pixel < shadeAt.length; pixel++) {
    const value = rgba.getUint32(pixel * 4);
    const alpha = value & 0xff;
    if (alpha === 0) continue;
    const key = (value & 0xfcfcfcfc) >>> 2;
    let shade = shades.get(key);
    if (!shade) {
      const share = (shift: number) => (((value >>> shift) & 0xff) * alpha) / 255;
      shade = { color: [share(24), share(16), share(8), alpha], pixels: 0, paletteIndex: 0 };
      shades.set(key, shade);
    }
    shade.pixels++;
    shadeAt[pixel] = shade;
  }

  // Entry 0 of the palette stays fully transparent.
  const colors = new Uint8ClampedArray(PALETTE_SIZE * 3);
  const alphas = new Uint8ClampedArray(PALETTE_SIZE);
  for (const [index, { shades: members, means }] of cluster([...shades.values()], PALETTE_SIZE - 1).entries()) {
    const alpha = means[3] ?? 255;
    colors.set(
      means.slice(0, 3).map((mean) => (mean * 255) / alpha),
      (index + 1) * 3,
    );
    alphas[index + 1] = alpha;
    for (const shade of members) shade.paletteIndex = index + 1;
  }

  // Each row starts with a 0, which means "not filtered".
  const rows = new Uint8Array((width + 1) * height);
  shadeAt.forEach((shade, pixel) => {
    rows[pixel + Math.floor(pixel / width) + 1] = shade?.paletteIndex ?? 0;
  });
  const header = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 3, 0, 0, 0]);
  header.writeUInt32BE(width);
  header.writeUInt32BE(height, 4);
  return Buffer.concat([
    Buffer.from('89504e470d0a1a0a', 'hex'),
    chunk('IHDR', header),
    chunk('PLTE', Uint8Array.from(colors)),
    chunk('tRNS', Uint8Array.from(alphas)),
    chunk('IDAT', deflateSync(rows)),
    chunk('IEND', new Uint8Array()),
  ]);
}
