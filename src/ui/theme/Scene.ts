import { Group } from '../Group';
import { Image } from '../Image';
import { widget } from '../skin/builders';
import type { Placement, Stateful } from '../skin/props';

/** A painting that covers its box without distortion, whatever the screen's shape. The overhang is cut off. */
export class Scene extends Group {
  readonly image = this.addChild(new Image());

  constructor(source = '') {
    super();
    this.image.source = source;
  }

  protected override arrange(width: number, height: number): void {
    const { texture } = this.image;
    if (!texture) return;
    const scale = Math.max(width / texture.width, height / texture.height);
    const across = texture.width * scale;
    const down = texture.height * scale;
    this.image.place((width - across) / 2, (height - down) / 2, across, down);
    this.clip = { x: 0, y: 0, width, height };
  }
}

/** A painting that fills its parent, unless `props` place it differently. */
export function scene<Name extends string>(name: Name, source: string, props: Stateful<Placement> = { fill: true }) {
  return widget(name, () => new Scene(source), props);
}
