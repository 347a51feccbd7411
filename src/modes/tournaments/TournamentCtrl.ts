import type { Place } from '#formation/EmbattleConst';
import { CtrlBase, ModelBase, type RuleSection, type ViewId, ViewMgr } from '#framework';
import type { ConfigRows } from '#framework/config/ConfigTable';
import { guidePort } from '#framework/ports';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import type { ConfigReward } from '#items/tables';
import { rankRewards } from '#kit/rank/bands';
import { VERSUS_SHEET } from '#kit/replay/Versus';
import type { int64, RecvRecord } from '#net/protocol';
import { RankRwCtrl } from '#ranks/RankRwCtrl';
import {
  type BracketEntry,
  type Guess,
  isGuessPhase,
  isRunning,
  type OwnMatch,
  type PastBet,
  type State,
  type TopList,
} from './records';
import type { RankAwardRow } from './tables';
import { type Commands, GUESS_COIN, Status, tabType } from './WarlordsConst';

/** The differences between the two tournaments. */
export interface Kind {
  title: string;
  isCross: boolean;
  commands: Commands;
  views: Record<'main' | 'bet' | 'games' | 'latest' | 'end' | 'start' | 'bets', ViewId>;
  scene: string;
  /** The title picture of the page on which players bet. */
  guessTitle: string;
  odds: number;
  awards: ConfigRows<RankAwardRow>;
  /** The titles for the four best places. */
  titles: readonly number[];
  notQualified: string;
}

interface TournamentEvents {
  state: [];
  ownMatch: [record: OwnMatch];
  guess: [];
  /** A game of the player's own match has just been fought. */
  ownGame: [recordId: int64];
  /** A game has just been fought in the match on which the player can bet. */
  guessGame: [recordId: int64];
  bracket: [list: BracketEntry[]];
  top: [record: TopList];
  games: [list: RecvRecord<14248>['his_list']];
  latest: [record: RecvRecord<14249>];
  ranking: [list: RecvRecord<14288>['list']];
  red: [isRed: boolean];
  /** The dialog for a bet has opened. `index` is the chosen candidate, 0 or 1. */
  INGUSE_EVT: [index: number];
  /** The list of a match's games has opened. `pair` holds the two players of the match. */
  INVEIN_EVT: [pair: readonly BracketEntry[]];
  /** The player's past bets have arrived. */
  E1: [bets: PastBet[]];
}

class TournamentModel extends ModelBase<TournamentEvents> {
  select_tab_index: number = tabType.tabIndex_1;
  state: State | undefined;
  ownMatch: OwnMatch | undefined;
  guess: Guess | undefined;
  top: TopList | undefined;
  ended: RecvRecord<14251> | undefined;

  get isRed(): boolean {
    return isGuessPhase(this.state) && this.guess?.guess_tar_id.dataNum === 0;
  }
}

/**
 * Whether the server has sent a record by itself because of a new game. If a page has asked for the record, `before` is
 * undefined.
 */
const hasNewGame = (before: { record_id: int64 } | undefined, { record_id: { dataNum } }: { record_id: int64 }) =>
  before !== undefined && dataNum !== 0 && dataNum !== before.record_id.dataNum;

/** Everything that the two warlords tournaments share. */
export abstract class TournamentCtrl extends CtrlBase<TournamentEvents> {
  override readonly model = new TournamentModel();
  /** Whether to open the rank rewards when the next top list arrives. */
  private isRw = false;

  abstract get kind(): Kind;
  abstract rules(): RuleSection[];
  abstract replay(recordId: int64): void;
  abstract openRanking(): void;
  abstract openShop(): void;
  protected abstract showCityButton(state: State): void;
  protected abstract showRed(isRed: boolean): void;

  override regNetLit(): void {
    const { model } = this;
    const { commands, views } = this.kind;
    this.onReply(commands.start, () => this.showUnlessGuided(views.start));
    this.onReply(commands.state, (state) => {
      this.showCityButton(state);
      model.state = state;
      if (state.status === Status.ended) model.ownMatch = undefined;
      this.upRedSta();
      this.sendEvent('state');
    });
    this.onReply(commands.ownMatch, (record) => {
      if (hasNewGame(model.ownMatch, record)) this.sendEvent('ownGame', record.record_id);
      model.ownMatch = record;
      this.sendEvent('ownMatch', record);
    });
    this.onReply(commands.guess, (record) => {
      if (hasNewGame(model.guess, record)) this.sendEvent('guessGame', record.record_id);
      model.guess = record;
      this.amendGuess({});
    });
    this.onReply(commands.candidates, this.amendGuess);
    this.onAccepted(commands.bet, (reply) => {
      this.closeAsker(views.bet);
      this.amendGuess({ guess_coin: reply.guess_coin, guess_tar_id: reply.id });
    });
    this.onReply(commands.top, (record) => {
      model.top = record;
      this.sendEvent('top', record);
      if (this.isRw && this.isAwaited) this.sRwView(record.rank);
      this.isRw = false;
    });
    this.onAccepted(commands.worship, (reply) => {
      if (!model.top) return;
      const entry = model.top.top_list.find(({ pos }) => pos === reply.pos);
      if (entry) {
        entry.worship++;
        entry.is_worship = 1;
      }
      this.sendEvent('top', model.top);
    });
    this.onReply(commands.latest, (record) => {
      if (model.top) model.top.is_recent_record = 1;
      this.sendEvent('latest', record);
    });
    this.onReply(commands.ended, (record) => {
      model.ended = record;
      this.showUnlessGuided(views.end);
    });
    this.onReply(commands.coins, ({ coin }) =>
      BackpackCtrl.gInst().rewards.showAwGUi([{ base_id: GUESS_COIN, quantity: coin }]),
    );
    this.onReply(commands.bracket, ({ list }) => this.sendEvent('bracket', list));
    this.onReply(commands.games, ({ his_list }) => this.sendEvent('games', his_list));
    this.onReply(commands.bets, ({ list }) => this.sendEvent('E1', list));
    this.onReply(commands.order, ({ msg }) => {
      this.showTips(msg);
      // Ask for the valid line-up: the server may have refused the change, or an older record may have overwritten it.
      this.snMsg(commands.ownMatch);
    });
  }

