/*
 * Lets the player choose a number of levels and shows what they unlock and cost. `show()` connects
 * the number bar to `quote()`, which redraws the rewards, texts and price for a chosen number. The
 * confirm button passes the final number to `buy`.
 */
import { BASE_ID_GOLD, ComNumberBarUi, ViewUiBase } from '#framework';
import { green } from '#framework/util/StringUtil';
import { GoodsRndr } from '#items/widgets/GoodsRndr';
import { ItemCost } from '#items/widgets/ItemCost';
import { button, defineSkin, dialog, label, panel, scrollList, widget } from '#ui';
import type { LevelledPass } from './LevelledPass';

const skin = defineSkin(
  'achieve/ZLBuyLvUiSk',
  dialog(
    { title: '购买等级' },
    label('unlockLab'),
    panel(
      { tone: 'well', width: '100%' },
      scrollList('goods', GoodsRndr, { width: '100%', height: 280, columns: 4, justify: 'center', gap: 8 }),
    ),
    label('levelLab', { style: 'large' }),
    widget('count', ComNumberBarUi),
    widget('cost', ItemCost, { mode: 'need' }),
    button('okBtn', '确定', { tone: 'primary' }),
  ),
);

/** The popup that sells levels of a pass for gold. */
export class ZLBuyLvUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
  }

  show(pass: LevelledPass, buy: (levels: number) => void): void {
    const { count, okBtn } = this.parts;
    count.setMaxNum(pass.levelsToBuy);
    // `quote()` is reached only through this callback, so it is set before the first number is.
    count.setBackFun((levels) => this.quote(pass, levels));
    count.setCurNum(1);
    // The number is read at the tap, not when the popup is filled.
    this.closingTap(okBtn, () => buy(count.getCurNumber()));
  }

  private quote(pass: LevelledPass, levels: number): void {
    const { unlockLab, levelLab, goods, cost } = this.parts;
    // This is markup, not a number: at level 12, buying 3 gives a green 15.
    const reached = green((pass.state?.lev ?? 0) + levels);
    goods.items = pass.rewardsOfNext(levels);
    goods.scrollToIndex(0);
    levelLab.markup = `购买${green(levels)}级，升至${reached}级`;
    // Counts the entries of the list, not the amounts in them.
    unlockLab.markup = `升至${reached}级，可立即解锁${green(goods.items.length)}件奖励`;
    cost.show({ base_id: BASE_ID_GOLD, num: levels * (pass.row?.lev_price ?? 0) });
  }
}
