/*
 * Supplies what is particular to the local tournament: its constants, rules, ranking, shop and
 * city button. The base class handles the server's replies and calls back into this class: a state
 * record leads to `showCityButton`, and a change of state or bet leads to `showRed`.
 */
import { FightCtrl } from '#fight/FightCtrl';
import type { RuleSection } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { Title } from '#looks/lookIds';
import type { int64 } from '#net/protocol';
import { RankType } from '#ranks/RankConst';
import { RankCtrl } from '#ranks/RankCtrl';
import { tabType as shopTab } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import type { State } from './records';
import { LOCAL_RULES } from './rulesText';
import { type Kind, TournamentCtrl } from './TournamentCtrl';
import { localAwards } from './tables';
import { ENTRANTS, LOCAL_COMMANDS, Odds, Scene, Status } from './WarlordsConst';

/**
 * `titles` needs an entry for each of the four places, so the last two share one title.
 */
const KIND: Kind = {
  title: '群雄逐鹿',
  isCross: false,
  commands: LOCAL_COMMANDS,
  views: {
    main: 'warlordsMainUi',
    bet: 'warlordsContestSelectUi',
    games: 'warlordsContestVedioUi',
    latest: 'warlordslatelyInfoUi',
    end: 'warlordsEndTipsUi',
    start: 'warlordsStartTipsUi',
    bets: 'warlMyJcUi',
  },
  scene: Scene.local,
  guessTitle: 'zy_artf_jc',
  odds: Odds.local,
  awards: localAwards,
  titles: [Title.warlords, Title.warlords2, Title.warlords3, Title.warlords3],
  notQualified: `你竞技场未进入${ENTRANTS}名，无资格参赛`,
};

/** The local tournament, for the players of this server. */
export class WarlordsCtrl extends TournamentCtrl {
  get kind(): Kind {
    return KIND;
  }

  rules(): RuleSection[] {
    return LOCAL_RULES;
  }

  replay(recordId: int64): void {
    // The local replay goes straight to the fight controller, without a request from this class.
    FightCtrl.gInst().lookRecord(recordId);
  }

  openRanking(): void {
    RankCtrl.gInst().showRankView(RankType.warlords);
  }

  openShop(): void {
    ShopCtrl.gInst().openShopUi(shopTab.Arena);
  }

  protected showCityButton({ status, end_time }: State): void {
    const city = CityCtrl.gInst();
    // Only a running or announced tournament has a button. The statuses none, ended and waiting
    // remove it, and the early return keeps it from being added again.
    if (status !== Status.running && status !== Status.announced) {
      city.delAcivityBtn(EActivityId.warlords);
      return;
    }
    city.addAcivityBtn(EActivityId.warlords);
    // A running tournament shows a fixed word; an announced one counts down to `end_time`.
    if (status === Status.running) city.setActivyBtnDesc(EActivityId.warlords, '开启中', 'warlords');
    else city.setAcivityBtnTime(EActivityId.warlords, end_time, 'warlords');
  }

  protected showRed(isRed: boolean): void {
    CityCtrl.gInst().setAcivityBtnRed(EActivityId.warlords, isRed);
  }
}