  override reqDataBeforeEnter(): void {
    this.ask('state');
    this.ask('guess');
  }

  override clearCtrlState(): void {
    const { model } = this;
    model.select_tab_index = tabType.tabIndex_1;
    model.state = model.ownMatch = model.guess = model.top = model.ended = undefined;
    this.isRw = false;
  }

  /** Opens the tournament. While it runs, the player's own match opens instead of the first tab. */
  openWarMainUi(tab: number = tabType.tabIndex_1): void {
    const { model, kind } = this;
    model.select_tab_index = tab === tabType.tabIndex_1 && isRunning(model.state) ? tabType.tabIndex_2 : tab;
    this.showView(kind.views.main, ['warlords.json', VERSUS_SHEET, kind.scene]);
  }

  ask(what: 'state' | 'ownMatch' | 'guess' | 'bracket' | 'top' | 'latest'): void {
    if (what === 'ownMatch' || what === 'guess') this.model[what] = undefined;
    this.snMsg(this.kind.commands[what]);
  }

  /** Whether the player sees the tournament's window, and nothing in front of it. */
  get isInFront(): boolean {
    return ViewMgr.gInst().shownViews.at(-1)?.viewId === this.kind.views.main;
  }

  /** Plays a game that has just been fought, unless another view, such as the chat, covers the tournament. */
  playNewGame(recordId: int64): void {
    if (this.isInFront) this.replay(recordId);
  }

  /** Opens the dialog for a bet on a candidate, 0 or 1. */
  oWarCtSelUi(index: number): void {
    this.showView(this.kind.views.bet);
    this.sendEvent('INGUSE_EVT', index);
  }

  /** Opens the list of games of a match in the bracket. */
  oWarCtVUi(pair: readonly BracketEntry[]): void {
    this.showView(this.kind.views.games);
    this.sendEvent('INVEIN_EVT', pair);
  }

  /** Opens the rank rewards. It first asks for the top list, which has the player's rank. */
  oWarARankUi(): void {
    this.isRw = true;
    this.ask('top');
  }

  /** Opens the player's result in the last tournament. */
  oWarLInfoUi(): void {
    this.showUnlessGuided(this.kind.views.latest);
  }

  showJcUi(): void {
    this.showView(this.kind.views.bets);
  }

  /** Asks for the player's bets. Runs after their window is created. */
  exeJcUi(): void {
    this.snMsg(this.kind.commands.bets);
  }

  bet(id: int64, num: number): void {
    this.snMsg(this.kind.commands.bet, { id, num });
  }

  worship(pos: number): void {
    this.snMsg(this.kind.commands.worship, { pos });
  }

  askGames({ stage, id }: BracketEntry): void {
    this.snMsg(this.kind.commands.games, { stage, role_id: id });
  }

  reorder(list: Place[]): void {
    this.snMsg(this.kind.commands.order, { list });
  }

  /** The champion's rewards that the start dialog shows. */
  championRewards(): ConfigReward[] {
    const { award = [], show_award = [] } = this.kind.awards.rows().find(({ low }) => low === 1) ?? {};
    return (this.kind.isCross ? show_award : [...show_award.slice(0, 1), ...award]).slice(0, 3);
  }

  protected showUnlessGuided(view: ViewId): void {
    if (!guidePort.isGuideIng()) this.showView(view);
  }

  private sRwView(rank: number): void {
    const { awards, isCross } = this.kind;
    const rwLs = awards.rows().map(({ low, up, award, show_award }) => ({
      rank1: low,
      rank2: up,
      rwDtLs: (isCross ? show_award : award).map(({ base_id, num }) => ({ base_id, quantity: num })),
    }));
    RankRwCtrl.gInst().opRankRw(rankRewards({ descTxt: '排行奖励在活动结束后邮件发送', rank, rwLs }));
  }

  private amendGuess(change: Partial<Guess>): void {
    if (!this.model.guess) return;
    Object.assign(this.model.guess, change);
    this.upRedSta();
    this.sendEvent('guess');
  }

  private upRedSta(): void {
    this.showRed(this.model.isRed);
    this.sendEvent('red', this.model.isRed);
  }
}
