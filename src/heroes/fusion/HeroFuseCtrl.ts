import { AlertCtrl, CtrlBase, GlobalCtrl, gLang, RoleCtrl, ruleTexts } from '#framework';
import { isSecondTap } from '#framework/util/doubleTap';
import { PropsCtrl } from '#items/PropsCtrl';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { lossList, type MaterialNode, SPENDS_HEROES } from '../growth/materials';
import { starUpViewType } from '../roster/HeroConst';
import { HeroCtrl } from '../roster/HeroCtrl';
import type { HeroData } from '../roster/HeroData';
import { HERO_CLOTH, OFFICE_SHEET } from '../roster/sheets';
import { TipsCtrl } from '../tips/TipsCtrl';
import { conversionQuestion } from './conversionQuestion';
import { FuseChoice } from './FuseChoice';
import { conversionNode, conversionRow, fusionTargets, gHFuMats, gHTransData } from './fuseRules';
import {
  CONVERSION,
  FUSION_STAGE,
  type FuseEntry,
  type FuseMode,
  FuseTip,
  type HeroFuseEvents,
  hFViewDtType,
  isOwned,
  type TranResult,
} from './HeroFuseConst';

const Text = { fusionRules: 7601, conversionRules: 5615 } as const;

const roster = (realm = 0) => HeroCtrl.gInst().getHeroDataByRealm(realm);
const keyOf = (entry: FuseEntry) => (isOwned(entry) ? `hero ${entry.id}` : `${entry.base_id} ${entry.star}`);

/** Fuses heroes up to five and six stars, and converts heroes with seven stars or more into other heroes. */
export class HeroFuseCtrl extends CtrlBase<HeroFuseEvents> {
  /** What the player has selected to fuse or convert, with its material. */
  choice: FuseChoice | undefined;
  /** The material slot for which the choice popup is open. */
  cChUiNdata: MaterialNode | undefined;
  /** The result of the pending conversion, if the server accepts it. */
  private converting: TranResult | undefined;
  private tranSuiData: TranResult | undefined;
  /** True from the loss of the connection until the roster is up to date again. */
  private isAway = false;

  override regNetLit(): void {
    this.onReply(20048, this.converted);
  }

  override clearCtrlState(): void {
    this.clearData();
    this.converting = this.tranSuiData = undefined;
    this.isAway = false;
  }

  override startAutoConnect(): void {
    this.isAway = true;
  }

  /** If the player selected something while the connection was lost, chooses its material now. */
  override finishAutoConnect(): void {
    this.isAway = false;
    if (this.choice?.isAutoPut === false) this.autoPut();
  }

  get isConversionOpen(): boolean {
    return RoleCtrl.gInst().level >= CONVERSION.roleLevel;
  }

  openHFuUi(): void {
    // Close the hero's main window: the hero that it shows may be used up on the fusion screen.
    this.closeView('heroMainUi');
    HeroCtrl.gInst().starUp.setViewType(starUpViewType.heroFuse);
    this.showView('heroFuseUi', [OFFICE_SHEET, FUSION_STAGE]);
  }

  /** Forgets what the player selected on the fusion screen. Call it when the screen has closed. */
  cloHFuUi(): void {
    this.clearData();
    HeroCtrl.gInst().starUp.setViewType(starUpViewType.heroStarUp);
  }

  /** What the fusion screen lists in this mode, for one realm or (with 0) for all realms. */
  gHFuseData(mode: FuseMode, realm: number): FuseEntry[] {
    return mode === hFViewDtType.fuse ? fusionTargets(realm, roster()) : gHTransData(roster(realm));
  }

  /** Forgets what the player has selected to fuse or convert, and its material. */
  clearData(): void {
    this.choice = this.cChUiNdata = undefined;
  }

  /**
   * If the hero that has just gained a star is the one selected on the fusion screen, shows the success there and
   * clears the used-up material. Call it after every star-up.
   */
  fused(heroId: number): void {
    if (!this.choice?.raises(heroId)) return;
    this.sendEvent('EVT7');
    this.choice.clear();
    this.sendEvent('EVT6');
  }

  /**
   * Selects an entry: a fusion target or a hero to convert. If the entry is selected already, its chosen material
   * stays. If no material is chosen, as after a fusion, it is chosen anew.
   */
  clickHeroItem(entry: FuseEntry): void {
    if (this.choice && !this.choice.isEmpty && keyOf(this.choice.entry) === keyOf(entry)) return;
    const nodes = isOwned(entry) ? [conversionNode(entry) ?? []].flat() : gHFuMats(entry);
    if (nodes.length === 0) {
      this.showTips(FuseTip.noRow);
      return;
    }
    this.choice = new FuseChoice(entry, nodes, roster);
    this.sendEvent('EVT3', entry, nodes);
  }

