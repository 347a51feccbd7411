/*
 * Sets the jade slots in a ring around two buttons and fills them for one hero. showHero stores
 * the hero, and updateGoods gets that hero's slot data from the jade controller and hands one
 * entry to each HYsItSlot. Because the hero is kept, updateGoods can also be called alone to
 * redraw the ring.
 */
import { ViewUiBase } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { button, column, defineSkin, group, iconButton, picture, redDot, repeat, widget } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { HeroData } from '../../roster/HeroData';
import type { HeroPage } from '../../roster/views/HeroPage';
import { JADE_POSITIONS } from '../jadeRules';
import { HYsItSlot } from './HYsItSlot';

const RADIUS = 174;
/**
 * The direction of each slot, in eighths of a turn clockwise from the top. The slots of the four beasts are placed as
 * on an old map, which has south at the top.
 */
const BEARINGS = [7, 1, 3, 5, 6, 2, 0, 4];

/**
 * Turns a bearing into offsets from the centre. The y offset is negated because y grows downwards
 * on the screen. Index 0 has bearing 7, or 315 degrees, which gives (-123, -123), the upper left.
 * An index beyond the table counts as bearing 0, the top.
 */
function placeOf(index: number) {
  const angle = ((BEARINGS[index] ?? 0) * Math.PI) / 4;
  return { centerX: Math.round(RADIUS * Math.sin(angle)), centerY: Math.round(-RADIUS * Math.cos(angle)) };
}

const skin = defineSkin(
  'hero/HYsIfSk',
  picture('assets/ui/hero/wj_pic_yspan.webp', { size: 420, center: true, touchable: false }),
  repeat('item', JADE_POSITIONS.length, (name, index) => widget(name, HYsItSlot, placeOf(index))),
  column(
    { center: true, gap: 4 },
    group(button('wearBtn', '一键穿戴', { size: 'small', tone: 'primary' }), redDot('wearRed')),
    button('clearBtn', '一键卸下', { size: 'small' }),
  ),
  iconButton('bookBtn', 'wj_icon_jntujian', '图鉴', { left: -4, top: 4 }),
  iconButton('infoBtn', 'wj_icon_ysxiangqing', '详情', { right: -4, top: 4 }),
);

/** The jade page of the hero's main window. */
export class HYsIfUi extends ViewUiBase.of(skin) implements HeroPage {
  private readonly jade = HeroCtrl.gInst().jade;
  /**
   * Undefined until the first showHero. Until then the info button does nothing and updateGoods
   * has no slots to fill.
   */
  private hero: HeroData | undefined;

  constructor() {
    super();
    const { jade, parts } = this;
    this.tap(parts.bookBtn, () => BackpackCtrl.gInst().opYsBkUi());
    this.tap(parts.infoBtn, () => {
      if (this.hero) jade.openHeroSilkInfoUi(this.hero);
    });
    this.tap(parts.wearBtn, () => jade.autoYsEq());
    this.tap(parts.clearBtn, () => jade.putOnYsEq());
  }

  showHero(hero: HeroData): void {
    this.hero = hero;
    this.updateGoods();
  }

  updateGoods(): void {
    const slots = this.hero ? this.jade.getYsUiDt(this.hero) : [];
    for (const [index, slot] of slots.entries()) this.parts.item[index]?.updateData(slot);
    // One slot with a `betterId` is enough to light the dot on the wear button.
    this.parts.wearRed.visible = slots.some(({ betterId }) => betterId !== undefined);
  }
}
