import { boundsOf, cornersOf, type Point, RADIANS_PER_DEGREE, type Rect } from './geometry';

/** An affine transform: (x, y) goes to (a x + c y + tx, b x + d y + ty). */
export class Matrix {
  a = 1;
  b = 0;
  c = 0;
  d = 1;
  tx = 0;
  ty = 0;

  set(a: number, b: number, c: number, d: number, tx: number, ty: number): this {
    this.a = a;
    this.b = b;
    this.c = c;
    this.d = d;
    this.tx = tx;
    this.ty = ty;
    return this;
  }

  /**
   * Becomes the transform that scales and then turns (in degrees, clockwise) about the anchor, and puts the anchor at
   * (x, y).
   */
  setPose(x: number, y: number, degrees = 0, scaleX = 1, scaleY = 1, anchorX = 0, anchorY = 0): this {
    const cos = degrees === 0 ? 1 : Math.cos(degrees * RADIANS_PER_DEGREE);
    const sin = degrees === 0 ? 0 : Math.sin(degrees * RADIANS_PER_DEGREE);
    const a = cos * scaleX;
    const b = sin * scaleX;
    const c = -sin * scaleY;
    const d = cos * scaleY;
    return this.set(a, b, c, d, x - a * anchorX - c * anchorY, y - b * anchorX - d * anchorY);
  }

  /** Becomes the transform that applies `inner` and then `outer`. Either may be this matrix. */
  setProduct(outer: Matrix, inner: Matrix): this {
    return this.set(
      outer.a * inner.a + outer.c * inner.b,
      outer.b * inner.a + outer.d * inner.b,
      outer.a * inner.c + outer.c * inner.d,
      outer.b * inner.c + outer.d * inner.d,
      outer.a * inner.tx + outer.c * inner.ty + outer.tx,
      outer.b * inner.tx + outer.d * inner.ty + outer.ty,
    );
  }

  /** Becomes the transform that moves by (x, y) and then applies `outer`. */
  setShifted({ a, b, c, d, tx, ty }: Matrix, x: number, y: number): this {
    return this.set(a, b, c, d, a * x + c * y + tx, b * x + d * y + ty);
  }

  /** The inverse transform. A transform of scale 0 has none, and gives a matrix full of NaN. */
  inverse(): Matrix {
    const { a, b, c, d, tx, ty } = this;
    const area = a * d - b * c || Number.NaN;
    return new Matrix().set(
      d / area,
      -b / area,
      -c / area,
      a / area,
      (c * ty - d * tx) / area,
      (b * tx - a * ty) / area,
    );
  }

  apply(x: number, y: number): Point {
    return { x: this.a * x + this.c * y + this.tx, y: this.b * x + this.d * y + this.ty };
  }

  /** The axis-aligned box around the transformed rectangle. */
  applyToRect(rect: Rect): Rect {
    return boundsOf(cornersOf(rect).map(({ x, y }) => this.apply(x, y)));
  }
}
