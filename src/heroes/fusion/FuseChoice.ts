import { fits, isChosenUnasked, type MaterialNode } from '../growth/materials';
import type { HeroData } from '../roster/HeroData';
import { latestKindFirst, leastNeeded } from '../roster/leastNeeded';
import { gLock } from '../roster/rosterRules';
import { convertsInto, riserOf } from './fuseRules';
import { type FuseEntry, FuseTip, IHFuTIndex, isOwned } from './HeroFuseConst';

/**
 * The heroes that the player has chosen as material for the selected fusion or conversion. `working` is the choice in
 * the open popup, which only counts once it is saved.
 */
export class FuseChoice {
  working: HeroData[] = [];
  /** Whether material has already been chosen automatically, by `autoPut`. */
  isAutoPut = false;
  private readonly saved = new Map<number, number[]>();

  constructor(
    readonly entry: FuseEntry,
    readonly nodes: MaterialNode[],
    private readonly roster: () => HeroData[],
  ) {}

  /** The heroes saved for a material slot, in the order chosen. Heroes that can't be used any more are left out. */
  savedFor(node: MaterialNode): HeroData[] {
    const usable = this.usable(node);
    return (this.saved.get(node.listIndex) ?? []).flatMap((id) => usable.find((hero) => hero.id === id) ?? []);
  }

  get isEmpty(): boolean {
    return this.nodes.every((node) => this.savedFor(node).length === 0);
  }

  /** Whether this hero is the one being fused or converted. */
  raises(heroId: number): boolean {
    const [main] = this.nodes;
    return isOwned(this.entry) ? this.entry.id === heroId : this.saved.get(main?.listIndex ?? 0)?.[0] === heroId;
  }

  /** The heroes that could fill a material slot and aren't saved for another one, by descending base id. */
  candidates(node: MaterialNode): HeroData[] {
    const suits = (hero: HeroData) =>
      node.listIndex === IHFuTIndex.tran ? convertsInto(this.entry, hero) : fits(node, hero);
    return this.leftFor(node).filter(suits).sort(latestKindFirst);
  }

  /** Whether a material slot isn't full yet, although the player has enough heroes for it. */
  canFill(node: MaterialNode): boolean {
    return this.savedFor(node).length < node.num && this.usable(node).length >= node.num;
  }

  isWorking({ id }: { id: number }): boolean {
    return this.working.some((hero) => hero.id === id);
  }

  /** Adds a hero to the choice in the open popup, or removes it. If that isn't possible, returns the reason. */
  toggle(node: MaterialNode, hero: HeroData): string | undefined {
    const isConversion = node.listIndex === IHFuTIndex.tran;
    if (this.isWorking(hero)) this.working = this.working.filter(({ id }) => id !== hero.id);
    else if (this.working.length >= node.num) return isConversion ? '选择数量已满!' : '选择数量已满';
    else if (isConversion && this.working.some(({ base_id }) => base_id !== hero.base_id)) return FuseTip.mixed;
    else this.working.push(hero);
    return undefined;
  }

  autoChoice(node: MaterialNode): void {
    this.working = this.bestFor(node);
  }

  /**
   * Fills the material slots where the player has nothing to decide. Slots that the player has already filled stay as
   * they are.
   */
  autoPut(): void {
    this.isAutoPut = true;
    for (const node of this.nodes.filter(isChosenUnasked))
      if (this.savedFor(node).length === 0) this.save(node, this.bestFor(node));
  }

  save({ listIndex }: MaterialNode, heroes = this.working): void {
    this.saved.set(
      listIndex,
      heroes.map(({ id }) => id),
    );
  }

  clear(): void {
    this.saved.clear();
    this.working = [];
  }

  /** The heroes that are not saved for another material slot. */
  private leftFor(node: MaterialNode): HeroData[] {
    const taken = [...this.saved].flatMap(([index, ids]) => (index === node.listIndex ? [] : ids));
    return this.roster().filter(({ id }) => !taken.includes(id));
  }

  /**
   * The best choice for a material slot. For the hero to be raised, that is the player's most trained copy. For the
   * heroes to be used up, it is those that are needed least.
   */
  private bestFor(node: MaterialNode): HeroData[] {
    if (node.listIndex === IHFuTIndex.main) return this.riser(node);
    return leastNeeded(this.candidates(node), latestKindFirst, this.entry.base_id).slice(0, node.num);
  }

  private riser(main: MaterialNode): HeroData[] {
    const unfilled = this.nodes.filter((node) => node !== main && this.savedFor(node).length < node.num);
    return [riserOf([main, ...unfilled], this.leftFor(main)) ?? []].flat();
  }

  /**
   * The candidates that can really be chosen. A locked hero, such as one in a line-up, can be raised but not used up.
   */
  private usable(node: MaterialNode): HeroData[] {
    return this.candidates(node).filter((hero) => node.listIndex === IHFuTIndex.main || !gLock(hero));
  }
}
