import type { Canvas } from '@napi-rs/canvas';
import type { Box, Movie, SkeletonFile } from '#engine/formats';
import type { Filling } from './tables';

/** The login screen waits for "preload", the city for the next three. "later" follows when the city shows. */
export type Group = 'preload' | 'base' | 'num' | 'config' | 'later';

export interface FileOptions {
  /** Lists the file in the resource configuration and loads it with that group. */
  group?: Group;
  /** Writes a PNG with a palette of 256 colours: much smaller, but soft gradients may show bands. */
  indexed?: boolean;
}

export interface SheetOptions extends FileOptions {
  /** Pixels for each stage unit that the pictures were drawn with; 1 when absent. */
  density?: number;
}

/** A picture, or a nine-slice picture with its stretching centre in stage units. */
export type Picture = Canvas | { canvas: Canvas; grid: Box };

/** Where a job puts its files. Paths are below `resource/`. */
export interface Output {
  file(path: string, data: Uint8Array | string, options?: FileOptions): void;
  json(path: string, value: unknown, options?: FileOptions): void;
  /** A PNG, a JPEG, a WebP or an AVIF, by the extension of the path. */
  image(path: string, canvas: Canvas, options?: FileOptions): void;
  /** `path`.json and `path`.avif, listed in the resource configuration with the pictures' names as sub-keys. */
  sheet(path: string, pictures: Record<string, Picture>, options?: SheetOptions): void;
  /** `path`.fnt and `path`.avif, listed in the resource configuration; the glyphs are keyed by character. */
  font(path: string, glyphs: Record<string, Canvas>, options?: SheetOptions): void;
  /** `path`.json and `path`.png. */
  clip(path: string, pictures: Record<string, Canvas>, movies: Record<string, Movie>, options?: SheetOptions): void;
  /** `path`_ske.json, `path`_tex.json and `path`_tex.png. */
  skeleton(path: string, pictures: Record<string, Canvas>, skeleton: SkeletonFile, options?: SheetOptions): void;
}

export interface Job {
  name: string;
  input: unknown;
  /** Table rows that come with what it makes. */
  rows?: Filling[];
  make(out: Output): void | Promise<void>;
}

/**
 * One unit of the content build; a `*.assets.ts` module's default export is a list of them. A job runs again only when
 * its `input` (plain data) or the code that its module imports has changed. Files named `*.data.ts` and files under
 * `src/` do not count as code, so that a new row redraws one picture and not all: pass what comes from them as `input`.
 * Only constants in capitals, such as a picture's size, are looked at without that.
 */
export function job<Input>(name: string, input: Input, make: (out: Output, input: Input) => void | Promise<void>): Job {
  return { name, input, make: (out) => make(out, input) };
}
