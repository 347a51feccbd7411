import { Widget } from '#framework';
import { defineSkin, group, image, label, picture, repeat, row } from '#ui';

const skin = defineSkin(
  'hero/HeroStarsSkin',
  { width: 140, height: 36, touchable: false },
  row(
    'starGroup',
    { center: true, gap: -5 },
    repeat('star', 5, (name) => image(name)),
  ),
  group(
    'tenStar',
    { fill: true, visible: false },
    image('starBg', { center: true }),
    picture('sys_icon_star3', { size: 38, center: true }),
    label('jsLev', { style: 'outlinedSmall', centerX: 0, centerY: 2 }),
  ),
);

/**
 * A hero's stars: one to five golden ones, then one to four red ones for six to nine stars, and from ten on a single
 * winged star with the number above ten.
 */
export class HeroStars extends Widget.of(skin) {
  show(stars: number, wakeLev = 0): void {
    const { star, starGroup, tenStar, starBg, jsLev } = this.parts;
    starGroup.visible = stars < 10;
    tenStar.visible = stars >= 10;
    starBg.source = wakeLev > 0 ? 'sys_icon_star10' : 'sys_icon_star6';
    jsLev.text = stars > 10 ? String(stars - 10) : '';
    for (const [index, icon] of star.entries()) {
      icon.visible = index < (stars > 5 ? stars - 5 : stars);
      icon.source = stars > 5 ? 'sys_icon_star2' : 'sys_icon_star1';
    }
  }
}
