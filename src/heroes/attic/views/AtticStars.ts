import { Widget } from '#framework';
import { defineSkin, image, repeat } from '#ui';
import { ATTIC_TOP_STAR } from '../HAtticConst';

const skin = defineSkin(
  'heroAttic/AtticStarsSk',
  { layout: 'row', touchable: false },
  repeat('star', ATTIC_TOP_STAR, (name) => image(name, { size: 40 })),
);

/** An attic's five stars. Those that it has reached are lit. */
export class AtticStars extends Widget.of(skin) {
  show(stars: number): void {
    for (const [index, star] of this.parts.star.entries())
      star.source = index < stars ? 'sys_icon_star1' : 'sys_icon_star0';
  }
}
