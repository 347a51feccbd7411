import { Widget } from '#framework';
import { PropsCtrl } from '#items/PropsCtrl';
import { defineSkin, image, label, lateGroup, picture, widget } from '#ui';
import { HeroConst } from '../roster/HeroConst';
import { HeroCtrl } from '../roster/HeroCtrl';
import { headColor } from '../roster/rosterRules';
import { heroBases } from '../roster/tables';
import { asHandbookHero, type CardRecord, heroIcon, levelStyle } from './cardRecord';
import { HeroStars } from './HeroStars';

const shaded = { fill: 5, visible: false } as const;

const skin = defineSkin(
  'hero/ComHeroHeadSkin',
  { size: 100, solid: true, touchChildren: false },
  image('borderImg', { fill: true }),
  image('iconImg', { fill: 8 }),
  image('realm', { left: -2, top: -2, size: 32 }),
  label('levTxt', { right: 8, top: 5 }),
  widget('stars', HeroStars, { centerX: 0, bottom: 2, scale: 0.62 }),
  lateGroup(
    'statusGroup',
    shaded,
    picture('maskbg', { fill: true }),
    label('', '已阵亡', { style: 'outlined', center: true }),
  ),
  lateGroup('gouGroup', shaded, picture('maskbg', { fill: true }), picture('ui_tick', { center: true })),
);

/**
 * A small portrait, 100 x 100. Unless `noClick` is true, a tap calls `onTap`, which opens the hero's handbook card by
 * default.
 */
export class ComHeroHeadSlot extends Widget.of(skin) {
  /** The hero that the portrait shows. */
  itemData: CardRecord | undefined;
  onTap = (hero: CardRecord): unknown =>
    HeroCtrl.gInst().handbook.opHeroHBMUi(asHandbookHero(hero), { showBtn: false });
  /** The border of an empty slot. */
  emptyBorder = 'sys_icon_djbg1';

  constructor(noClick = true) {
    super();
    this.updateData(undefined);
    this.touchable = !noClick;
    if (!noClick)
      this.addVTapLit(this, () => {
        if (this.itemData) this.onTap(this.itemData);
      });
  }

  /** Shows a hero, or an empty border. Removes the tick and the sign for a dead hero. */
  updateData(hero: CardRecord | undefined): void {
    const { borderImg, iconImg, realm, levTxt, stars } = this.parts;
    const kind = hero && heroBases.row(hero.base_id);
    this.itemData = hero;
    this.loadVIcon(hero && kind && `hero/${heroIcon(hero)}.png`, iconImg);
    realm.source = (kind && HeroConst.HREICLS_SGC[hero?.realm ?? kind.realm]) ?? '';
    levTxt.text = hero?.lev ? String(hero.lev) : '';
    stars.show(hero?.star ?? 0, hero?.wakeLev);
    this.setSelect(false);
    this.setStatusType(0);
    borderImg.source = this.emptyBorder;
    if (!hero) return;
    levTxt.style = levelStyle(hero);
    this.sColorBg(headColor(hero.star, hero.wakeLev));
  }

  /** Gives the portrait the border of a quality. */
  sColorBg(color: number): void {
    this.parts.borderImg.source = PropsCtrl.gInst().getQualityByColor(color);
  }

  setSelect(isSelected: boolean): void {
    this.parts.gouGroup.visible = isSelected;
  }

  /** With a status of 1, the portrait shows that the hero is dead. */
  setStatusType(status: number): void {
    this.parts.statusGroup.visible = status === 1;
  }
}
