/*
 * Stacks the scene's pictures, with the animations and the channel's art hidden until `LoginBgUi`
 * shows them. The channel logo and the text lines lie outside `scene`, so they don't take part
 * when the view scales it.
 */
import { column, defineSkin, group, image, label } from '#ui';

export const skin = defineSkin(
  'login/LoginBgUiSkin',
  { solid: true },
  group(
    'scene',
    { width: 720, height: 1280, center: true, anchorCenter: true },
    image('bgImg', 'loginbg_avif', { fill: true }),
    image('channelbgImg', { fill: true, visible: false }),
    group('bonesGroup', { visible: false }),
    image('logoImg', { centerX: 0, top: 232, visible: false }),
  ),
  image('channelLogoImg', { visible: false }),
  column(
    { centerX: 0, bottom: 48, gap: 4, align: 'center' },
    label('warningOne', { style: 'lightNote', fontSize: 18 }),
    label('warningTwo', { style: 'lightNote', fontSize: 18 }),
  ),
  label('brLb', { style: 'lightNote', fontSize: 18, centerX: 0, bottom: 16, alpha: 0.7 }),
);
