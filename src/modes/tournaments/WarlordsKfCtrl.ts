/*
 * Supplies what is particular to the cross-server tournament, and adds two replies of its own to
 * the shared ones: the ranking list and the answer to a replay request. The base class drives it
 * through the same hooks as the local tournament, but the city button and the red dot follow other
 * rules here.
 */
import { FightCtrl, FightGate } from '#fight/FightCtrl';
import { EFunOpenLevel, RoleCtrl, type RuleSection, ruleTexts } from '#framework';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { Title } from '#looks/lookIds';
import { CFightCtrl } from '#modes/arenas/hub/CFightCtrl';
import type { int64 } from '#net/protocol';
import { kfTabType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import type { State } from './records';
import { CROSS_RULES, FIRST_RULE_TEXT } from './rulesText';
import { type Kind, TournamentCtrl } from './TournamentCtrl';
import { crossAwards } from './tables';
import { CROSS_COMMANDS, Odds, Scene, Status } from './WarlordsConst';

const KIND: Kind = {
  title: '跨服逐鹿',
  isCross: true,
  commands: CROSS_COMMANDS,
  views: {
    main: 'warlordsKfMainUi',
    bet: 'warlordsKfContestSelectUi',
    games: 'warlordsKfContestVedioUi',
    latest: 'warlordsKflatelyInfoUi',
    end: 'warlordsKfEndTipsUi',
    start: 'warlordsKfStartTipsUi',
    bets: 'warKfMyJcUi',
  },
  scene: Scene.cross,
  guessTitle: 'kf_artf_jc2',
  odds: Odds.cross,
  awards: crossAwards,
  titles: [Title.crossWarlords, Title.crossWarlords2, Title.crossWarlords3, Title.crossWarlords3],
  notQualified: '无参赛资格',
};

/** The cross-server tournament. */
export class WarlordsKfCtrl extends TournamentCtrl {
  get kind(): Kind {
    return KIND;
  }

  override regNetLit(): void {
    // Without this call none of the shared replies, such as the state and the bets, would be
    // handled.
    super.regNetLit();
    this.onReply(14288, ({ list }) => this.sendEvent('ranking', list));
    this.onReply(14292, this.refused);
  }

  rules(): RuleSection[] {
    return ruleTexts(FIRST_RULE_TEXT, CROSS_RULES.length);
  }

  replay(record_id: int64): void {
    // Unlike the local tournament, this one asks the server for the replay by message, and only if
    // the fight gate for records lets the player through.
    if (FightCtrl.gInst().gCanFight(FightGate.record)) this.snMsg(14292, { record_id });
  }

  openRanking(): void {
    this.showUnlessGuided('rankWarlordsKfUi');
  }

  /** Asks for the ranking. */
  send14288(): void {
    this.snMsg(14288);
  }

  openShop(): void {
    ShopCtrl.gInst().openShopKfUi(kfTabType.warlords);
  }

  protected showCityButton({ status, end_time }: State): void {
    const city = CityCtrl.gInst();
    const id = EActivityId.crossWarlords;
    // The button disappears only at status none. Waiting shows a countdown to `end_time`, while
    // running and ended show a caption each, so the button outlives the tournament. An announced
    // status matches no branch and leaves the button unchanged.
    if (status === Status.none) city.delAcivityBtn(id);
    else if (status === Status.waiting) {
      city.addAcivityBtn(id);
      city.setAcivityBtnTime(id, end_time);
    } else if (status === Status.running || status === Status.ended) {
      city.addAcivityBtn(id);
      city.setActivyBtnDesc(id, status === Status.running ? '逐鹿中' : '冠军之路', 'warlords');
    }
  }

  protected showRed(isRed: boolean): void {
    // Below the required level neither the city button nor the cross-server fight controller hears
    // of the dot.
    if (RoleCtrl.gInst().level < EFunOpenLevel.crossFight) return;
    CityCtrl.gInst().setAcivityBtnRed(EActivityId.crossWarlords, isRed);
    CFightCtrl.gInst().updateRp(isRed);
  }
}
