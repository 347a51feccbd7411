import { FightCtrl } from '#fight/FightCtrl';
import { embattleSecType, embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { Alarm, CtrlBase, EFunOpenLevel, RoleCtrl } from '#framework';
import type { RankRwBand } from '#kit/rank/bands';
import { ownPlayer, type RankLine } from '#kit/rank/RankEntry';
import { NetMgr } from '#net/NetMgr';
import type { int64, RecvRecord } from '#net/protocol';
import { hasGuild } from '../GuildCtrl';
import { guildBandsOf } from '../guildRules';
import { BOSS_SCENE } from '../paintings';
import { type BossBand, bossOwnBands } from '../tables';
import type { Scores } from '../views/ScoreBoard';
import { blowText, type GldBsInfo, type Phase, phasesOf, raidText } from './bossRules';

const FIRST_DAY = 2;

interface GldBsEvents {
  /** The state of the boss's phases and the player's tries has arrived. */
  BSINFO_EVT: [info: GldBsInfo];
  /** A ranking of guilds or members has arrived. */
  RANK_EVT: [scores: Scores];
  /** The players who can be plundered have arrived, with the player's own rank. */
  SORE_EVT: [targets: RecvRecord<31205>['snatch_list'], own: RankLine];
  /** The rewards by rank, for members (`isSingle`) or for guilds. */
  REWARD_EVT: [isSingle: boolean, bands: RankRwBand[], rank: number];
  /** The latest live messages have arrived. */
  DANMU_EVT: [texts: string[]];
  /** A new live message has arrived. */
  DANMU2_EVT: [text: string];
  /** The log of plunders has arrived. */
  RECORD_EVT: [days: RecvRecord<31213>['log_list']];
}

export const scoreOf = (line: { boss_score: int64; snatch_score: int64 }): number =>
  line.boss_score.dataNum + line.snatch_score.dataNum;

const ownLineOf = ({
  self_nth,
  self_boss_score,
  self_snatch_score,
}: Omit<RecvRecord<31203>, 'rank_list'>): RankLine => ({
  rank: self_nth,
  player: { name: '', ...ownPlayer(), zone_id: 0 },
  value: `总积分：${self_boss_score.dataNum + self_snatch_score.dataNum}`,
});

const bandsOf = (rows: readonly BossBand[]) =>
  rows.map(({ lower, upper, award }) => ({ rank1: lower, rank2: upper, rwDtLs: award }));

/**
 * The daily guild boss. Members earn points against it in the morning, and plunder points from other guilds in the
 * afternoon.
 */
export class GldBsCtrl extends CtrlBase<GldBsEvents> {
  private hasTries = false;
  /**
   * The player whom the next plunder is against. After a refusal the target stays, so that the player can try again.
   */
  private target: int64 | undefined;
  /** The result of the last fight: damage and points against the boss, or the points of a plunder. */
  outcome: { value1: number; value2?: number } | undefined;
  private readonly nextPhase = new Alarm(() => this.exeGldBsUi());

  override regNetLit(): void {
    this.onReply(31201, (info) => {
      const now = NetMgr.gInst().getTime();
      const { challenge_stime, challenge_etime, snatch_stime, snatch_etime } = info;
      this.hasTries = Object.values(phasesOf(info, now)).some(({ isOn, triesLeft }) => isOn && triesLeft > 0);
      this.nextPhase.set(challenge_stime, challenge_etime, snatch_stime, snatch_etime);
      this.sendEvent('BSINFO_EVT', info);
    });
    this.onReply(31202, ({ rank_list, name, num, self_guild_nth, self_guild_score }) => {
      const lines = rank_list.map((line) => ({
        rank: line.nth,
        heading: line.name,
        note: `（${line.num}人）`,
        value: `${line.score.dataNum}`,
      }));
      const own =
        num > 0 ? { rank: self_guild_nth, heading: name, value: `总积分：${self_guild_score.dataNum}` } : undefined;
      this.sendEvent('RANK_EVT', { isSingle: false, lines, own });
    });
    this.onReply(31203, (reply) => {
      const lines = reply.rank_list.map((line) => ({
        rank: line.nth,
        player: { name: line.name, vip: line.vip_lev },
        value: `${scoreOf(line)}`,
      }));
      this.sendEvent('RANK_EVT', { isSingle: true, lines, own: ownLineOf(reply) });
    });
    this.onReply(31204, (reply) =>
      this.fightBegins(reply, { value1: reply.damage.dataNum, value2: reply.get_boss_score.dataNum }),
    );
    this.onReply(31205, (reply) => this.sendEvent('SORE_EVT', reply.snatch_list, ownLineOf(reply)));
    this.onReply(31206, (reply) => this.fightBegins(reply, { value1: reply.get_snatch_score.dataNum }));
    this.onReply(31207, ({ world_lv, unit_id, self_guild_nth }) =>
      this.sendEvent('REWARD_EVT', false, bandsOf(guildBandsOf(world_lv, unit_id)), self_guild_nth),
    );
    this.onReply(31208, ({ self_nth }) => this.sendEvent('REWARD_EVT', true, bandsOf(bossOwnBands.rows()), self_nth));
    this.onReply(31209, (raid) => this.sendEvent('DANMU2_EVT', raidText(raid)));
    this.onReply(31210, ({ list }) => this.sendEvent('DANMU_EVT', list.map(raidText)));
    this.onReply(31211, ({ list }) => this.sendEvent('DANMU_EVT', list.map(blowText)));
    this.onReply(31212, (blow) => this.sendEvent('DANMU2_EVT', blowText(blow)));
    this.onReply(31213, ({ log_list }) => this.sendEvent('RECORD_EVT', log_list));
  }

  override reqDataBeforeEnter(): void {
    this.exeGldBsUi();
  }

  override clearCtrlState(): void {
    this.nextPhase.cancel();
    this.hasTries = false;
    this.target = this.outcome = undefined;
  }

  getRed(): boolean {
    return (
      this.hasTries && RoleCtrl.gInst().level >= EFunOpenLevel.guild && NetMgr.gInst().getTheServerDay() >= FIRST_DAY
    );
  }

  /** Why the boss can't be opened, or undefined if it can. */
  get refusal(): string | undefined {
    return hasGuild() ? undefined : '尚未加入军团';
  }

  openGldBsUi(): void {
    if (!this.turnsAway(this.refusal)) this.showView('gldBsUi', ['guild.json', BOSS_SCENE]);
  }

  /** Asks for the state of the boss's phases and the player's tries. Runs after `gldBsUi` is created. */
  exeGldBsUi(): void {
    this.snMsg(31201);
  }

  askRanks(isSingle: boolean): void {
    this.snMsg(isSingle ? 31203 : 31202);
  }

  askRewards(isSingle: boolean): void {
    this.snMsg(isSingle ? 31208 : 31207);
  }

  askNews(phase: 'challenge' | 'snatch'): void {
    this.snMsg(phase === 'snatch' ? 31210 : 31211);
  }

  askTargets(): void {
    this.snMsg(31205);
  }

  askRecords(): void {
    this.snMsg(31213);
  }

  challenge(phase: Phase): void {
    if (!this.isReady(phase, '挑战', '08:00-14:00') || !FightCtrl.gInst().gCanFight()) return;
    EmbattleCtrl.gInst().openEmbattle(embattleType.guildBossJg, embattleSecType.guildBossJg);
  }

  /** Opens the list of players who can be plundered. */
  openScUi(phase: Phase): void {
    if (this.isReady(phase, '抢夺', '14:00-20:00')) this.showView('gldBsScUi');
  }

  plunder(target: int64): void {
    this.target = target;
    this.closeView('gldBsScUi');
    EmbattleCtrl.gInst().openEmbattle(embattleType.guildBossQd, embattleSecType.guildBossQd);
  }

  /** Starts a fight against the boss. Runs after its formation is saved. */
  jgHandler(): void {
    if (FightCtrl.gInst().gCanFight()) this.snMsg(31204);
  }

  /** Starts a plunder. Runs after its formation is saved. */
  qdHandler(): void {
    if (this.target && FightCtrl.gInst().gCanFight()) this.snMsg(31206, { id: this.target });
  }

  private isReady({ isOn, triesLeft, cooldown }: Phase, verb: string, hours: string): boolean {
    if (!isOn) this.showTips(`每天${hours}为军团boss${verb}阶段`);
    else if (triesLeft <= 0) this.showTips(`剩余${verb}次数不足`);
    else if (cooldown > 0) this.showTips(`${verb}冷却中`);
    else return true;
    return false;
  }

  private fightBegins(reply: { res: number; msg: string }, outcome: typeof this.outcome): void {
    if (this.refused(reply)) return;
    this.outcome = outcome;
    // Ask for the state again: the fight has used up a try, and the red dot may have to go out.
    this.exeGldBsUi();
  }
}
