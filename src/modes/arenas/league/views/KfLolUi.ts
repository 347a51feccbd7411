/*
 * Runs the main screen of the league for both variants. The state kept by KfLolCtrl as `scmd14301`
 * is the single source: EVT0 redraws everything from it, a tab change redraws from the stored
 * copy, and a timer renews only the phase text. The tab on view may differ from the kind of match
 * open to the player, and `drawTab` settles what shows in that case. Buttons pass their work on to
 * the controllers.
 */
import { daysAfter } from '#engine/time/calendar';
import { DAY } from '#engine/time/units';
import { convertActivityTime, monthAndDay, setComponentGray, ViewUiBase } from '#framework';
import { lightGreen } from '#framework/util/StringUtil';
import { ownPlayer } from '#kit/rank/RankEntry';
import { NetMgr } from '#net/NetMgr';
import { kfTabType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import { rankText } from '../../LadderConst';
import { Scene, sourceOf } from '../../paintings';
import { linkIcon } from '../../views/pieces';
import { GzlCtrl } from '../GzlCtrl';
import { FIRST_HALF, KING_PHASE, tableOf, Variant } from '../KfLolConst';
import { KfLolCtrl } from '../KfLolCtrl';
import { isKingPhase, type LeagueState, nextReward } from '../leagueRules';
import { showLeagueRules } from '../rulesText';
import { showCounters } from './counters';
import { skinOf } from './KfLolUi.skin';

/**
 * The values are the positions in the tab strip, and `1 - selectedIndex` relies on their being 0
 * and 1.
 */
const REGULAR = 0;
const KINGS = 1;
/**
 * Stands in for the player's own badge on a barred king tab. It is drawn dim there, which hides
 * the name, so the suffix has no visible effect.
 */
const KINGS_BADGE = { prefix: 7, suffix: 1 };

const now = () => NetMgr.gInst().getTime();

/**
 * Splits the season at two moments: `half`, counted forward from its start, and `kings`, counted
 * back from its end. The tests run from the earliest limit to the latest, so each needs only an
 * upper bound. With a king phase of 3 days, `kings` lies 3 days before the end. Once the season is
 * over the text is empty.
 */
function phaseText({ season_start_time, season_end_time }: LeagueState): string {
  const half = daysAfter(season_start_time, FIRST_HALF / DAY);
  const kings = daysAfter(season_end_time, -KING_PHASE / DAY);
  const until = (time: number) => lightGreen(convertActivityTime(time - now()));
  if (now() < half) return `当前为上半赛季,${until(half + 1)}后开启下半赛季`;
  if (now() < kings) return `当前为下半赛季,${until(kings)}后开启王者赛`;
  return now() < season_end_time ? `当前为下半赛季(已开启王者赛),${until(season_end_time)}后结束本赛季` : '';
}

/** The screen of the division league, which also serves the mirror league. */
export class KfLolUi extends ViewUiBase<ReturnType<typeof skinOf>> {
  private readonly ctrl = KfLolCtrl.gInst();
  /**
   * The tab that the player has chosen; `undefined` until then. Without it, the screen shows the kind of match that the
   * player can play.
   */
  private chosenTab: number | undefined;

  constructor() {
    // `this.ctrl` doesn't exist before `super()`, and the skin passed to it already needs the
    // controller.
    const ctrl = KfLolCtrl.gInst();
    const isLeague = ctrl.ViewType === Variant.league;
    super(skinOf(sourceOf(ctrl.scene)));
    const { parts } = this;
    parts.titleLabel.text = isLeague ? '跨服段位赛' : '限时段位赛';
    // The tab strip keeps its index even while hidden, because `drawTab` goes on setting it and
    // `otherTabBtn` reads it.
    for (const part of [parts.tabs, parts.phaseLab, parts.seasonBtn, parts.shopBtn, parts.passGroup])
      part.visible = isLeague;
    parts.tabs.on('change', () => this.selectTab(parts.tabs.selectedIndex));
    parts.tries.onBuy(() => ctrl.clickAddBtn());
    this.tap(parts.backBtn, this.onHide);
    // Swaps the two tabs: 1 - 0 gives the king tab, 1 - 1 the regular one.
    this.tap(parts.otherTabBtn, () => this.selectTab(1 - parts.tabs.selectedIndex));
    this.tap(parts.matchBtn, () => ctrl.opMatchUi());
    this.tap(parts.ruleBtn, () => showLeagueRules(ctrl.ViewType));
    this.tap(parts.battleBtn, () => ctrl.cliBattleHdr());
    this.tap(parts.zhanjiBtn, () => ctrl.showView('kfLolZhanJiUi'));
    this.tap(parts.logBtn, () => ctrl.openCbLogUi());
    this.tap(parts.rewardBtn, () => ctrl.showView('kfRewardRankUi'));
    this.tap(parts.seasonBtn, () => ctrl.showView('kfSeasonUi', [Scene.kings]));
    this.tap(parts.shopBtn, () => ShopCtrl.gInst().openShopKfUi(kfTabType.kfLol));
    this.tap(parts.gzlBtn, () => GzlCtrl.gInst().showZlView());
    this.aDEvtLit(ctrl, 'EVT0', this.draw);
    // Only the countdown changes from second to second, so the rest waits for EVT0.
    this.every(1000, () => this.drawPhase());
  }

  override resize(width: number, height: number): void {
    super.resize(width, height);
    this.fitFigure();
  }

  /** Hides the player's figure on short screens, where the ring leaves no room for it. */
  private fitFigure(): void {
    const { ring, figure } = this.parts;
    // The heights are compared right after this, so the layout must be up to date. A ring of 300
    // hides a figure of 420.
    this.layoutNow();
    figure.visible = ring.height >= figure.height;
  }

  /**
   * Before the first state arrives the choice is only stored, and the next `draw` applies it.
   */
  private selectTab(tab: number): void {
    this.chosenTab = tab;
    if (this.ctrl.scmd14301) this.draw(this.ctrl.scmd14301);
  }

  private drawPhase(): void {
    if (this.ctrl.scmd14301) this.parts.phaseLab.markup = phaseText(this.ctrl.scmd14301);
  }

  private draw(state: LeagueState): void {
    const { parts } = this;
    const zone = tableOf(state.sys_type).zones.row(state.area_id)?.name ?? '';
    // The end time is the first moment after the season. If it falls on midnight, subtracting 1
    // shows the last day played and not the day after.
    const dates = `时间：${lightGreen(`${monthAndDay(state.season_start_time)}-${monthAndDay(state.season_end_time - 1)}`)}`;
    parts.seasonLab.markup = state.sys_type === Variant.league ? `第${state.season_id}赛季（${zone}）${dates}` : dates;
    parts.passRed.visible = GzlCtrl.gInst().isShowRed;
    parts.gzlBtn.icon = linkIcon(GzlCtrl.gInst().pass.isAdvanced ? 'passHeld' : 'pass');
    showCounters(parts.tries, state);
    this.drawPhase();
    parts.figure.show(ownPlayer());
    // Repeated after `show`, since the figure's content has just been set.
    this.fitFigure();
    this.drawTab(state);
    this.drawReward(state);
  }

  /**
   * `ownTab` is the kind of match the player can play now, and `tab` the one on view. Looking at
   * the king tab without access is barred: dim badge, no progress, a notice instead. A player in
   * the king matches who looks at the regular tab still sees badge and progress, but not the match
   * button.
   */
  private drawTab(state: LeagueState): void {
    const { parts, ctrl } = this;
    const ownTab = ctrl.isCanJoinKing() ? KINGS : REGULAR;
    const tab = this.chosenTab ?? ownTab;
    const isBarred = tab === KINGS && ownTab !== KINGS;
    const division = ctrl.gDanInfo(state.level);
    parts.tabs.selectedIndex = tab;
    // The mirror league keeps the ground that the constructor chose.
    if (state.sys_type === Variant.league)
      parts.groundImg.image.source = sourceOf(tab === KINGS ? Scene.kings : Scene.league);
    parts.badge.show(isBarred ? KINGS_BADGE : division, isBarred);
    setComponentGray(parts.badge, !isBarred);
    parts.progress.show(state.sys_type, state.level, state.level_exp, state.cache_exp, state.adv_res_list);
    parts.progress.visible = parts.nextGroup.visible = !isBarred;
    parts.closedGroup.visible = isBarred;
    // During the king phase the player's division is what bars them; before it, the time is, so
    // the notice differs.
    parts.closedLab.text = isKingPhase(state, now())
      ? '提升至“王者大将”段位可参与王者赛'
      : '王者赛未开启\n请留意上方时间';
    parts.matchGroup.visible = tab === ownTab;
    parts.freeRed.visible = ctrl.hasFreeMatch(state);
    // With just two tabs, being off `ownTab` means that the other one is `ownTab`, so this button
    // leads back to a playable match.
    parts.otherTabBtn.visible = tab !== ownTab;
    parts.otherTabBtn.label = ownTab === KINGS ? '前往王者赛' : '返回常规赛';
  }

  private drawReward(state: LeagueState): void {
    const { parts, ctrl } = this;
    const higher = ctrl.gDanInfo(state.level + 1);
    // Undefined when no first-time reward is left, which hides the row and changes the text.
    const reward = nextReward(state);
    parts.rankLab.text = `我的排名：${rankText(state.rank)}`;
    parts.nextLab.text = higher ? `下一段位：${higher.name}` : '当前已达到最高段位';
    parts.rewardLab.markup = reward
      ? `本赛季首次达到<font color=#ffba00>“${reward.name}”</font> 可获得如下奖励`
      : '本赛季的首达奖励已全部领取';
    parts.rewardGroup.visible = reward !== undefined;
    parts.rewards.show(reward?.rewards ?? []);
    parts.claimBtn.enabled = parts.claimRed.visible = reward?.isReached ?? false;
    // The handler holds the reward of this draw and claims by the reward's level, which may differ
    // from the player's current one.
    this.tap(parts.claimBtn, () => {
      if (reward) ctrl.send14312(reward.level);
    });
  }
}
