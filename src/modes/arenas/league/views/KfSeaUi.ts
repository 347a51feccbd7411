/*
 * Shows the legends of one season and zone on a podium, with controls to turn to another season or
 * zone. Everything is drawn from `EVT7`, so the buttons act on the season and zone now on screen.
 * Turning the page sends a new request instead of changing the view directly.
 */
import { ViewUiBase } from '#framework';
import { PlayerPodium } from '#kit/player/PlayerPodium';
import { button, defineSkin, row, screenFrame, spacer, widget } from '#ui';
import { Scene, sourceOf } from '../../paintings';
import { leagueTable } from '../../tables';
import { KfLolCtrl } from '../KfLolCtrl';
import { LEGEND_TITLES } from '../leagueRules';
import { SeasonPager } from './SeasonPager';

const skin = defineSkin(
  'kflol/KfSUiSk',
  screenFrame(
    {
      title: '赛季传奇',
      ground: sourceOf(Scene.kings),
      footer: row(
        { width: '100%' },
        widget('pager', SeasonPager),
        spacer(),
        button('zoneBtn', '赛区', { size: 'small' }),
      ),
    },
    spacer(),
    widget('podium', PlayerPodium, { server: 'prefix', scale: 0.92 }),
    spacer(),
  ),
);

/** The six best players of a season and zone. */
export class KfSeaUi extends ViewUiBase.of(skin) {
  constructor() {
    super();
    const { backBtn, pager, zoneBtn, podium } = this.parts;
    const ctrl = KfLolCtrl.gInst();
    this.tap(backBtn, this.onHide);
    this.aDEvtLit(ctrl, 'EVT7', ({ season_id, area_id, rank_list }) => {
      const title = `第${season_id}赛季 ${leagueTable.zones.row(area_id)?.name ?? ''}`;
      // The zone stays the same while the season changes: from season 5 in zone 2, going back asks
      // for season 4 in zone 2.
      pager.show(title, season_id, (season) => ctrl.send14317(season, area_id));
      this.tap(zoneBtn, () => ctrl.opSeaListUi(season_id));
      podium.show(
        LEGEND_TITLES.map((title, index) => {
          // A rank that nobody holds yields undefined, which keeps the later players in their own
          // places.
          const player = rank_list[index];
          return player && { player, title, detail: `战力：${player.fc}` };
        }),
      );
    });
  }
}
