import { ResultBanner } from '#fight/views/ResultBanner';
import type { Group, Image } from '#ui';
import { type Child, column, group, image } from '#ui';

/**
 * The band across a result screen, with room for the banner at its top. Call `dressResult` once the outcome is known.
 */
export const resultBand = <C extends Child[]>(...children: C) =>
  column(
    { left: 0, right: 0, centerY: -40 },
    group({ width: 720, height: 256 }),
    column({ width: '100%', padding: [84, 0, 36], gap: 14 }, image('bandImg', { fill: true }), ...children),
    group('bannerGroup', { centerX: 0, top: 0, width: 720, height: 320, touchable: false }),
  );

export function dressResult({ bandImg, bannerGroup }: { bandImg: Image; bannerGroup: Group }, won: boolean): void {
  bandImg.source = won ? 'sys_bg_jsdi' : 'sys_bg_jsdi2';
  bannerGroup.addChild(new ResultBanner(won));
}
