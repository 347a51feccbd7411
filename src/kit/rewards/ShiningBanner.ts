/*
 * Draws a title on a banner, with a light behind it that turns without end once the widget is
 * constructed.
 */
import { Tween } from '#engine';
import { Widget } from '#framework';
import { defineSkin, group, image, label, picture } from '#ui';

const TURN_MS = 12_000;
const SKY = { width: 640, height: 230 };

/**
 * The sky ends 66 pixels above the bottom, at half the banner's height of 132, so the silk covers
 * its lower edge.
 */
const skin = defineSkin(
  'kit/ShiningBannerSkin',
  { width: 640, height: 132, touchable: false },
  group(
    'sky',
    { ...SKY, left: 0, bottom: 66 },
    image('lightImage', 'ui_radiance', { x: SKY.width / 2, y: SKY.height, size: 460, anchorCenter: true }),
  ),
  picture('ui_banner_red'),
  label('title', { style: 'banner', fontSize: 56, centerX: 0, centerY: -16 }),
);

/** A silk banner. Rays of light turn behind it, like a rising sun. */
export class ShiningBanner extends Widget.of(skin) {
  constructor() {
    super();
    // The light's centre lies on the lower edge of the sky, so clipping leaves only its upper
    // half.
    this.parts.sky.clip = { x: 0, y: 0, ...SKY };
    Tween.of(this.parts.lightImage, { loop: true }).to({ rotation: 360 }, TURN_MS);
  }

  set title(title: string) {
    this.parts.title.text = title;
  }
}
