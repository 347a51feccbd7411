/*
 * Lets the player pick a floor's ultimate treasure, and confirm when the pick replaces an earlier
 * one. The choice window redraws itself by calling show with the ticked option, so the tick lives
 * only in that call and its callbacks. Nothing goes to the server before OK, where seBestSdgc asks
 * for a tick if there is none, sends a first choice, or opens the second window, whose own OK
 * sends it.
 */
import { discardChildren, RoleCtrl, ViewMgr, ViewUiBase } from '#framework';
import { BagGAwItem } from '#kit/rewards/BagGAwItem';
import { cancelOr, defineSkin, dialog, group, scrollList, text } from '#ui';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';
import { ChoiceCell } from '../../views/ChoiceCell';
import type { Floor, TreasureOption } from '../FloorTreasure';

const warning = (words: string) => `<font color='#ce4848'>${words}</font>`;

/**
 * Why the player can't choose a treasure on this floor, as a short note and as a tip. Undefined if it can be chosen.
 */
function obstacleOf({ lev, layer }: TreasureOption, floor: number) {
  // The level is checked first, so a player who lacks both the level and the floor reads only
  // about the level.
  if (RoleCtrl.gInst().level < lev) return { note: `${lev}级可选`, tip: `${lev}级可选` };
  return floor < layer ? { note: `第${layer}层可选`, tip: `达到第${layer}层，可选此宝物` } : undefined;
}

const skin = defineSkin(
  'swingGift/SdgcActSeSkin',
  dialog(
    { title: '终极宝物' },
    scrollList('options', ChoiceCell, { columns: 4, width: 544, height: 470 }),
    cancelOr('确定'),
  ),
);

/** The window in which the player chooses a floor's ultimate treasure. */
export class SdgcSeUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, cancelBtn } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn], modal: true });
  }

  show(floor: Floor, ticked?: TreasureOption): void {
    this.tap(this.parts.okBtn, () => SwingGiftCtrl.gInst().treasure.seBestSdgc(ticked));
    // Leaves out what is used up and what is already chosen. filter returns a new array, so the
    // sort doesn't reorder the floor's own list.
    this.parts.options.items = floor.option_list
      .filter(({ id, option_left }) => option_left > 0 && id !== floor.final_id)
      .sort((a, b) => a.layer - b.layer || a.id - b.id)
      .map((option) => {
        const obstacle = obstacleOf(option, floor.layer);
        return {
          base_id: option.item_id,
          num: option.num,
          isChosen: option === ticked,
          note: obstacle ? warning(obstacle.note) : `${option.option_left}/${option.option_limit}`,
          // A barred option explains itself and leaves the tick where it was, so it can't reach
          // OK. Tapping the ticked option again clears it.
          pick: () => {
            if (obstacle) {
              ViewMgr.gInst().showTips(obstacle.tip);
              this.show(floor, ticked);
            } else this.show(floor, option === ticked ? undefined : option);
          },
        };
      });
  }
}

const sureSkin = defineSkin(
  'swingGift/SdgcSeSureSkin',
  dialog({ title: '提示' }, text('是否将本层的终极宝物更换为：'), group('item'), cancelOr('确定')),
);

/** Asks whether to replace the floor's ultimate treasure. */
export class SdgcSeSureUi extends ViewUiBase.of(sureSkin) {
  constructor() {
    super();
    const { window, closeBtn, cancelBtn } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn] });
  }

  show({ id, item_id, num }: TreasureOption): void {
    discardChildren(this.parts.item);
    this.parts.item.addChild(new BagGAwItem({ base_id: item_id, num }));
    // send19223 also closes the choice window once the request is sent.
    this.closingTap(this.parts.okBtn, () => SwingGiftCtrl.gInst().treasure.send19223(id));
  }
}
