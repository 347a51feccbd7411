/*
 * Shows the rules of the arena in a scrolling dialog. The text is fixed when the module loads: the
 * skin turns each section into a heading and one block of marked-up lines.
 */
import { ARENA_ROUNDS } from '#fight/FightConst';
import { ViewUiBase } from '#framework';
import { green } from '#framework/util/StringUtil';
import { column, defineSkin, dialog, heading, label, scroller } from '#ui';
import { FREE_CHALLENGES, KEPT_SHARE, PAYING_HOUR, START_POINTS } from '../../LadderConst';

/**
 * The keys are the headings, shown in the order written here. Figures taken from constants follow
 * the game's settings, but the 7 days and 23:59 are plain text and must be edited by hand.
 * Rounding keeps the percentage whole: 100 * 0.29 gives 28.999999999999996, shown as 29.
 */
const SECTIONS = {
  演武与赛季: [
    '挑战本服的其他主公，提升自己的演武积分。首次挑战后上榜。',
    `每天可免费挑战${green(`${FREE_CHALLENGES}次`)}，此后每次消耗一枚演武令，演武令可用${green('元宝')}购买。`,
    `每个赛季为期${green('7天')}，第7天${green(`${PAYING_HOUR}:00`)}结算排名奖励；${green('23:59')}后积分降为${green(`${Math.round(100 * KEPT_SHARE)}%`)}，最低${green(START_POINTS)}分。`,
  ],
  匹配与积分: [
    '系统按积分匹配对手，优先选择积分相近的主公。',
    `挑战${green('胜利')}则己方加分、对方减分，挑战失败${green('不扣分')}。对方积分越高，所得越多。`,
    `其他主公挑战的是您的${green('防守阵容')}。${green(`${ARENA_ROUNDS}回合`)}内未能取胜即为挑战失败。`,
  ],
  奖励: [
    `每次挑战都可获得${green('名望')}等资源，名望可在商店兑换物品。`,
    '赛季内挑战达到一定次数可开启宝箱，宝箱随赛季重置。',
    `每日${green(`${PAYING_HOUR}:00`)}和赛季结算时，排名奖励通过邮件发放。`,
  ],
};

const skin = defineSkin(
  'arena/AnDesUiSk',
  dialog(
    { title: '竞技规则' },
    scroller(
      { width: '100%', height: 640 },
      column(
        { width: '100%', gap: 12 },
        Object.entries(SECTIONS).flatMap(([title, lines]) => [
          heading('', title),
          label('', { markup: lines.join('\n'), width: '100%' }),
        ]),
      ),
    ),
  ),
);

/** The rules of the local arena. */
export class AnDesUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    this.popup({ tween: this.parts.window, close: this.parts.closeBtn });
  }
}
