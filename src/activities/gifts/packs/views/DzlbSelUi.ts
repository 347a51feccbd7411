/*
 * Edits a private copy of a custom gift's choices. `show` takes the copy, and each tap on a slot
 * or an option leads to `select`, which rebuilds both lists from it. The confirm button hands the
 * copy to `send19404`, which closes this window if the request could be sent.
 */
import { ViewUiBase } from '#framework';
import { cancelOr, defineSkin, dialog, heading, list } from '#ui';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';
import { ChoiceCell } from '../../views/ChoiceCell';
import { type CustomGift, chosenIn } from '../CustomGifts';
import { GridSlot } from './GridSlot';

const skin = defineSkin(
  'swingGift/DzlbSelSkin',
  dialog(
    { title: '定制礼包' },
    list('grids', GridSlot, { direction: 'horizontal', gap: 24 }),
    heading('', '备选道具'),
    list('options', ChoiceCell, { columns: 3, height: 400, gap: 24, lineGap: 0 }),
    cancelOr('确定'),
  ),
);

/**
 * The window in which the player chooses the contents of a custom gift. The choice only counts once the player confirms
 * it.
 */
export class DzlbSelUi extends ViewUiBase.of(skin) {
  private grids: CustomGift['gird_list'] = [];

  constructor() {
    super();
    const { window, closeBtn, cancelBtn } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn], modal: true });
  }

  show(gridNumber: number, { charge_id, gird_list }: CustomGift): void {
    // Each grid is copied because `pick` writes to `select_id`. Without the copies, a cancelled
    // choice would already have changed the gift that the page shows.
    this.grids = gird_list.map((grid) => ({ ...grid }));
    this.tap(this.parts.okBtn, () => SwingGiftCtrl.gInst().custom.send19404(charge_id, this.grids));
    this.select(gridNumber);
  }

  private select(gridNumber: number): void {
    const current = this.grids.find(({ index }) => index === gridNumber);
    this.parts.grids.items = this.grids.map(({ index, select_id, option_list }) => ({
      item: chosenIn(option_list, select_id),
      isCurrent: index === gridNumber,
      open: () => this.select(index),
    }));
    this.parts.options.items = (current?.option_list ?? []).map(({ id, ...item }) => ({
      ...item,
      isChosen: id === current?.select_id,
      pick: () => {
        // A second tap on the chosen option takes it back. With option 2 chosen, tapping 2 gives
        // 0, which means no choice, and `buy` refuses a gift with such a grid.
        if (current) current.select_id = current.select_id === id ? 0 : id;
        this.select(gridNumber);
      },
    }));
  }
}
