import { CtrlBase, RoleCtrl } from '#framework';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { sortHeroList } from '#heroes/roster/rosterRules';
import type { RecvRecord } from '#net/protocol';
import { saySaved } from './afterSave';
import { embattleType, type Place } from './EmbattleConst';
import type { EmbattleCtrl } from './EmbattleCtrl';
import type { FormationHero } from './records';

type Card = RecvRecord<14327>['list'][number];

function recordOf({ id: card_id, hero_id: id }: Card): FormationHero {
  const blank = { id, base_id: 0, lev: 0, star: 0, fc: 0, wakeLev: 0, asEId: 0 };
  const role_id = RoleCtrl.gInst().getRoleInfo()?.rid;
  return { ...(HeroCtrl.gInst().getHeroDataByHeroId(id) ?? blank), field_list: [], role_id, card_id };
}

/**
 * The hero cards of the limited-time league. A card is a copy of one of the player's heroes, so the same hero can stand
 * in the formation twice.
 */
export class HeroCards extends CtrlBase {
  private list: Card[] = [];
  /** The realm tab for which the cards were requested. */
  private realm = 0;
  /** The card to delete once the formation has been saved; 0 for none. */
  private doomedId = 0;

  constructor(private readonly formation: EmbattleCtrl) {
    super();
  }

  override regNetLit(): void {
    this.onReply(14327, this.keepCards);
    this.onAccepted(14328, this.cardFilled);
    this.onReply(14329, this.cardWiped);
    this.aNetLit(14331, ({ netData }) => this.formationSaved(netData));
  }

  override clearCtrlState(): void {
    this.list = [];
    this.realm = this.doomedId = 0;
  }

  /** Requests the hero cards. The formation screen lists them before the heroes of `realm`. */
  sd14327(realm: number): void {
    this.realm = realm;
    this.snMsg(14327, { type: embattleType.xsDw });
  }

  /** Copies a hero onto a card. */
  sd14328(heroId: number, cardId: number): void {
    this.snMsg(14328, { id: cardId, copy_id: heroId });
  }

  /** Saves the card formation. If `doomedId` is given, the hero card with that id is then deleted. */
  sd14331(type: number, sign: number, list: Place[], doomedId = 0): void {
    this.doomedId = doomedId;
    this.snMsg(14331, { type, sign, list });
  }

  /** Deletes a card. Before that, the screen saves the formation. */
  delCard(cardId: number): void {
    this.formation.sendEvent('EVT9', cardId);
  }

  private keepCards({ list }: RecvRecord<14327>): void {
    this.list = list;
    const heroes = HeroCtrl.gInst();
    const own = sortHeroList(heroes.getHeroDataByRealm(this.realm));
    this.formation.sendEvent('EVT4', [...list.map(recordOf), ...own]);
  }

  private cardFilled(): void {
    this.showTips('设置成功');
    this.sd14327(this.realm);
  }

  private cardWiped(reply: RecvRecord<14329>): void {
    const card = this.list.find((each) => each.id === reply.id);
    if (this.refused(reply)) return;
    if (card) this.formation.delEmbattleById(recordOf(card));
    this.sd14327(this.realm);
  }

  private formationSaved(reply: RecvRecord<14331> | null): void {
    const { doomedId } = this;
    this.doomedId = 0;
    if (!reply || this.refused(reply)) return;
    if (doomedId) this.snMsg(14329, { id: doomedId });
    saySaved();
  }
}
