/** The popups of the guild boss: plunder targets, the log of plunders, and the rewards. */
import { ViewUiBase } from '#framework';
import { type DayLog, DayLogRow } from '#kit/log/DayLogRow';
import { LogView } from '#kit/log/LogView';
import { type ListedOpponent, OpponentRow } from '#kit/opponent/OpponentRow';
import { lineUpIn } from '#kit/player/LineUpPreview';
import { rewardsOfRank } from '#kit/rank/bands';
import { UNRANKED } from '#kit/rank/RankMark';
import { RankRwItem, rewardStrip } from '#kit/rank/RankRwItem';
import { card, defineSkin, dialog, label, scrollList, tabStrip } from '#ui';
import { plunderOf } from '../../guildRules';
import { recordText } from '../bossRules';
import { GldBsCtrl, scoreOf } from '../GldBsCtrl';

/**
 * Fetches the controller at each call, so loading this module does not yet create it.
 */
const ctrl = () => GldBsCtrl.gInst();

/** The players who can be plundered. */
export class GldBsScUi extends LogView<ListedOpponent> {
  /**
   * The base view gets the row type and the request; the listener turns each target into such a
   * row. With a score of 90, a row offers 22 points to plunder. The tap handler of each row holds
   * the id of its own target, so it does not depend on the row's position.
   */
  constructor() {
    super({ title: '抢夺积分', Row: OpponentRow, empty: '暂无可抢夺的对手', ask: () => ctrl().askTargets() });
    this.aDEvtLit(ctrl(), 'SORE_EVT', (targets, own) => {
      const rows = targets.map((target) => ({
        rank: target.nth,
        player: { name: target.name, vip: target.vip_lev },
        heroes: lineUpIn(target),
        lines: [
          `军团：${target.guild_name}　战力：${target.fc}`,
          `积分：${scoreOf(target)}　可抢夺积分：${plunderOf(scoreOf(target))}`,
        ],
        action: { caption: '抢夺', run: () => ctrl().plunder(target.id) },
      }));
      // A rank of 0 is falsy and therefore shown as unranked.
      this.show(rows, `我的排名：${own.rank || UNRANKED}　${own.value}`);
    });
  }
}

/** The log of the player's plunders, and of those against the player. */
export class GldBsRcrdUi extends LogView<DayLog> {
  /**
   * One row per day, with the lines in the order in which the controller delivers them.
   */
  constructor() {
    super({ title: '抢夺记录', Row: DayLogRow, ask: () => ctrl().askRecords() });
    this.aDEvtLit(ctrl(), 'RECORD_EVT', (days) =>
      this.show(
        days.map(({ month, day, day_log_list }) => ({
          day: `${month}月${day}日`,
          lines: day_log_list.map(recordText),
        })),
      ),
    );
  }
}

/**
 * The note about no reward starts hidden, so it does not claim anything before the first answer is
 * there.
 */
const rewardSkin = defineSkin(
  'guildboss/GldBsRwrdUiSk',
  dialog(
    { title: '排行奖励', width: 672, gap: 8 },
    tabStrip('tabs', ['军团排名', '个人排名']),
    scrollList('itemList', RankRwItem, { width: '100%', height: 610, gap: 4 }),
    card(
      { tone: 'lit', padding: [8, 16, 12], gap: 8 },
      label('myRankLabel', { style: 'accent', fontSize: 22, width: 170 }),
      rewardStrip('gpReward'),
      label('noRewardLabel', '暂无奖励', { style: 'note', fontSize: 24, left: 200, centerY: 0, visible: false }),
    ),
  ),
);

/** The rewards of the guild boss, by rank. */
export class GldBsRwrdUi extends ViewUiBase.of(rewardSkin) {
  constructor() {
    super();
    const { window, closeBtn, tabs, itemList, myRankLabel, gpReward, noRewardLabel } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    // The list is moved to its top before the request, because both tabs share it and a position
    // reached in one would carry over to the other.
    tabs.on('change', () => {
      itemList.scrollToIndex(0);
      this.ask();
    });
    // The caption follows the `isSingle` of the answer, not the selected tab, so it fits the bands
    // that are drawn with it. Rank 0 gives no number, only the text for unranked.
    this.aDEvtLit(ctrl(), 'REWARD_EVT', (isSingle, bands, rank) => {
      const own = rewardsOfRank(bands, rank);
      itemList.items = bands;
      myRankLabel.text = rank ? `${isSingle ? '我的' : '军团'}排名：${rank}` : UNRANKED;
      gpReward.show(own);
      // Depends on the rewards found and not on the rank, so a rank that no band covers gets the
      // note as well.
      noRewardLabel.visible = own.length === 0;
    });
  }

  /**
   * The second tab, index 1, is the personal ranking; the first is that of the guilds.
   */
  ask(): void {
    ctrl().askRewards(this.parts.tabs.selectedIndex === 1);
  }
}
