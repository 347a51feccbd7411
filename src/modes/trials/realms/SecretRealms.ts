import { dateAt } from '#engine/time/calendar';
import { FightCtrl } from '#fight/FightCtrl';
import { embattleSecType, embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { AlertCtrl, alertType, EFunOpenLevel, openPlace, RoleCtrl, ruleTexts, ViewMgr } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EFuncType } from '#hub/city/NCityConst';
import { rankRewards } from '#kit/rank/bands';
import { offerTry } from '#kit/tries/offerTry';
import { buysLeft, triesLeft } from '#kit/tries/tryRules';
import { NetMgr } from '#net/NetMgr';
import { type RankBoard, RankType } from '#ranks/RankConst';
import { RankCtrl } from '#ranks/RankCtrl';
import { RankRwCtrl } from '#ranks/RankRwCtrl';
import {
  buyType,
  type DungeonListView,
  type DungeonStageEntry,
  dailyDungeonType,
  REALM_DAYS,
  REALMS,
} from '../dungeons/DailyDungeonConst';
import { DungeonPart } from '../dungeons/DungeonPart';
import { triesOf } from '../dungeons/dungeonRules';
import { REALMS_SCENE, realmBanner, realmDoor, TRIALS_SHEET } from '../paintings';
import { shownBands } from '../rankBands';
import { dungeonRows, secretAreaRanks } from '../tables';
import { privilegeEntries, realmNeedOfStage, realmOfStage, SECRET_REALM_NAMES } from './realmRules';

/** The language id at which the rules begin. Each title is followed by its text. */
const FIRST_RULE_TEXT = 5006;
const RULE_SECTIONS = 3;

/** The secret realms. */
export class SecretRealms extends DungeonPart {
  /** Whether the player has the secret-realm privilege. */
  isActive = false;
  /** The realm whose stages were opened last. */
  selCopyType = 0;
  /** The stage that the player fights once the formation is saved. */
  private fairylandId = 0;
  private isBack = false;

  override regNetLit(): void {
    this.onReply(11008, ({ is_active }) => {
      this.isActive = is_active === 1;
      this.sendEvent('EVT2', this.isActive);
      this.gFaRP();
    });
  }

  override clearCtrlState(): void {
    this.isActive = this.isBack = false;
    this.selCopyType = this.fairylandId = 0;
  }

  get view(): DungeonListView | undefined {
    return this.dungeons.viewOf(dailyDungeonType.fairyland);
  }

  get entriesLeft(): number {
    return this.view ? triesLeft(triesOf(this.view, privilegeEntries(this.isActive))) : 0;
  }

  /** Opens the screen with the doors of the four realms. */
  openFaMainUi(): void {
    if (!this.dungeons.isOpen(dailyDungeonType.fairyland)) return;
    this.showView('faMainUi', [TRIALS_SHEET, REALMS_SCENE, ...REALMS.map(realmDoor)]);
  }

  /**
   * Asks for the state of the realms. If the player has followed a link to a realm's stages, this also opens the
   * stages. Runs after `faMainUi` is created.
   */
  exeFaMainUi(): void {
    this.exeFaSelUi();
    if (this.isBack && this.selCopyType) this.openFaSelUi(this.selCopyType);
    this.isBack = false;
  }

  /** Asks for the state of the realms, and for the privilege. Runs after `faSelectUi` is created. */
  exeFaSelUi(): void {
    this.send11008();
    this.dungeons.send11004(dailyDungeonType.fairyland);
  }

  /**
   * Asks for the entries again if the player has gained or lost the privilege, for example by buying it in the dialog
   * that offers another entry.
   */
  noticePrivilege(isHeld: boolean): void {
    if (isHeld !== this.isActive && !this.dungeons.refusalOf(dailyDungeonType.fairyland)) this.exeFaSelUi();
  }

  /** Asks whether the player has the privilege. */
  send11008(): void {
    this.snMsg(11008, {});
  }

  /** Returns to the adventure hub. The hub is opened afresh to update its red dots. */
  closeFaUi(): void {
    this.closeView('relicsAdvUi');
    this.closeView('faMainUi');
    openPlace('adventure');
  }

