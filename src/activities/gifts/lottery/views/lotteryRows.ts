/*
 * Draws the two kinds of rows on the lottery page: a class of prizes with its winning number, and
 * a task with the number it has earned. The page hands each row its data, and `dataChanged` sets
 * all parts from it. A task row chooses between several looks by its status and by whether its
 * period still runs.
 */
import { assign } from '#engine/assign';
import { VRdBase } from '#framework';
import { GetWayCtrl } from '#items/getWay/GetWayCtrl';
import type { Amount } from '#items/tables';
import { RewardRow } from '#items/widgets/RewardRow';
import type { RecvRecord } from '#net/protocol';
import { button, column, defineSkin, image, label, picture, spacer, widget } from '#ui';
import { giftArt } from '../../SwingGiftConst';
import { TicketStatus } from '../../tables';

type Period = RecvRecord<19170>['list'][number];

/**
 * The picture's name ends in the class, so class 2 uses `gy_arft_t2`.
 */
const medalOf = (drawType: number) => giftArt(`gy_arft_t${drawType}`);
const MEDAL = { width: 116, height: 52 };

const classSkin = defineSkin(
  'swingGift/TjhyClassSk',
  { layout: 'row', width: 312, height: 84, gap: 8, justify: 'center' },
  column({ gap: 0, width: 132 }, image('medal', '', MEDAL), label('num', { style: 'accent', fontSize: 22 })),
  widget('prizes', RewardRow, { gap: 4, slotScale: 0.76 }),
);

/** One class of prizes, and its winning number. */
export class PrizeClass extends VRdBase.of(classSkin)<Period['draw_list'][number]> {
  protected override dataChanged({ draw_type, draw_num, award_list }: this['data']): void {
    this.parts.medal.source = medalOf(draw_type);
    // 0 means that the number isn't drawn yet, and question marks fill its place.
    this.parts.num.text = draw_num ? String(draw_num) : '????????';
    this.parts.prizes.show(award_list);
  }
}

/**
 * A task as the server sends it, plus two values that the page works out from the whole period.
 */
export type TicketRow = Period['task_list'][number] & { isCurrent: boolean; prizes: readonly Amount[] };

const skin = defineSkin(
  'swingGift/TjhyItemSk',
  { layout: 'row', height: 96, padding: [8, 24, 12], gap: 12 },
  picture('ui_card_plain', { fill: true, when: { won: { source: 'ui_card_lit' } } }),
  label('numberLab', { width: 132 }),
  image('medal', '', MEDAL),
  widget('prizes', RewardRow, { gap: 4, slotScale: 0.68 }),
  label('nameLab'),
  spacer(),
  label('progressLab', { style: 'small' }),
  button('goBtn', '前往', { size: 'small' }),
  label('stateLab', { style: 'note', width: 136, align: 'center' }),
);

/** A task of the lottery, with the number that it has earned and the prize that this number has won. */
export class TjhyItem extends VRdBase.of(skin)<TicketRow> {
  constructor() {
    super();
    const ways = GetWayCtrl.gInst();
    // The link is read at the tap, so the button follows whatever task the row holds by then.
    this.tap(this.parts.goBtn, () => ways.getWayHandler(ways.getGetWayDataByKey(this.data.link)));
  }

  protected override dataChanged(task: TicketRow): void {
    const { numberLab, medal, prizes, nameLab, progressLab, goBtn, stateLab } = this.parts;
    const { draw_num, draw_type, status, isCurrent } = task;
    // `>=` also takes in claimed tasks, so the medal stays after the claim. The second check keeps
    // out tasks without a class, for which there is no medal.
    const hasWon = status >= TicketStatus.won && draw_type > 0;
    // An open task can't be finished any more once its period is over or drawn.
    const isExpired = status === TicketStatus.open && !isCurrent;
    // Only a prize that still waits lights up the card. Claiming it brings back the plain one.
    this.currentState = status === TicketStatus.won ? 'won' : '';
    // Both cases set the style as well as the text, so a row that gets another task doesn't keep
    // the old look.
    assign(numberLab, draw_num ? { text: String(draw_num), style: 'accent' } : { text: '暂无奖号', style: 'note' });
    numberLab.visible = !isExpired;
    medal.source = hasWon ? medalOf(draw_type) : '';
    medal.visible = hasWon;
    prizes.show(task.prizes);
    nameLab.text = task.task_name;
    // The medal and the name take turns: a winning row shows its class instead of the task's name
    // and progress.
    nameLab.visible = !hasWon;
    progressLab.text = `${task.value}/${task.target_value}`;
    progressLab.visible = !hasWon;
    goBtn.visible = status === TicketStatus.open && isCurrent;
    // The button and the state text share the end of the row, and exactly one of them is visible.
    stateLab.visible = !goBtn.visible;
    // The status is the index into this list. Status 1 means waiting while the period runs and not
    // won afterwards, 2 can be claimed and 3 is claimed. A status beyond the list gives an empty
    // text.
    stateLab.text = ['已过期', isCurrent ? '等待开奖' : '未中奖', '可领取', '已领取'][status] ?? '';
  }
}
