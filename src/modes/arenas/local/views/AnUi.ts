/*
 * Runs the main screen of the local arena. Taps go to the controller or open other features, and
 * the results come back as `change` events, which redraw both the player's standing and the
 * opponents from the full state. The constructor draws no state itself: the controller's `exeAnUi`
 * must run after the view exists, so that its event finds a listener.
 */
import { embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { RoleCtrl, ViewUiBase } from '#framework';
import { itemConfigs } from '#items/tables';
import { rewardsOfRank } from '#kit/rank/bands';
import { ownPlayer } from '#kit/rank/RankEntry';
import { RankType } from '#ranks/RankConst';
import { RankCtrl } from '#ranks/RankCtrl';
import { tabType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import { ERecordStatus, rankText, seasonCountdown, shownBands, TOKEN } from '../../LadderConst';
import { buyTokens, milestonesOf } from '../../ladder';
import { arenaChests, arenaDailyBands, arenaSeasonBands, type BandRow } from '../../tables';
import { ArenaCtrl, type ArenaState } from '../ArenaCtrl';
import { challengeButton } from '../challengeButton';
import { skin } from './AnUi.skin';

/**
 * The refresh button counts down 3, 2, 1 and then becomes usable again.
 */
const COOL_DOWN_SECONDS = 3;

/**
 * Joins the rewards of a rank into one line, such as 元宝+70 and 名望+140 for rank 4 on a day.
 * Unranked players have no rewards, so the joined text is empty and the hint takes its place. The
 * result contains font tags and must go into `markup`, not `text`.
 */
const rewardText = (bands: readonly BandRow[], rank: number) =>
  rewardsOfRank(shownBands(bands), rank)
    .map(({ base_id, num }) => `${itemConfigs.row(base_id)?.name}<font color='#8bff70' bold=true>+${num}</font>`)
    .join('   ') || '上榜后可得';

/** The screen of the local arena. */
export class AnUi extends ViewUiBase.of(skin) {
  private readonly ctrl = ArenaCtrl.gInst();

  constructor() {
    super();
    const { parts, ctrl } = this;
    parts.tokens.show({ base_id: TOKEN, num: 0 });
    this.tap(parts.backBtn, this.onHide);
    this.tap(parts.addBtn, buyTokens);
    this.tap(parts.freshBtn, this.refresh);
    this.tap(parts.describeBtn, () => ctrl.showView('arenaDesUi'));
    this.tap(parts.queueBtn, () => RankCtrl.gInst().showRankView(RankType.arena));
    this.tap(parts.awardBtn, () => ctrl.showView('arenaAwardUi'));
    this.tap(parts.shopBtn, () => ShopCtrl.gInst().openShopUi(tabType.Arena));
    this.tap(parts.recordBtn, () => ctrl.showRecordUi());
    this.tap(parts.defendBtn, () => EmbattleCtrl.gInst().openEmbattle(embattleType.arena));
    this.aDEvtLit(ctrl, 'change', (state) => {
      this.drawStanding(state);
      this.drawOpponents(state);
    });
  }

  private drawStanding({ pos, point, end_time, total_count, target_awards, log_read_st }: ArenaState): void {
    const { parts, ctrl } = this;
    const role = RoleCtrl.gInst().getRoleInfo();
    parts.head.updateData(ownPlayer());
    parts.roleName.text = role?.name ?? '';
    parts.selfFight.text = `战力：${role?.fc ?? 0}`;
    parts.curQueue.text = `排名：${rankText(pos)}`;
    parts.curPoint.text = `积分：${point}`;
    this.countdown(parts.remainTime, end_time, seasonCountdown);
    parts.dailyAward.markup = `每日奖励：${rewardText(arenaDailyBands.rows(), pos)}`;
    parts.queueAward.markup = `赛季奖励：${rewardText(arenaSeasonBands.rows(), pos)}`;
    parts.chanllageTime.text = `挑战\n${total_count}次`;
    // Claiming sends the number of challenges that the chest stands for, not its position. The
    // chest changes when an accepted 14205 reply amends the state and this method runs again.
    parts.chests.show(
      total_count,
      milestonesOf(target_awards, arenaChests, (num) => ctrl.reqGainAward(num)),
    );
    // The dot depends on the log alone; chests and free challenges have their own signs on the
    // screen.
    parts.recordRed.visible = log_read_st === ERecordStatus.wait;
  }

  private drawOpponents({ enemy_list, free_count }: ArenaState): void {
    // The loop runs over the cards, so a list with two opponents passes undefined to the third
    // card.
    for (const [index, card] of this.parts.card.entries()) {
      const enemy = enemy_list[index];
      card.show(
        enemy && {
          player: enemy,
          lines: [`${enemy.lev}级  积分：${enemy.point}`, `战力：${enemy.fc}`],
          // The callbacks keep the opponent of this drawing. A new list triggers a redraw, which
          // replaces them along with the texts.
          look: () => this.ctrl.reqEmyDt(enemy.order),
          action: { ...challengeButton(free_count), run: () => this.ctrl.reqChnlgeEmy(enemy.order, enemy.id) },
        },
      );
    }
  }

  /**
   * The countdown starts with the request and does not wait for the answer. The new opponents
   * arrive separately, through reply 14204 and a `change` event.
   */
  private refresh(): void {
    this.ctrl.frsEmyLs();
    this.coolDown(COOL_DOWN_SECONDS);
  }

  private coolDown(left: number): void {
    this.parts.freshBtn.enabled = left === 0;
    this.parts.freshBtn.label = left > 0 ? `冷却 ${left}秒` : '换一批';
    // Each step schedules the next one a second later, and the chain ends at 0, where the two
    // lines above enable the button and restore its caption.
    if (left > 0) this.after(1000, () => this.coolDown(left - 1));
  }
}
