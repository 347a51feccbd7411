import { RoleCtrl } from '#framework';
import { PropsCtrl } from '#items/PropsCtrl';
import type { RecvRecord } from '#net/protocol';
import { attrResultUiType } from '../roster/HeroConst';
import type { Attr, HeroData } from '../roster/HeroData';
import { HeroPart } from '../roster/HeroPart';
import { canLevelUp, hasLevelForStage, levelCapOf, type Purse, stageCost } from './levels';
import { attrRows, headRows } from './results';
import { stageTalentText } from './talents';

/** The page already shows these lacks, and a held button would repeat them. */
const SILENT_REFUSALS = ['武将等级不足', '铜钱不足', '英雄经验不足'];

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The promotion view is to show a hero and the attributes of its next stage. */
    EVT29: [hero: HeroData, nextAttrs: Attr[]];
  }
}

/** Levels and stages. */
export class HeroLevels extends HeroPart {
  override readonly tab = 'infoui';

  override regNetLit(): void {
    this.onReply(20004, (reply) => {
      if (!SILENT_REFUSALS.includes(reply.msg)) this.refused(reply);
    });
    this.onAccepted(20005, this.promoted);
    this.onReply(20008, this.showStagePreview);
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

  /** Levels a hero up. */
  send20004(id: number): void {
    this.snMsg(20004, { id });
  }

  /** Asks for the attributes of a stage; the reply opens the promotion view. */
  send20008(id: number, stage: number): void {
    this.snMsg(20008, { id, stage });
  }

  /** Stages a hero up. */
  send20005(id: number): void {
    if (this.snMsg(20005, { id })) this.heroes.starUp.remember(id);
  }

  private showStagePreview({ id, attr_list }: RecvRecord<20008>): void {
    const hero = this.heroes.getHeroDataByHeroId(id);
    if (!hero) return;
    this.showView('heroPromotionUi');
    this.sendEvent('EVT29', hero, attr_list);
  }

  private promoted(reply: RecvRecord<20005>): void {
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
