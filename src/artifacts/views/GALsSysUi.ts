/*
 * Builds a window with two tabs, one listing the player's artifacts and one the fragment stacks.
 * Neither page keeps data of its own: `onShow` reads the list from `GACtrl` and shows the empty
 * note if nothing came back. The window listens for the controller's `change` event and answers it
 * by updating the red mark and calling `onShow` on the selected page again. Rows of the fragment
 * list decide for themselves how a stack is put together.
 */
import { SystemBaseWin, ViewMgr, ViewUiBase, VRdBase } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { writeName } from '#items/widgets/writeName';
import { button, card, column, defineSkin, emptyNote, label, markRed, scrollList, widget } from '#ui';
import { EGodAnimalListUiType } from '../GAConst';
import { GACtrl } from '../GACtrl';
import { getLsByUiType } from '../holdings';
import { GALsRndr } from './GALsRndr';
import { countText } from './pieces';

/**
 * Taken from the controller's return type, so that the renderer follows when the fields of the
 * list change.
 */
type Fragment = ReturnType<GACtrl['getDebLsDt']>[number];

const fragmentSkin = defineSkin(
  'godanimal/GADebRndrSk',
  card(
    { width: '100%' },
    widget('slot', ItemSlot),
    column({ width: '100%', align: 'start', gap: 8 }, label('nameLabel', { fontSize: 26 }), label('countLabel')),
    button('btn', '合 成', { tone: 'primary', minWidth: 144 }),
  ),
);

/** A stack of fragments, and the button that puts them together. */
class GADebRndr extends VRdBase.of(fragmentSkin)<Fragment> {
  protected override dataChanged({ base_id, num, needNum, isEnough }: Fragment): void {
    const { slot, nameLabel, countLabel, btn } = this.parts;
    slot.showKind(base_id);
    writeName(nameLabel, base_id);
    countLabel.markup = `数量：${countText(num, needNum, String(num))}`;
    markRed(btn, isEnough);
    this.tap(btn, () => {
      // The tap has three outcomes. With `isEnough` false it shows a tip. Otherwise, if 30
      // fragments are needed, 30 to 59 make one artifact at once, while 60 or more could make
      // several, so the compound window opens with the whole stack as its quantity.
      const { requests } = BackpackCtrl.gInst();
      if (!isEnough) ViewMgr.gInst().showTips('碎片不足');
      else if (num < 2 * needNum) requests.compound(base_id, 1);
      else requests.sDbCompUi({ base_id, quantity: num });
    });
  }
}

/**
 * Shared by both lists, so that the two tabs keep the same spacing.
 */
const listProps = { fill: 4, gap: 8 } as const;
const mySkin = defineSkin(
  'godanimal/GAMyLsSk',
  scrollList('list', GALsRndr, listProps),
  emptyNote('empty', '还没有神器，去搜寻吧'),
);
const debrisSkin = defineSkin(
  'godanimal/GADebLsSk',
  scrollList('list', GADebRndr, listProps),
  emptyNote('empty', '还没有神器碎片'),
);

/** The player's artifacts. */
class GAMyLs extends ViewUiBase.of(mySkin) {
  override onShow(): void {
    const { list, empty } = this.parts;
    list.items = getLsByUiType(GACtrl.gInst().holdings, EGodAnimalListUiType.myAnimal);
    empty.visible = list.items.length === 0;
  }
}

/** The artifact fragments. */
class GADebLs extends ViewUiBase.of(debrisSkin) {
  override onShow(): void {
    const { list, empty } = this.parts;
    list.items = GACtrl.gInst().getDebLsDt();
    empty.visible = list.items.length === 0;
  }
}

/** The player's artifacts, and their fragments. */
export class GALsSysUi extends SystemBaseWin {
  constructor() {
    super('神器');
    this.addTabGroup(['神器', '神器碎片'], [GAMyLs, GADebLs]);
    this.selectTab(0);
    this.aDEvtLit(GACtrl.gInst(), 'change', this.refresh);
    this.refresh();
  }

  private refresh(): void {
    this.setTagRedIsVisible(1, GACtrl.gInst().getRedData().my_red);
    // Only the selected page reads its list again. The `?.` covers the case in which there is no
    // page at that index.
    this.pageAt(this.selectedIndex)?.onShow();
  }
}
