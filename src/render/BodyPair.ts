import type { McAni } from '#framework/anim/McAni';
import { EMovieClipDir } from './EntityConst';

const sideOf = (dir: EMovieClipDir) => (dir === EMovieClipDir.up ? 'back' : 'front');

export function destroyBody(body: McAni | undefined): void {
  body?.destroy();
  body?.removeFromParent();
}

/** One action of a map figure, seen from the front and from behind. It owns both bodies. */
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

  /** Gives the body that it destroyed to make room. */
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