  /** Opens the stages of a realm. */
  openFaSelUi(realm: number): void {
    if (realm !== this.selCopyType) this.closeView('faSelectUi');
    this.selCopyType = realm;
    this.showView('faSelectUi', [REALMS_SCENE, realmBanner(realm)]);
  }

  /** Leads from a fight back to its realm, even if the player has looked at another meanwhile. */
  turnBack(): void {
    const realm = realmOfStage(this.fairylandId);
    if (realm !== this.selCopyType && !this.refusalOf(realm)) this.openFaSelUi(realm);
  }

  /** Why the stages of a realm can't be opened, or undefined if they can. */
  refusalOf(realm: number): string | undefined {
    const days = REALM_DAYS[realm - 1] ?? [];
    const isOpen = days.includes(dateAt(NetMgr.gInst().getTime()).weekday);
    const shutToday = isOpen ? undefined : `${SECRET_REALM_NAMES[realm - 1]}周${days.join('/')}开启`;
    return this.dungeons.refusalOf(dailyDungeonType.fairyland) ?? shutToday;
  }

  /** Opens the stages of a realm for a link. If the doors are not open yet, they open first. */
  openFightBack(realm: number): void {
    if (ViewMgr.gInst().viewIsVisible('faMainUi')) {
      this.openFaSelUi(realm);
      return;
    }
    this.selCopyType = realm;
    this.isBack = true;
    this.openFaMainUi();
  }

  openRuleUi(): void {
    AlertCtrl.gInst().opETdescUi(ruleTexts(FIRST_RULE_TEXT, RULE_SECTIONS));
  }

  /** Handles the button of a stage. */
  cliFaSelItem({ dungeon_cfg: stage, is_pass }: DungeonStageEntry): void {
    const { view, dungeons } = this;
    if (!view || (!is_pass && !FightCtrl.gInst().gCanFight())) return;
    if (this.entriesLeft === 0) {
      offerTry({
        buysLeft: buysLeft(triesOf(view)),
        price: view.price,
        soldOut: '本日挑战次数已达上限',
        type: alertType.fairyland,
        buy: () => dungeons.send11007(stage, is_pass ? buyType.saodang : buyType.nothing),
      });
    } else if (is_pass) dungeons.send11005(stage.id);
    else this.challenge(stage.id);
  }

  /** Opens the formation for a stage. Saving it starts the fight. */
  challenge(dungeonId: number): void {
    const offset = realmOfStage(dungeonId) - 1;
    this.fairylandId = dungeonId;
    EmbattleCtrl.gInst().openEmbattle(embattleType.fairyland_wei + offset, embattleSecType.fairyland_wei + offset);
  }

  /** The heroes that the formation needs for the chosen stage. */
  realmNeed() {
    const stage = dungeonRows.row(this.fairylandId);
    return stage && realmNeedOfStage(stage);
  }

  /** Starts the fight, after the formation is saved. */
  intoFaFight(): void {
    this.dungeons.send11001(this.fairylandId);
  }

  /** Opens the ranking. */
  openFaRaUi(): void {
    this.showView('faRankUi');
  }

  /** Asks for the ranking. Runs after `faRankUi` is created. */
  exeFaRankUi(): void {
    RankCtrl.gInst().send15001(RankType.fairyland);
  }

  /** Opens the rank rewards. It first asks for the player's rank. */
  openFaAwaUi(): void {
    RankCtrl.gInst().getFairylandRankDataList();
  }

  /** Opens the rank rewards, now that the player's rank has arrived. */
  sFaAwardData({ self_rank: rank }: RankBoard): void {
    if (!this.isAwaited) return;
    const rwLs = shownBands(secretAreaRanks.value);
    RankRwCtrl.gInst().opRankRw(rankRewards({ descTxt: '排行奖励每周一0点通过邮件发放', rank, rwLs }));
  }

  /**
   * Whether free entries are left. If so, this also lights the red dot of the adventure building. Only the adventure
   * hub puts that dot out.
   */
  gFaRP(): boolean {
    const { view } = this;
    if (!view || RoleCtrl.gInst().level < EFunOpenLevel.fairyland) return false;
    const isRed = view.day_count + privilegeEntries(this.isActive) > view.enter_count;
    if (isRed) CityCtrl.gInst().setFuncBtnRed(EFuncType.adventure, true);
    return isRed;
  }
}
