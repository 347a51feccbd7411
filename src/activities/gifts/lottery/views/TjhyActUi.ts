/*
 * Shows one period of the lottery with its winning numbers, prize classes and tasks. Showing the
 * page asks for the record, and each 'EVT9' event brings a full one, from which `showPeriod` fills
 * all parts. The arrows call the same method with a neighbouring period of the record at hand, so
 * paging needs no request. The number of the shown period is the only state of the page itself.
 */
import { gLang, ViewUiBase } from '#framework';
import { TipsCtrl } from '#heroes/tips/TipsCtrl';
import { pageBanner } from '#kit/hub/pageBanner';
import type { RecvRecord } from '#net/protocol';
import { button, column, defineSkin, label, list, markRed, panel, roundButton, row, scrollList, spacer } from '#ui';
import { bannerOf, GiftActivity, GiftText } from '../../SwingGiftConst';
import { SwingGiftCtrl } from '../../SwingGiftCtrl';
import { TicketStatus } from '../../tables';
import { countdownText } from '../../views/countdownText';
import { PrizeClass, TjhyItem } from './lotteryRows';

const [ACTIVITY] = GiftActivity.lottery;

const skin = defineSkin(
  'swingGift/TjhyActSk',
  { layout: 'column', gap: 4 },
  pageBanner(),
  row(
    { width: '100%', gap: 8, padding: [0, 8] },
    roundButton('prevBtn', 'left', { keepSpace: true, visible: false }),
    column({ width: 260, gap: 0 }, label('loopLab', { style: 'strong' }), label('drawTimeLab', { style: 'small' })),
    roundButton('nextBtn', 'right', { keepSpace: true, visible: false }),
    spacer(),
    button('gainBtn', '暂未开奖', { tone: 'primary', enabled: false }),
  ),
  panel({ tone: 'well', width: '100%', padding: 8 }, list('classes', PrizeClass, { columns: 2 })),
  scrollList('tasks', TjhyItem, { width: '100%', height: '100%', gap: 2 }),
);

/** The page of the lottery. It shows one period at a time. */
export class TjhyActUi extends ViewUiBase.of(skin) {
  private readonly lottery = SwingGiftCtrl.gInst().lottery;
  /**
   * The period on screen, or 0 before the first record has been shown.
   */
  private shownLoop = 0;

  constructor() {
    super();
    const { banner, timeGroup, timeLab, tipsBtn, gainBtn } = this.parts;
    banner.source = bannerOf(ACTIVITY);
    tipsBtn.visible = true;
    this.tap(tipsBtn, () => TipsCtrl.gInst().showStringTips({ str: gLang(GiftText.lotteryRules) }));
    // The request names no period, although the button is enabled by the prizes of the shown one.
    this.tap(gainBtn, () => this.lottery.send19172());
    this.aDEvtLit(this.lottery, 'EVT9', (record) => {
      timeGroup.visible = true;
      this.countdown(timeLab, record.end_time, { format: countdownText });
      // The first record opens the current period. Later ones, such as the update after a claim,
      // keep the period that the player is reading.
      this.showPeriod(record, this.shownLoop || record.cur_loop);
    });
  }

  override onShow(): void {
    this.lottery.send19170(ACTIVITY);
  }

  private showPeriod(record: RecvRecord<19170>, loop: number): void {
    const { prevBtn, nextBtn, loopLab, drawTimeLab, classes, tasks, gainBtn } = this.parts;
    const period = record.list.find((each) => each.loop === loop);
    // A period that the record doesn't hold leaves the page and `shownLoop` as they were.
    if (!period) return;
    const { draw_list, task_list } = period;
    const hasPrize = (each: typeof period) => each.task_list.some(({ status }) => status === TicketStatus.won);
    // A winning number of 0 stands for one not drawn yet, so a single other number marks the
    // period as drawn.
    const isDrawn = draw_list.some(({ draw_num }) => draw_num !== 0);
    const wasClaimed = task_list.some(({ status }) => status === TicketStatus.claimed);
    this.shownLoop = loop;
    prevBtn.visible = loop > 1;
    nextBtn.visible = loop < record.cur_loop;
    // The dot looks at all earlier periods, not just the one before. In period 3, a prize waiting
    // in period 1 lights it too.
    markRed(
      prevBtn,
      record.list.some((each) => each.loop < loop && hasPrize(each)),
    );
    // Both arrows are bound again on each call, since their targets depend on the period and
    // record now shown.
    this.tap(prevBtn, () => this.showPeriod(record, loop - 1));
    this.tap(nextBtn, () => this.showPeriod(record, loop + 1));
    loopLab.text = `第${loop}期`;
    drawTimeLab.text = `开奖时间：${period.end_name}`;
    classes.items = draw_list;
    // Each row gets what it can't know by itself: whether its period still runs, and the prizes of
    // the class that its number has won. The current period stops counting as running once it is
    // drawn. Without a matching class the prizes are empty.
    tasks.items = task_list
      .toSorted((a, b) => a.id - b.id)
      .map((task) => ({
        ...task,
        isCurrent: loop === record.cur_loop && !isDrawn,
        prizes: draw_list.find(({ draw_type }) => draw_type === task.draw_type)?.award_list ?? [],
      }));
    gainBtn.enabled = hasPrize(period);
    // The order matters: a prize still waiting wins over one already claimed, and a claimed one
    // over the mere fact that the numbers are drawn.
    if (gainBtn.enabled) gainBtn.label = '一键领取';
    else if (wasClaimed) gainBtn.label = '已领取';
    else gainBtn.label = isDrawn ? '已开奖' : '暂未开奖';
    markRed(gainBtn, gainBtn.enabled);
  }
}
