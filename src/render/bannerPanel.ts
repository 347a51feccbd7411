import { Tween } from '#engine';
import { SoundMgr, ViewMgr } from '#framework';
import { type Child, column, type Group, group, picture, resultBanner, text, wayOut } from '#ui';
import { BannerEffect } from './BannerEffect';
import { playEffect } from './playEffect';

const UNFOLD_MS = 200;

/** A sheet of parchment below a silk banner, for good news. Taps pass through it to the mask behind. */
export const bannerPanel = <C extends Child[]>(title: string, ...children: C) =>
  column(
    'panel',
    { center: true, anchorCenter: true, width: 640, padding: [64, 0, 0], gap: 16, touchable: false },
    column(
      { width: '100%', padding: [72, 44, 48], gap: 12, align: 'center' },
      picture('ui_dialog', { fill: true }),
      picture('ui_grain', { fill: 40, tile: true }),
      ...children,
    ),
    wayOut(text('点击屏幕继续', { style: 'light' })),
    resultBanner('titleLabel', title, { centerX: 0, top: 0 }),
    group('effectGroup', { centerX: 0, top: 56, size: 0 }),
  );

/** Unrolls a `bannerPanel` with a fanfare, and lets the banner sparkle. */
export function unfold({ panel, effectGroup }: { panel: Group; effectGroup: Group }): void {
  panel.scaleY = 0;
  Tween.of(panel)
    .to({ scaleY: 1 }, UNFOLD_MS)
    .call(() => {
      // If the reward popup is open too, it already plays the same fanfare.
      if (!ViewMgr.gInst().viewIsVisible('backpackGetAwardTipsUi')) SoundMgr.gInst().playSound('ui/gainsound1');
      playEffect(effectGroup, BannerEffect.sweep, { y: 40 });
      playEffect(effectGroup, BannerEffect.burst, { scale: 2 });
      playEffect(effectGroup, BannerEffect.glints, { y: 50, scale: 2, loop: true });
    });
}
