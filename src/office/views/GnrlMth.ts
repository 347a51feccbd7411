/*
 * Runs the page for swapping one hero for another. The list holds the swappable heroes of the
 * chosen realm. A pick comes back as CLKH_EVT, sends a card flying to the left podium, and reaches
 * showSwap after FLIGHT_MS; records from the controller arrive as MTH_EVT and go to showSwap
 * directly. That method sets the hero id which the three buttons send, and decides which buttons
 * are visible.
 */
import { Widget } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import type { HeroData } from '#heroes/roster/HeroData';
import { sourceOf } from '#heroes/roster/sheets';
import { FLIGHT_MS, flyCard } from '#heroes/widgets/fly';
import { HeroEffect } from '#heroes/widgets/HeroEffect';
import { heroGrid } from '#heroes/widgets/heroGrid';
import { Podium } from '#heroes/widgets/Podium';
import { RealmTabs } from '#heroes/widgets/RealmTabs';
import { ItemCost } from '#items/widgets/ItemCost';
import { button, column, defineSkin, emptyNote, group, label, pageGround, picture, row, spacer, widget } from '#ui';
import { OfficeEffect, SWAP_STAGE, type SwapRecord } from '../GnrlConst';
import { GnrlCtrl } from '../GnrlCtrl';
import { swapCost, swappable } from '../officeRules';
import { GnrlHeroRndr } from './GnrlHeroRndr';

/**
 * The two button groups share one row, and showSwap shows at most one of them. The fly group comes
 * last and isn't touchable, so cards fly above the page while taps still reach what lies below.
 */
const skin = defineSkin(
  'generaloffice/GnrlMthSk',
  { layout: 'column', gap: 4 },
  group(
    { width: 672, height: 380 },
    picture(sourceOf(SWAP_STAGE), { fill: true }),
    widget('leftItem', Podium, { left: 12, bottom: 0 }),
    widget('rightItem', Podium, { right: 12, bottom: 0, figureScale: -1.3 }),
    picture('ui_arrow', { size: 64, center: true }),
    label('hint', '请在下方选择要置换的武将', { style: 'lightAccent', centerX: 0, bottom: 16 }),
  ),
  column(
    { width: 672, height: '100%', padding: [12, 16], gap: 4 },
    // Extend the parchment by 12 pixels, down to the rail of the window's frame.
    group({ fill: true, bottom: -12 }, pageGround()),
    row(
      { width: '100%', height: 76, gap: 8 },
      widget('typeGroup', RealmTabs, { scale: 0.84 }),
      spacer(),
      row(
        'rollGroup',
        { gap: 4 },
        widget('costLabel', ItemCost, { mode: 'need' }),
        button('zhihuanBtn', '置换', { tone: 'primary', size: 'small', isFinal: true }),
      ),
      row(
        'choiceGroup',
        { gap: 8 },
        button('quxiaoBtn', '取消', { size: 'small' }),
        button('baocunBtn', '保存', { tone: 'primary', size: 'small', isFinal: true }),
      ),
    ),
    heroGrid('goodsList', GnrlHeroRndr),
    emptyNote('empty', '没有可置换的4星或5星武将', { centerY: 36 }),
  ),
  group('heroFlyGroup', { fill: true, touchable: false }),
);

/** The swap page: the picked hero on the left, and on the right the hero that the swap has rolled. */
export class GnrlMth extends Widget.of(skin) {
  private readonly ctrl = GnrlCtrl.gInst();
  /**
   * Zero while no hero is on the left podium.
   */
  private heroId = 0;
  private cancelLanding: (() => void) | undefined;

  constructor() {
    super();
    const { ctrl } = this;
    const { typeGroup, goodsList, zhihuanBtn, baocunBtn, quxiaoBtn } = this.parts;
    typeGroup.onSelect = () => {
      this.listHeroes();
      goodsList.scrollToIndex(0);
    };
    this.tap(zhihuanBtn, () => ctrl.send30303(this.heroId));
    this.tap(baocunBtn, () => ctrl.send30304(this.heroId));
    this.tap(quxiaoBtn, () => ctrl.send30305(this.heroId));
    this.aDEvtLit(ctrl, 'MTH_EVT', (swap) => this.showSwap(swap));
    this.aDEvtLit(ctrl, 'CLKH_EVT', this.pickHero);
    // A hidden page skips the refresh, because onShow fills the list again anyway.
    this.aDEvtLit(HeroCtrl.gInst(), 'EVT26', () => {
      if (this.visible) this.listHeroes();
    });
    // Starts without a hero, so both button groups are hidden until a record or a pick arrives.
    this.showSwap({ heroDt: undefined, bId: 0 });
  }

  onShow(): void {
    this.listHeroes();
    this.ctrl.send30302();
  }

  private listHeroes(): void {
    const { goodsList, typeGroup, empty } = this.parts;
    goodsList.items = swappable(HeroCtrl.gInst().getHeroDataByRealm(typeGroup.realm));
    empty.visible = goodsList.items.length === 0;
  }

  private pickHero(hero: HeroData): void {
    const { goodsList, heroFlyGroup, leftItem, rollGroup } = this.parts;
    // If the list has no row for the hero, the card starts from the list as a whole.
    flyCard(hero, heroFlyGroup, goodsList.rowAt(goodsList.items.indexOf(hero)) ?? goodsList, leftItem);
    // Until the card lands, heroId still belongs to the former hero, so the swap button must not
    // be within reach.
    rollGroup.visible = false;
    // With two quick picks, only the second may land; otherwise the first hero's timer would still
    // fire and briefly replace it.
    this.cancelLanding?.();
    this.cancelLanding = this.after(FLIGHT_MS, () => this.showSwap({ heroDt: hero, bId: 0 }, HeroEffect.entrance));
  }

  private showSwap({ heroDt: hero, bId, isMthBack }: SwapRecord, entrance?: number): void {
    const { leftItem, rightItem, rollGroup, choiceGroup, costLabel, hint } = this.parts;
    // A record that arrives while a card is flying wins over that pick.
    this.cancelLanding?.();
    this.heroId = hero?.id ?? 0;
    hint.visible = !hero;
    // There are three states: without a hero only the hint shows, a hero with bId 0 can be rolled
    // for, and a hero with any other bId waits for save or cancel.
    rollGroup.visible = hero !== undefined && bId === 0;
    choiceGroup.visible = hero !== undefined && bId !== 0;
    if (!hero) {
      leftItem.showVacant();
      rightItem.clear();
      return;
    }
    costLabel.show(swapCost(hero.star));
    leftItem.show(hero, entrance);
    // The rolled hero is only a base id, so it is shown with the star and level of the hero it
    // would replace.
    if (bId === 0) rightItem.showVacant(true);
    else rightItem.show({ base_id: bId, star: hero.star, lev: hero.lev }, isMthBack ? OfficeEffect.rolled : undefined);
  }
}
