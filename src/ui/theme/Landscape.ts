import { Group } from '../Group';
import { Image } from '../Image';
import { widget } from '../skin/builders';
import type { Placement } from '../skin/props';
import { PAPER_LANDSCAPE } from './themeFile';

/**
 * The painting at the bottom of a sheet of parchment. It fills what a short list leaves empty. A low sheet shows only
 * the painting's lower part.
 */
class Landscape extends Group {
  private readonly image = this.addChild(new Image(PAPER_LANDSCAPE));

  protected override arrange(width: number, height: number): void {
    const { texture } = this.image;
    if (!texture) return;
    const tall = (texture.height * width) / texture.width;
    this.image.place(0, height - tall, width, tall);
    this.clip = tall > height ? { x: 0, y: 0, width, height } : undefined;
  }
}

export const landscape = (props: Placement) => widget('', Landscape, { touchable: false, ...props });
