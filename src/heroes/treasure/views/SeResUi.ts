/*
 * Shows the bag's treasures in a grid, with an altar for those chosen to be broken up. The choice
 * itself lives in `treasureResolve`, and the page follows its events: one puts an offering on the
 * altar, one takes it off, and one burns the chosen ids. After each of these the counter, the hint
 * and the expected returns are read from that object again. When the page is destroyed, it clears
 * the choice.
 */
import { assign } from '#engine/assign';
import { SoundMgr, ViewUiBase } from '#framework';
import type { BagItem } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { button, defineSkin, emptyNote, group, scrollList } from '#ui';
import { FLAMES_MS } from '../../growth/views/Altar';
import { altarHead, altarStage } from '../../growth/views/altarHead.skin';
import { HeroConst } from '../../roster/HeroConst';
import { HeroCtrl } from '../../roster/HeroCtrl';
import { SeResRdr } from './SeResRdr';

const OFFERING_SCALE = 0.6;

const skin = defineSkin(
  'hero/SeResUiSk',
  { layout: 'column', gap: 4 },
  altarHead('分解', '请在下方选择要分解的宝器'),
  group(
    { width: 664, height: '100%' },
    scrollList('list', SeResRdr, { fill: true, columns: 6, gap: 10, padding: 7 }),
    emptyNote('empty', '背包中没有宝器'),
  ),
  button('okBtn', '分解', { tone: 'danger' }),
  altarStage(),
);

const showReward = () => BackpackCtrl.gInst().rewards.showHeroResolveReward();

/** The page on which treasures are broken up. */
export class SeResUi extends ViewUiBase.of(skin) {
  private readonly resolve = HeroCtrl.gInst().treasureResolve;

  constructor() {
    super();
    const { resolve } = this;
    const { altar, helpBtn, okBtn } = this.parts;
    this.tap(helpBtn, () => resolve.showTip());
    this.tap(okBtn, () => resolve.openSeResReUi());
    this.aDEvtLit(resolve, 'EVT9', this.addOffering);
    this.aDEvtLit(resolve, 'EVT10', ({ id }) => {
      altar.remove(id);
      this.showChoice();
    });
    // The list is rebuilt at once, while the reward is held back for `FLAMES_MS` after the burning
    // starts.
    this.aDEvtLit(resolve, 'EVT8', (ids) => {
      altar.burn(ids);
      SoundMgr.gInst().playSound('ui/resolve');
      this.after(FLAMES_MS, showReward);
      this.listTreasures();
    });
  }

  /** Lists the treasures again, because a hero sacrificed on the other page may have left some in the bag. */
  override onShow(): void {
    // `dropGone` returns ids whose offerings must leave the altar. It runs before the list is
    // rebuilt, so that the counter and the returns match what is left.
    for (const id of this.resolve.dropGone()) this.parts.altar.remove(id);
    this.listTreasures();
  }

  protected override onDestroy(): void {
    this.resolve.clearSReList();
    BackpackCtrl.gInst().rewards.revealAtClosing(showReward);
  }

  private listTreasures(): void {
    const { list, countLabel, empty } = this.parts;
    list.items = this.resolve.getReSealData();
    list.scrollToIndex(0);
    countLabel.text = `可分解宝器：${list.items.length}`;
    empty.visible = list.items.length === 0;
    this.showChoice();
  }

  private addOffering(treasure: BagItem): void {
    const { list, altar } = this.parts;
    const offering = assign(new ItemSlot(true), { anchorX: 50, anchorY: 100 });
    offering.updateData(treasure);
    // `from` is the bottom centre of the tapped cell, which fits the offering's anchor of 50/100.
    // A cell at (100, 40) that is 90 wide and 90 high gives (145, 130). Without a cell for the
    // treasure, `from` stays undefined.
    const cell = list.rowAt(list.items.indexOf(treasure))?.getGlobalBounds();
    const from = cell && altar.globalToLocal(cell.x + cell.width / 2, cell.y + cell.height);
    altar.offer(treasure.id, assign(offering, { scaleX: OFFERING_SCALE, scaleY: OFFERING_SCALE }), 0, from);
    this.showChoice();
  }

  private showChoice(): void {
    const { list, putLabel, returns, returnsScroll, hint } = this.parts;
    const count = list.items.filter(({ id }) => this.resolve.isResSealCho(id)).length;
    // A choice changes neither the array nor its items, so the rows have to be told to draw their
    // marks again.
    list.collection.refresh();
    putLabel.text = `已放入宝器：${count}/${HeroConst.SHRESMX_SGC}`;
    hint.visible = count === 0;
    returns.show(this.resolve.getResReWData());
    returnsScroll.scrollX = 0;
  }
}
