/*
 * Lets the player put pieces or a stack of fragments into a furnace and exchange them for
 * resources. `fuelOf` supplies what differs between the kinds: goods, texts, returns and requests.
 * `goods` is what the page lists, `chosen` what lies in the furnace, and `sent` what the last
 * request contained. A change of choice goes through `putIn` or `takeOut`, which also move the
 * figure on the altar, and then `showChoice`, which updates list, hint and stepper and thereby the
 * returns. `ask` opens the confirmation, and `EVT4` burns what was sent.
 */
import type { DisplayObject } from '#engine';
import { assign } from '#engine/assign';
import { SoundMgr, ViewMgr, ViewUiBase } from '#framework';
import { isSecondTap } from '#framework/util/doubleTap';
import { FLAMES_MS } from '#heroes/growth/views/Altar';
import { HorseFigure } from '#heroes/horse/views/HorseFigure';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import type { BagItem } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemGroup, Quality } from '#items/PropsConst';
import { type Amount, itemConfigs } from '#items/tables';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { fuelOf } from '../furnace';
import { GAConst, ResolvePage } from '../GAConst';
import { GACtrl } from '../GACtrl';
import { artifactOf } from '../growth';
import { ArtifactFigure } from './ArtifactFigure';
import { skin } from './GAResUi.skin';
import { nameOf } from './pieces';

/** The button that fills the furnace automatically only picks pieces below this colour. */
const PRECIOUS = Quality.purple;
const ROOM = GAConst.RMN_SGC;

const showRwd = () => BackpackCtrl.gInst().rewards.showHeroResolveReward();

/**
 * Chooses the figure that lies on the altar. The item group is tested first, so an artifact gets
 * its own figure on any page; then fragments get a slot, and what remains is drawn as a horse.
 */
function figureOf(entry: BagItem, isFragment: boolean): DisplayObject {
  const { base_id } = entry;
  if (itemConfigs.row(base_id)?.group === ItemGroup.artifact) {
    const artifact = assign(new ArtifactFigure(), { scaleX: 0.4, scaleY: 0.4 });
    artifact.show(artifactOf(entry), false);
    return artifact;
  }
  if (isFragment) {
    const slot = assign(new ItemSlot(true), { anchorX: 50, anchorY: 100, scaleX: 0.8, scaleY: 0.8 });
    slot.showKind(base_id);
    return slot;
  }
  const horse = assign(new HorseFigure(), { scaleX: 0.26, scaleY: 0.26 });
  horse.show(base_id);
  return horse;
}

/** The furnace in which artifacts, horses and their fragments are broken up, and horses reborn. */
export class GAResUi extends ViewUiBase.of(skin) {
  private readonly ctrl = GACtrl.gInst();
  /**
   * Reads `ctrl`, so it must stay below that field: initialisers run in the order in which they
   * are written.
   */
  private fuel = fuelOf(this.ctrl.furnace.kind);
  private goods: BagItem[] = [];
  /** What lies in the furnace: up to eight pieces, or one stack of fragments. */
  private chosen: BagItem[] = [];
  /** The ids of the pieces in the last request. The player may have added more since. */
  private sent: number[] = [];

