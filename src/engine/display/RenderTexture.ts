import type { DisplayObject } from './DisplayObject';
import { Pixels } from './Pixels';
import { stage } from './Stage';
import { Texture } from './Texture';

/** A still picture of display objects. Whoever makes one destroys it. */
export class RenderTexture extends Texture {
  /** Draws the area from (0, 0) of the object's own space. Children with the blend mode "erase" cut holes. */
  static of(object: DisplayObject, width = object.width, height = object.height): RenderTexture {
    if (!stage.screen) throw new Error('Drawing into a texture needs the mounted stage');
    stage.settle();
    const canvas = stage.screen.capture(object, Math.max(1, Math.ceil(width)), Math.max(1, Math.ceil(height)));
    return new RenderTexture(new Pixels(canvas), { box: [0, 0, canvas.width, canvas.height] }, 1);
  }
}
