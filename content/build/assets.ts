import type { Canvas } from '@napi-rs/canvas';
import type { Box, Movie, SkeletonFile } from '#engine/formats';
import type { Filling } from './tables';

/**
 * The groups of files that load together. The login screen waits for "preload", and the city for "base", "num" and
 * "config". "later" loads once the city is visible.
 */
export type Group = 'preload' | 'base' | 'num' | 'config' | 'later';

export interface FileOptions {
  /** Lists the file in the resource configuration, and loads it together with the other files of this group. */
  group?: Group;
  /** Writes a PNG with a palette of 256 colours: much smaller, but soft gradients may show bands. */
  indexed?: boolean;
}

export interface SheetOptions extends FileOptions {
  /** How many pixels of the pictures make one stage unit; 1 when absent. */
  density?: number;
}

/** A picture, or a nine-slice picture whose `grid` is the part that stretches, in stage units. */
export type Picture = Canvas | { canvas: Canvas; grid: Box };

/** Where a job writes its files. Paths are relative to `resource/`. */
export interface Output {
  file(path: string, data: Uint8Array | string, options?: FileOptions): void;
  json(path: string, value: unknown, options?: FileOptions): void;
  /** Writes a PNG, JPEG, WebP or AVIF, depending on the path's extension. */
  image(path: string, canvas: Canvas, options?: FileOptions): void;
  /**
   * Writes `path`.json and an AVIF or a WebP. The resource configuration lists the sheet, with the pictures' names as
   * sub-keys.
   */
  sheet(path: string, pictures: Record<string, Picture>, options?: SheetOptions): void;
  /**
   * Writes `path`.fnt and an AVIF or a WebP. The resource configuration lists the font, whose glyphs are keyed by character.
   */
  font(path: string, glyphs: Record<string, Canvas>, options?: SheetOptions): void;
  /** Writes `path`.json and `path`.png. */
  clip(path: string, pictures: Record<string, Canvas>, movies: Record<string, Movie>, options?: SheetOptions): void;
  /** Writes `path`_ske.json, `path`_tex.json and `path`_tex.png. */
  skeleton(path: string, pictures: Record<string, Canvas>, skeleton: SkeletonFile, options?: SheetOptions): void;
}

export interface Job {
  name: string;
  input: unknown;
  /** Table rows that belong to the job's files. */
  rows?: Filling[];
  make(out: Output): void | Promise<void>;
}

/**
 * One task of the content build. The default export of a `*.assets.ts` module is a list of jobs.
 * A job runs again only when its `input` (plain data) or the code that its module imports has changed. Files named
 * `*.data.ts` and files in `src/` do not count as code, so a new row redraws one picture instead of all. Pass data from
 * those files as `input`. The only exceptions are constants in capitals, such as a picture's size, which are checked
 * anyway.
 */
export function job<Input>(name: string, input: Input, make: (out: Output, input: Input) => void | Promise<void>): Job {
  return { name, input, make: (out) => make(out, input) };
}
