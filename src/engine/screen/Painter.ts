import type { Brush, Patch } from '../display/Brush';
import type { DisplayObject } from '../display/DisplayObject';
import type { Visual } from '../display/Visual';
import type { Box } from '../formats';
import { cornersOf, type Rect } from '../geometry';
import { Matrix } from '../Matrix';
import { clipPolygon, type Edge, edgesOf, type Vertex } from './clipping';
import type { DrawList, Fill } from './DrawList';
import { SHELF_SIDE, type Shelf } from './Shelf';
import { LEAST_SCALE_WITHOUT_COPIES } from './shaders';

/** One patch of a mask. The masked content is clipped to the patch's edges and fades with the opacity of its image. */
interface MaskPiece {
  edges: Edge[];
  image: Fill['mask'];
}

const NO_EDGES: readonly Edge[] = [];
const NO_BOX: Box = [0, 0, 0, 0];
/**
 * Stands for the index of a quad in the last picture when nothing can be copied from there, so that the quad is painted
 * anew.
 */
const ANEW = -1;
const corner = (): Vertex => ({ x: 0, y: 0, u: 0, v: 0 });
const rectEdges = ({ x, y, width, height }: Rect, transform: Matrix) => edgesOf([x, y, width, height], transform);

function setVertex(vertex: Vertex, x: number, y: number, u: number, v: number): void {
  vertex.x = x;
  vertex.y = y;
  vertex.u = u;
  vertex.v = v;
}

/** The index of the child that hid its siblings in the last picture. 0 if it has changed, or if there was none. */
function firstInSight({ children = [] }: Visual): number {
  return Math.max(
    0,
    children.findLastIndex((child) => child.hidesRest && !child.isWhollyStale),
  );
}

function piecesOf(mask: Visual, outer: Matrix, resolution: number): MaskPiece[] {
  const pieces: MaskPiece[] = [];
  const add = ({ pixels, from, to }: Patch, transform: Matrix) => {
    if (!pixels?.source) {
      pieces.push({ edges: edgesOf(to, transform), image: undefined });
      return;
    }
    const scaleX = from[2] / to[2] / pixels.width;
    const scaleY = from[3] / to[3] / pixels.height;
    const lookup = new Matrix().setPose(
      from[0] / pixels.width,
      from[1] / pixels.height,
      0,
      scaleX,
      scaleY,
      to[0],
      to[1],
    );
    pieces.push({
      edges: edgesOf(to, transform),
      image: { pixels, lookup: lookup.setProduct(lookup, transform.inverse()) },
    });
  };
  const patchAt = (place: Matrix, piece: Patch) => add(piece, new Matrix().setProduct(outer, place));
  mask.markPainted();
  mask.object.paint({ resolution, patch: (piece) => add(piece, outer), patchAt, sees: () => true });
  for (const child of mask.children ?? []) {
    if (child.visible) pieces.push(...piecesOf(child, child.placeIn(outer, new Matrix()), resolution));
  }
  return pieces;
}

/**
 * Turns the display list into a draw list. It clips the polygons itself, so clipping costs no draw call. For objects
 * that haven't changed, it copies the quads of the last picture.
 */
export class Painter implements Brush {
  /** A reusable matrix for each depth of the display tree, so that painting a frame creates none. */
  private readonly matrices: Matrix[] = [];
  private readonly quad = [corner(), corner(), corner(), corner()] as const;
  private readonly fill: Fill = {
    image: undefined,
    isOnShelf: false,
    tint: 0xffffff,
    alpha: 1,
    blendMode: 'normal',
    colorMatrix: undefined,
    mask: undefined,
  };
  private transform = new Matrix();
  private readonly placed = new Matrix();
  private alpha = 1;
  private edges = NO_EDGES;
  private masking: { pieces: MaskPiece[]; box: Edge[] } | undefined = undefined;
  private last: DrawList | undefined = undefined;
  /** Objects that must be painted again in every frame. */
  private readonly restless: Visual[] = [];
  /**
   * The target without the pixels at its edges, which rounding can leave free. A picture that covers this area hides
   * everything behind it.
   */
  private readonly inside: readonly Vertex[];

