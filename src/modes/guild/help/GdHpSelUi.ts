/*
 * Offers the fragments as slots and sends the chosen one as a request for help, on demand with a
 * call in the guild chat. The caller must run choose after opening, as it fills the slots and sets
 * the handlers.
 */
import { ViewMgr, ViewUiBase } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import { cancelOr, checkBox, defineSkin, dialog, repeat, row, text, widget } from '#ui';
import { HELP_FRAGMENTS } from '../GuildConst';
import { GuildCtrl } from '../GuildCtrl';

const skin = defineSkin(
  'guild/GuildHelpSelectSkin',
  dialog(
    { title: '选择碎片' },
    text('两次求助须选不同阵营的五星武将碎片'),
    row(
      { gap: 28 },
      repeat('item', HELP_FRAGMENTS.length, (name) => widget(name, () => new ItemSlot(true))),
    ),
    checkBox('callBox', '同时在军团频道喊话'),
    cancelOr('求助'),
  ),
);

/** Lets the player choose which fragment to ask for. */
export class GdHpSelUi extends ViewUiBase.of(skin) {
  private picked: number | undefined;

  constructor() {
    super();
    const { window, closeBtn, cancelBtn } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
  }

  /** `taken` is the fragment of the player's other request, which can't be chosen again. */
  choose(pos: number, taken: number | undefined): void {
    const { item, callBox, okBtn } = this.parts;
    for (const [index, slot] of item.entries()) {
      // There are as many slots as fragments, so the 0 only satisfies the type.
      const fragment = HELP_FRAGMENTS[index] ?? 0;
      slot.showKind(fragment);
      slot.setFlag('imgLock', fragment === taken);
      this.addVTapLit(slot, () => {
        // A tap on the locked fragment leaves an earlier choice as it was.
        if (fragment === taken) return;
        this.picked = fragment;
        for (const each of item) each.setSelectStatus(each === slot);
      });
    }
    // The choice and the check box are read at the tap, so the last change counts.
    this.tap(okBtn, () => {
      if (this.picked) GuildCtrl.gInst().help.plead(pos, this.picked, callBox.selected);
      else ViewMgr.gInst().showTips('请选择需要援助的碎片');
    });
  }
}
