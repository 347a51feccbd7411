import { FightCtrl } from '#fight/FightCtrl';
import { CtrlBase, gLang, RoleCtrl, ViewMgr } from '#framework';
import { isSecondTap } from '#framework/util/doubleTap';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { get20001Data } from '#heroes/roster/heroRecord';
import { sortHeroList } from '#heroes/roster/rosterRules';
import { int64, type RecvRecord } from '#net/protocol';
import { afterSave, saySaved } from './afterSave';
import { isSameHero, looksDifferent, obstacleFor } from './choice';
import {
  campRealm,
  EMBATTLE_MAX_COUNT,
  EMPTY_TIP,
  embattleSecType,
  embattleType,
  FULL_HEALTH,
  FULL_TIP,
  hasAssists,
  type Place,
  SAME_KIND_TIP,
} from './EmbattleConst';
import { type EmbattleEvents, EmbattleModel } from './EmbattleModel';
import { HeroCards } from './HeroCards';
import { countOfRealm, getMatrixHaloType } from './halo';
import { formationModes, realmNeedOf, realmNeedText } from './modes';
import {
  type AssistChoice,
  type EmbattleInfo,
  type EmbattleItem,
  type FormationHero,
  itemOf,
  kindsOf,
  placeOf,
  powerOf,
} from './records';
import { FORMATION_FILES } from './sheets';

/**
 * The results of `getHelpStatus`: an assist hero that can fight, one that has already fought, or the player's own hero.
 */
export const HelpStatus = { ready: 0, used: 1, own: 2 } as const;
const CARD_TWIN_TEXT = 10901;

type Formation = RecvRecord<14012>;

/**
 * Reads, edits and saves the formation of one game mode at a time. The controller knows which heroes are chosen; the
 * screen knows their positions.
 */
export class EmbattleCtrl extends CtrlBase<EmbattleEvents> {
  override readonly model = new EmbattleModel();
  readonly cards = new HeroCards(this);
  /** The current `embattleType`. */
  embType = 0;
  private sign: number = embattleSecType.none;
  private chosen: FormationHero[] = [];
  /** The heroes that have already fought in the current mode. */
  private hpList: Formation['hp_list'] = [];
  /** The saved formation that the server sent last. */
  private embObj: EmbattleInfo | undefined;
  private scHelper: AssistChoice | undefined;
  /** Whether the open screen has received its saved formation. */
  private isFilled = false;
  /** The main line-up: the heroes' base ids by position. */
  private mainLine: ReadonlyMap<number, number> = new Map();

  override regNetLit(): void {
    this.onAccepted(14010, this.formationSaved);
    this.onAccepted(14012, this.showSaved);
    this.cards.regNetLit();
  }

  override reqDataBeforeEnter(): void {
    // While the formation screen is open, request nothing: after a reconnect the reply would undo the player's changes.
    if (!ViewMgr.gInst().viewIsVisible('embattleUi')) this.send14012(embattleType.base, embattleSecType.hangup);
  }

  override clearCtrlState(): void {
    this.embType = 0;
    this.sign = embattleSecType.none;
    this.chosen = [];
    this.hpList = [];
    this.embObj = this.scHelper = undefined;
    this.isFilled = false;
    this.mainLine = new Map();
    this.cards.clearCtrlState();
  }

  /** Opens a mode's formation. `sign` says what happens once it has been saved. */
  openEmbattle(type: number, sign: number = embattleSecType.none): void {
    // Another formation may still be open, beneath the screens that the player has opened since.
    this.closeView('embattleUi');
    this.embType = type;
    this.sign = sign;
    this.isFilled = false;
    this.showView('embattleUi', FORMATION_FILES);
  }

  /**
   * Fills the formation screen: with the last formation at once, and with the mode's own when it arrives. Call this
   * when `embattleUi` has been created.
   */
  exeAfterEmbattleUi(): void {
    if (this.embObj) this.sendEvent('EVT2', this.embObj.itemList);
    this.send14012(this.embType, this.sign);
    this.sendEvent('EVT6', this.sign === embattleSecType.hangup);
  }

  closeEmbattleUi(): void {
    this.closeView('embattleUi');
    this.sendEvent('closed');
  }

  openRecommondBattle(): void {
    this.showView('recommondBattleUi', FORMATION_FILES);
  }

  /** Opens the halo list and marks the halo that these heroes give. */
  showMatrixUiFromEmbattle(baseIds: readonly number[]): void {
    this.showMatrixUi(getMatrixHaloType(baseIds));
  }

