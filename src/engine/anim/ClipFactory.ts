import type { Texture } from '../display/Texture';
import type { ClipFile } from '../formats';
import { SpriteSheet } from '../load/SpriteSheet';
import { Clip } from './Clip';

/** Makes the clips of one clip file; they all share its pictures. */
export class ClipFactory {
  private readonly sheet: SpriteSheet;

  constructor(
    private readonly file: ClipFile,
    image: Texture,
  ) {
    this.sheet = new SpriteSheet(file, image);
  }

  create(movieName: string): Clip | undefined {
    const movie = this.file.movies[movieName];
    return movie && new Clip(movie, this.sheet);
  }
}
