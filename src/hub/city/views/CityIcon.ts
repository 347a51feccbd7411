import { Widget } from '#framework';
import { defineSkin, group, image, label, redDot } from '#ui';

/** The red packet's picture, the only one without a round medal behind it. */
const RED_PACKET = 'zc_icon_hb';

const skin = defineSkin(
  'city/CityIconSkin',
  { width: 78, height: 83, solid: true, touchChildren: false },
  image('ground', 'main_medal', { centerX: 0, top: -2, size: 80 }),
  image('icon', { centerX: 0, top: -2, size: 80, anchorCenter: true }),
  group('effects', { x: 39, y: 38 }),
  label('caption', { style: 'outlinedSmall', centerX: 0, bottom: 4 }),
  label('timeTxt', {
    style: 'newfontStyle29',
    centerX: 0,
    top: 81,
    anchorCenter: true,
    align: 'center',
    lineSpacing: 0,
    visible: false,
  }),
  // The red dot is well inside the icon. At the edge, it would seem to belong to the next icon.
  redDot('red', { right: 8, top: 0 }),
);

/** A round button in the city, with a caption and a red dot. */
export class CityIcon extends Widget.of(skin) {
  constructor(source: string, caption: string) {
    super();
    this.parts.icon.source = source;
    this.parts.caption.text = caption;
    this.parts.ground.visible = source !== RED_PACKET;
  }

  setRed(isRed: boolean): void {
    this.parts.red.visible = isRed;
  }
}
