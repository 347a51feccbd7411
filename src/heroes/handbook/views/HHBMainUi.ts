/*
 * Fills a single card window from the `EVT18` event, which `HeroHandbook` sends with a hero and
 * two display flags. The same view is refilled for the next hero, so `show` sets or hides the
 * parts that depend on the hero. The arrows close the circle: they ask the handbook for the
 * neighbouring entry and open it through `opHeroHBMUi`, which stores the new card and sends the
 * event again while the window is visible.
 */
import { GlobalCtrl, ViewUiBase } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { column, defineSkin, iconButton, label, row, text, widget } from '#ui';
import { gHAttrSum } from '../../growth/attributes';
import { HeroTraits } from '../../growth/views/HeroTraits';
import { HeroConst } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { HandbookHero } from '../../roster/HeroData';
import { heroBases, heroStrategies } from '../../roster/tables';
import { heroWindow, wing } from '../../roster/views/heroWindow.skin';
import { fitToStage, SECRET, showOnStage } from '../../roster/views/showOnStage';
import { weaponOwners } from '../../weapon/tables';

/** From this star on, a card shows the hero's divine weapon. */
const WEAPON_STAR = 5;

/**
 * Parts that the class uses but that aren't named here, such as `closeBtn`, `leftBtn` and
 * `rightBtn`, come from the helpers in `heroWindow.skin`.
 */
const skin = defineSkin(
  'hero/HHBMainUiSk',
  heroWindow(
    { onStage: wing('right', iconButton('strategyBtn', 'wj_icon_gonglue', '攻略')), coversBars: true },
    column(
      { fill: true, left: 12, right: 20, gap: 4 },
      widget('traits', HeroTraits, { width: '100%' }),
      row(
        { width: '100%', height: '100%', padding: [0, 12], gap: 16 },
        column(
          { width: '100%', align: 'start', gap: 4 },
          row({ gap: 12 }, text('等级', { style: 'heading' }), label('levLabel', { style: 'strong', fontSize: 30 })),
          label('storyLabel', { style: 'note' }),
        ),
        row('weaponGroup', { gap: 8 }, text('神\n兵', { style: 'heading', fontSize: 28 }), widget('weapon', ItemSlot)),
      ),
    ),
  ),
);

/** The card that presents a hero at some star and level, in the handbook, in offers and in tips. */
export class HHBMainUi extends ViewUiBase.of(skin) {
  // Keeps this view above the main frame's bars, as dialogs are, because a dialog can open it.
  override isMainDown = false;
  private readonly handbook = HeroCtrl.gInst().handbook;

  constructor() {
    super();
    this.tap(this.parts.closeBtn, this.onHide);
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT18', this.show);
  }

  override resize(width: number, height: number): void {
    super.resize(width, height);
    fitToStage(this.parts);
  }

  /**
   * The parameters must keep the order of the `Card` tuple, because the event spreads that tuple
   * into its arguments.
   */
  private show(hero: HandbookHero, showBtn: boolean, hideAttr: boolean): void {
    const { parts, handbook } = this;
    const { base_id, star, stage, lev } = hero;
    const kind = heroBases.row(base_id);
    // Callers may leave out the career, in which case the hero's table row supplies it.
    const attr_list = gHAttrSum(star, stage, lev, hero.career ?? kind?.career ?? 0, base_id, hero.wakeLev);
    // A secret card passes neither attributes nor power on to the stage.
    const figures = hideAttr ? {} : { attr_list, fc: GlobalCtrl.gInst().getFighting2(attr_list) };
    showOnStage(parts, { base_id, star, stage, lev, wakeLev: hero.wakeLev, ...figures });
    parts.traits.show(hero);
    // The level stands on both sides, so 60 gives 60/60. Handbook entries already carry their
    // level cap as `lev`.
    parts.levLabel.text = hideAttr ? SECRET : `${lev}/${lev}`;
    parts.storyLabel.text = kind ? `「${kind.position2}」${kind.position3}` : '';
    parts.strategyBtn.visible = heroStrategies.row(base_id) !== undefined;
    this.tap(parts.strategyBtn, () => handbook.openHInstUi(base_id));

    // 0 stands for no weapon: the star is below 5, the hero is the excepted one, or the table has
    // no weapon for the hero. A hero at star 4 thus gets 0 before the table is even read.
    const weaponId =
      star >= WEAPON_STAR && base_id !== HeroConst.NS_SGC ? (weaponOwners.row(base_id)?.weapon_id ?? 0) : 0;
    parts.weaponGroup.visible = weaponId > 0;
    if (weaponId > 0) parts.weapon.showKind(weaponId);

    for (const [arrow, step] of [
      [parts.leftBtn, -1],
      [parts.rightBtn, 1],
    ] as const) {
      // The search compares hero, star and wake level. It yields nothing at either end of the
      // list, or if this card isn't in the list at all, and the arrow is then hidden.
      const neighbour = showBtn ? handbook.neighbourOf(hero, step) : undefined;
      arrow.visible = neighbour !== undefined;
      // The neighbour opens with the default options, so it has arrows again and shows its
      // attributes.
      if (neighbour) this.tap(arrow, () => handbook.opHeroHBMUi(neighbour));
    }
  }
}
