/*
 * Keeps each player's guess coins, their one open bet and their settled bets, saved under a key
 * built from the tournament's name. A stake leaves the coins as soon as the bet is placed.
 * Settling pays out a win, files the bet and clears it, and only then can the player bet again.
 */
import { assign } from '#engine/assign';
import { payoutOf, STARTING_COINS } from '#modes/tournaments/WarlordsConst';
import type { ReplyRecord } from '#net/protocol';
import { defineState, type Player, refuse, wholeNumber } from '#server/core';
import { did } from '#server/tasks/deeds';
import { shown } from './records';
import { type Match, winnerOf } from './run';

const BETS_KEPT = 24;

/** The players' guess coins and bets in one of the two tournaments. */
export class Bets {
  private readonly state;

  constructor(
    name: string,
    private readonly odds: number,
  ) {
    this.state = defineState(`${name}.bets`, () => ({
      coins: 0,
      backed: 0,
      stake: 0,
      past: [] as ReplyRecord<14254>['list'][number][],
    }));
  }

  of(player: Player) {
    return this.state.of(player);
  }

  reset(player: Player): void {
    this.state.reset(player);
  }

  /** Fills the player's coins up to the starting amount. Returns how many were added. */
  topUp(player: Player): number {
    const added = Math.max(0, STARTING_COINS - this.of(player).coins);
    this.of(player).coins += added;
    return added;
  }

  place(player: Player, match: Match, id: number, num: number): void {
    const saved = this.of(player);
    // `backed` doubles as the flag for an open bet: 0 means none, so `settle` has to clear it
    // before the next round.
    if (saved.backed) refuse('本轮已经竞猜过了');
    if (!match.ids.includes(id)) refuse('该选手不在本轮竞猜中');
    if (wholeNumber(num, 1) > saved.coins) refuse('竞猜币不足');
    // The stake is taken here, so a lost bet needs no further deduction in `settle`.
    assign(saved, { backed: id, stake: num, coins: saved.coins - num });
    did(player, 'warlordsBet');
  }

  settle(player: Player, match: Match): void {
    const saved = this.of(player);
    const { backed, stake, coins } = saved;
    if (!backed) return;
    const { world } = player;
    const a = shown(world, match.ids[0]);
    const b = shown(world, match.ids[1]);
    const winner = winnerOf(match);
    // With 100 coins and a stake of 30, `coins` is already 70 here. A loss leaves 70, a win gives
    // 70 plus the payout for 30.
    const new_coin = coins + (backed === winner ? payoutOf(stake, this.odds) : 0);
    const bet = {
      id1: a.id,
      zone_id1: a.zone_id,
      name1: a.name,
      looks1: a.looks,
      res1: Number(winner === a.id),
      id2: b.id,
      zone_id2: b.zone_id,
      name2: b.name,
      looks2: b.looks,
      res2: Number(winner === b.id),
      guess_coin1: backed === a.id ? stake : 0,
      guess_coin2: backed === b.id ? stake : 0,
      old_coin: coins,
      new_coin,
      result: Number(backed === winner),
      time: world.now,
    };
    // Newest first. Once 24 bets are kept, the oldest drops out.
    const past = [structuredClone(bet), ...saved.past].slice(0, BETS_KEPT);
    assign(saved, { coins: new_coin, backed: 0, stake: 0, past });
  }
}
