import type { McAni } from '#framework/anim/McAni';
import { EMovieClipDir } from './EntityConst';

const sideOf = (dir: EMovieClipDir) => (dir === EMovieClipDir.up ? 'back' : 'front');

export function destroyBody(body: McAni | undefined): void {
  body?.destroy();
  body?.removeFromParent();
}

/**
 * The two bodies that show one action of a map figure, from the front and from behind. The pair destroys them when they
 * are replaced or cleared.
 */
export class BodyPair {
  private sides: { front?: McAni; back?: McAni } = {};

  get bodies(): McAni[] {
    return Object.values(this.sides);
  }

  of(dir: EMovieClipDir): McAni | undefined {
    return this.sides[sideOf(dir)];
  }

  has(body: McAni | undefined): boolean {
    return body !== undefined && (body === this.sides.front || body === this.sides.back);
  }

  /** Sets the body for a direction. Returns the body that it replaced, which is destroyed by then. */
  put(body: McAni, dir: EMovieClipDir): McAni | undefined {
    const replaced = this.of(dir);
    destroyBody(replaced);
    this.sides[sideOf(dir)] = body;
    return replaced;
  }

  clear(): void {
    this.bodies.forEach(destroyBody);
    this.sides = {};
  }
}
