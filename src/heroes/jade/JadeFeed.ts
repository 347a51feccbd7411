import { AlertCtrl, gLang, ViewMgr } from '#framework';
import type { BagItem } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import type { WornItem } from '../roster/HeroData';
import { climb, type Ladder, type Progress, unitsToGather } from './feeding';
import { gMaterials, gYsExp, isPrecious, type Jade, kindOf, refineLadder, strengthenLadder } from './jadeRules';

/** What differs between strengthening and refining. */
interface FeedKind {
  ladderOf(jade: Jade): Ladder;
  texts(): { exp: string; atCap: string; nothingChosen: string; precious: string };
}

export const STRENGTHENING: FeedKind = {
  ladderOf: strengthenLadder,
  texts: () => ({
    exp: '强化经验',
    atCap: '该玉石强化等级已到达上限',
    nothingChosen: '请选择强化材料',
    precious: '本次消耗的玉石含有高品质玉石，是否确定消耗？',
  }),
};

export const REFINING: FeedKind = {
  ladderOf: refineLadder,
  texts: () => ({ exp: gLang(11007), atCap: gLang(11005), nothingChosen: gLang(11010), precious: gLang(11011) }),
};

export interface JadeMaterialRow {
  item: BagItem;
  /** How many units of the material are chosen. */
  sNum: number;
  feed: JadeFeed;
}

/** The materials chosen for one jade on one page, and how far they would raise it. */
export class JadeFeed {
  readonly ladder: Ladder;
  /** How many units of each material are chosen, by the id of its bag entry. */
  private readonly chosen: Map<number, number>;

  /**
   * `changed` is called after each change, with the words to float over the page. If there is a `former` choice, the
   * new one starts with the same materials.
   */
  constructor(
    readonly jade: WornItem,
    private readonly kind: FeedKind,
    private readonly changed: (feed: JadeFeed, words: string) => void,
    former?: JadeFeed,
  ) {
    this.ladder = kind.ladderOf(jade);
    this.chosen = new Map(former?.chosen);
  }

  get rows(): JadeMaterialRow[] {
    const materials = gMaterials(BackpackCtrl.gInst().gBagData(), kindOf(this.jade));
    return materials.map((item) => ({ item, sNum: this.chosenOf(item), feed: this }));
  }

  get preview(): Progress {
    return climb(
      this.ladder,
      this.rows.reduce((sum, { item, sNum }) => sum + gYsExp(item) * sNum, 0),
    );
  }

  /** Chooses one more unit of a material. */
  add(item: BagItem): void {
    if (this.refusesAtCap()) return;
    if (this.chosenOf(item) >= item.quantity) ViewMgr.gInst().showLangTips(11006);
    else this.change([[item, 1]]);
  }

  remove(item: BagItem): void {
    if (this.chosenOf(item) > 0) this.change([[item, -1]]);
  }

  /** Chooses enough material to raise the preview by one more level. If there isn't enough, chooses all of it. */
  atOneLev(): void {
    if (this.refusesAtCap()) return;
    const { rows, preview } = this;
    const stock = rows.map(({ item, sNum }) => ({ left: item.quantity - sNum, exp: gYsExp(item) }));
    const units = unitsToGather(this.ladder.expAt(preview.lev) - preview.exp, stock);
    if (units.some((count) => count > 0)) this.change(rows.map(({ item }, index) => [item, units[index] ?? 0]));
    else ViewMgr.gInst().showLangTips(11006);
  }

  /** Passes the chosen materials to `send`. If fine jade is among them, the player must confirm first. */
  submit(send: (itemList: { item_id: number; num: number }[]) => void): void {
    const { nothingChosen, precious } = this.kind.texts();
    const rows = this.rows.filter(({ sNum }) => sNum > 0);
    const go = () => send(rows.map(({ item, sNum }) => ({ item_id: item.id, num: sNum })));
    if (rows.length === 0) ViewMgr.gInst().showTips(nothingChosen);
    else
      askIf(
        rows.some(({ item }) => isPrecious(item, this.jade)),
        precious,
        go,
      );
  }

  /** Removes used-up materials from the choice. What the player has chosen since the request stays. */
  spend(itemList: readonly { item_id: number; num: number }[]): void {
    for (const { item_id, num } of itemList)
      this.chosen.set(item_id, Math.max(0, (this.chosen.get(item_id) ?? 0) - num));
  }

  private refusesAtCap(): boolean {
    const isAtCap = this.preview.lev >= this.ladder.maxLev;
    if (isAtCap) ViewMgr.gInst().showTips(this.kind.texts().atCap);
    return isAtCap;
  }

  /** How many units of a material are chosen, but never more than the bag still holds. */
  private chosenOf({ id, quantity }: BagItem): number {
    return Math.min(this.chosen.get(id) ?? 0, quantity);
  }

  private change(changes: [item: BagItem, units: number][]): void {
    for (const [item, units] of changes) this.chosen.set(item.id, this.chosenOf(item) + units);
    const exp = changes.reduce((sum, [item, units]) => sum + gYsExp(item) * units, 0);
    this.changed(this, `${this.kind.texts().exp} ${exp < 0 ? '-' : '+'} ${Math.abs(exp)}`);
  }
}

/** Calls `go` immediately or, if `isRisky`, once the player has agreed. */
export function askIf(isRisky: boolean, str: string, go: () => void): void {
  if (isRisky) AlertCtrl.gInst().showAlert({ leftName: '取 消', rightName: '确 定', str, backFun: go });
  else go();
}
