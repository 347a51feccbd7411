import { Container, type Point } from '#engine';
import { FightFloatNode } from './FightFloatNode';
import { FloatKind, floatContent } from './NFightFloatConst';

/** How far a new float pushes the older ones of its stack. */
const PUSH = { x: 5, y: 20 };
/** Pushed floats shrink, so that a volley of blows stays legible. */
const PUSHED_SCALE = 0.72;

interface Shown {
  node: FightFloatNode;
  owner: object;
  direction: number;
}

/** The layer of floats. Each owner has a stack that grows upwards, and one downwards for lost rage. */
export class FightFloatMgr extends Container {
  private readonly floats = new Set<Shown>();
  private readonly pool: FightFloatNode[] = [];

  showFloatByFrame(owner: object, point: Point, kind: FloatKind, value?: number): void {
    const content = floatContent(kind, value);
    if (!content) return;
    const direction = kind === FloatKind.angerLost ? 1 : -1;
    for (const older of this.floats) {
      if (older.owner !== owner || older.direction !== direction) continue;
      older.node.scale = PUSHED_SCALE;
      older.node.x += PUSH.x;
      older.node.y += PUSH.y * direction;
      older.node.fixSpecialPos(point);
    }
    const float = { node: this.addChild(this.pool.pop() ?? new FightFloatNode()), owner, direction };
    this.floats.add(float);
    float.node.play(content, point, direction, () => this.recycle(float));
  }

  clear(): void {
    for (const float of this.floats) this.recycle(float);
  }

  private recycle(float: Shown): void {
    this.floats.delete(float);
    float.node.stop();
    this.pool.push(float.node);
  }
}
