/*
 * Lets the player pick a number of soul potions and shows the total price in gold. The number bar
 * holds the count: its change event redraws the texts, and the buy button reads the bar again when
 * it is tapped. The opener calls show with the upper limit, which also sets the count to 1.
 */
import { ComNumberBarUi, ViewUiBase } from '#framework';
import { green } from '#framework/util/StringUtil';
import { BASE_ID_GOLD } from '#items/PropsConst';
import { ItemCost } from '#items/widgets/ItemCost';
import { button, defineSkin, dialog, label, picture, row, text, widget } from '#ui';
import { BOSS_SGC, CellType, tombPicture } from '../AdvConst';
import { AdvCtrl } from '../AdvCtrl';

const skin = defineSkin(
  'tomb/AdvBchBuyUiSk',
  dialog(
    { title: '购买追魂散', width: 560 },
    picture(tombPicture(CellType.soulPotion), { size: 100 }),
    label('buyNumLab', { style: 'body' }),
    widget('numberBar', ComNumberBarUi),
    row({ gap: 8 }, text(`单价${BOSS_SGC}，共计`), widget('total', ItemCost, { mode: 'need' })),
    row({ gap: 32 }, button('noBtn', '取消'), button('okBtn', '购买', { tone: 'primary' })),
  ),
);

/** Buys soul potions. */
export class AdvBchBuyUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, noBtn, okBtn, numberBar } = this.parts;
    this.popup({ tween: window, close: [closeBtn, noBtn] });
    numberBar.on('COMMON_NUMBER_BAR_CHANGE', this.draw, this);
    this.closingTap(okBtn, () => AdvCtrl.gInst().send11080(numberBar.getCurNumber()));
  }

  show(most: number): void {
    this.parts.numberBar.setMaxNum(most);
    this.parts.numberBar.setCurNum(1);
  }

  private draw(): void {
    const count = this.parts.numberBar.getCurNumber();
    this.parts.buyNumLab.markup = `购买数量：${green(count)}`;
    // The total is the unit price times the count, so a count of 3 shows three times BOSS_SGC.
    this.parts.total.show({ base_id: BASE_ID_GOLD, num: BOSS_SGC * count });
  }
}
