/*
 * Shows a hero's level, traits and the price of the next levels, and raises the level by tap or
 * hold. Level, price and purse come from levels.foresee, not straight from the hero that was
 * passed in. After sending a request, levelUp calls showHero with the same hero, which asks
 * foresee again and redraws. At the level cap, the level button gives way to the stage button or
 * to a picture alone.
 */
import { Tween } from '#engine';
import { assign } from '#engine/assign';
import { convertNumber, discard, ViewUiBase } from '#framework';
import { guidePort } from '#framework/ports';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import { BASE_ID_HERO_EXP, BASE_ID_ICON } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { button, column, defineSkin, group, image, Label, label, nested, redDot, row, text, widget } from '#ui';
import { HeroCtrl } from '../../roster/HeroCtrl';
import type { HeroData } from '../../roster/HeroData';
import type { HeroPage } from '../../roster/views/HeroPage';
import { covers, levelCapOf, nextLevels, SINGLE_LEVELS_FROM, stageCeiling } from '../levels';
import { HeroTraits } from './HeroTraits';

const GAIN_MS = 1000;
const ENOUGH = 0x703622;
const LACKING = 0xff0000;

const price = <Name extends string>(name: Name) =>
  nested(
    name,
    { layout: 'row', minWidth: 132, gap: 4 },
    image('icon', { size: 36 }),
    label('amount', { style: 'newfontStyle15' }),
  );

const atRight = { right: 8, centerY: 0, minWidth: 232 } as const;

const skin = defineSkin(
  'hero/HeroInfoSkin',
  { layout: 'column', gap: 4 },
  widget('traits', HeroTraits, { width: '100%' }),
  group(
    'group',
    { width: '100%', height: '100%' },
    column(
      { left: 12, centerY: 0, align: 'start', gap: 8 },
      row({ gap: 12 }, text('等级', { style: 'heading' }), label('levLabel', { style: 'strong', fontSize: 30 })),
      row('costGroup', { gap: 8 }, price('coinCost'), price('expCost')),
      image('capImg'),
    ),
    button('btnGroup', '升级', { tone: 'primary', size: 'large', ...atRight }),
    button('stageUpBtn', '进阶', { tone: 'danger', size: 'large', ...atRight }),
    redDot('redImg', { right: 8, top: undefined, centerY: -36 }),
  ),
);

/** The first page of the hero's main window: level, stage, skills and talents. */
export class HeroInfoUi extends ViewUiBase.of(skin) implements HeroPage {
  private readonly levels = HeroCtrl.gInst().levels;
  private hero: HeroData | undefined;
  /**
   * The level last drawn for the current hero, from which showHero tells how many levels were
   * gained.
   */
  private shownLevel = 0;
  /**
   * Holding the button repeats levelUp, except while a guide is running. What is kept here is the
   * function that ends the repeat.
   */
  private readonly stopRepeat = this.tapOrHold(this.parts.btnGroup, this.levelUp, {
    canRepeat: () => !guidePort.isGuideIng(),
  });

  constructor() {
    super();
    const { stageUpBtn, coinCost, expCost } = this.parts;
    coinCost.parts.icon.source = PropsCtrl.gInst().getMoneyImgByMoneyBaseId(BASE_ID_ICON);
    expCost.parts.icon.source = PropsCtrl.gInst().getMoneyImgByMoneyBaseId(BASE_ID_HERO_EXP);
    this.tap(stageUpBtn, () => {
      if (this.hero) this.levels.send20008(this.hero.id, this.hero.stage + 1);
    });
  }

  showHero(hero: HeroData): void {
    const { traits, levLabel, btnGroup, stageUpBtn, costGroup, capImg } = this.parts;
    const { lev } = this.levels.foresee(hero).hero;
    // Without a known cap the current level stands in for it, so canRise is false and the label
    // reads, for example, 30/30.
    const cap = levelCapOf(hero) ?? lev;
    const canRise = lev < cap && !hero.isDgn;
    // Must run before the two fields below are overwritten. The same hero going from 20 to 25
    // floats +5; switching to another hero floats nothing.
    if (this.hero?.id === hero.id && lev > this.shownLevel) this.floatGain(lev - this.shownLevel);
    this.hero = hero;
    this.shownLevel = lev;
    traits.show(hero);
    levLabel.text = `${lev}/${cap}`;
    btnGroup.visible = costGroup.visible = canRise;
    // At 40/40, a hero at stage 2 with a ceiling of 3 gets this button. At stage 3 it gets neither
    // button.
    stageUpBtn.visible = !canRise && !hero.isDgn && hero.stage < stageCeiling(hero);
    capImg.visible = !canRise;
    capImg.source = hero.isDgn ? 'wj_qrt_wfsj' : 'wj_art_zgdj';
    // Otherwise a finger still on the button would go on calling levelUp after the button is
    // hidden.
    if (!canRise) this.stopRepeat();
    this.updateGoods();
  }

  updateGoods(): void {
    const { hero, levels } = this;
    if (!hero) return;
    const { btnGroup, coinCost, expCost, redImg } = this.parts;
    const { hero: foreseen, purse } = levels.foresee(hero);
    // The same calculation as in levelUp, so the price shown is the price that is checked.
    const cost = nextLevels(foreseen, purse);
    for (const [{ parts }, money] of [
      [coinCost, 'coin'],
      [expCost, 'hero_exp'],
    ] as const) {
      parts.amount.text = convertNumber(cost[money]);
      // Having exactly the price counts as enough.
      parts.amount.color = purse[money] < cost[money] ? LACKING : ENOUGH;
    }
    // Below SINGLE_LEVELS_FROM one tap can buy several levels, so the label names the count: 升5级
    // for a count of 5.
    btnGroup.label = foreseen.lev < SINGLE_LEVELS_FROM ? `升${cost.count}级` : '升级';
    redImg.visible = levels.hasRed(hero);
  }

  private levelUp(): void {
    const { hero, levels } = this;
    if (!hero) return;
    const { hero: foreseen, purse } = levels.foresee(hero);
    const cost = nextLevels(foreseen, purse);
    // A count of 0 means there is nothing to buy, so neither the request nor the popup for lacking
    // goods fits.
    if (!cost.count) return;
    if (covers(purse, cost)) {
      levels.send20004(hero);
      // Redraws straight after the request instead of waiting for a reply, which lets a held
      // button keep counting up.
      this.showHero(hero);
      return;
    }
    // Ends the repeat first, or a held button would open the popup again and again.
    this.stopRepeat();
    // Coins are checked first, so a player short of both is told about coins.
    GetWayCtrl.gInst().showLacking(purse.coin < cost.coin ? BASE_ID_ICON : BASE_ID_HERO_EXP, 20004);
  }

  private floatGain(levels: number): void {
    // Each gain gets its own label, so quick gains can fade side by side. It ignores touches and
    // is discarded when its tween ends, or the labels would pile up in the group.
    const gain = assign(new Label(`+${levels}`), { style: 'newfontStyle9', x: 220, y: 20, touchable: false });
    Tween.of(this.parts.group.addChild(gain))
      .to({ y: 0, alpha: 0 }, GAIN_MS)
      .call(() => discard(gain));
  }
}
