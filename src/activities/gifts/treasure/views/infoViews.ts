/*
 * Two windows inform the player about the current floor: one lists its treasures with what is
 * left, the other gives the rules and the odds. Both subscribe to the controller's events in their
 * constructors and fill their lists when the server's statistics arrive. The rules window is also
 * filled by show, from the table row with the floor's unique id.
 */
import { setComponentGray, ViewUiBase, VRdBase } from '#framework';
import { ItemSlot } from '#items/widgets/ItemSlot';
import type { RecvRecord } from '#net/protocol';
import { defineSkin, dialog, heading, label, list, panel, widget } from '#ui';
import { nameOf } from '../../draws/describe';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';
import { treasureRows } from '../../tables';
import { OddsLine } from '../../views/OddsLine';

type Find = RecvRecord<19226>['stats_list'][number];

/**
 * cur_num counts those already taken: 30 in total with 1 taken gives 29/30.
 */
const leftOf = ({ total, cur_num }: Find) => `${total - cur_num}/${total}`;

const cellSkin = defineSkin(
  'swingGift/SdgcActRewItemSkin',
  { layout: 'column', width: 110, gap: 2 },
  widget('item', ItemSlot),
  label('leftLab', { style: 'small' }),
);

/** One kind of treasure on the floor, and how many are left. */
class SdgcActRewItem extends VRdBase.of(cellSkin)<Find> {
  protected override dataChanged(find: Find): void {
    const isLeft = find.cur_num < find.total;
    this.parts.item.updateData({ base_id: find.item_id, num: find.num });
    // Once cur_num reaches total, words take the place of a count such as 0/30.
    this.parts.leftLab.text = isLeft ? leftOf(find) : '已领完';
    setComponentGray(this, isLeft);
  }
}

const rewardSkin = defineSkin(
  'swingGift/SdgcActRewSkin',
  dialog(
    { title: '本层奖励' },
    heading('', '终极宝物'),
    list('finals', SdgcActRewItem, { direction: 'horizontal' }),
    label('noneLab', '尚未选择', { style: 'note' }),
    heading('', '全部宝物'),
    list('finds', SdgcActRewItem, { columns: 5, lineGap: 8 }),
  ),
);

/** Lists everything that lies on the floor, and how much of it is left. */
export class SdgcActRewUi extends ViewUiBase.of(rewardSkin) {
  constructor() {
    super();
    const { window, closeBtn, finals, noneLab, finds } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.aDEvtLit(SwingGiftCtrl.gInst(), 'SD_19226', ({ stats_list }) => {
      finals.items = stats_list.filter(({ is_final }) => is_final === 1);
      noneLab.visible = finals.items.length === 0;
      // Takes the whole list, so a chosen ultimate treasure appears here as well as in finals.
      finds.items = stats_list;
    });
  }
}

const rulesSkin = defineSkin(
  'swingGift/SdgcActTipSkin',
  dialog(
    { title: '规则说明' },
    label('descLab', { style: 'small', width: '100%' }),
    heading('', '首次挖掘概率'),
    panel({ tone: 'well', width: '100%' }, list('odds', OddsLine, { width: '100%' })),
  ),
);

/** The rules, with each treasure's chance at the first dig. */
export class SdgcActTipUi extends ViewUiBase.of(rulesSkin) {
  constructor() {
    super();
    const { window, closeBtn, odds } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    this.aDEvtLit(SwingGiftCtrl.gInst(), 'SD_19228', ({ stats_list }) => {
      odds.items = stats_list.map((find) => [nameOf(find.item_id), '', leftOf(find)] as const);
    });
  }

  show(uniqueId: number): void {
    const row = treasureRows.row(uniqueId);
    // Without a row for this id, the window keeps what it showed before.
    if (!row) return;
    const chances = row.desc2.split(',');
    this.parts.descLab.markup = row.desc;
    // Names and chances belong together by position, so both texts must keep the same order. A
    // name without a chance gets an empty text: three names with two chances leave the third
    // blank.
    this.parts.odds.items = row.desc1.split(',').map((name, index) => [name, '', chances[index] ?? ''] as const);
  }
}
