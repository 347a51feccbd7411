import type { Canvas } from '@napi-rs/canvas';
import { draw } from '../canvas';
import { type Area, type Brush, makeBrush } from './brush';
import { boat, hall, pagoda, pavilion } from './buildings';
import { grain, lampGlow } from './finish';
import { islet, lake, plain } from './land';
import type { Mood, MoodName } from './moods';
import { farRidge, mountain, range, rocks } from './mountains';
import { birds, cloud, mist, sky, sun } from './sky';
import { blossomTree, farTree, grove, pine, willow } from './trees';

/**
 * Sky, sun and three distances of mountains that stand on the area's lower edge. `sunShare` is the sun's distance from
 * the middle, as a share of the width.
 */
export function skyline(brush: Brush, area: Area, sunShare = 0.22): void {
  const { random } = brush;
  const { x, y, width, height } = area;
  const left = x;
  const right = x + width;
  const horizon = y + height;
  const tall = Math.min(height * 0.72, 560);
  const band = (level: number, thickness: number) => ({
    x,
    y: horizon - tall * level,
    width,
    height: tall * thickness,
  });
  const hostSide = random.pick([-1, 1]);
  const across = (share: number) => x + width * (0.5 + share * hostSide);

  sky(brush, area);
  sun(brush, across(-sunShare), horizon - tall * 1.02, tall * 0.085);
  farRidge(brush, { left, right, y: horizon - tall * 0.3, height: tall * 0.68, distance: 0.76 });
  farRidge(brush, { left, right, y: horizon - tall * 0.2, height: tall * 0.58, distance: 0.6 });
  range(brush, { left, right, y: horizon - tall * 0.14, height: tall * 0.56, distance: 0.5 });
  mist(brush, band(0.3, 0.22));
  birds(brush, across(-0.1), horizon - tall * 0.92);
  // A wide picture repeats the pair of a large and a small mountain, about once for each screen's width.
  const pairs = Math.max(1, Math.round(width / 800));
  for (let pair = 0; pair < pairs; pair++) {
    const at = (share: number) => across((pair + share) / pairs - 0.5);
    mountain(brush, {
      x: at(0.82),
      y: horizon,
      width: tall * 1.05,
      height: tall * random.between(0.9, 1.05),
      distance: 0.08,
    });
    mountain(brush, {
      x: at(0.08),
      y: horizon,
      width: tall * 0.85,
      height: tall * random.between(0.5, 0.65),
      distance: 0.14,
    });
    mist(brush, band(0.42, 0.12), 0.3);
    cloud(brush, at(random.between(0.55, 0.75)), horizon - tall * random.between(0.3, 0.6), tall * 0.3, -hostSide);
  }
  mist(brush, band(0.1, 0.16), 0.5);
}

function farShore(brush: Brush, x: number, y: number, size: number): void {
  const { random } = brush;
  for (let count = 0; count < 14; count++) {
    farTree(
      brush,
      x + random.between(-1.5, 1.5) * size,
      y - random.between(2, 8),
      size * random.between(0.25, 0.45),
      0.25,
    );
  }
  random.pick([hall, pavilion])(brush, x, y, size * 0.9);
  pagoda(brush, x + size * 0.85, y - 2, size * 0.45);
  grove(brush, x - size * 0.9, y + 2, size * 0.6, 3);
}

function waterFront(brush: Brush, area: Area): void {
  const { x, y, width, height } = area;
  lake(brush, { ...area, y: y - 30, height: height + 30 });
  islet(brush, x + width * 0.3, y + height * 0.14, 320);
  farShore(brush, x + width * 0.3, y + height * 0.14 - 8, 70);
  boat(brush, x + width * 0.66, y + height * 0.3, 56);
  islet(brush, x + width * 0.94, y + height * 0.58, 360);
  willow(brush, x + width * 0.9, y + height * 0.58 - 10, 150);
  islet(brush, x + width * 0.1, y + height * 0.97, 620);
  pine(brush, x + width * 0.07, y + height * 0.93, Math.min(320, height * 0.7), 1);
  blossomTree(brush, x + width * 0.3, y + height * 0.95, Math.min(140, height * 0.35));
  rocks(brush, x + width * 0.14, y + height * 0.98, 120);
}

/** The foreground of a field. Its middle stays free for figures. */
function fieldFront(brush: Brush, area: Area): void {
  const { x, y, width, height } = area;
  plain(brush, { ...area, y: y - 24, height: height + 24 });
  farShore(brush, x + width * brush.random.between(0.35, 0.65), y + 10, 64);
  grove(brush, x + width * 0.04, y + 50, 120);
  grove(brush, x + width * 0.97, y + 64, 130);
  rocks(brush, x + width * 0.03, y + height * 0.99, 130);
  rocks(brush, x + width * 0.96, y + height, 100);
}

export interface Landscape {
  width: number;
  height: number;
  mood: MoodName | Mood;
  seed: number | string;
  /** Where the mountains stand, as a share of the height; 0.55 when absent. */
  horizon?: number;
  /** What lies below the horizon; water when absent. */
  front?: 'water' | 'field';
  /** How strongly the lamp shows; 0.6 when absent. */
  glow?: number;
  density?: number;
}

/** A whole painting. `more` adds to it before the grain and the lamp light go over it. */
export function landscape(scene: Landscape, more?: (brush: Brush) => void): Canvas {
  const { width, height, horizon = 0.55, front = 'water', glow = 0.6 } = scene;
  const paint = (brush: Brush) => {
    const whole = { x: 0, y: 0, width, height };
    brush.context.fillStyle = brush.mood.haze;
    brush.context.fillRect(0, 0, width, height);
    skyline(brush, { ...whole, height: height * horizon });
    (front === 'water' ? waterFront : fieldFront)(brush, {
      ...whole,
      y: height * horizon,
      height: height * (1 - horizon),
    });
    more?.(brush);
    grain(brush, whole);
    lampGlow(brush, whole, glow);
  };
  return draw(width, height, (context) => paint(makeBrush(context, scene.mood, scene.seed)), scene.density);
}
