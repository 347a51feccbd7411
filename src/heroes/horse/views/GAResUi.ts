/*
 * Lets the player pick horses or a stack of fragments from the bag, previews what they yield, and
 * asks for them to be broken up or reborn. The selected tab decides which goods are listed and
 * which operation applies. A tap on a row or the quick button changes the choice and the figures
 * on the altar together, after which the list, the stepper and the returns are redrawn from the
 * choice. When the server accepts, the flames burn and the page is rebuilt from the bag.
 */
import type { DisplayObject } from '#engine';
import { gLang, SoundMgr, ViewMgr, ViewUiBase } from '#framework';
import type { BagItem } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { TipsCtrl } from '#items/tips/TipsCtrl';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { FLAMES_MS } from '../../growth/views/Altar';
import { EReborn, HeroConst } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { gHrsChipRb } from '../growth';
import { skin } from './GAResUi.skin';
import { HorseFigure } from './HorseFigure';

/**
 * The values are the indexes of the tabs in `tabBar`, so they must keep the order of the tabs.
 */
const Page = { resolve: 0, fragments: 1, rebirth: 2 } as const;
/** The quick button leaves horses of this colour and better alone. */
const PRECIOUS = 3;
const ROOM = HeroConst.SHRESMX_SGC;

const showRwd = () => BackpackCtrl.gInst().rewards.showHeroResolveReward();

function figureOf({ base_id }: BagItem, isFragment: boolean): DisplayObject {
  if (isFragment) {
    const slot = Object.assign(new ItemSlot(true), { anchorX: 50, anchorY: 100, scaleX: 0.8, scaleY: 0.8 });
    slot.showKind(base_id);
    return slot;
  }
  const horse = Object.assign(new HorseFigure(), { scaleX: 0.26, scaleY: 0.26 });
  horse.show(base_id);
  return horse;
}

/** The furnace in which horses and their fragments are resolved, and horses reborn. */
export class GAResUi extends ViewUiBase.of(skin) {
  private readonly resolve = HeroCtrl.gInst().horseResolve;
  /**
   * The entries on the current page, in the order of the list's rows; `putIn` relies on this to
   * find an entry's row.
   */
  private goods: BagItem[] = [];
  /** Up to eight horses, or one stack of fragments. */
  private chosen: BagItem[] = [];

  constructor() {
    super();
    const { backBtn, tabBar, list, stepper, helpBtn, quickBtn, okBtn, altar } = this.parts;
    this.tap(backBtn, this.onHide);
    this.tap(helpBtn, () => TipsCtrl.gInst().showStringTips({ str: gLang(8102) }));
    this.tap(quickBtn, this.quickARes);
    this.tap(okBtn, this.ask);
    tabBar.on('change', this.showPage, this);
    list.on('itemTap', ({ entry }) => this.toggle(entry), this);
    stepper.setBackFun(() => this.showReturns());
    this.aDEvtLit(this.resolve, 'horsesResolved', () => {
      altar.burn();
      SoundMgr.gInst().playSound('ui/resolve');
      // The rewards wait until the flames have burnt, but the page is rebuilt at once, so that
      // resolved goods can't be chosen again.
      this.after(FLAMES_MS, showRwd);
      this.showPage();
    });
    // The tab must be set before the first `showPage`, which reads it to choose the goods and the
    // labels.
    tabBar.selectedIndex = Page.rebirth;
    this.showPage();
  }

  /**
   * Closing the view shows the rewards at once, without waiting for the flames.
   */
  protected override onDestroy(): void {
    showRwd();
  }

  private get isFragments(): boolean {
    return this.parts.tabBar.selectedIndex === Page.fragments;
  }

  private get kind(): number {
    return this.parts.tabBar.selectedIndex === Page.rebirth ? EReborn.op1 : EReborn.op0;
  }

