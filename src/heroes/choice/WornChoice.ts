import { ICType } from '../roster/HeroConst';
import { HeroPart } from '../roster/HeroPart';
import {
  CHOICE_KINDS,
  type ChoiceKind,
  ChoicePage,
  type ChoiceSource,
  type ChoiceTarget,
  type WornChoiceRow,
} from './ChoiceConst';

declare module '../roster/HeroEvents' {
  interface HeroEvents {
    /** The choice window should show the texts and links for this kind of item. */
    EVT77: [kind: ChoiceKind];
    /** The rows for the choice window's current tab. */
    EVT78: [rows: WornChoiceRow[]];
  }
}

const entriesOf = (rows: readonly WornChoiceRow[]) => rows.map(({ silk_id }) => silk_id).join();

/** The window through which all accessory slots of the current hero are filled. */
export class WornChoice extends HeroPart {
  /** The slot position for which the window was last opened. */
  silkTarPos = 0;
  /** Whether the player has chosen something since the window was opened. */
  hasChosen = false;
  private vType: number = ICType.silk;
  private page: number = ChoicePage.bag;
  /** The ids of the listed items from the bag, to tell whether the list has changed. */
  private inBag = '';

  override clearCtrlState(): void {
    this.silkTarPos = 0;
    this.hasChosen = false;
    this.vType = ICType.silk;
    this.page = ChoicePage.bag;
    this.inBag = '';
  }

  get kind(): ChoiceKind | undefined {
    return CHOICE_KINDS[this.vType];
  }

  /** Opens the choice window for a slot of the current hero. `vType` says what to offer, and is one of `ICType`. */
  openHeroChoiceSilkUi(pos: number, vType: number = ICType.silk): void {
    this.silkTarPos = pos;
    this.hasChosen = false;
    this.vType = vType;
    if (!this.kind) return;
    this.showView('heroChoiceSilkUi');
    this.sendEvent('EVT77', this.kind);
  }

  closeHeroChoiceSilkUi(): void {
    this.closeView('heroChoiceSilkUi');
  }

  /** Fills a tab, immediately or once the server has replied. */
  gHCSilkDt(page: number): void {
    this.page = page;
    const rows = this.target && this.source?.choiceRows(page, this.target);
    if (rows) this.list(rows);
  }

  /** Fills the bag tab again if its items have changed, for example because a hero now wears one of them. */
  followBag(): void {
    if (this.page !== ChoicePage.bag || !this.target) return;
    const rows = this.source?.choiceRows(this.page, this.target);
    if (rows && entriesOf(rows) !== this.inBag) this.list(rows);
  }

  /**
   * Fills the open tab again if the window is open for this `ICType`. Call it when the data for the rows arrives late.
   */
  relist(vType: number): void {
    if (vType === this.vType) this.gHCSilkDt(this.page);
  }

  /** Lists what other heroes wear, unless the player has left that tab since the request. */
  showWorn(vType: number, rowsFor: (target: ChoiceTarget) => WornChoiceRow[]): void {
    if (this.target && vType === this.vType && this.page === ChoicePage.worn)
      this.sendEvent('EVT78', rowsFor(this.target));
  }

  choose(row: WornChoiceRow): void {
    this.hasChosen = true;
    if (this.target) this.source?.choose(row, this.target);
  }

  private list(rows: WornChoiceRow[]): void {
    this.inBag = entriesOf(rows);
    this.sendEvent('EVT78', rows);
  }

  private get target(): ChoiceTarget | undefined {
    const hero = this.heroes.curHDt;
    return hero && { hero, pos: this.silkTarPos };
  }

  private get source(): ChoiceSource | undefined {
    const sources: Partial<Record<number, ChoiceSource>> = {
      [ICType.silk]: this.heroes.silk,
      [ICType.silkBox]: this.heroes.schemeEditor,
      [ICType.ys]: this.heroes.jade,
      [ICType.hrs]: this.heroes.horse,
    };
    return sources[this.vType];
  }
}
