/*
 * Lists packs under a banner, with a note in place of an empty list. A subclass passes packs to
 * `showPacks`; `SteadyRows` decides their order and calls back to fill the list.
 */
import { timeLeftText, ViewUiBase } from '#framework';
import { defineSkin, emptyNote, scrollList } from '#ui';
import { pageBanner } from '../hub/pageBanner';
import { PaidPackRow } from './PaidPackRow';
import type { PaidPack } from './paidPack';
import { SteadyRows } from './SteadyRows';

const skin = defineSkin(
  'kit/PaidPackPage',
  { layout: 'column', gap: 8 },
  pageBanner(),
  scrollList('packs', PaidPackRow, { width: '100%', height: '100%', gap: 8 }),
  emptyNote('empty', '暂无礼包'),
);

/** The page of a hub that sells packs, below a banner of 672 x 220. */
export class PaidPackPage extends ViewUiBase.of(skin) {
  private readonly rows = new SteadyRows<PaidPack>(this, ({ id }) => id);

  constructor(banner: string) {
    super();
    this.parts.banner.source = banner;
  }

  /**
   * Now that the page is hidden, the packs can take their proper order unseen.
   */
  override onHide(): void {
    this.rows.arrange();
  }

  /** Shows the packs. With `endTime`, the banner shows a countdown. */
  protected showPacks(packs: readonly PaidPack[], endTime?: number): void {
    const { timeGroup, timeLab, empty } = this.parts;
    // The callback runs again from `onHide`, so it has to use `placed`, not `packs`.
    this.rows.show(packs, (placed) => {
      this.parts.packs.items = placed;
    });
    empty.visible = packs.length === 0;
    timeGroup.visible = endTime !== undefined;
    if (endTime !== undefined) this.countdown(timeLab, endTime, { format: timeLeftText });
  }
}
