import { ViewUiBase } from '#framework';
import { unveil } from '#heroes/widgets/unveil';
import type { Amount } from '#items/tables';
import { AdvRsltRndr } from '#kit/rewards/AdvRsltRndr';
import { column, defineSkin, group, panel, resultBanner, scrollList, text } from '#ui';

const SHOWN_MS = 5000;
const TITLE = { width: 640, height: 132 };
const CENTRE = { x: TITLE.width / 2, y: TITLE.height / 2 - 16, touchable: false };

const skin = defineSkin(
  'tomb/AdvRsltUiSk',
  column(
    'group',
    { center: true, gap: 12, align: 'center' },
    group(
      TITLE,
      group('behind', CENTRE),
      group('banner', { visible: false }, resultBanner('', '探索收获')),
      group('front', CENTRE),
    ),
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

  /** The title lands once the panel is open. */
  protected override tweenShowCallBack(): void {
    super.tweenShowCallBack();
    unveil(this.parts.banner, this.parts.behind, this.parts.front);
  }
}
