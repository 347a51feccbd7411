/*
 * Looks up a movie by name and gives each clip of it the same sheet and the same list of patches,
 * so a patch made for one clip serves the others.
 */
import type { Patch } from '../display/Brush';
import type { Texture } from '../display/Texture';
import type { ClipFile, Movie } from '../formats';
import { SpriteSheet } from '../load/SpriteSheet';
import { Clip } from './Clip';

/** Makes the clips of one clip file; they all share its pictures. */
export class ClipFactory {
  private readonly sheet: SpriteSheet;
  private readonly patches = new Map<Movie, (Patch | undefined)[]>();

  constructor(
    private readonly file: ClipFile,
    image: Texture,
  ) {
    this.sheet = new SpriteSheet(file, image);
  }

  create(movieName: string): Clip | undefined {
    const movie = this.file.movies[movieName];
    if (!movie) return undefined;
    const patches = this.patches.get(movie) ?? [];
    // Stored while still empty, because clips fill this same array as they paint.
    this.patches.set(movie, patches);
    return new Clip(movie, this.sheet, patches);
  }
}