  showMatrixUi(haloType: number): void {
    this.showView('embattleMatrixUi');
    this.sendEvent('EVT1', this.model.gMatDtGrp(haloType));
  }

  /** Shows the heroes of the main line-up on the idle map. */
  changeHangupHero(): void {
    this.sendEvent('mainLine', this.mainLine);
  }

  /** Remembers the assist hero of the four-kingdom road for the fight that follows the save. */
  setScHelper(assist: AssistChoice | undefined): void {
    this.scHelper = assist;
  }

  /** Makes `type` the current mode and lists the heroes of one realm; 0 stands for all realms. */
  getHeroDataByRealm(realm: number, type: number): void {
    this.embType = type;
    if (type === embattleType.xsDw) {
      this.cards.sd14327(realm);
      return;
    }
    const heroes = HeroCtrl.gInst();
    const mode = formationModes.get(type);
    const assists = mode?.assists?.(realm) ?? [];
    const offered = [
      ...assists.filter((hero) => !this.isInHpList(hero)),
      ...sortHeroList(heroes.getHeroDataByRealm(realm)),
      ...assists.filter((hero) => this.isInHpList(hero)),
    ].map((hero): FormationHero => (mode?.healthOf ? { ...hero, hp: mode.healthOf(hero) } : hero));
    for (const hero of offered) if (hero.hp === 0) this.delEmbattleById(hero);
    this.sendEvent('EVT4', offered);
  }

  /** Called for a tap on a hero's card: adds the hero to the formation, or removes it. */
  clickEmbattleHeroItem(hero: FormationHero): void {
    if (isSecondTap(hero)) return;
    if (this.isEmbattleCanChoice(hero) && !this.isEmbattleChoice(hero)) this.addEmbattleById(hero);
    else this.delEmbattleById(hero);
  }

  /**
   * The health of one of the player's heroes, as sent with the saved formation. A hero that isn't listed there is
   * unhurt.
   */
  healthOf({ id }: FormationHero): number {
    return this.hpList.find((entry) => entry.id === id)?.hp ?? FULL_HEALTH;
  }

  isEmbattleChoice(hero: FormationHero): boolean {
    return this.chosen.some((other) => isSameHero(other, hero));
  }

  delEmbattleById(hero: FormationHero): void {
    if (!this.isEmbattleChoice(hero)) return;
    this.chosen = this.chosen.filter((other) => !isSameHero(other, hero));
    this.sendEvent('EVT8', hero);
  }

  clearEmbattleData(): void {
    for (const hero of this.chosen.toReversed()) this.delEmbattleById(hero);
  }

  /** Chooses the six strongest heroes, but never two with the same `base_id`. */
  autoEmbattle(): void {
    this.clearEmbattleData();
    const byPower = HeroCtrl.gInst()
      .getHeroDataByRealm()
      .sort((a, b) => b.fc - a.fc);
    for (const hero of byPower) this.addEmbattleById(hero);
  }

  getHelpStatus(hero: FormationHero): number {
    if (this.isOwn(hero)) return HelpStatus.own;
    return this.isInHpList(hero) ? HelpStatus.used : HelpStatus.ready;
  }

  /** Whether the heroes meet the requirement of the chosen secret realm. Other modes have none. */
  getFairylandCopyType(baseIds: readonly number[]): boolean {
    const need = realmNeedOf(this.embType);
    return !need || (baseIds.length > 0 && countOfRealm(baseIds, need.realm) >= need.count);
  }

  /** Saves the formation as it is on the screen. Some modes do more just before or after the request. */
  save(items: readonly EmbattleItem[]): void {
    const { embType: type, sign } = this;
    const own: Place[] = [];
    const assists: AssistChoice[] = [];
    for (const item of items) {
      const { hero_data, index: pos } = item;
      if (hero_data && !this.isOwn(hero_data)) assists.push({ role_id: hero_data.role_id, pos, hero_data });
      else own.push(placeOf(item));
    }
    const need = realmNeedOf(type);
    // Where an assist hero may fight alone, the server accepts a formation without any of the player's heroes. Check
    // here that the formation is not empty.
    const isEmpty = hasAssists(type) && items.length === 0;
    if (need && !this.getFairylandCopyType(kindsOf(items))) this.showTips(realmNeedText(need));
    else if (isEmpty) this.showTips(EMPTY_TIP);
    else if (type === embattleType.xsDw) this.cards.sd14331(type, sign, own);
    else this.sendFormation(own, assists);
  }

  /** Requests the saved formation of a mode. */
  send14012(type: number, sign: number): void {
    this.snMsg(14012, { type, sign });
  }