  /** The target is `width` by `height` pixels, and begins `left` pixels from the left edge of the whole picture. */
  constructor(
    private readonly list: DrawList,
    private readonly width: number,
    private readonly height: number,
    readonly resolution: number,
    private readonly shelf?: Shelf,
    private readonly left = 0,
  ) {
    this.inside = cornersOf({ x: 1, y: 1, width: width - 2, height: height - 2 }).map((at) => ({ ...at, u: 0, v: 0 }));
  }

  /**
   * Paints an object and everything in it, ignoring the object's own position and scale. With `last`, unchanged parts
   * are copied from there. `last` must then be the latest painting of this object and of everything in it, on a target
   * of the same size.
   */
  paintRoot({ visual }: DisplayObject, last?: DrawList): void {
    const transform = new Matrix().setPose(-this.left, 0, 0, this.resolution, this.resolution);
    const start = last && !visual.isWhollyStale ? 0 : ANEW;
    const leavesOut = visual.hidesRest && start !== ANEW;
    this.last = last;
    this.list.clear();
    this.visit(visual, transform, 1, 0, start);
    if (leavesOut && !visual.hidesRest) {
      // The picture in front has gone or moved. What it hid was left out, so paint everything.
      this.list.clear();
      this.visit(visual, transform, 1, 0, ANEW);
    }
    this.list.finish();
    for (const node of this.restless.splice(0)) node.touchWhole();
  }

  sees({ x, y, width, height }: Rect): boolean {
    const isOnTarget = this.placeQuad({ from: NO_BOX, to: [x, y, width, height] }, false);
    return isOnTarget && clipPolygon(this.quad, this.edges) !== undefined;
  }

  patch(patch: Patch, tint = 0xffffff, alpha = 1, crisp = false): void {
    if ((patch.pixels && !patch.pixels.source) || !this.placeQuad(patch, crisp)) return;
    const polygon = this.edges === NO_EDGES ? this.quad : clipPolygon(this.quad, this.edges);
    if (!polygon) return;
    const { fill } = this;
    fill.tint = tint;
    fill.alpha = this.alpha * alpha;
    fill.mask = undefined;
    if (!this.masking) {
      this.list.add(polygon, fill);
      return;
    }
    for (const piece of this.masking.pieces) {
      const part = clipPolygon(polygon, piece.edges);
      fill.mask = piece.image;
      if (part) this.list.add(part, fill);
    }
  }

  patchAt(place: Matrix, patch: Patch, alpha: number): void {
    const { transform } = this;
    this.transform = this.placed.setProduct(transform, place);
    this.patch(patch, 0xffffff, alpha);
    this.transform = transform;
  }

  /**
   * Paints a node and its children. `lastStart` is the index of the node's first quad in the last picture, or `ANEW`.
   */
  private visit(node: Visual, transform: Matrix, alpha: number, depth: number, lastStart: number): void {
    const { edges, masking, fill } = this;
    const { blendMode, colorMatrix } = fill;
    // What was hidden in the last picture is left out. If it has come into sight, `paintRoot` starts again.
    const first = node.hidesRest && lastStart !== ANEW ? firstInSight(node) : 0;
    let start = this.list.quads;
    if (node.blendMode !== 'normal') fill.blendMode = node.blendMode;
    if (node.colorMatrix) fill.colorMatrix = node.colorMatrix;
    if (node.clip) this.edges = [...edges, ...rectEdges(node.clip, transform)];
    if (node.mask) this.beginMask(node, node.mask, transform);
    node.markPainted();
    node.hidesRest = false;
    if (node.paints) {
      this.transform = transform;
      this.alpha = alpha;
      if (node.cover?.source && this.isFilledBy(node.object)) {
        this.list.clear();
        start = 0;
        node.hidesRest = true;
      }
      if (node.patches) for (const patch of node.patches) this.patch(patch, node.tint);
      else node.object.paint(this);
    }
    if (node.children) {
      this.matrices[depth] ??= new Matrix();
      const inner = this.matrices[depth];
      for (let index = first; index < node.children.length; index++) {
        const child = node.children[index];
        if (!child?.visible || !(child.alpha > 0) || child.masked) continue;
        const childStart = this.list.quads;
        const from = lastStart === ANEW || child.isWhollyStale ? ANEW : lastStart + child.firstQuad;
        if (this.last && from !== ANEW && !child.isStale) {
          if (child.hidesRest) this.list.clear();
          this.list.copy(this.last, from, child.quads);
        } else this.visit(child, child.placeIn(transform, inner), alpha * Math.min(child.alpha, 1), depth + 1, from);
        child.firstQuad = childStart - start;
        if (!child.hidesRest) continue;
        child.firstQuad = 0;
        start = 0;
        node.hidesRest = true;
        for (const hidden of node.children.slice(0, index)) if (!hidden.masked) hidden.markHidden();
      }
    }
    node.quads = this.list.quads - start;
    this.edges = edges;
    this.masking = masking;
    fill.blendMode = blendMode;
    fill.colorMatrix = colorMatrix;
  }

