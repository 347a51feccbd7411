import { Tween } from '#engine';
import { Widget } from '#framework';
import { defineSkin, image, panel, row, scrollList, text } from '#ui';
import type { ItemConfig } from '../tables';
import { BagGWayBRen } from './BagGWayBRen';

const SLIDE_MS = 200;
const FOLDED = { top: 0, alpha: 0 };
const UNFOLDED = { top: 68, alpha: 1 };

const skin = defineSkin(
  'backpack/GetWayList',
  { height: 36 },
  panel(
    'getWayGroup',
    { tone: 'dark', left: -20, right: -20, height: 168, padding: 24, solid: true, visible: false, ...FOLDED },
    scrollList('itemList', BagGWayBRen, { direction: 'horizontal', width: '100%', height: 120, gap: 8 }),
  ),
  row(
    'getWayBtn',
    { centerX: 0, top: -8, height: 64, padding: [0, 32], gap: 8, solid: true },
    text('获取途径', { style: 'lightAccent' }),
    image('arrow', 'ui_arrow', { size: 26, anchorCenter: true, rotation: 90 }),
  ),
);

/**
 * The last line of an item's tips. A tap on it shows or hides the places where the item is obtained, in a panel below.
 */
export class GetWayList extends Widget.of(skin) {
  private isUnfolded = false;

  constructor() {
    super();
    this.tap(this.parts.getWayBtn, () => this.unfold(!this.isUnfolded), 1.05);
  }

  /** Fills the list for an item. If there is no place to list, the widget hides. */
  show(item: ItemConfig, unfolded = false): void {
    const keys = item.link ? item.link.split(',') : [];
    this.visible = keys.length > 0;
    this.parts.itemList.items = keys.map((key) => ({ item, key }));
    this.unfold(unfolded);
  }

  private unfold(unfolded: boolean): void {
    const { getWayGroup, arrow } = this.parts;
    this.isUnfolded = unfolded;
    arrow.rotation = unfolded ? -90 : 90;
    getWayGroup.visible ||= unfolded;
    Tween.remove(getWayGroup);
    Tween.of(getWayGroup)
      .to(unfolded ? UNFOLDED : FOLDED, SLIDE_MS)
      .set({ visible: unfolded });
  }
}
