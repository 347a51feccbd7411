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
    const sheet = this.atlas(`${path}.avif`, pictures, options);
    const subkeys = Object.keys(pictures);
    this.write({ path: `${path}.json`, type: 'sheet', group: options.group, subkeys }, JSON.stringify(sheet));
  }

  font(path: string, glyphs: Record<string, Canvas>, options: SheetOptions = {}): void {
    const font = this.atlas(`${path}.avif`, glyphs, options);
    this.write({ path: `${path}.fnt`, type: 'font', group: options.group }, JSON.stringify(font));
  }

  clip(
    path: string,
    pictures: Record<string, Canvas>,
    movies: Record<string, Movie>,
    options: SheetOptions = {},
  ): void {
    this.json(`${path}.json`, { ...this.atlas(`${path}.png`, pictures, options), movies });
  }

  skeleton(path: string, pictures: Record<string, Canvas>, skeleton: SkeletonFile, options: SheetOptions = {}): void {
    this.json(`${path}_ske.json`, skeleton);
    this.json(`${path}_tex.json`, this.atlas(`${path}_tex.png`, pictures, options));
  }

  private atlas(
    imagePath: string,
    pictures: Record<string, Picture>,
    { density = 1, indexed }: SheetOptions,
  ): SheetFile {
    const { image, frames } = packAtlas(pictures);
    this.image(imagePath, image, { indexed });
    return { file: basename(imagePath), density, frames };
  }

  private write(file: BuiltFile, data: Uint8Array | string): void {
    writeChanged(join(this.folder, file.path), data);
    this.files.push(file);
  }
}
