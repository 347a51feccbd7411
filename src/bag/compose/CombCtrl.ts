import { CtrlBase, GlobalCtrl } from '#framework';
import type { BagItem } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { PropsCtrl } from '#items/PropsCtrl';
import { COMPOSE_SHEET, FORGE } from '../paintings';
import { COMB_SILK_NEED_NUM, type CombEvents, CombPage, type CombSelection, cbType } from './CombConst';
import { recipeFor, recipesOf, type Stock, selectionOf } from './recipes';
import { combRecipes, silkRecipes } from './tables';

/** A piece that has been grown is never used up. */
const stock: Stock = (baseId) => PropsCtrl.gInst().findSealGoodsNum(baseId);

/** The smithy: equipment and treasures by recipe, and silk bags from others of the player's choosing. */
export class CombCtrl extends CtrlBase<CombEvents> {
  private curPage: number = CombPage.equipment;
  /** The selected product. */
  private cur_id = 0;
  /** One of `cbType`: what was last composed by a recipe. */
  composedKind = 0;
  /** The silk bag to make. */
  private choice_target_base_id = 0;
  /** The bag ids of the materials: while the choice window is open, and as confirmed. */
  private tSiChList: number[] = [];
  private cbClLs: number[] = [];

  override regNetLit(): void {
    this.onReply(17050, ({ res, err_code }) => {
      if (res) this.sendEvent('EVT18');
      else GlobalCtrl.gInst().showErrorMsg(err_code);
    });
    this.onReply(17052, ({ list, coin, type }) => this.openCombAutoUi({ coin, type, goodsList: list }));
    this.onReply(17053, ({ res, msg }) => {
      if (!res) this.showTips(msg);
    });
    this.onReply(17054, ({ res, msg }) => (res ? this.silkComposed() : this.showTips(msg)));
  }

  /** Also when the window closes. */
  override clearCtrlState(): void {
    this.curPage = CombPage.equipment;
    this.cur_id = this.composedKind = this.choice_target_base_id = 0;
    this.tSiChList = [];
    this.cbClLs = [];
  }

  /** A window that is open keeps its tab. */
  openCombUi(page: number = CombPage.equipment): void {
    this.curPage = page;
    this.showView('combSystemUi', [COMPOSE_SHEET, FORGE]);
  }

  /** After `combSystemUi` is created. */
  exeCombUi(): void {
    this.sendEvent('EVT19', this.curPage);
  }

  /** The products of a tab. */
  gcbDataList(tab: number, kind: number): CombSelection[] {
    return recipesOf(tab, kind).map((recipe) => selectionOf(recipe, stock));
  }

  /** Whether the materials suffice for any product of a tab. */
  gBarRed(tab: number, kind: number): boolean {
    return this.gcbDataList(tab, kind).some(({ most }) => most > 0);
  }

  selectItem(baseId: number): void {
    const recipe = recipeFor(baseId);
    if (!recipe) return;
    this.cur_id = baseId;
    this.sendEvent(recipe.type2 === cbType.seal ? 'EVT17' : 'SCBSEQ_EVT', selectionOf(recipe, stock));
  }

  /** After any change of the bag. */
  upGoods(): void {
    if (this.cur_id) this.selectItem(this.cur_id);
  }

  /** Composes `num` times by a recipe. */
  sd17050(id: number, num: number): void {
    if (num === 0) this.showTips('材料不足');
    else if (this.snMsg(17050, { id, num, bind: 1 })) this.composedKind = combRecipes.row(id)?.type2 ?? 0;
  }

  /** Asks what the automatic compose of an equipment slot would make. */
  sd17052(type: number): void {
    this.snMsg(17052, { type });
  }

  /** Confirms it. */
  sd17053(type: number): void {
    this.snMsg(17053, { type });
  }

  /** The silk bags that can be made. */
  gCombSiData(): number[] {
    return Object.keys(silkRecipes.value ?? {}).map(Number);
  }

  getTargetSilkBaseId(): number {
    return this.choice_target_base_id;
  }

  /** The confirmed materials stay. */
  clickTargetItem(baseId: number): void {
    this.choice_target_base_id = baseId;
    this.sendEvent('SCBSSK_EVT', baseId, silkRecipes.row(baseId)?.currency_loss[0]);
  }

  /** Opens the choice of materials for the target, with the confirmed ones ticked, unless those are just being used up. */
  opCbChoiceUi(): void {
    const recipe = silkRecipes.row(this.choice_target_base_id);
    if (!recipe || this.isUnderWay(17054)) return;
    this.tSiChList = this.inBag(this.cbClLs).map(({ id }) => id);
    this.showView('combSilkChoiceUi');
    this.sendEvent('E13', PropsCtrl.gInst().findGoodsByGroupAndType(recipe.group, recipe.type));
    this.sendEvent('E6', this.tSiChList.length, COMB_SILK_NEED_NUM);
  }

  /** Ticks or unticks a candidate. */
  clickSilkItem({ id }: BagItem): void {
    if (this.isHasChoice(id)) this.tSiChList = this.tSiChList.filter((each) => each !== id);
    else if (this.tSiChList.length < COMB_SILK_NEED_NUM) this.tSiChList.push(id);
    else this.showTips('已达最大选择数量');
    this.sendEvent('E6', this.tSiChList.length, COMB_SILK_NEED_NUM);
  }

  isHasChoice(id: number): boolean {
    return this.tSiChList.includes(id);
  }

  saveSelectSilk(): void {
    this.cbClLs = [...this.tSiChList];
    this.sendEvent('E7', this.inBag(this.cbClLs));
  }

  /** Composes the target of the confirmed materials. */
  sd17054(): void {
    if (this.cbClLs.length < COMB_SILK_NEED_NUM) this.showTips('锦囊不足');
    else
      this.snMsg(17054, {
        aim_bid: this.choice_target_base_id,
        cost_items: this.cbClLs.map((item_id) => ({ item_id })),
      });
  }

  private openCombAutoUi(preview: CombEvents['SCAUYL_EVT'][0]): void {
    if (preview.goodsList.length === 0) this.showTips('暂时无法合成任何装备或铜钱不足');
    else if (this.isAwaited) {
      this.showView('combEquipAutoUi');
      this.sendEvent('SCAUYL_EVT', preview);
    }
  }

  private silkComposed(): void {
    this.cbClLs = [];
    this.sendEvent('E8');
  }

  private inBag(ids: readonly number[]): BagItem[] {
    return ids.flatMap((id) => BackpackCtrl.gInst().GetItemById(id) ?? []);
  }
}
