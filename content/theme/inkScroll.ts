import type { Canvas } from '@napi-rs/canvas';
import { draw, linear } from '#content/art/canvas';
import {
  birds,
  boat,
  cloud,
  farRidge,
  grove,
  islet,
  type Mood,
  makeBrush,
  mist,
  mountain,
  pagoda,
  pine,
  rocks,
  sample,
  stroke,
} from '#content/art/landscape/index';
import { withAlpha } from '#content/art/palette';

/** Diluted colours. The haze has the colour of the parchment. */
const PIGMENTS: Mood = {
  skyTop: '#f1e3c2',
  haze: '#efe0bb',
  sun: '#dc8a5c',
  peak: '#4f7a78',
  slope: '#86a184',
  foot: '#cdb684',
  ink: '#4a4232',
  water: '#c3c9a8',
  ground: '#d8c797',
  leaf: '#7f9878',
  blossom: '#cf7a5c',
};

const WIDTH = 688;
const HEIGHT = 660;

/** The opacity of the painting. It is low because words and cards lie over it. */
const STRENGTH = 0.55;

/** A lake between mountains on bare parchment. It fades out at the top and at the sides. */
export const inkScroll = (): Canvas =>
  draw(WIDTH, HEIGHT, (context) => {
    const brush = makeBrush(context, PIGMENTS, 'scroll');
    const { random } = brush;
    const whole = { left: 0, right: WIDTH };
    farRidge(brush, { ...whole, y: 455, height: 350, distance: 0.72 });
    farRidge(brush, { ...whole, y: 475, height: 250, distance: 0.5 });
    mist(brush, { x: 0, y: 330, width: WIDTH, height: 80 }, 0.5);
    mountain(brush, { x: 116, y: 505, width: 350, height: 350, distance: 0.3 });
    mountain(brush, { x: 620, y: 515, width: 280, height: 215, distance: 0.35 });
    mist(brush, { x: 0, y: 430, width: WIDTH, height: 95 }, 0.7);
    birds(brush, 330, 140);
    cloud(brush, 370, 270, 100, 1);
    islet(brush, 254, 497, 240);
    pagoda(brush, 262, 487, 33);
    grove(brush, 210, 497, 48, 3);
    boat(brush, 436, 486, 38);
    for (let count = 0; count < 18; count++) {
      const x = random.between(40, WIDTH - 40);
      const y = random.between(520, HEIGHT - 10);
      const length = random.between(30, 95);
      const wave = sample(8, (share) => [x + (share - 0.5) * length, y + Math.sin(share * 9) * 1.3]);
      stroke(brush, wave, 1.5, withAlpha(PIGMENTS.peak, 0.35));
    }
    islet(brush, 620, 640, 400);
    pine(brush, 614, 626, 185, -1);
    rocks(brush, 552, 638, 50);

    const full = withAlpha('#000000', 1);
    const clear = withAlpha('#000000', 0);
    context.globalCompositeOperation = 'destination-in';
    context.globalAlpha = STRENGTH;
    // The foot of the painting is pale, because most pages have a line of text there.
    const pale = withAlpha('#000000', 0.55);
    context.fillStyle = linear(context, 0, 0, 0, HEIGHT, [clear, ...Array(5).fill(full), pale, pale]);
    context.fillRect(0, 0, WIDTH, HEIGHT);
    context.globalAlpha = 1;
    context.fillStyle = linear(context, 0, 0, WIDTH, 0, [clear, ...Array(12).fill(full), clear]);
    context.fillRect(0, 0, WIDTH, HEIGHT);
  });