  constructor() {
    super();
    const { backBtn, tabBar, list, stepper, helpBtn, quickBtn, okBtn, altar } = this.parts;
    this.tap(backBtn, this.onHide);
    this.tap(helpBtn, () => TipsCtrl.gInst().showStringTips({ str: this.fuel.rules() }));
    this.tap(quickBtn, this.quickARes);
    this.tap(okBtn, this.ask);
    tabBar.on('change', this.showPage, this);
    list.on('itemTap', ({ entry }) => this.toggle(entry), this);
    stepper.setBackFun(() => this.showReturns());
    this.aDEvtLit(this.ctrl, 'EVT4', () => {
      const former = this.chosen.map(({ id }) => id);
      // Read before `showPage`, which resets the stepper through `showChoice`.
      const count = stepper.getCurNumber();
      // Empty `chosen` first, or showPage() would take the pieces out of the furnace before they can burn.
      this.chosen = [];
      this.showPage();
      // Pieces that the player has added since the request stay in the furnace.
      this.chosen = this.goods.filter(({ id }) => former.includes(id) && !this.sent.includes(id));
      this.showChoice();
      // `showChoice` has just put the stepper at its maximum, so the number the player had set is
      // put back.
      if (this.isFragments) stepper.setCurNum(count);
      // Burns what was in the furnace and is no longer chosen. With 1, 2 and 3 inside and 1 and 2
      // sent, 3 stays and the others burn. The pieces that stay keep their figures on the altar,
      // which is why `chosen` is assigned directly and not through `putIn`.
      altar.burn(former.filter((id) => !this.chosen.some((entry) => entry.id === id)));
      SoundMgr.gInst().playSound('ui/resolve');
      // The rewards wait until the flames are over.
      this.after(FLAMES_MS, showRwd);
    });
    this.aDEvtLit(this.ctrl, 'E17', (kind, page) => {
      this.fuel = fuelOf(kind);
      tabBar.labels = this.fuel.tabs;
      // Comes before `showPage`, which takes the page number from the tab. Pages count from 1 and
      // tabs from 0. The call below is still needed, since another kind can arrive with the same
      // page number.
      tabBar.selectedIndex = page - 1;
      this.showPage();
    });
  }

  /** Keeps the chosen pieces in the furnace, as far as the player still has them. */
  override onReconnect(): void {
    // Remembers ids and not entries: the choice is compared by object, and an entry from an
    // earlier list wouldn't match one in the new `goods`.
    const former = this.chosen.map(({ id }) => id);
    const count = this.parts.stepper.getCurNumber();
    super.onReconnect();
    for (const entry of this.goods) if (former.includes(entry.id)) this.putIn(entry);
    this.showChoice();
    if (this.isFragments) this.parts.stepper.setCurNum(count);
  }

  protected override onDestroy(): void {
    // The view can close before the timer for the flames has run out, so the rewards are also
    // handed over for closing.
    BackpackCtrl.gInst().rewards.revealAtClosing(showRwd);
  }

  private get isFragments(): boolean {
    return this.ctrl.furnace.page === ResolvePage.fragments;
  }

  private get isRebirth(): boolean {
    return this.ctrl.furnace.page === ResolvePage.rebirth;
  }

  private showPage(): void {
    // Must come first, because `isFragments` and `isRebirth` on the next line read the page from
    // the controller.
    this.ctrl.furnace.page = this.parts.tabBar.selectedIndex + 1;
    const { parts, fuel, isFragments, isRebirth } = this;
    // `takeOut` assigns a new array to `chosen` and leaves the old one alone, so this loop still
    // reaches each piece.
    for (const entry of this.chosen) this.takeOut(entry);
    this.goods = isFragments ? fuel.fragments() : fuel.pieces();
    parts.titleLabel.text = fuel.noun + (isRebirth ? '重生' : '分解');
    parts.okBtn.label = isRebirth ? '重 生' : '回 收';
    parts.hint.text = `请在下方选择要放入的${fuel.noun}或碎片`;
    parts.countLabel.text = `可回收${fuel.noun}：${this.goods.length}`;
    parts.empty.visible = this.goods.length === 0;
    parts.stepper.visible = isFragments;
    parts.quickBtn.visible = parts.countLabel.visible = parts.putLabel.visible = !isFragments;
    this.showChoice();
    parts.list.scrollToIndex(0);
  }

  private toggle(entry: BagItem): void {
    // A second tap on the same entry is ignored here, so it doesn't undo the first.
    if (isSecondTap(entry)) return;
    const [former] = this.chosen;
    // Tested before the limit, so that a piece can still be taken out of a full furnace.
    if (this.chosen.includes(entry)) this.takeOut(entry);
    else if (this.chosen.length >= ROOM) ViewMgr.gInst().showTips(`每次最多可分解${ROOM}个${this.fuel.noun}`);
    else {
      // Fragments go in one stack at a time, so a new stack replaces the former one.
      if (this.isFragments && former) this.takeOut(former);
      this.putIn(entry);
    }
    this.showChoice();
  }