  private sendFormation(list: Place[], assists: readonly AssistChoice[]): void {
    const { embType: type, sign } = this;
    const mode = formationModes.get(type);
    mode?.beforeSend?.(assists);
    this.snMsg(14010, { type, sign, list });
    mode?.afterSend?.(assists, list, sign);
  }

  private isOwn({ role_id }: FormationHero): boolean {
    const role = RoleCtrl.gInst().getRoleInfo();
    return !role || !role_id || role_id.dataNum === role.rid.dataNum;
  }

  /** Whether the hero has already fought in the current mode. */
  private isInHpList({ role_id, id }: FormationHero): boolean {
    return this.hpList.some((entry) => entry.id === id && entry.rid.dataNum === role_id?.dataNum);
  }

  private isDeadH(heroId: number): boolean {
    const roleId = RoleCtrl.gInst().getRoleInfo()?.rid.dataNum;
    return this.hpList.some(({ rid, id, hp }) => id === heroId && rid.dataNum === roleId && hp === 0);
  }

  /** Whether the hero can be chosen. If not, a tip says why. */
  private isEmbattleCanChoice(hero: FormationHero): boolean {
    const obstacle = obstacleFor(this.chosen, hero);
    if (obstacle === 'full') this.showTips(FULL_TIP);
    else if (obstacle) this.showTips(this.embType === embattleType.xsDw ? gLang(CARD_TWIN_TEXT) : SAME_KIND_TIP);
    else if (campRealm(this.embType) && this.getHelpStatus(hero) === HelpStatus.used) this.showTips('该武将已出战');
    else return true;
    return false;
  }

  private addEmbattleById(hero: FormationHero): void {
    if (this.isEmbattleChoice(hero) || obstacleFor(this.chosen, hero)) return;
    if (this.embType !== embattleType.maze && this.hasHelpHero(hero)) {
      this.showTips('只能上阵一个援助武将');
      return;
    }
    this.chosen.push(hero);
    this.sendEvent('EVT7', hero);
  }

  /** Whether this hero would be the second assist hero in the formation. */
  private hasHelpHero(hero: FormationHero): boolean {
    return !this.isOwn(hero) && this.chosen.some((other) => !this.isOwn(other));
  }

  private formationSaved(): void {
    const next = afterSave.get(this.sign);
    if (!next) saySaved();
    else if (this.isAwaited && FightCtrl.gInst().followsSave()) next(this.scHelper);
  }

  private showSaved(reply: Formation): void {
    const { type, sign, pos_list } = reply;
    const placed = pos_list.map((place) => itemOf(place, HeroCtrl.gInst().getHeroDataByHeroId(place.id)));
    if (type === embattleType.base) {
      this.mainLine = new Map(placed.flatMap(({ index, baseId }) => (baseId ? [[index, baseId]] : [])));
      this.changeHangupHero();
    }
    const isOpen = ViewMgr.gInst().viewIsVisible('embattleUi');
    // The main line-up may arrive while another mode's formation is open, and must not replace it.
    if (isOpen && type !== this.embType) return;
    // The first reply fills the screen. A later one must not undo what the player has arranged since.
    if (isOpen && this.isFilled && !this.isUntouched) return;
    this.hpList = reply.hp_list;
    const dieList = pos_list.map(({ id }) => id).filter((id) => this.isDeadH(id));
    const itemList = [...placed.filter(({ heroId }) => !dieList.includes(heroId)), ...placedAssists(reply)];
    this.isFilled = isOpen;
    this.chosen = itemList.flatMap(({ hero_data }) => hero_data ?? []);
    if (this.embObj && looksDifferent(this.embObj.itemList, itemList)) this.sendEvent('EVT2', itemList);
    this.embObj = { type, sign, itemList, dieList, power: powerOf(itemList) };
    this.sendEvent('EVT3', this.embObj);
  }
}

/** The rented heroes (maze) or hero cards (limited-time league) in a saved formation. */
function placedAssists({ type, pos_list, assist_list }: Formation): EmbattleItem[] {
  const hasThem = type === embattleType.maze || type === embattleType.xsDw;
  if (!hasThem || pos_list.length + assist_list.length > EMBATTLE_MAX_COUNT) return [];
  return assist_list.map((entry) => {
    const hero = get20001Data(entry, false);
    const marks = type === embattleType.maze ? { role_id: int64.from(0) } : { card_id: entry.card_id };
    return itemOf(entry, { ...hero, ...marks });
  });
}