  private showPage(): void {
    const { parts, isFragments } = this;
    const isRebirth = this.kind === EReborn.op1;
    // The old choice has to leave the altar before `goods` is replaced. `takeOut` assigns a new
    // array to `chosen`, so this loop still walks the old one undisturbed.
    for (const entry of this.chosen) this.takeOut(entry);
    this.goods = isFragments ? this.resolve.gHrsRsvChips() : this.resolve.gHrsRsvLs();
    parts.titleLabel.text = isRebirth ? '战马重生' : '战马分解';
    parts.okBtn.label = isRebirth ? '重 生' : '回 收';
    parts.countLabel.text = `可回收战马：${this.goods.length}`;
    parts.empty.visible = this.goods.length === 0;
    parts.stepper.visible = isFragments;
    parts.quickBtn.visible = parts.countLabel.visible = parts.putLabel.visible = !isFragments;
    this.showChoice();
    parts.list.scrollToIndex(0);
  }

  /**
   * A second tap on a chosen entry takes it out again. On the fragments page a new stack replaces
   * the former one, since the stepper can count only one stack; horses add up until the altar is
   * full.
   */
  private toggle(entry: BagItem): void {
    const [former] = this.chosen;
    if (this.chosen.includes(entry)) this.takeOut(entry);
    else if (this.chosen.length >= ROOM) ViewMgr.gInst().showTips(`每次最多可分解${ROOM}个战马`);
    else {
      if (this.isFragments && former) this.takeOut(former);
      this.putIn(entry);
    }
    this.showChoice();
  }

  private quickARes(): void {
    const free = this.goods.filter((entry) => entry.color < PRECIOUS && !this.chosen.includes(entry));
    // Fills just the free places: with room for 8 and 3 already chosen, at most 5 are added.
    // `goods` runs from poorest to best, so the poorest go first.
    const added = free.slice(0, ROOM - this.chosen.length);
    if (added.length === 0) ViewMgr.gInst().showTips('当前没有可放入的战马');
    for (const [order, entry] of added.entries()) this.putIn(entry, order);
    this.showChoice();
  }

  private putIn(entry: BagItem, order = 0): void {
    const { list, altar } = this.parts;
    // The figure starts from the bottom centre of the entry's row, converted to the altar's
    // coordinates. Without a row for the entry, `from` is undefined.
    const cell = list.rowAt(this.goods.indexOf(entry))?.getGlobalBounds();
    const from = cell && altar.globalToLocal(cell.x + cell.width / 2, cell.y + cell.height);
    this.chosen.push(entry);
    altar.offer(entry.id, figureOf(entry, this.isFragments), order, from);
  }

  private takeOut(entry: BagItem): void {
    this.chosen = this.chosen.filter((each) => each !== entry);
    this.parts.altar.remove(entry.id);
  }

  /**
   * Must follow each change of `chosen` or `goods`. The stepper is reset to the whole stack: 30
   * fragments give a range of 1 to 30, set to 30, and an empty choice gives 0 for all three.
   */
  private showChoice(): void {
    const { list, putLabel, hint, stepper } = this.parts;
    const most = this.chosen[0]?.quantity ?? 0;
    list.items = this.goods.map((entry) => ({ entry, isSelect: this.chosen.includes(entry) }));
    putLabel.text = `已放入战马：${this.chosen.length}/${ROOM}`;
    hint.visible = this.chosen.length === 0;
    stepper.setMinNum(Math.min(1, most));
    stepper.setMaxNum(most);
    // The stepper then shows the returns, on every page.
    stepper.setCurNum(most);
  }

  private showReturns(): void {
    const { returns, returnsScroll, stepper } = this.parts;
    // The count applies to fragments alone: an award of 5 per fragment with the stepper at 30
    // shows 150. For horses the stepper is hidden and its number ignored.
    const ofFragments = () => this.chosen.flatMap(({ base_id }) => gHrsChipRb(base_id, stepper.getCurNumber()));
    returns.show(this.isFragments ? ofFragments() : this.resolve.gHrsRsvAwrd(this.chosen, this.kind));
    returnsScroll.scrollX = 0;
  }

  private ask(): void {
    if (this.isFragments) this.resolve.askForFragments(this.chosen[0], this.parts.stepper.getCurNumber());
    else this.resolve.askForHorses(this.chosen, this.kind);
  }
}
