import type { DisplayObject } from './DisplayObject';
import { Pixels } from './Pixels';
import { stage } from './Stage';
import { Texture } from './Texture';

/** A still picture of display objects. Destroy it when you no longer need it. */
export class RenderTexture extends Texture {
  /**
   * Draws an object, from (0, 0) of its own space to the given width and height. Children with the blend mode "erase"
   * cut holes.
   */
  static of(object: DisplayObject, width = object.width, height = object.height): RenderTexture {
    if (!stage.screen) throw new Error('Drawing into a texture needs the mounted stage');
    stage.settle();
    const canvas = stage.screen.capture(object, Math.max(1, Math.ceil(width)), Math.max(1, Math.ceil(height)));
    return new RenderTexture(new Pixels(canvas), { box: [0, 0, canvas.width, canvas.height] }, 1);
  }
}