  /**
   * Fills the material slots where the player has nothing to decide. If a request that consumes heroes is pending,
   * waits for the reply, since the roster still contains those heroes.
   */
  autoPut(choice = this.choice): void {
    if (choice !== this.choice || this.isAway) return;
    if (this.isUnderWay(...SPENDS_HEROES)) {
      NetMgr.gInst().whenAnswered(() => this.autoPut(choice));
      return;
    }
    choice?.autoPut();
    this.sendEvent('EVT6');
  }

  /** Opens the choice popup for a material slot, unless a request that consumes heroes is pending. */
  opHCUiFun(node: MaterialNode): void {
    if (!this.choice || this.isUnderWay(...SPENDS_HEROES)) return;
    this.cChUiNdata = node;
    this.choice.working = this.choice.savedFor(node);
    this.showView('heroFuseChoiceUi');
    this.sendEvent('EVT4', this.choice.candidates(node), node);
  }

  /** Adds the tapped hero to the choice in the popup, or removes it. If that isn't possible, tells the player why. */
  choHItem(hero: HeroData): void {
    if (isSecondTap(hero)) return;
    const refusal = this.cChUiNdata && this.choice?.toggle(this.cChUiNdata, hero);
    if (refusal) this.showTips(refusal);
    else this.sendEvent('EVT5');
  }

  autoChoice(node: MaterialNode): void {
    this.choice?.autoChoice(node);
    this.sendEvent('EVT5');
  }

  /** Saves the heroes that the player has chosen in the popup as material. */
  saSUpData(node: MaterialNode): void {
    this.choice?.save(node);
    this.sendEvent('EVT6');
  }

  /** Fuses with the saved material. If something is missing, the server says so. */
  send20006(): void {
    const { choice } = this;
    const [main = [], ...material] = choice?.nodes.map((node) => choice.savedFor(node).map(({ id }) => id)) ?? [];
    HeroCtrl.gInst().starUp.send20006(main[0] ?? 0, lossList(material));
  }

  /** Handles a tap on the convert button. */
  cliTranBtn(): void {
    if (this.isUnderWay(20048)) return;
    const { choice } = this;
    const hero = choice && isOwned(choice.entry) ? HeroCtrl.gInst().getHeroDataByHeroId(choice.entry.id) : undefined;
    const row = hero && conversionRow(hero);
    const material = choice?.nodes.flatMap((node) => choice.savedFor(node)) ?? [];
    const [first] = material;
    if (!hero || !row) this.showTips(FuseTip.nobody);
    else if (!first || material.length < row.five_num) this.showTips(FuseTip.fewHeroes);
    else if (PropsCtrl.gInst().findLacking(row.loss)) this.showTips(FuseTip.fewPills);
    else {
      AlertCtrl.gInst().showAlert({
        rightName: '确认',
        str: conversionQuestion(hero, first, row.five_num, row.loss[0]?.num ?? 0),
        backFun: () => this.convert(hero, first, material),
      });
    }
  }

  showHelp(mode: FuseMode): void {
    if (mode === hFViewDtType.fuse) TipsCtrl.gInst().showStringTips({ str: gLang(Text.fusionRules) });
    else AlertCtrl.gInst().opETdescUi(ruleTexts(Text.conversionRules));
  }

  /** Fills `heroTranSuccessUi`. Call it once the view has been created. */
  exeHTranTip(): void {
    if (this.tranSuiData) this.sendEvent('EVT13', this.tranSuiData);
    this.tranSuiData = undefined;
  }

  /**
   * Converts `hero`, who gets the `base_id` of `model`. Prepares the result for the success popup now, since the reply
   * may arrive before the roster is updated.
   */
  private convert(hero: HeroData, model: HeroData, material: readonly HeroData[]): void {
    const { base_id, name, skin_id } = model;
    this.converting = { curHeroData: hero, lastHeroData: { ...hero, base_id, name, skin_id } };
    this.snMsg(20048, { id: hero.id, obj_base_id: base_id, consume_list: material.map(({ id }) => ({ id })) });
  }

  private converted({ res, msg }: RecvRecord<20048>): void {
    const result = this.converting;
    this.converting = undefined;
    GlobalCtrl.gInst().showErrorMsg(msg);
    if (res !== 1 || !result) return;
    if (this.choice?.raises(result.curHeroData.id)) {
      this.clearData();
      this.sendEvent('EVT12');
    }
    if (!this.isAwaited) return;
    this.tranSuiData = result;
    this.showView('heroTranSuccessUi', [HERO_CLOTH]);
  }
}
