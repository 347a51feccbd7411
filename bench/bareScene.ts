import * as pixi from 'pixi.js';
import { stage } from '#engine';
import { assign } from '#engine/assign';
import { fillNoPixels } from './stopwatch';

const GROUP_SIZE = 10;

/** Small enough to cost nothing, and few enough for one draw call. */
const images = Array.from({ length: 8 }, (_, index) => {
  const canvas = assign(document.createElement('canvas'), { width: 8, height: 8 });
  canvas.getContext('2d')?.fillRect(0, 0, index + 1, 8);
  return canvas;
});

let renderer: pixi.WebGLRenderer | undefined;

/** What frames are compared with: pixi.js by itself. The returned function moves every sprite and draws. */
export async function bareScene(count: number): Promise<() => void> {
  const own = renderer ?? new pixi.WebGLRenderer();
  if (!renderer) await own.init({ width: stage.width, height: stage.height, skipExtensionImports: true });
  renderer = own;
  fillNoPixels(own.canvas);
  const root = new pixi.Container();
  const textures = images.map((image) => pixi.Texture.from(image));
  const sprites = Array.from({ length: count }, (_, index) => {
    const group = root.children[Math.floor(index / GROUP_SIZE)] ?? root.addChild(new pixi.Container());
    return group.addChild(new pixi.Sprite(textures[index % textures.length]));
  });
  let frame = 0;
  return () => {
    frame++;
    sprites.forEach((sprite, index) => {
      sprite.x = (index * 37 + frame) % 700;
      sprite.y = (index * 91 + frame) % 1260;
    });
    own.render(root);
  };
}
