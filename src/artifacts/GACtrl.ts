import { assign } from '#engine/assign';
import { CtrlBase, EFunOpenLevel, RoleCtrl, ViewMgr } from '#framework';
import { HERO_ALTAR } from '#heroes/roster/sheets';
import type { SkillLine } from '#heroes/tips/GASkUi';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActType } from '#hub/city/NCityConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemGroup, Quality } from '#items/PropsConst';
import { PropsCtrl } from '#items/PropsCtrl';
import { artifactCompounds, itemConfigs } from '#items/tables';
import { sectionsOf, showOdds } from '#kit/draw/odds';
import { passesCap } from '#kit/draw/requestDraw';
import type { RecvRecord } from '#net/protocol';
import { ECjType } from '#shop/recruit/drawCaps';
import {
  EGodAnimalListUiType,
  EUiT,
  GA_SHEET,
  GAConst,
  type GAPage,
  PairStatus,
  ResolvePage,
  SEARCH_SCENE,
  SEARCH_TYPE,
  TERRACE,
} from './GAConst';
import type { GAEvents } from './GAEvents';
import { GAGrowth } from './GAGrowth';
import { artifactOf, type Deployed, searchPool } from './growth';
import { checkPosRed, type Holdings } from './holdings';
import { artifactKinds } from './tables';
import type { StarResult } from './views/GAStRslt';

/** Controls the divine artifacts: their positions, handbook and search. It also opens their screens. */
export class GACtrl extends CtrlBase<GAEvents> {
  /** The main window of an artifact, and the requests that change the artifact shown there. */
  readonly growth = new GAGrowth(this);
  handbook: RecvRecord<31302>['handbook_list'] = [];
  /** The state of the artifact search. Undefined until the server has sent it. */
  scmd31401Data: RecvRecord<31401> | undefined;
  /** What the resolve screen shows: artifacts or horses (`kind`, an `EUiT`), and which `ResolvePage`. */
  furnace: { kind: number; page: number } = { kind: EUiT.ui0, page: ResolvePage.whole };
  /** The deployed artifacts. Undefined until the server has sent them. */
  private posLs: RecvRecord<31301>['list'] | undefined;

  override regNetLit(): void {
    this.growth.regNetLit();
    this.onReply(31301, ({ list }) => {
      this.posLs = list;
      this.updateGoods();
    });
    this.onReply(31302, ({ handbook_list }) => {
      this.handbook = handbook_list;
      this.sendEvent('HBOOK_EVT');
      this.checkRed();
    });
    this.onAccepted(31305, () => this.upRsvView());
    this.onAccepted(31308, () => this.snMsg(31302));
    this.onReply(31401, (reply) => {
      this.scmd31401Data = reply;
      this.checkRed();
      this.sendEvent('SCMD_31401');
    });
    this.onAccepted(31402, this.searched);
  }

  override reqDataBeforeEnter(): void {
    this.growth.reqDataBeforeEnter();
    RoleCtrl.gInst().whenLevel(EFunOpenLevel.godAnimal, () => {
      this.send31301();
      this.snMsg(31302);
      this.send31401();
    });
  }

  override clearCtrlState(): void {
    this.growth.clearCtrlState();
    this.posLs = undefined;
    this.handbook = [];
    this.scmd31401Data = undefined;
    this.furnace = { kind: EUiT.ui0, page: ResolvePage.whole };
  }

  get holdings(): Holdings {
    const stored = BackpackCtrl.gInst().gGodData().map(artifactOf);
    const find = (id: number) => stored.find((artifact) => artifact.id === id);
    const deployed = (this.posLs ?? []).flatMap(({ pos, id, help_id }): Deployed | [] => {
      const artifact = find(id);
      return artifact ? { pos, artifact, assist: find(help_id) } : [];
    });
    return { stored, deployed, roleLevel: RoleCtrl.gInst().level, owned: (id) => PropsCtrl.gInst().getOwned(id) };
  }

  /** The fragments in the bag from which artifacts can be composed. Stacks with enough pieces come first. */
  getDebLsDt() {
    return BackpackCtrl.gInst()
      .gBItemByGrp(ItemGroup.artifactFragment)
      .flatMap(({ base_id, quantity }) => {
        const needNum = artifactCompounds.row(base_id)?.num;
        return needNum ? { base_id, num: quantity, needNum, isEnough: quantity >= needNum } : [];
      })
      .sort((a, b) => Number(b.isEnough) - Number(a.isEnough) || b.base_id - a.base_id || b.num - a.num);
  }

  /**
   * The red dots: a fragment to compose, a handbook pair to activate, a free search, and for each position something to
   * improve.
   */
  getRedData() {
    const held = this.holdings;
    return {
      my_red: this.getDebLsDt().some(({ isEnough }) => isEnough),
      tj_red: this.handbook.some(({ status }) => status === PairStatus.ready),
      sx_red: (this.scmd31401Data?.left_free_times ?? 0) > 0,
      pos_red: Array.from({ length: GAConst.MPOS_SGC }, (_, index) => checkPosRed(held, index + 1)),
    };
  }

  /**
   * Updates the red dots, and the main window of the artifact shown. Call it when the artifacts, or the items that they
   * need, have changed.
   */
  updateGoods(): void {
    this.checkRed();
    this.growth.exeMainUi();
  }

  /** The base ids of all artifacts in the game. */
  getLs(): number[] {
    return Object.keys(artifactKinds.value ?? {}).map(Number);
  }

  /** Asks for the artifacts that are deployed. */
  send31301(): void {
    this.snMsg(31301);
  }

