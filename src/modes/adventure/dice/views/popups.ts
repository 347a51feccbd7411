/*
 * Three dialogs for the dice mode: one sells missing dice, one sums up a finished round, and one
 * previews the kinds of reward on the cells. The first two get their figures through `show` and
 * pass the player's decision to `DiceCtrl`, which holds the state of the round. The preview takes
 * no input: it builds its list from the `diceCells` table in its constructor.
 */
import { format, gLang, ViewUiBase } from '#framework';
import { BASE_ID_GOLD } from '#items/PropsConst';
import type { Amount } from '#items/tables';
import { GoodsRndr } from '#items/widgets/GoodsRndr';
import { ItemCost } from '#items/widgets/ItemCost';
import { AdvRsltRndr } from '#kit/rewards/AdvRsltRndr';
import { ShiningBanner } from '#kit/rewards/ShiningBanner';
import { unfold } from '#render/bannerPanel';
import {
  button,
  cancelOr,
  column,
  defineSkin,
  dialog,
  group,
  label,
  panel,
  row,
  scrollList,
  text,
  wayOut,
  widget,
} from '#ui';
import { DiceCtrl } from '../DiceCtrl';
import { diceCells, diceSetting } from '../tables';

const DICE = '<font color=#da720d>骰子</font>';

const buySkin = defineSkin(
  'dice/DBuyUiSk',
  dialog(
    { title: '购买骰子' },
    label('messageLab'),
    row({ gap: 8 }, text('是否花费'), widget('price', ItemCost, { mode: 'need' }), label('goodsLab')),
    cancelOr('购买'),
  ),
);

/** Offers to buy the dice that a roll lacks. The window closes when the purchase is confirmed. */
export class DBuyUi extends ViewUiBase.of(buySkin) {
  constructor() {
    super();
    const { window, closeBtn, cancelBtn } = this.parts;
    this.popup({ tween: window, close: [closeBtn, cancelBtn], black: true });
  }

  show(owned: number, needed: number): void {
    const { messageLab, price, goodsLab, okBtn } = this.parts;
    // The difference isn't clamped, so `needed` must be greater than `owned`. With 2 owned and 5
    // needed, `count` is 3 and the price is three times `dice_price`.
    const count = needed - owned;
    messageLab.markup = `当前${DICE}数量不足（<font color=#ff3a3a>${owned}</font>/${needed}）`;
    price.show({ base_id: BASE_ID_GOLD, num: count * diceSetting('dice_price') });
    goodsLab.markup = `购买 ${DICE}x${count}`;
    // The handler captures this `count`, so the number bought matches the price and label drawn
    // above.
    this.tap(okBtn, () => DiceCtrl.gInst().buyDice(count));
  }
}

const overSkin = defineSkin(
  'dice/DGOverUiSk',
  column(
    'panel',
    { center: true, anchorCenter: true, width: 640, padding: [72, 0, 0], gap: 16, align: 'center', solid: true },
    panel(
      { tone: 'dark', width: 616, padding: [64, 28, 28], gap: 12, align: 'center' },
      label('resultLab', { style: 'lightHeading' }),
      label('listLab', { style: 'lightAccent' }),
      scrollList('rewards', AdvRsltRndr, { width: '100%', height: 420 }),
      label('hintLab', { style: 'light' }),
      button('resetBtn', '', { tone: 'primary' }),
    ),
    widget('banner', ShiningBanner, { centerX: 0, top: 0 }),
    group('effectGroup', { centerX: 0, top: 56, size: 0 }),
    wayOut(text('点击空白处关闭', { style: 'light' })),
  ),
);

/** The rewards of a finished round, and the button that starts the next. */
export class DGOverUi extends ViewUiBase.of(overSkin) {
  constructor() {
    super();
    const { banner, resetBtn } = this.parts;
    this.popup({ black: true });
    banner.title = '云游归来';
    unfold(this.parts);
    this.tap(resetBtn, () => DiceCtrl.gInst().onResetBtn());
  }

  show(maxRound: number, found: readonly Amount[]): void {
    const { resultLab, listLab, rewards, hintLab, resetBtn } = this.parts;
    // Both flags are read once here, so the texts reflect the controller's state at the moment of
    // the call. They are not redrawn if the flags change later.
    const { hasNextRound, hasCharged } = DiceCtrl.gInst();
    resultLab.text = hasNextRound ? gLang(8204) : format(gLang(8205), maxRound);
    listLab.text = gLang(8209);
    rewards.items = found;
    hintLab.markup = gLang(8206);
    // The hint needs both a next round and `hasCharged` still false, so it stays hidden after the
    // last round in either case.
    hintLab.visible = hasNextRound && !hasCharged;
    resetBtn.label = hasNextRound ? '重置地图' : '结束云游';
  }
}

const previewSkin = defineSkin(
  'dice/DRwardUiSk',
  dialog(
    { title: '奖励预览' },
    label('noteLab'),
    scrollList('rewards', GoodsRndr, { width: 532, height: 480, columns: 4, gap: 28, lineGap: 4 }),
  ),
);

/** All rewards that lie on the maps, those at the end first. */
export class DRwardUi extends ViewUiBase.of(previewSkin) {
  constructor() {
    super();
    const { window, closeBtn, noteLab, rewards } = this.parts;
    // The rows are spread into a new array because `sort` works in place and would otherwise
    // reorder the array that the table returns. Higher `type` comes first, then higher `ground`.
    const cells = [...diceCells.rows()].sort((a, b) => b.type - a.type || b.ground - a.ground);
    // A `Set` keeps the order of first insertion, so an item that lies on several cells appears
    // once, at the place of its first cell in the sorted order.
    const kinds = new Set(cells.flatMap(({ award }) => award.map(({ base_id }) => base_id)));
    this.popup({ tween: window, close: closeBtn });
    noteLab.text = gLang(8203);
    rewards.items = [...kinds].map((base_id) => ({ base_id, num: 0, showName: true }));
  }
}
