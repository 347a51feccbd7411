/*
 * Shows the rewards of a layer in a pop-up that hides at a tap on its panel or when its timer runs
 * out. The constructor wires up both ways out and plays the opening, and the opener then passes
 * the rewards to the list.
 */
import { ViewUiBase } from '#framework';
import type { Amount } from '#items/tables';
import { AdvRsltRndr } from '#kit/rewards/AdvRsltRndr';
import { ShiningBanner } from '#kit/rewards/ShiningBanner';
import { unfold } from '#render/bannerPanel';
import { column, defineSkin, group, panel, scrollList, text, wayOut, widget } from '#ui';

const SHOWN_MS = 5000;

const skin = defineSkin(
  'tomb/AdvRsltUiSk',
  column(
    'panel',
    { center: true, anchorCenter: true, width: 640, padding: [100, 0, 0], gap: 12, align: 'center' },
    panel({ tone: 'dark', padding: [64, 24, 24] }, scrollList('itemList', AdvRsltRndr, { width: 440, height: 416 })),
    wayOut(text('点击空白处关闭', { style: 'light' })),
    widget('banner', ShiningBanner, { centerX: 0, top: 0 }),
    group('effectGroup', { centerX: 0, top: 56, size: 0 }),
  ),
);

/** The rewards of a finished layer. */
export class AdvRsltUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { panel, banner } = this.parts;
    this.popup({ black: true });
    this.addVTapLit(panel, this.onHide);
    // The timer starts with the window, not with the arrival of the rewards, so the list should be
    // filled right after creation.
    this.after(SHOWN_MS, this.onHide);
    banner.title = '探索收获';
    unfold(this.parts);
  }

  show(rewards: readonly Amount[]): void {
    this.parts.itemList.items = rewards;
  }
}
