/*
 * Shows what each rank earns, per day or per season, and above all what the player's own rank
 * earns. Both tabs share one `draw`, which picks the band table by the selected tab and reads rank
 * and season end from the arena state. It runs on opening, on a turn of the tab and on each change
 * of the state.
 */
import { ViewUiBase } from '#framework';
import { rewardsOfRank } from '#kit/rank/bands';
import { RankRwItem, rewardStrip } from '#kit/rank/RankRwItem';
import { card, defineSkin, dialog, label, scrollList, tabStrip } from '#ui';
import { PAYING_HOUR, rankText, seasonCountdown, shownBands } from '../../LadderConst';
import { arenaDailyBands, arenaSeasonBands } from '../../tables';
import { ArenaCtrl } from '../ArenaCtrl';

const skin = defineSkin(
  'arena/AnAwrdUiSk',
  dialog(
    { title: '排名奖励', height: 1000, gap: 8 },
    tabStrip('tabs', ['每日奖励', '赛季奖励'], { kind: 'inner' }),
    label('dailyTips', `每日${PAYING_HOUR}:00按排名通过邮件发放`, { style: 'note' }),
    label('queueTips', { style: 'note' }),
    scrollList('bands', RankRwItem, { width: '100%', height: '100%', gap: 4 }),
    card(
      { tone: 'lit', padding: [8, 16, 12], gap: 8 },
      label('myQueue', { style: 'strong', width: 136, align: 'center' }),
      rewardStrip('myAwards'),
    ),
  ),
);

/** The rewards by rank, for each day and for the season. */
export class AnAwrdUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, tabs, bands } = this.parts;
    this.popup({ tween: window, close: closeBtn });
    // The tab is chosen before the listener is attached, so the first drawing comes from the
    // explicit call at the end of the constructor.
    tabs.selectedIndex = 0;
    tabs.on('change', () => {
      this.draw();
      // The position is reset after the new bands are in place, and just here: a state change
      // redraws too, but must leave the player's place in the list alone.
      bands.scrollToIndex(0);
    });
    this.aDEvtLit(ArenaCtrl.gInst(), 'change', this.draw);
    this.draw();
  }

  private draw(): void {
    const { parts } = this;
    // Before the state has arrived the player counts as unranked, with a season end of 0.
    const { pos = 0, end_time = 0 } = ArenaCtrl.gInst().state ?? {};
    const isDaily = parts.tabs.selectedIndex === 0;
    const bands = shownBands((isDaily ? arenaDailyBands : arenaSeasonBands).rows());
    parts.dailyTips.visible = isDaily;
    parts.queueTips.visible = !isDaily;
    this.countdown(parts.queueTips, end_time, seasonCountdown);
    parts.bands.items = bands;
    parts.myQueue.text = `我的排名\n${rankText(pos)}`;
    parts.myAwards.show(rewardsOfRank(bands, pos));
  }
}
