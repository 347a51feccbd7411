/*
 * Shows the contents of a choice gift, filtered by realm, and sends the chosen item if the gift is
 * held. `showGift` stores the gift and selects a realm, and `selectRealm` builds the rows from it.
 * The tick lives in those rows alone: `selectChange` rewrites them, and `confirm` looks for the
 * ticked one.
 */
import { ViewMgr, ViewUiBase } from '#framework';
import { RealmTabs } from '#heroes/widgets/RealmTabs';
import type { GiftChoice, GiftData } from '#items/bag/BackpackConst';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { button, cancelOr, defineSkin, dialog, label, row, scrollList, widget } from '#ui';
import { BagGIRen } from './BagGIRen';
import { countBar, setRange } from './pieces';

const skin = defineSkin(
  'backpack/BagGfSUiSkin',
  dialog(
    { title: '自选礼包' },
    label('hint', { style: 'note' }),
    widget('realms', RealmTabs),
    scrollList('choices', BagGIRen, { width: '100%', height: 488, gap: 4 }),
    countBar(),
    row('btnGroup', {}, cancelOr('确定')),
    button('doneBtn', '关闭'),
  ),
);

/**
 * Shows the items that a choice gift offers. If the gift is in the bag, the player can choose one; otherwise the list
 * is only a preview.
 */
export class BagGfSUi extends ViewUiBase.of(skin) {
  private readonly ctrl = BackpackCtrl.gInst();
  private gift: GiftData | undefined;

  constructor() {
    super();
    const { window, closeBtn, cancelBtn, doneBtn, okBtn, realms } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn, doneBtn] });
    realms.hideAll();
    realms.onSelect = (realm) => this.selectRealm(realm);
    this.tap(okBtn, this.confirm);
    this.aDEvtLit(this.ctrl, 'SNGIFTSL_EVT', this.showGift);
    this.aDEvtLit(this.ctrl, 'BAGSGCH_EVT', this.selectChange);
  }

  /**
   * A gift without an `id`, or with 0, is a preview: the count bar and the confirm buttons give
   * way to a single close button. The gift must be stored before a realm is selected, because the
   * list is filled from it.
   */
  private showGift(gift: GiftData): void {
    const { hint, realms, countBar, btnGroup, doneBtn } = this.parts;
    const isHeld = Boolean(gift.id);
    this.gift = gift;
    hint.text = `${gift.base_data.name}：可从以下奖励中任选一种`;
    realms.visible = gift.isShowRealm;
    countBar.visible = btnGroup.visible = isHeld;
    doneBtn.visible = !isHeld;
    setRange(countBar, gift.num, 1);
    realms.select(gift.isShowRealm ? 1 : 0);
  }

  /** Lists the items of a realm, or all items for realm 0. Nothing is ticked. */
  private selectRealm(realm: number): void {
    const { choices } = this.parts;
    choices.items = this.gift?.goods_list.filter(({ base_data }) => realm === 0 || base_data?.realm === realm) ?? [];
    choices.scrollToIndex(0);
  }

  /**
   * Keeps at most one item ticked. Ticking item B clears A, since just the rows with B's `base_id`
   * match; unticking B makes the condition false for all rows. The rows are copied, so the gift's
   * own list stays without ticks.
   */
  private selectChange({ base_id, is_choice }: GiftChoice): void {
    const { choices } = this.parts;
    choices.items = choices.items.map((row) => ({ ...row, is_choice: is_choice && row.base_id === base_id }));
  }

  /**
   * Searches the rows on display, so a tick made under one realm is gone after switching to
   * another.
   */
  private confirm(): void {
    const { choices, countBar } = this.parts;
    const choice = choices.items.find(({ is_choice }) => is_choice);
    if (!choice) ViewMgr.gInst().showTips('请选择一个要换的道具');
    else if (this.gift?.id) this.ctrl.requests.send17037(this.gift.id, choice.base_id, countBar.getCurNumber());
  }
}
