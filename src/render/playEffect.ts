import type { Container } from '#engine';
import { assign } from '#engine/assign';
import { type AnimationNode, GlobalCtrl } from '#framework';

export interface EffectOptions {
  x?: number;
  y?: number;
  scale?: number;
  loop?: boolean;
  /**
   * Called when the effect has ended and is removed, or at once if it doesn't exist. Never called for a looping effect.
   */
  onEnd?: () => void;
}

/** Plays an effect in a container. It is removed when it ends, or together with the container. */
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