  /** Whether an object without transparent pixels hides everything that has been painted so far. */
  private isFilledBy(object: DisplayObject): boolean {
    const { fill, inside } = this;
    if (this.alpha < 1 || fill.blendMode !== 'normal' || fill.colorMatrix || this.masking) return false;
    return clipPolygon(inside, [...this.edges, ...rectEdges(object.getBounds(), this.transform)]) === inside;
  }

  private beginMask(node: Visual, mask: Visual, outer: Matrix): void {
    // If the mask lies elsewhere in the tree, its own parent can move it, and the masked object would not notice. So
    // paint the masked object again in every frame.
    if (mask.parent && mask.parent !== node && mask.parent !== node.parent) this.restless.push(node);
    const transform = new Matrix().setProduct(outer, node.object.maskMatrix(mask.object));
    if (this.masking) this.edges = [...this.edges, ...this.masking.box];
    const box = rectEdges(mask.object.getBounds(), transform);
    this.masking = { pieces: piecesOf(mask, transform, this.resolution), box };
  }

  /** Sets `quad`, and the image of `fill`, to show a patch. Returns false if the patch lies outside the target. */
  private placeQuad({ pixels, from, to }: Patch, crisp: boolean): boolean {
    const { a, b, c, d, tx, ty } = this.transform;
    let x = a * to[0] + c * to[1] + tx;
    let y = b * to[0] + d * to[1] + ty;
    if (crisp && b === 0 && c === 0 && Math.abs(a * to[2] - from[2]) < 0.01) {
      x = Math.round(x);
      y = Math.round(y);
    }
    let acrossX = a * to[2];
    const acrossY = b * to[2];
    const downX = c * to[3];
    const downY = d * to[3];
    // An upright line (a mark on a life bar) that is thinner than a pixel would often vanish, so it gets a whole pixel.
    if (b === 0 && acrossX > 0 && acrossX < 1) {
      x = Math.floor(x + acrossX / 2);
      acrossX = 1;
    }
    const isInSight =
      x + Math.max(acrossX, 0) + Math.max(downX, 0) > 0 &&
      y + Math.max(acrossY, 0) + Math.max(downY, 0) > 0 &&
      x + Math.min(acrossX, 0) + Math.min(downX, 0) < this.width &&
      y + Math.min(acrossY, 0) + Math.min(downY, 0) < this.height;
    if (!isInSight) return false;
    if (pixels && !pixels.shrinks && !pixels.isDrawing) {
      const area = Math.abs(acrossX * downY - acrossY * downX);
      if (area < from[2] * from[3] * LEAST_SCALE_WITHOUT_COPIES ** 2) pixels.shrinks = true;
    }
    const slot = pixels && this.shelf?.slotOf(pixels);
    this.fill.image = pixels;
    this.fill.isOnShelf = slot !== undefined;
    const unitX = 1 / (slot ? SHELF_SIDE : (pixels?.width ?? 1));
    const unitY = 1 / (slot ? SHELF_SIDE : (pixels?.height ?? 1));
    const left = (from[0] + (slot?.x ?? 0)) * unitX;
    const top = (from[1] + (slot?.y ?? 0)) * unitY;
    const right = left + from[2] * unitX;
    const bottom = top + from[3] * unitY;
    setVertex(this.quad[0], x, y, left, top);
    setVertex(this.quad[1], x + acrossX, y + acrossY, right, top);
    setVertex(this.quad[2], x + acrossX + downX, y + acrossY + downY, right, bottom);
    setVertex(this.quad[3], x + downX, y + downY, left, bottom);
    return true;
  }
}