  /** Why the artifacts are still locked, or undefined once they are open. */
  get refusal(): string | undefined {
    return RoleCtrl.gInst().levelRefusal(EFunOpenLevel.godAnimal, `${EFunOpenLevel.godAnimal}级开启`);
  }

  /** Opens the screen with the deploy positions. */
  showUpUi(): void {
    if (!this.turnsAway(this.refusal)) this.showView('gAUp', [GA_SHEET, TERRACE]);
  }

  /**
   * Opens the main window of one of the player's artifacts. If another artifact takes over its position, the window
   * switches to that one, unless `keep` is set.
   */
  showMain(id: number, page: GAPage = 'levUp', keep = false): void {
    this.growth.open({ id, page, keep });
  }

  /**
   * Opens the main window of the artifact with this base id, unless such a window is already in front. The player
   * needn't own the artifact.
   */
  showMainByBId(baseId: number): void {
    if (ViewMgr.gInst().shownViews.at(-1)?.viewId !== 'gAMain') this.growth.open({ baseId, page: 'levUp', keep: true });
  }

  /** Opens the list in which the player chooses an artifact for a position. */
  openLsUi(pos: number): void {
    this.showView('gALsUi')?.show(EGodAnimalListUiType.animalList, pos);
  }

  /** Opens the list in which the player chooses an assist for the artifact at a position. */
  showXzLsUi(pos: number): void {
    this.showView('gAXzLsUi')?.show(EGodAnimalListUiType.xiezhen, pos);
  }

  /** Asks for the artifact handbook. The handbook's dialog must be open already, since the reply fills it. */
  send31302(): void {
    this.snMsg(31302);
  }

  /** Activates a pair of artifacts in the handbook. */
  send31308(id: number): void {
    this.snMsg(31308, { id });
  }

  /** Opens the list that shows a skill at every star. */
  sSkillInfo(lines: readonly SkillLine[]): void {
    this.showView('gASkUi')?.show(lines);
  }

  /**
   * Opens the popup that celebrates a new star of an artifact or an attic. With `flag`, the attic's new master level is
   * announced afterwards.
   */
  showGAStRslt(result: StarResult, flag = false): void {
    this.showView('gAStRslt')?.show(result, flag);
  }

  /** Opens the screen on which artifacts or horses (`kind`, an `EUiT`) are broken up, on a `ResolvePage`. */
  showGAResUi(kind: number = EUiT.ui0, page: number = ResolvePage.whole): void {
    this.furnace = { kind, page };
    this.showView('gAResUi', [HERO_ALTAR]);
  }

  exeGaResUi(): void {
    this.sendEvent('E17', this.furnace.kind, this.furnace.page);
  }

  /** Breaks up artifacts into materials. */
  send31305(ids: readonly number[]): void {
    this.snMsg(31305, { list: ids.map((id) => ({ id })) });
  }

  /**
   * Updates the resolve screen if it is open for artifacts. Call this after artifacts have been broken up, and also
   * after any sale from the bag, because artifact fragments are broken up by selling them.
   */
  upRsvView(): void {
    if (this.furnace.kind === EUiT.ui0) this.sendEvent('EVT4');
  }

  /**
   * Updates the resolve screen if it is open for horses. Call this after horses or their fragments have been broken up
   * or reborn.
   */
  upHrsRsv(): void {
    if (this.furnace.kind === EUiT.ui1) this.sendEvent('EVT4');
  }

  /** Opens the search screen. */
  showLtUi(): void {
    if (!this.turnsAway(this.refusal)) this.showView('gALtUi', [GA_SHEET, SEARCH_SCENE]);
  }

  /** Asks for the state of the artifact search. */
  send31401(): void {
    this.snMsg(31401);
  }

  /**
   * Searches once or ten times. Does nothing while another search is under way, since that one may use up the
   * compasses. The server decides how to pay.
   */
  send31402(times: number): void {
    if (!this.isUnderWay(31402) && passesCap(ECjType.sxsq, times)) this.snMsg(31402, { type: SEARCH_TYPE, times });
  }

  /** Shows the odds of the search for a range of player levels. */
  showLtAwrdUi(bandId: number): void {
    showOdds({ title: '搜寻概率', sections: sectionsOf(searchPool(bandId), ({ award_title }) => award_title) });
  }

  /** Opens the popup that shows a drawn artifact. When the player closes it, the draw's rewards are shown. */
  showLtRslt(baseId: number): void {
    this.showView('gALtRslt')?.show(baseId);
  }

  /** The last orange artifact among the items drawn, if there is one. */
  topDraw(items: readonly { base_id: number }[]): number | undefined {
    const kinds = this.getLs();
    const isTop = (id: number) => kinds.includes(id) && itemConfigs.row(id)?.color === Quality.orange;
    return items.findLast(({ base_id }) => isTop(base_id))?.base_id;
  }

  /** Updates the red dots. Call this also when the player has gained a level, which may unlock a position. */
  checkRed(): void {
    if (!this.posLs) return;
    this.sendEvent('change');
    CityCtrl.gInst().setActBtnRed(EActType.godAnimal, Object.values(this.getRedData()).flat().includes(true));
  }

  private searched(reply: RecvRecord<31402>): void {
    if (!this.scmd31401Data) return;
    const { left_free_times, next_free_time, left_buy_times } = reply;
    assign(this.scmd31401Data, { left_free_times, next_free_time, left_buy_times });
    this.checkRed();
    this.sendEvent('SCMD_31402', reply);
  }
}
