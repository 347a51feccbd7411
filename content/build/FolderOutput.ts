import { basename, extname, join } from 'node:path';
import type { Canvas } from '@napi-rs/canvas';
import type { Movie, ResourceType, SheetFile, SkeletonFile } from '#engine/formats';
import type { FileOptions, Group, Output, Picture, SheetOptions } from './assets';
import { packAtlas } from './atlas';
import { encodeIndexedPng } from './indexedPng';
import { writeChanged } from './writeChanged';

/** One file that the build has made. If it has a `type`, the resource configuration lists it. */
export interface BuiltFile {
  path: string;
  type?: ResourceType;
  group?: Group;
  subkeys?: string[];
}

const types: Record<string, ResourceType> = {
  '.json': 'json',
  '.png': 'image',
  '.jpg': 'image',
  '.webp': 'image',
  '.avif': 'image',
  '.m4a': 'sound',
  '.txt': 'text',
};

/**
 * The encoder's output depends on the number of threads, so the number is fixed. A lower speed hardly makes the files
 * smaller, and takes far longer.
 */
const AVIF = { quality: 55, alphaQuality: 65, speed: 7, threads: 1 };

function encode(canvas: Canvas, extension: string): Uint8Array {
  switch (extension) {
    case '.jpg':
      return canvas.encodeSync('jpeg', 82);
    case '.webp':
      return canvas.encodeSync('webp', 78);
    case '.avif':
      return canvas.encodeSync('avif', AVIF);
    default:
      return canvas.encodeSync('png');
  }
}

/**
 * The largest share of evenly translucent areas with which a sheet is still written as AVIF. Sheets with more of them
 * become WebP, which is larger. Debian 12's Chromium misreads such areas in an AVIF, because of its libdav1d 1.0.0: the
 * faintest shades vanish, and dark glass becomes opaque.
 */
const MAX_GLASS = 0.05;

/** The share of a picture's visible pixels that lie in evenly translucent areas, such as dark glass. */
function glassShare(canvas: Canvas): number {
  const { data } = canvas.getContext('2d').getImageData(0, 0, canvas.width, canvas.height);
  let visible = 0;
  let glass = 0;
  for (let index = 3; index < data.length; index += 4) {
    const alpha = data[index];
    if (alpha === 0) continue;
    visible++;
    if (alpha !== 255 && alpha === data[index - 4]) glass++;
  }
  return glass / visible;
}

/** Writes the output of a job into a folder, and lists the files. */
export class FolderOutput implements Output {
  readonly files: BuiltFile[] = [];

  constructor(private readonly folder: string) {}

  file(path: string, data: Uint8Array | string, { group }: FileOptions = {}): void {
    this.write({ path, group, type: group && (types[extname(path)] ?? 'bytes') }, data);
  }

  json(path: string, value: unknown, options?: FileOptions): void {
    this.file(path, JSON.stringify(value), options);
  }

  image(path: string, canvas: Canvas, options?: FileOptions): void {
    const isIndexed = options?.indexed && extname(path) === '.png';
    this.file(path, isIndexed ? encodeIndexedPng(canvas) : encode(canvas, extname(path)), options);
  }

  sheet(path: string, pictures: Record<string, Picture>, options: SheetOptions = {}): void {
    const sheet = this.atlas(path, pictures, options);
    const subkeys = Object.keys(pictures);
    this.write({ path: `${path}.json`, type: 'sheet', group: options.group, subkeys }, JSON.stringify(sheet));
  }

  font(path: string, glyphs: Record<string, Canvas>, options: SheetOptions = {}): void {
    const font = this.atlas(path, glyphs, options);
    this.write({ path: `${path}.fnt`, type: 'font', group: options.group }, JSON.stringify(font));
  }

  clip(
    path: string,
    pictures: Record<string, Canvas>,
    movies: Record<string, Movie>,
    options: SheetOptions = {},
  ): void {
    this.json(`${path}.json`, { ...this.atlas(path, pictures, options, '.png'), movies });
  }

  skeleton(path: string, pictures: Record<string, Canvas>, skeleton: SkeletonFile, options: SheetOptions = {}): void {
    this.json(`${path}_ske.json`, skeleton);
    this.json(`${path}_tex.json`, this.atlas(`${path}_tex`, pictures, options, '.png'));
  }

  private atlas(
    path: string,
    pictures: Record<string, Picture>,
    { density = 1, indexed }: SheetOptions,
    extension?: '.png',
  ): SheetFile {
    const { image, frames } = packAtlas(pictures);
    const imagePath = path + (extension ?? (glassShare(image) > MAX_GLASS ? '.webp' : '.avif'));
    this.image(imagePath, image, { indexed });
    return { file: basename(imagePath), density, frames };
  }

  private write(file: BuiltFile, data: Uint8Array | string): void {
    writeChanged(join(this.folder, file.path), data);
    this.files.push(file);
  }
}
