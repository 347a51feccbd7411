import type { Container } from '#engine';
import { SoundMgr } from '#framework';
import { playEffect } from './playEffect';

const [RAYS, FLASH, SPARKS] = [1000035, 1000036, 1000037];

/** A hidden title appears in a flash, and keeps rays `behind` it. */
export function unveil(title: Container, behind: Container, front: Container): void {
  title.visible = true;
  SoundMgr.gInst().playSound('ui/gainsound1');
  const lights = [
    playEffect(behind, RAYS, { scale: 2, loop: true }),
    playEffect(front, FLASH, { scale: 2 }),
    playEffect(front, SPARKS),
  ];
  for (const light of lights) if (light) light.blendMode = 'add';
}
