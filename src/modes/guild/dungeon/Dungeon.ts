import { ERoundFightType } from '#fight/FightConst';
import { FightCtrl } from '#fight/FightCtrl';
import { embattleSecType, embattleType } from '#formation/EmbattleConst';
import { EmbattleCtrl } from '#formation/EmbattleCtrl';
import { AlertCtrl, format, gLang, ViewMgr } from '#framework';
import { rankRewards } from '#kit/rank/bands';
import { offerTry } from '#kit/tries/offerTry';
import { NetMgr } from '#net/NetMgr';
import type { RecvRecord } from '#net/protocol';
import { RankRwCtrl } from '#ranks/RankRwCtrl';
import {
  AfterBuying,
  ALL_KILLED,
  DUNGEON_BUYS,
  GuildRed,
  Inspiration,
  NONE_TO_INSPIRE,
  Positions,
} from '../GuildConst';
import type { GuildCtrl } from '../GuildCtrl';
import type { DungeonState } from '../GuildEvents';
import { bandsOfChapter } from '../guildRules';
import { tryPrices } from '../tables';

/** The language id of the tip that says why no further try can be bought yet. */
const TRIES_REMAIN = 10008;

const tip = (id: number) => ViewMgr.gInst().showLangTips(id);
const confirm = (str: string, backFun: () => unknown) => AlertCtrl.gInst().showAlert({ str, backFun });

export const triesLeft = ({ max_count, fight_count }: DungeonState): number => max_count - fight_count;

/**
 * The guild dungeon, whose bosses all members fight together. This part checks each request, asks the player where
 * needed, and keeps the result of the last attack.
 */
export class Dungeon {
  /** The chapter that is shown. If another member beats its boss, the next chapter is shown. */
  guildDungeonId = 0;
  /** The chapter that the player chose to attack or sweep. */
  private target = 0;
  hurt = 0;
  /** Whether the guild dungeon has a boss left to beat today. */
  private hasFoe = false;
  private hasTries = false;

  constructor(private readonly ctrl: GuildCtrl) {}

  get isFighting(): boolean {
    return FightCtrl.gInst().getFightType() === ERoundFightType.guild;
  }

  clear(): void {
    this.guildDungeonId = this.target = 0;
    this.hurt = 0;
    this.hasFoe = false;
    this.hasTries = false;
  }

  /** Asks for the chapters and the player's tries. Runs after `gdDgnUi` is created. */
  ask(): void {
    this.ctrl.request(18050);
    this.ctrl.request(18052);
  }

  selDgItem(id: number): void {
    this.guildDungeonId = id;
    this.ctrl.request(18051, { id });
  }

  setChapters(chapters: RecvRecord<18050>): void {
    this.hasFoe = chapters.list.some(({ is_fin }) => is_fin === 0);
    this.updateRed();
    this.ctrl.sendEvent('EVT50', chapters);
  }

  setOwnState(state: DungeonState): void {
    this.hasTries = triesLeft(state) > 0;
    this.updateRed();
    this.ctrl.sendEvent('EVT52', state);
  }

  dgnChallenge(state: DungeonState): void {
    if (!FightCtrl.gInst().gCanFight()) return;
    this.target = this.guildDungeonId;
    if (triesLeft(state) > 0) this.formUp();
    else this.offer(state, AfterBuying.attack, gLang(10004));
  }

  /** Starts the attack. Runs after the formation is saved. */
  send18053Msg(): void {
    if (FightCtrl.gInst().gCanFight()) this.ctrl.request(18053, { id: this.target });
  }

  attacked(isDone: boolean, hurt: number): void {
    this.hurt = hurt;
    // If the attack was refused, ask for the state again: another member may have beaten the boss meanwhile.
    if (!isDone) this.ask();
  }

  dgnSweep(state: DungeonState): void {
    const best = state.max_hurt.dataNum;
    this.target = this.guildDungeonId;
    if (triesLeft(state) > 0) confirm(format(gLang(10005), best), () => this.sweep());
    // Leave a "[0]" in the question: `offerTry` puts the price there.
    else this.offer(state, AfterBuying.sweep, format(gLang(10007), '[0]', best), 10006);
  }

  dgnBuyCount(state: DungeonState): void {
    if (triesLeft(state) > 0) tip(TRIES_REMAIN);
    else this.offer(state, AfterBuying.nothing, gLang(10009));
  }

  bought(after: number): void {
    this.ctrl.request(18052);
    if (after === AfterBuying.attack && this.ctrl.isAwaited) this.formUp();
    else if (after === AfterBuying.sweep) this.sweep();
    this.ctrl.sendEvent('EVT57', after);
  }

  /** Buys one more inspiration, which strengthens the player's attacks. */
  guWu(state: DungeonState): void {
    const { gw_count, gw_end_time } = state;
    const held = gw_end_time > NetMgr.gInst().getTime() ? gw_count : 0;
    if (!this.hasFoe) ViewMgr.gInst().showTips(ALL_KILLED);
    else if (triesLeft(state) <= 0) ViewMgr.gInst().showTips(NONE_TO_INSPIRE);
    else if (held >= Inspiration.max) tip(10013);
    else confirm(format(gLang(10014), Inspiration.percent * (held + 1)), () => this.ctrl.request(18055));
  }

  /** Calls all members to the dungeon. */
  jijie({ next_mass_time }: DungeonState): void {
    if (this.ctrl.membership.post < Positions.ScoutLeader) tip(10010);
    else if (next_mass_time > NetMgr.gInst().getTime()) tip(10012);
    else confirm(gLang(10011), () => this.ctrl.request(18056));
  }

  /** Opens the rank rewards of the chosen chapter. */
  openGdDgnRkAw(rank: number): void {
    const rwLs = bandsOfChapter(this.guildDungeonId).map(({ min, max, award }) => ({
      rank1: min,
      rank2: max,
      rwDtLs: award,
    }));
    if (rwLs.length > 0)
      RankRwCtrl.gInst().opRankRw(rankRewards({ descTxt: '首领被击败后，按伤害排名邮件发放', rank, rwLs }));
  }

  private updateRed(): void {
    this.ctrl.setRed(GuildRed.dungeon, this.hasTries && this.hasFoe);
  }

  private formUp(): void {
    EmbattleCtrl.gInst().openEmbattle(embattleType.guildDungeon, embattleSecType.guildDungeon);
  }

  private sweep(): void {
    this.ctrl.request(18054, { id: this.target });
  }

  private offer({ buy_count }: DungeonState, type: number, question: string, soldOut = 10003): void {
    offerTry({
      question,
      soldOut: gLang(soldOut),
      buysLeft: DUNGEON_BUYS - buy_count,
      price: tryPrices.row(buy_count + 1)?.gold,
      buy: () => this.ctrl.request(18057, { type }),
    });
  }
}
