/*
 * Shows the player's league statistics, either in total or for one season. Tabs and pager only
 * send requests through KfLolCtrl; the reply, EVT10, sets the tab, the pager and the lines
 * together, so they agree with the data on screen.
 */
import { ViewUiBase } from '#framework';
import { defineSkin, dialog, label, panel, repeat, tabStrip, tiles, widget } from '#ui';
import { Variant } from '../KfLolConst';
import { KfLolCtrl } from '../KfLolCtrl';
import { statisticsLines } from '../leagueRules';
import { SeasonPager } from './SeasonPager';

const SEASON_TAB = 1;
/** The season number that stands for the current season. */
const CURRENT = 0;

const skin = defineSkin(
  'kflol/KfLZJUiSk',
  dialog(
    { title: '个人战绩', width: 680 },
    tabStrip('tabs', ['总战绩', '赛季战绩'], { kind: 'inner' }),
    widget('pager', SeasonPager),
    panel(
      { tone: 'well', width: '100%', padding: [20, 16] },
      tiles(
        { columns: 2, lineGap: 20 },
        repeat('line', 10, (name) => label(name, { width: 280, fontSize: 22 })),
      ),
    ),
  ),
);

/** The player's statistics in the league, by season. */
export class KfLZJUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { window, closeBtn, tabs, pager, line } = this.parts;
    const ctrl = KfLolCtrl.gInst();
    this.popup({ tween: window, close: closeBtn });
    // Only the division league offers a choice of season here; other variants show the lines
    // alone.
    tabs.visible = pager.visible = ctrl.ViewType === Variant.league;
    tabs.selectedIndex = SEASON_TAB;
    // A request without a season asks for the totals, while CURRENT, though zero, asks for a
    // season.
    tabs.on('change', () => ctrl.gKfZJData(tabs.selectedIndex === SEASON_TAB ? CURRENT : undefined));
    this.aDEvtLit(ctrl, 'EVT10', (stats, season) => {
      const lines = statisticsLines(stats, ctrl.ViewType);
      // In the reply a zero or absent season means the totals. Season 3 selects the season tab and
      // is titled `第3赛季`.
      tabs.selectedIndex = season ? SEASON_TAB : 0;
      pager.show(season ? `第${season}赛季` : '总赛季', season, (other) => ctrl.gKfZJData(other));
      // Going over all ten labels clears those left from a longer list; lines past the tenth would
      // not be shown.
      for (const [index, each] of line.entries()) each.text = lines[index] ?? '';
    });
  }
}
