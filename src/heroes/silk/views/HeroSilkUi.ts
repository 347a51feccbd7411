/*
 * Arranges the slots of one hero in a ring and offers buttons for the whole set, the handbook and
 * the schemes. `showHero` stores the hero and fills the slots from `silk`; `updateGoods` repeats
 * this for the stored hero. The buttons are set up once in the constructor and read the stored
 * hero at the time of the tap, so they follow a change of hero.
 */
import { ViewUiBase } from '#framework';
import { playEffect } from '#render/playEffect';
import { button, column, defineSkin, group, iconButton, picture, repeat, widget } from '#ui';
import { AccessoryEffect } from '../../choice/AccessoryEffect';
import { HeroConst } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { HeroData } from '../../roster/HeroData';
import type { HeroPage } from '../../roster/views/HeroPage';
import { HeroSilkEquipItem } from './HeroSilkEquipItem';

const RADIUS = 197;

const skin = defineSkin(
  'hero/HeroSilkUiSkin',
  group(
    { size: 2 * RADIUS, centerX: 0, centerY: -2, scale: 0.91 },
    picture('assets/ui/hero/wj_pic_jnpan.webp', { fill: -14, touchable: false }),
    group('effectGroup', { center: true, size: 0, touchable: false }),
    repeat('slot', HeroConst.HSLIKM_SGC, (name) => widget(name, HeroSilkEquipItem)),
  ),
  column(
    { center: true, gap: 4 },
    button('wearBtn', '一键穿戴', { size: 'small', tone: 'primary' }),
    button('clearBtn', '一键卸下', { size: 'small' }),
  ),
  iconButton('bookBtn', 'wj_icon_jntujian', '图鉴', { left: -4, top: 4 }),
  iconButton('schemeBtn', 'wj_icon_jnfangan', '方案', { right: -4, top: 4 }),
);

/** The silk-bag page of the hero's main window: a ring of slots, counter-clockwise from the top. */
export class HeroSilkUi extends ViewUiBase.of(skin) implements HeroPage {
  private readonly ctrl = HeroCtrl.gInst();
  private hero: HeroData | undefined;

  constructor() {
    super();
    const { ctrl, parts } = this;
    this.tap(parts.bookBtn, () => ctrl.silk.openHeroSilkBookSystemUi());
    this.tap(parts.schemeBtn, () => ctrl.schemes.opSilkBox());
    this.tap(parts.wearBtn, () => {
      if (this.hero) ctrl.schemes.sd12911(this.hero.id);
    });
    this.tap(parts.clearBtn, () => {
      if (this.hero) ctrl.schemes.sd12908(this.hero.id);
    });
    playEffect(parts.effectGroup, AccessoryEffect.silkRing, { loop: true, scale: 2 });
  }

  showHero(hero: HeroData): void {
    this.hero = hero;
    const entries = this.ctrl.silk.getHeroSilkListByHeroData(hero);
    for (const [index, slot] of this.parts.slot.entries()) {
      const entry = entries[index];
      // The spacing depends on the number of entries, not of slot widgets, so a shorter list still
      // fills the whole circle. If there are no entries, the angle isn't a number, but the loop
      // then skips each slot before using it.
      const angle = (2 * Math.PI * index) / entries.length;
      slot.visible = entry !== undefined;
      if (!entry) continue;
      // Index 0 has angle 0 and lands at (197, 0), the top of the ring. Of four entries, index 1
      // has a quarter turn and lands at (0, 197), the left edge. The slot skin is anchored at its
      // centre, so these are the centres of the slots.
      slot.x = RADIUS * (1 - Math.sin(angle));
      slot.y = RADIUS * (1 - Math.cos(angle));
      slot.setItemData(entry);
    }
  }

  updateGoods(): void {
    // Does nothing until `showHero` has been called for the first time.
    if (this.hero) this.showHero(this.hero);
  }
}
