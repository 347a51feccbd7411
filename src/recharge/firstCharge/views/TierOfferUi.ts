/*
 * Draws a first-charge offer as tabs for its tiers, three day cards and one button whose caption
 * and action follow the selected tier. Subclasses pass fresh tiers to `showTiers` whenever their
 * event fires, and supply `claim` to send the request of their own offer. Both a tab change and
 * new data end in `showTier`, which reads the stored tiers.
 */
import { FightCtrl } from '#fight/FightCtrl';
import { openPlace, ViewUiBase } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { RewardRow } from '#items/widgets/RewardRow';
import { int64 } from '#net/protocol';
import { button, defineSkin, dialog, image, label, nested, repeat, row, tabStrip, text, widget } from '#ui';
import { heroPoster } from '../../posters';
import { posterSource, RechargeEffect } from '../../RechargeConst';
import { RechargeCtrl } from '../../RechargeCtrl';
import { allClaimed, claimableDay, DayStatus, type Tier } from '../tiers';

/**
 * The hero, with the state in which the handbook previews it. Both offers use the same one.
 */
const HERO = { base_id: 205010, star: 10, stage: 6, lev: 255 };
const SHOWCASE = 2;

/**
 * `Name` keeps the literal name of the part in the skin's type. The index counts from 0, so index
 * 0 is captioned 第1天.
 */
const dayCard = <Name extends string>(name: Name, index: number) =>
  nested(
    name,
    { layout: 'column', width: 180, padding: [12, 4, 18], gap: 8, align: 'center' },
    image('ground', 'ui_card_plain', { fill: true }),
    text(`第${index + 1}天`, { style: 'strong' }),
    widget('goods', RewardRow, { slotScale: 0.76, gap: 4 }),
    image('getImg', 'sys_icon_yzylq', { center: true, scale: 0.8, touchable: false }),
  );

const skin = defineSkin(
  'recharge/RechargeSuperUiSkin',
  dialog(
    { gap: 12 },
    heroPoster(),
    tabStrip('tabGroup', [], { tabWidth: 220 }),
    row({ gap: 6 }, repeat('day', 3, dayCard)),
    label('moneyLab', { style: 'accent' }),
    label('timeLab', { style: 'note', visible: false }),
    button('goBtn', '', { tone: 'primary', size: 'large' }),
  ),
);

/** The popup of an offer with two tiers. Each tier has rewards on three days. */
export abstract class TierOfferUi extends ViewUiBase.of(skin) {
  protected readonly ctrl = RechargeCtrl.gInst();
  /**
   * Empty until the first tiers arrive, which also tells `showTiers` that no tab has been chosen
   * yet.
   */
  private tiers: readonly Tier[] = [];

  constructor(title: string, poster: string) {
    super();
    const { window, closeBtn, titleLabel, posterImg, tabGroup, lookBtn, recordBtn } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    titleLabel.text = title;
    posterImg.source = posterSource(poster);
    tabGroup.on('change', this.showTier, this);
    this.tap(lookBtn, () => HeroCtrl.gInst().handbook.opHeroHBMUi(HERO, { showBtn: false }));
    this.tap(recordBtn, () => FightCtrl.gInst().lookRecord(int64.from(SHOWCASE)));
  }

  /**
   * Requests the reward. The cards change only when new tiers reach `showTiers`.
   */
  protected abstract claim(type: number, rewardId: number): void;

  /**
   * Shows the tiers. `charged` is the number of yuan that count for them. The first call also selects a tier: the first
   * one with a reward to claim. If there is none, it selects the second tier once the player has charged `turnsAt` yuan
   * or claimed the whole first tier, and otherwise the first.
   */
  protected showTiers(tiers: readonly Tier[], charged: number, turnsAt = tiers[0]?.need ?? 0): void {
    const { tabGroup, moneyLab } = this.parts;
    tabGroup.labels = tiers.map(({ need }) => `累充${need}元`);
    // This must run before the tiers are stored. Later updates skip it, so they don't move the
    // player off a tab. An empty first list leaves the choice to the next call.
    if (this.tiers.length === 0) {
      const red = tiers.findIndex(claimableDay);
      const [first] = tiers;
      const isPast = charged >= turnsAt || (first !== undefined && allClaimed([first]));
      // `Number(isPast)` is the index 0 or 1. With 6 yuan charged, `turnsAt` 6 and nothing to
      // claim, it selects the second tier; with `turnsAt` 100 it stays on the first until that is
      // wholly claimed.
      tabGroup.selectedIndex = red >= 0 ? red : Number(isPast);
    }
    this.tiers = tiers;
    for (const [index, tier] of tiers.entries()) tabGroup.setRedDot(index, claimableDay(tier) !== undefined);
    moneyLab.text = `已累充：${charged}元`;
    // Called directly because an update may change the days while the selected index stays the
    // same.
    this.showTier(tabGroup.selectedIndex);
  }

  private showTier(index: number): void {
    const tier = this.tiers[index];
    if (!tier) return;
    // The loop runs over the cards, not the days, so a card without a day is cleared to an empty,
    // plain one.
    for (const [day, { parts }] of this.parts.day.entries()) {
      const { status, award = [] } = tier.days[day] ?? {};
      parts.ground.source = status === DayStatus.claimable ? 'ui_card_lit' : 'ui_card_plain';
      parts.getImg.visible = status === DayStatus.claimed;
      parts.goods.show(award);
      if (status === DayStatus.claimed) continue;
      for (const slot of parts.goods.slots) slot.playEff();
      if (day === 0) parts.goods.slots[0]?.playEff(RechargeEffect.heroGlow);
    }
    const [caption, action] = this.stepOf(tier);
    this.parts.goBtn.label = caption;
    this.tap(this.parts.goBtn, action);
  }

  /**
   * The order matters: a due reward comes before everything else, and a tier whose day 1 is
   * claimed while days 2 and 3 wait gets 明日再来. What remains is a tier not yet paid for.
   */
  private stepOf(tier: Tier): [caption: string, action: () => void] {
    const due = claimableDay(tier);
    if (due) return ['领取奖励', () => this.claim(tier.type, due.id)];
    if (allClaimed([tier])) return ['已领取', this.onHide];
    if (tier.days.some(({ status }) => status === DayStatus.waiting)) return ['明日再来', this.onHide];
    return ['前往充值', () => openPlace('recharge')];
  }
}
