import { draw, isolated } from '../canvas';
import { withAlpha } from '../palette';
import { type Area, type Brush, wash } from './brush';

const GRAIN_TILE = 256;

/** The weave and fibres of the paper, over everything painted so far. Empty pixels stay empty. */
export function grain({ context, random }: Brush, { x, y, width, height }: Area, strength = 1): void {
  const tile = draw(GRAIN_TILE, GRAIN_TILE, (paper) => {
    for (let count = 0; count < 2600; count++) {
      const length = random.between(1, 9);
      const level = random.chance(0.5);
      paper.fillStyle = withAlpha(random.chance(0.5) ? '#4a3418' : '#fff8e6', random.between(0.02, 0.07) * strength);
      paper.fillRect(random.int(-4, GRAIN_TILE), random.int(-4, GRAIN_TILE), level ? length : 1, level ? 1 : length);
    }
  });
  isolated(context, () => {
    context.globalCompositeOperation = 'source-atop';
    context.fillStyle = context.createPattern(tile, 'repeat') ?? 'transparent';
    context.fillRect(x, y, width, height);
  });
}

/**
 * The light of the lamp behind the screen: warm around the lamp, dim towards the edges. `lampY` is the lamp's distance
 * from the upper edge, as a share of the height.
 */
export function lampGlow({ context }: Brush, { x, y, width, height }: Area, strength = 1, lampY = 0.42): void {
  isolated(context, () => {
    context.beginPath();
    context.rect(x, y, width, height);
    context.clip();
    context.globalCompositeOperation = 'source-atop';
    context.translate(x + width / 2, y + height * lampY);
    wash(context, [0, 0], [width * 0.6, height * 0.45], '#ffe9a8', 0.16 * strength);
    context.scale(width, height);
    const dim = context.createRadialGradient(0, 0, 0.35, 0, 0, 0.85);
    dim.addColorStop(0, withAlpha('#3a1a08', 0));
    dim.addColorStop(1, withAlpha('#3a1a08', Math.min(1, 0.42 * strength)));
    context.fillStyle = dim;
    context.fillRect(-1, -1, 2, 2);
  });
}
