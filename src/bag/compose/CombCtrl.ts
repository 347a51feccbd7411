import { CtrlBase, GlobalCtrl } from '#framework';
import { isSecondTap } from '#framework/util/doubleTap';
import type { BagItem } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { PropsCtrl } from '#items/PropsCtrl';
import { COMPOSE_SHEET, FORGE } from '../paintings';
import { COMB_SILK_NEED_NUM, type CombEvents, CombPage, type CombSelection, cbType } from './CombConst';
import { recipeFor, recipesOf, type Stock, selectionOf } from './recipes';
import { combRecipes, silkRecipes } from './tables';

/**
 * How many pieces of an item can serve as material. Pieces that the player has upgraded don't count, so they are never
 * used up.
 */
const stock: Stock = (baseId) => PropsCtrl.gInst().findSealGoodsNum(baseId);

/**
 * The smithy. It makes equipment and treasures by recipe, and silk bags from other silk bags that the player chooses.
 */
export class CombCtrl extends CtrlBase<CombEvents> {
  private curPage: number = CombPage.equipment;
  /** The base id of the selected product. */
  private cur_id = 0;
  /** The kind of product that was last made by a recipe, as a `cbType`. */
  composedKind = 0;
  /** The base id of the silk bag that the player wants to make. */
  private choice_target_base_id = 0;
  /** The bag ids of the silk bags that are ticked in the dialog for choosing materials. */
  private tSiChList: number[] = [];
  /** The bag ids of the silk bags that the player has confirmed as materials. */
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

  /** Forgets everything that the player has selected. Called at logout, and also when the smithy's window closes. */
  override clearCtrlState(): void {
    this.curPage = CombPage.equipment;
    this.cur_id = this.composedKind = this.choice_target_base_id = 0;
    this.tSiChList = [];
    this.cbClLs = [];
  }

  /** Opens the smithy with the given page. If its window is already in front, it keeps its page. */
  openCombUi(page: number = CombPage.equipment): void {
    this.curPage = page;
    this.showView('combSystemUi', [COMPOSE_SHEET, FORGE]);
  }

  /** Shows the page with which the smithy was opened. Call this after `combSystemUi` has been created. */
  exeCombUi(): void {
    this.sendEvent('EVT19', this.curPage);
  }

  /** The products on a tab; `kind` is a `cbType`. */
  gcbDataList(tab: number, kind: number): CombSelection[] {
    return recipesOf(tab, kind).map((recipe) => selectionOf(recipe, stock));
  }

  /** Whether the player has enough materials for any product on a tab. */
  gBarRed(tab: number, kind: number): boolean {
    return this.gcbDataList(tab, kind).some(({ most }) => most > 0);
  }

  selectItem(baseId: number): void {
    const recipe = recipeFor(baseId);
    if (!recipe) return;
    this.cur_id = baseId;
    this.sendEvent(recipe.type2 === cbType.seal ? 'EVT17' : 'SCBSEQ_EVT', selectionOf(recipe, stock));
  }

  /** Updates the selected product. Call this whenever the bag has changed. */
  upGoods(): void {
    if (this.cur_id) this.selectItem(this.cur_id);
  }

  /** Makes `num` products by a recipe. */
  sd17050(id: number, num: number): void {
    if (num === 0) this.showTips('材料不足');
    else if (this.snMsg(17050, { id, num, bind: 1 })) this.composedKind = combRecipes.row(id)?.type2 ?? 0;
  }

  /** Asks the server for a preview of what `sd17053` would make for an equipment slot. */
  sd17052(type: number): void {
    this.snMsg(17052, { type });
  }

  /** Makes as many pieces for an equipment slot as the materials and coins allow. */
  sd17053(type: number): void {
    this.snMsg(17053, { type });
  }

  /** The base ids of the silk bags that can be made. */
  gCombSiData(): number[] {
    return Object.keys(silkRecipes.value ?? {}).map(Number);
  }

  getTargetSilkBaseId(): number {
    return this.choice_target_base_id;
  }

  /** Selects the silk bag to make. The confirmed materials stay the same. */
  clickTargetItem(baseId: number): void {
    this.choice_target_base_id = baseId;
    this.sendEvent('SCBSSK_EVT', baseId, silkRecipes.row(baseId)?.currency_loss[0]);
  }

  /**
   * Opens the dialog for choosing materials, in which the confirmed ones are ticked. Does nothing while a pending
   * request is using them up.
   */
  opCbChoiceUi(): void {
    const recipe = silkRecipes.row(this.choice_target_base_id);
    if (!recipe || this.isUnderWay(17054)) return;
    this.tSiChList = this.inBag(this.cbClLs).map(({ id }) => id);
    this.showView('combSilkChoiceUi');
    this.sendEvent('E13', PropsCtrl.gInst().findGoodsByGroupAndType(recipe.group, recipe.type));
    this.sendEvent('E6', this.tSiChList.length, COMB_SILK_NEED_NUM);
  }

  /** Ticks or unticks a silk bag as material. */
  clickSilkItem(bag: BagItem): void {
    const { id } = bag;
    if (isSecondTap(bag)) return;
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

  /** Makes the selected silk bag from the confirmed materials. */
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
