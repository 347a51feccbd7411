import { Container, type Point } from '#engine';
import { FightFloatNode } from './FightFloatNode';
import { FloatKind, floatContent } from './NFightFloatConst';

/** A new floating number pushes the older ones of the same fighter this far to the side. */
const PUSH_X = 5;
const MOST_PUSHED = 3;
/** The scale to which a new floating number shrinks the older ones, so that a volley of blows stays legible. */
const PUSHED_SCALE = 0.72;

interface Shown {
  node: FightFloatNode;
  owner: object;
  direction: number;
}

/**
 * The layer of floating words and numbers. Each fighter has one stack that grows upwards, and another for lost rage
 * that grows downwards.
 */
export class FightFloatMgr extends Container {
  private readonly floats = new Set<Shown>();
  private readonly pool: FightFloatNode[] = [];

  showFloatByFrame(owner: object, point: Point, kind: FloatKind, value?: number): void {
    const content = floatContent(kind, value);
    if (!content) return;
    const direction = kind === FloatKind.angerLost ? 1 : -1;
    const stack = [...this.floats].filter((older) => older.owner === owner && older.direction === direction);
    const float = { node: this.addChild(this.pool.pop() ?? new FightFloatNode()), owner, direction };
    this.floats.add(float);
    float.node.play(content, point, direction, () => this.recycle(float));
    for (const oldest of stack.splice(0, stack.length - MOST_PUSHED)) this.recycle(oldest);
    let newer = float.node;
    for (const { node } of stack.reverse()) {
      node.scale = PUSHED_SCALE;
      node.x = newer.x + PUSH_X;
      node.y = newer.y + ((newer.lineHeight + node.lineHeight) / 2) * direction;
      newer = node;
    }
  }

  clear(): void {
    for (const float of this.floats) this.recycle(float);
    this.pool.length = 0;
  }

  private recycle(float: Shown): void {
    this.floats.delete(float);
    float.node.stop();
    this.pool.push(float.node);
  }
}
