/*
 * Drives the team arena's main screen, which has one tab for challenges and one for the three
 * leaders. Everything shown is redrawn from the controller's state: its `change` event, a change
 * of tab and the constructor all lead to `draw`, which sets the state of the skin and the dots and
 * then fills the open tab. Taps send requests or open other views and leave the drawing to the
 * event that follows.
 */
import { AlertCtrl, convertActivityTime, ruleTexts, ViewUiBase } from '#framework';
import { rankRewards } from '#kit/rank/bands';
import { Title } from '#looks/lookIds';
import { RankRwCtrl } from '#ranks/RankRwCtrl';
import { kfTabType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import { rankText, shownBands, TEAM_TOKENS, TOKEN } from '../../LadderConst';
import { buyTokens, milestonesOf } from '../../ladder';
import { teamBands, teamChests } from '../../tables';
import { DzrCtrl, type TeamArenaState } from '../DzrCtrl';
import { skin } from './DzrSysUi.skin';

/**
 * In the order of the podium: index 0 is the title beneath the first place.
 */
const TITLES = [Title.teamArena1, Title.teamArena2, Title.teamArena3];
const COST = { base_id: TOKEN, num: TEAM_TOKENS };

/**
 * Rank 0 means unranked, and it is also what a state that has not arrived yet falls back to.
 */
const rewardsFor = (rank = 0) =>
  rankRewards({ descTxt: '结算奖励将在周六23:00通过邮件发放', rank, rwLs: shownBands(teamBands.rows()) });

/** The screen of the team arena. */
export class DzrSysUi extends ViewUiBase.of(skin) {
  private readonly ctrl = DzrCtrl.gInst();

  constructor() {
    super();
    const { parts, ctrl } = this;
    parts.tokens.show(COST);
    parts.tabs.selectedIndex = 0;
    parts.tabs.on('change', () => {
      // The tab is drawn at once from what is known, without waiting for what `exeDzrUi` may
      // bring.
      this.draw();
      ctrl.exeDzrUi();
    });
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.ruleBtn, () => AlertCtrl.gInst().opETdescUi(ruleTexts(7801, 3)));
    this.tap(parts.addBtn, buyTokens);
    this.tap(parts.freshBtn, () => ctrl.sd31804());
    this.tap(parts.defendBtn, () => ctrl.showView('dzrFsUi'));
    this.tap(parts.recordBtn, () => ctrl.opCbUi());
    // The rank is read at the moment of the tap, so the window follows later changes of state.
    this.tap(parts.awardBtn, () => RankRwCtrl.gInst().opRankRw(rewardsFor(ctrl.mainDt?.my_rank_lev)));
    this.tap(parts.shopBtn, () => ShopCtrl.gInst().openShopKfUi(kfTabType.dzr));
    this.tap(parts.rankBtn, () => ctrl.showView('dzrRank'));
    this.aDEvtLit(ctrl, 'change', this.draw);
    this.draw();
  }

  private draw(): void {
    const { parts, ctrl } = this;
    // `mainDt` may still be absent, as on the first drawing. The dots and the state of the skin
    // are set all the same, and the figures wait.
    const { mainDt, reds } = ctrl;
    const isArena = parts.tabs.selectedIndex === 0;
    this.currentState = isArena ? 'arena' : 'top';
    parts.recordRed.visible = reds.log;
    parts.tabs.setRedDot(0, reds.log || reds.chest);
    parts.tabs.setRedDot(1, reds.worship);
    // Set by hand because it depends on the rank as well as on the tab: it shows on the second tab
    // while the rank is 0 or unknown.
    parts.noRewardLab.visible = !isArena && !mainDt?.my_rank_lev;
    if (mainDt && isArena) this.drawArena(mainDt);
    else if (mainDt) this.drawTop(mainDt);
  }

  private drawArena(state: TeamArenaState): void {
    const { parts, ctrl } = this;
    const isRunning = state.status === 1;
    parts.rankLab.text = `我的排名：${rankText(state.my_rank_lev)}`;
    parts.pointLab.text = `我的积分：${state.point}`;
    parts.timeLab.style = isRunning ? 'light' : 'lightBad';
    const [caption, over] = isRunning ? ['赛季结算倒计时：', '赛季结算中'] : ['距离玩法开始：', '玩法即将开始'];
    // While the season runs the clock counts to its end, otherwise to its opening. When it runs
    // out, the controller is asked again, since the status has then changed.
    this.countdown(parts.timeLab, isRunning ? state.end_time : state.open_time, {
      format: (left) => caption + convertActivityTime(left),
      over,
      onEnd: () => ctrl.exeDzrUi(),
    });
    // The last milestone serves as the day's target: 4 matches with a last chest at 5 read "4/5".
    // Without chests the target is 0.
    parts.chestLab.text = `每日宝箱：${state.total_num}/${state.target_awards.at(-1)?.num ?? 0}`;
    parts.chests.show(
      state.total_num,
      milestonesOf(state.target_awards, teamChests, (num) => ctrl.sd31806(num)),
    );
    for (const [index, card] of parts.card.entries()) {
      const enemy = state.enemy_list[index];
      // Portrait and button share this. With fewer opponents than cards, `enemy` is undefined and
      // the card is shown empty.
      const run = () => enemy && ctrl.sd31819(enemy.index, enemy.id);
      card.show(
        enemy && {
          player: enemy,
          server: 'bracket',
          lines: [`积分：${enemy.point}`, `战力：${enemy.fc}`],
          look: run,
          action: { caption: '挑战', cost: COST, run },
        },
      );
    }
  }

  private drawTop({ my_rank_lev, history_top_pos }: TeamArenaState): void {
    const { parts, ctrl } = this;
    parts.rankLab.text = `当前排名：${rankText(my_rank_lev)}`;
    parts.pointLab.text = `历史最高排名：${rankText(history_top_pos)}`;
    // The rewards follow the present rank; the best rank ever reached only fills the label above.
    parts.rewards.show(rewardsFor(my_rank_lev).myLt);
    parts.podium.show(
      TITLES.map((title, index) => {
        // A place that nobody holds stays undefined, which leaves its stand without a player. One
        // already worshipped keeps its button, disabled.
        const place = ctrl.topThree[index];
        return (
          place && {
            player: place,
            title,
            detail: `被膜拜${place.thumb_num}次`,
            action: { caption: '膜拜', enabled: !place.is_thumb, run: () => ctrl.sd31812(place.rank, place.id) },
          }
        );
      }),
    );
  }
}
