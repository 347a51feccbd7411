import * as pixi from 'pixi.js';
import { Bitmap, Container, stage, TextField, Texture } from '#engine';
import { median } from './measure';

const SPRITES = 2000;
const GROUP_SIZE = 10;
const FRAMES = 60;

const images = Array.from({ length: 8 }, (_, index) => {
  const canvas = Object.assign(document.createElement('canvas'), { width: 8, height: 8 });
  canvas.getContext('2d')?.fillRect(0, 0, index + 1, 8);
  return canvas;
});

interface Scene {
  sprites: { x: number; y: number }[];
  draw(): void;
}

function ownScene(): Scene {
  stage.removeChildren();
  const textures = images.map((image) => Texture.fromImage(image));
  const groups = Array.from({ length: SPRITES / GROUP_SIZE }, () => stage.addChild(new Container()));
  const sprites = groups.flatMap((group) =>
    Array.from({ length: GROUP_SIZE }, (_, index) => group.addChild(new Bitmap(textures[index % 8]))),
  );
  return { sprites, draw: () => stage.draw() };
}

export async function bareScene(count = SPRITES): Promise<Scene> {
  const renderer = new pixi.WebGLRenderer();
  await renderer.init({ width: stage.width, height: stage.height, skipExtensionImports: true });
  const root = new pixi.Container();
  const textures = images.map((image) => pixi.Texture.from(image));
  const groups = Array.from({ length: count / GROUP_SIZE }, () => root.addChild(new pixi.Container()));
  const sprites = groups.flatMap((group) =>
    Array.from({ length: GROUP_SIZE }, (_, index) => group.addChild(new pixi.Sprite(textures[index % 8]))),
  );
  return { sprites, draw: () => renderer.render(root) };
}

export function timeFrame({ sprites, draw }: Scene, frame: number, moves: boolean): number {
  const start = performance.now();
  if (moves) {
    sprites.forEach((sprite, index) => {
      sprite.x = (index * 37 + frame) % 700;
      sprite.y = (index * 91 + frame) % 1260;
    });
  }
  draw();
  return performance.now() - start;
}

/** The script time of a frame over that of the bare renderer, with every sprite moving and with none. */
export async function frameTimeRatios(): Promise<{ moving: number; still: number }> {
  const scenes = [ownScene(), await bareScene()];
  const ratio = async (moves: boolean) => {
    const totals = [0, 0];
    for (let frame = 0; frame < FRAMES; frame++) {
      await new Promise(requestAnimationFrame);
      for (const [index, scene] of scenes.entries())
        totals[index] = (totals[index] ?? 0) + timeFrame(scene, frame, moves);
    }
    return (totals[0] ?? 0) / (totals[1] ?? 0);
  };
  const typical = async (moves: boolean) => median([await ratio(moves), await ratio(moves), await ratio(moves)]);
  return { moving: await typical(true), still: await typical(false) };
}

/** The draw calls of a screen of 300 clipped cells, each with a picture and a text of its own. */
export function drawCallsOfCells(): number {
  stage.removeChildren();
  const [texture] = images.map((image) => Texture.fromImage(image));
  for (let index = 0; index < 300; index++) {
    const place = { x: (index % 10) * 72, y: Math.floor(index / 10) * 42, clip: { x: 0, y: 0, width: 60, height: 20 } };
    const cell = stage.addChild(Object.assign(new Container(), place));
    cell.addChild(new Bitmap(texture));
    cell.addChild(new TextField(`Lv.${index}`));
  }
  stage.draw();
  return stage.screen?.stats.drawCalls ?? Number.NaN;
}
