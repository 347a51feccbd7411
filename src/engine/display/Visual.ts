import type { ColorMatrix } from '../color';
import type { Rect } from '../geometry';
import { Matrix } from '../Matrix';
import type { Patch } from './Brush';
import type { BlendMode, DisplayObject } from './DisplayObject';

/**
 * All that the painter reads of a display object. Display objects come in hundreds of classes, which makes each of their
 * fields slow to reach from one loop; these records are all alike.
 */
export class Visual {
  visible = true;
  alpha = 1;
  blendMode: BlendMode = 'normal';
  colorMatrix: ColorMatrix | undefined = undefined;
  clip: Rect | undefined = undefined;
  mask: DisplayObject | undefined = undefined;
  /** How many objects it is the mask of. */
  maskUses = 0;
  /** Those that the painter walks. */
  children: Visual[] | undefined = undefined;
  /** Content that stays as it is: while this is set, the painter does not ask the object. */
  patches: readonly Patch[] | undefined = undefined;
  tint = 0xffffff;
  matrix: Matrix | undefined = undefined;
  readonly pose = { x: 0, y: 0, scaleX: 1, scaleY: 1, rotation: 0, anchorX: 0, anchorY: 0 };
  poseIsStale = false;
  private readonly poseMatrix = new Matrix();

  constructor(
    readonly object: DisplayObject,
    /** Whether the object has content of its own. */
    readonly paints: boolean,
  ) {}

  get localMatrix(): Matrix {
    if (this.matrix) return this.matrix;
    if (this.poseIsStale) {
      const { x, y, rotation, scaleX, scaleY, anchorX, anchorY } = this.pose;
      this.poseMatrix.setPose(x, y, rotation, scaleX, scaleY, anchorX, anchorY);
      this.poseIsStale = false;
    }
    return this.poseMatrix;
  }
}
