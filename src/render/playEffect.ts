import type { Container } from '#engine';
import { assign } from '#engine/assign';
import { type AnimationNode, GlobalCtrl } from '#framework';

export interface EffectOptions {
  x?: number;
  y?: number;
  scale?: number;
  loop?: boolean;
  /** Called when an effect that does not loop has ended and is gone, or can't be had. */
  onEnd?: () => void;
}

/** Plays an effect in a container. It goes when it ends, or with the container. */
export function playEffect(parent: Container, id: number, options: EffectOptions = {}): AnimationNode | undefined {
  const { x = 0, y = 0, scale = 1, loop, onEnd } = options;
  const node = GlobalCtrl.gInst().res.getAnimation(id);
  if (!node) {
    onEnd?.();
    return undefined;
  }
  parent.addChild(assign(node, { x, y, scale }));
  node.setBackFun(() => {
    node.destroy();
    onEnd?.();
  });
  node.playAni(loop ? -1 : 1);
  return node;
}
