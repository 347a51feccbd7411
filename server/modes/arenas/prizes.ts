import type { ConfigRows } from '#framework/config/ConfigTable';
import type { Amount } from '#items/tables';
import { EAwardStatus } from '#modes/arenas/LadderConst';
import type { AwardRow, BandRow } from '#modes/arenas/tables';
import { DONE, defineDailyState, defineWorldState, type Player, refuse, type World } from '#server/core';
import { grant, Notice } from '#server/items/rewards';
import { settleEarned } from '#server/kit/unclaimed';
import type { Band } from '#server/ranks/boards';
import { defineClaims } from '#server/tasks/claims';

export const bandsOf = (table: ConfigRows<BandRow>): Band[] =>
  table.rows().map(({ low, up, award }) => ({ rank1: low, rank2: up, rewards: award }));

/** The text of the mail with the reward for a rank. Pass this to a board's `payOut`. */
export const rankLetter = (subject: string) => (rank: number) => ({
  subject,
  content: `主公名列第${rank}名，特此奉上奖励，请查收。`,
});

interface ChestRules {
  /** The name of the mode and period, used in the mail with unclaimed chests. */
  subject: string;
  /** The chests, by the number of challenges that opens them. */
  table: ConfigRows<AwardRow>;
  periodOf(player: Player): number;
  countOf(player: Player): number;
}

/** Defines chests that open after a number of challenges within a period. */
export function defineChests(name: string, { subject, table, periodOf, countOf }: ChestRules) {
  const claims = defineClaims(name, periodOf);

  const nums = () => Object.keys(table.value ?? {}).map(Number);

  function statusOf(player: Player, num: number): number {
    if (claims.has(player, num)) return EAwardStatus.have;
    return countOf(player) >= num ? EAwardStatus.canGain : EAwardStatus.doing;
  }

  return {
    list: (player: Player) => nums().map((num) => ({ num, status: statusOf(player, num) })),

    /** Mails the chests that the player has reached but not opened. Call this at the end of the period. */
    settle(player: Player): void {
      const reached = nums().filter((num) => countOf(player) >= num);
      const earned = reached.map((id) => ({ claims, id, award: table.row(id)?.award ?? [] }));
      settleEarned(player, subject, earned);
    },

    /** Grants the content of a chest. Returns the fields of the reply. */
    claim(player: Player, num: number) {
      const { award } = table.row(num) ?? refuse('没有这个宝箱');
      claims.take(player, num, countOf(player) >= num);
      grant(player, award);
      return { ...DONE, num, status: EAwardStatus.have };
    },
  };
}

/** Lets players worship each of a ladder's top three once a day, for a reward. */
export function defineWorship(name: string, topThree: (world: World) => readonly number[], reward: readonly Amount[]) {
  const today = defineDailyState(`${name}.today`, () => ({ ranks: [] as number[] }));
  const received = defineWorldState(name, () => ({ byId: {} as Record<number, number> }));

  return {
    /** The fields about worship in the row of a top player. */
    of: (player: Player, rank: number, id: number) => ({
      thumb_num: received.of(player.world).byId[id] ?? 0,
      is_thumb: Number(today.of(player).ranks.includes(rank)),
    }),

    give(player: Player, rank: number, id: number): void {
      const { ranks } = today.of(player);
      const { byId } = received.of(player.world);
      if (topThree(player.world)[rank - 1] !== id) refuse('排名已变化，请刷新');
      if (ranks.includes(rank)) refuse('今日已膜拜过');
      ranks.push(rank);
      byId[id] = (byId[id] ?? 0) + 1;
      grant(player, reward, Notice.float);
    },
  };
}
