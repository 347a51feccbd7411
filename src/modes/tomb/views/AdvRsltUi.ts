import { ViewUiBase } from '#framework';
import type { Amount } from '#items/tables';
import { AdvRsltRndr } from '#kit/rewards/AdvRsltRndr';
import { column, defineSkin, panel, resultBanner, scrollList, text } from '#ui';

const SHOWN_MS = 5000;

const skin = defineSkin(
  'tomb/AdvRsltUiSk',
  column(
    'group',
    { center: true, gap: 12, align: 'center' },
    resultBanner('', '探索收获'),
    panel({ tone: 'dark', padding: 24 }, scrollList('itemList', AdvRsltRndr, { width: 440, height: 416 })),
    text('点击空白处关闭', { style: 'outlined' }),
  ),
);

/** What a layer has yielded. */
export class AdvRsltUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.group, black: true });
    this.addVTapLit(this.parts.group, this.onHide);
    this.after(SHOWN_MS, this.onHide);
  }

  show(rewards: readonly Amount[]): void {
    this.parts.itemList.items = rewards;
  }
}
