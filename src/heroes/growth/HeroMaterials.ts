import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { PropsCtrl } from '#items/PropsCtrl';
import type { HeroData } from '../roster/HeroData';
import { HeroPart } from '../roster/HeroPart';
import { latestKindFirst, leastNeeded } from '../roster/leastNeeded';
import { gLock } from '../roster/rosterRules';
import {
  cardIds,
  fits,
  isChosenUnasked,
  lossList,
  type MaterialNode,
  MaterialStock,
  SPENDS_HEROES,
  type StarUpCost,
} from './materials';

/** Something that can be used as material: a hero, or a single star-up card from the bag, whose id is negative. */
export type Candidate = HeroData | { id: number; base_id: number; star: number; lev: number };

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The choice view should offer these candidates for a material slot. */
    EVT28: [list: Candidate[], node: MaterialNode];
    /** The saved material for a star-up or a wake has changed. */
    EVT52: [];
    /** The player's choice in the open material view has changed. */
    EVT72: [];
  }
}

/** Chooses the heroes and cards that a star-up or a wake consumes. */
export class HeroMaterials extends HeroPart {
  /** The ids chosen in the open choice view. They only count once the player has saved them. */
  working: number[] = [];
  private saved: number[][] = [[], [], []];
  private node: MaterialNode | undefined;
  private stock: MaterialStock | undefined;
  /** The heroes that can serve as material, without the star-up cards that `stock` also contains. */
  private heroStock: MaterialStock | undefined;
  /** The purpose of the chosen material, such as one star-up of one hero: see `beginFor`. */
  private purpose = '';

  override clearCtrlState(): void {
    this.clearSaveStarUpChoiceData();
    this.purpose = '';
    this.node = undefined;
    this.restock();
  }

  /**
   * Forgets which heroes and cards are free, so that they are counted anew. Call it when the roster or the bag has
   * changed.
   */
  restock(): void {
    this.stock = this.heroStock = undefined;
  }

  /** Whether the player can pay this cost of a star-up or a wake: the items, and enough free heroes and cards. */
  affords(hero: HeroData, cost: StarUpCost | undefined): boolean {
    return cost !== undefined && this.hasItems(cost) && this.inStock().fills(cost.nodes, hero.id);
  }

  /**
   * Whether there are enough free heroes for this cost. Cards don't count, since the fusion screen doesn't take them.
   */
  hasHeroes(hero: HeroData, cost: StarUpCost | undefined): boolean {
    this.heroStock ??= new MaterialStock(this.freeHeroes, () => 0);
    return cost !== undefined && this.heroStock.fills(cost.nodes, hero.id);
  }

  hasItems({ items }: StarUpCost): boolean {
    return items.every(({ base_id, quantity }) => PropsCtrl.gInst().findGoodsNum(base_id) >= quantity);
  }

  /** Whether there is enough material for this slot, not counting what has been chosen for the other slots. */
  checkStarUpItemRedByNode(node: MaterialNode): boolean {
    return this.choose(node).length === node.num;
  }

  /** Removes from the saved choices whatever is gone by now, or can no longer be consumed. */
  dropUnfit(nodes: readonly MaterialNode[]): void {
    for (const node of nodes) {
      const spare = this.spareFor(node);
      this.saved[node.listIndex] = (this.saved[node.listIndex] ?? []).filter((id) => spare.includes(id));
    }
  }

  savedCount({ listIndex }: MaterialNode): number {
    return this.saved[listIndex]?.length ?? 0;
  }

  /** The saved choices in the form that requests use. */
  get lossList() {
    return lossList(this.saved);
  }

  /**
   * Begins to choose material for a purpose: clears the old choice, and closes the choice view. If the purpose is still
   * the same, as after a reconnect, nothing changes.
   */
  beginFor(purpose: string): void {
    if (purpose === this.purpose) return;
    this.purpose = purpose;
    this.closeView('heroChoiceUi');
    this.clearSaveStarUpChoiceData();
  }

  /** Opens the choice view for a material slot, unless a request that consumes heroes is pending. */
  opHCUiFun(node: MaterialNode): void {
    if (this.isUnderWay(...SPENDS_HEROES)) return;
    this.node = node;
    this.working = [...(this.saved[node.listIndex] ?? [])];
    this.showView('heroChoiceUi');
    this.sendEvent('EVT28', this.getHeroListByNodeData(node), node);
  }

  /** Adds a candidate to the choice in the open view, or removes it. */
  choiceHeroItem(id: number): void {
    if (this.working.includes(id)) this.setWorking(this.working.filter((chosen) => chosen !== id));
    else if (this.working.length < (this.node?.num ?? 0)) this.setWorking([...this.working, id]);
    else this.showTips('选择数量已满');
  }

  autoChoice(node: MaterialNode): void {
    this.setWorking(this.choose(node));
  }

  /** Fills the material slots where the player has nothing to decide. What has already been chosen for them stays. */
  autoPut(nodes: readonly MaterialNode[]): void {
    for (const node of nodes.filter(isChosenUnasked))
      this.saved[node.listIndex] = this.choose(node, this.saved[node.listIndex]);
    this.sendEvent('EVT52');
  }

  saveStarUpDataByType(listIndex: number): void {
    this.saved[listIndex] = [...this.working];
    this.sendEvent('EVT52');
  }

  /** Clears the material saved for one slot, or for all slots if `listIndex` is left out. */
  clearSaveStarUpChoiceData(listIndex?: number): void {
    this.saved = this.saved.map((ids, index) => ((listIndex ?? index) === index ? [] : ids));
    this.setWorking([]);
    this.sendEvent('EVT52');
  }

  /**
   * Picks the material for a slot: first what was `chosen` before, if it can still be consumed, then what the player
   * needs least.
   */
  private choose(node: MaterialNode, chosen: readonly number[] = []): number[] {
    const spare = this.spareFor(node);
    return [...new Set([...chosen.filter((id) => spare.includes(id)), ...spare])].slice(0, node.num);
  }

  /** What can be consumed for a material slot, least needed first. */
  private spareFor(node: MaterialNode): number[] {
    const candidates = this.getHeroListByNodeData(node);
    return leastNeeded(candidates, latestKindFirst, this.heroes.curHDt?.base_id).map(({ id }) => id);
  }

  private setWorking(ids: number[]): void {
    this.working = ids;
    this.sendEvent('EVT72');
  }

  /** What could fill a material slot and isn't saved for another one, by descending base id. */
  private getHeroListByNodeData(node: MaterialNode): Candidate[] {
    const taken = new Set([
      this.heroes.curHDt?.id,
      ...this.saved.filter((_, index) => index !== node.listIndex).flat(),
    ]);
    const heroes = this.heroes.getHeroDataByRealm().filter((hero) => fits(node, hero));
    const cards = this.cardsFor(node).flatMap(({ id, base_id, quantity }) =>
      cardIds(id, quantity).map((cardId) => ({ id: cardId, base_id, star: node.star, lev: 0 })),
    );
    return [...heroes, ...cards].filter(({ id }) => !taken.has(id)).sort(latestKindFirst);
  }

  private cardsFor({ base_id, star, realm }: MaterialNode) {
    return base_id === 0 ? BackpackCtrl.gInst().gStarUpItem(star, realm) : [];
  }

  private get freeHeroes(): HeroData[] {
    return this.heroes.getHeroDataByRealm().filter((hero) => !gLock(hero));
  }

  private inStock(): MaterialStock {
    this.stock ??= new MaterialStock(this.freeHeroes, (node) =>
      this.cardsFor(node).reduce((sum, { quantity }) => sum + quantity, 0),
    );
    return this.stock;
  }
}
