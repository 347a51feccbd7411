import { RoleCtrl } from '#framework';
import { PropsCtrl } from '#items/PropsCtrl';
import type { RecvRecord } from '#net/protocol';
import { attrResultUiType } from '../roster/HeroConst';
import type { Attr, HeroData } from '../roster/HeroData';
import { HeroPart } from '../roster/HeroPart';
import { canLevelUp, hasLevelForStage, levelCapOf, nextLevels, type Purse, stageCost } from './levels';
import { attrRows, headRows } from './results';
import { stageTalentText } from './talents';

/**
 * Refusals that need no tip: the page already shows what is lacking, and holding the button down would repeat the tip.
 */
const SILENT_REFUSALS = ['武将等级不足', '铜钱不足', '英雄经验不足'];

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The promotion view should show a hero, and its attributes at the next stage. */
    EVT29: [hero: HeroData, nextAttrs: Attr[]];
  }
}

/** A hero's level-ups that the server hasn't answered yet. */
interface Climb {
  /** The hero's level once all requested level-ups are granted. */
  lev: number;
  /** What the player will have left once all requested level-ups are paid. */
  purse: Purse;
  underWay: number;
}

/** Raises heroes' levels and stages. */
export class HeroLevels extends HeroPart {
  override readonly tab = 'infoui';
  /** The pending level-ups, by hero id. */
  private readonly climbs = new Map<number, Climb>();

  override regNetLit(): void {
    this.onReply(20004, this.levelled);
    this.onAccepted(20005, this.promoted);
    this.onReply(20008, this.showStagePreview);
  }

  override reqDataBeforeEnter(): void {
    // Forget the pending level-ups: after a reconnect, they get no reply any more.
    this.climbs.clear();
  }

  override clearCtrlState(): void {
    this.climbs.clear();
  }

  override hasRed(hero: HeroData): boolean {
    return canLevelUp(hero, this.purse) || this.getHeroIsCanStageUp(hero);
  }

  get purse(): Purse {
    return RoleCtrl.gInst().getRoleInfo() ?? { hero_exp: 0, coin: 0 };
  }

  getHeroIsCanStageUp(hero: HeroData): boolean {
    const cost = stageCost(hero);
    if (!cost || hero.isDgn || !hasLevelForStage(hero)) return false;
    return this.purse.coin >= cost.coin && PropsCtrl.gInst().findGoodsNum(cost.itemId) >= cost.items;
  }

  /** A hero and the purse as they will be once all requested level-ups are granted. */
  foresee(hero: HeroData): { hero: HeroData; purse: Purse } {
    const climb = this.climbs.get(hero.id);
    if (!climb || climb.lev <= hero.lev) return { hero, purse: this.purse };
    // Don't use the current purse: it may already have paid for levels that the hero doesn't show yet.
    return { hero: { ...hero, lev: climb.lev }, purse: climb.purse };
  }

  /** Levels a hero up by one step. The player can ask for the next step before the reply arrives. */
  send20004(hero: HeroData): void {
    const { hero: foreseen, purse } = this.foresee(hero);
    if (!this.snAgain(20004, { id: hero.id })) return;
    const { underWay = 0 } = this.climbs.get(hero.id) ?? {};
    const { count, hero_exp, coin } = nextLevels(foreseen, purse);
    this.climbs.set(hero.id, {
      lev: foreseen.lev + count,
      purse: { hero_exp: purse.hero_exp - hero_exp, coin: purse.coin - coin },
      underWay: underWay + 1,
    });
  }

  /** Asks for the attributes of a stage; the reply opens the promotion view. */
  send20008(id: number, stage: number): void {
    this.snMsg(20008, { id, stage });
  }

  /** Raises a hero to its next stage. */
  send20005(id: number): void {
    if (this.snMsg(20005, { id })) this.heroes.starUp.remember(id);
  }

  private levelled(reply: RecvRecord<20004>): void {
    const climb = this.climbs.get(reply.id);
    if (reply.res === 0) {
      this.climbs.delete(reply.id);
      if (!SILENT_REFUSALS.includes(reply.msg)) this.refused(reply);
      this.heroes.udHRed();
    } else if (climb) {
      climb.underWay--;
      if (climb.underWay > 0) return;
      this.climbs.delete(reply.id);
      // The page already shows the expected level. Redraw it if fewer levels were granted, because money was spent
      // elsewhere.
      if (reply.lev < climb.lev) this.heroes.udHRed();
    }
  }

  private showStagePreview({ id, attr_list }: RecvRecord<20008>): void {
    const hero = this.heroes.getHeroDataByHeroId(id);
    if (!hero || !this.heroes.isShown(id)) return;
    this.showView('heroPromotionUi');
    this.sendEvent('EVT29', hero, attr_list);
  }

  private promoted(reply: RecvRecord<20005>): void {
    if (!this.heroes.isShown(reply.id)) return;
    this.closeView('heroPromotionUi');
    const { starUp } = this.heroes;
    const last = starUp.lastStarUpDt;
    const now = this.heroes.getHeroDataByHeroId(reply.id);
    if (!last || !now) return;
    starUp.openHeroAttributeResultUi({
      lastHeroData: last,
      curHeroData: now,
      uitype: attrResultUiType.tupo,
      list: [...headRows(last, now, levelCapOf), ...attrRows(last, now)],
      tianfuLabel: stageTalentText(now.base_id, now.stage),
    });
  }
}