  private quickARes(): void {
    const free = this.goods.filter((entry) => entry.color < PRECIOUS && !this.chosen.includes(entry));
    // Takes the pieces with the fewest stars first, up to the free room: with room for eight and
    // five inside, at most three are added. `filter` has made a new array, so sorting doesn't
    // disturb the order of `goods`.
    const added = free.sort((a, b) => artifactOf(a).star - artifactOf(b).star).slice(0, ROOM - this.chosen.length);
    if (added.length === 0) ViewMgr.gInst().showTips(`当前没有可放入的${this.fuel.noun}`);
    for (const [order, entry] of added.entries()) this.putIn(entry, order);
    this.showChoice();
  }

  /**
   * Adds an entry and its figure but doesn't update the list or the stepper. Callers do that once
   * with `showChoice` when they have finished. `order` is the entry's place in a batch.
   */
  private putIn(entry: BagItem, order = 0): void {
    const { list, altar } = this.parts;
    // Without a cell for the entry, `from` stays undefined. Otherwise it is the middle of the
    // cell's lower edge in the altar's coordinates: a cell at 200, 600 that is 100 wide and high
    // gives the global point 250, 700.
    const cell = list.rowAt(this.goods.indexOf(entry))?.getGlobalBounds();
    const from = cell && altar.globalToLocal(cell.x + cell.width / 2, cell.y + cell.height);
    this.chosen.push(entry);
    altar.offer(entry.id, figureOf(entry, this.isFragments), order, from);
  }

  private takeOut(entry: BagItem): void {
    this.chosen = this.chosen.filter((each) => each !== entry);
    this.parts.altar.remove(entry.id);
  }

  private showChoice(): void {
    const { list, putLabel, hint, stepper } = this.parts;
    // The stepper's range comes from the first chosen entry: a stack of 57 gives 1 to 57 and
    // starts at 57, and an empty furnace gives 0 to 0.
    const most = this.chosen[0]?.quantity ?? 0;
    list.items = this.goods.map((entry) => ({ entry, isSelect: this.chosen.includes(entry) }));
    putLabel.text = `已放入${this.fuel.noun}：${this.chosen.length}/${ROOM}`;
    hint.visible = this.chosen.length === 0;
    stepper.setMinNum(Math.min(1, most));
    stepper.setMaxNum(most);
    // Setting the stepper also updates the list of what the player would get, even on pages on which the stepper is
    // hidden.
    stepper.setCurNum(most);
  }

  /**
   * Pieces are valued together, while fragments are valued by the number on the stepper and not by
   * the size of the stack.
   */
  private get returns(): Amount[] {
    const { chosen, fuel } = this;
    if (!this.isFragments) return fuel.reward(chosen, this.isRebirth);
    return chosen.flatMap(({ base_id }) => fuel.fragmentReward(base_id, this.parts.stepper.getCurNumber()));
  }

  private showReturns(): void {
    this.parts.returns.show(this.returns);
    this.parts.returnsScroll.scrollX = 0;
  }

  private ask(): void {
    // Until the reply to a request arrives, its pieces stay in the furnace. Don't send them twice.
    if (this.ctrl.isUnderWay(31305, 20061, 20062, 17017)) return;
    const { fuel, isFragments, isRebirth, parts } = this;
    // A copy, because `putIn` adds to the array in place. What is confirmed later must be what the
    // dialog showed, and the same goes for `count`.
    const chosen = [...this.chosen];
    const [first] = chosen;
    const count = parts.stepper.getCurNumber();
    if (!first) {
      ViewMgr.gInst().showTips(`请放入需要${isRebirth ? '重生' : '分解'}的${fuel.noun}${isFragments ? '碎片' : ''}`);
      return;
    }
    HeroCtrl.gInst().sacrifice.openHeroResolveRewardUi({
      titleName: parts.titleLabel.text,
      okName: parts.okBtn.label,
      desc: isFragments
        ? `本次分解<font color=#448822>${count}</font>个【${nameOf(first)}】可获得以下资源：`
        : fuel.question(isRebirth),
      goodsLs: this.returns,
      confirm: () => {
        // Noted before the request goes out, since the handler of `EVT4` uses it to tell burnt
        // pieces from those added later.
        this.sent = chosen.map(({ id }) => id);
        if (isFragments) fuel.sendFragments(first.id, count);
        else fuel.send(chosen, isRebirth);
      },
    });
  }
}
