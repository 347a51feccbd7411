import { ACTIVITY_ENDED } from '#calendar/DesenoActivityConst';
import { chargeProducts } from '#framework/global/tables';
import { ProductKind } from '#recharge/products';
import {
  DONE,
  defineFeature,
  definePeriod,
  defineState,
  midnightOf,
  type Player,
  refuse,
  type World,
} from '#server/core';
import { grant } from '#server/items/rewards';
import { mailUnclaimed } from '#server/kit/unclaimed';
import { FundsStatus, foldTerm, NEEDS_CARD } from '#tasks/funds/FundsConst';
import { fundDays, fundRows, getAwardList } from '#tasks/funds/tables';
import { hasMonthCard, heldMonthCards } from './welfare/monthCards';

/**
 * The length of a fund's term, in days. Even after a purchase on the last selling day, there is enough time to claim
 * every reward.
 */
const TERM = { days: 45, sellingDays: 14 };
const terms = definePeriod({ days: TERM.days });

interface Holding {
  term: number;
  boughtAt: number;
  /** The player's day on which the fund was bought. */
  firstDay: number;
  /** The player's day of the last claim. */
  claimDay: number;
  claimed: number[];
}

const holdings = defineState('recharge.funds', () => ({ byFund: {} as Record<number, Holding> }));

function termOf(world: World) {
  const { number, start, end } = terms.at(world);
  const sellingEnd = midnightOf(start, TERM.sellingDays);
  return { number: number - 1, start, sellingEnd, end, isSelling: world.now < sellingEnd };
}

function holdingOf(player: Player, fundId: number): Holding | undefined {
  const holding = holdings.of(player).byFund[fundId];
  return holding?.term === termOf(player.world).number ? holding : undefined;
}

const lengthOf = (fundId: number, { term }: Holding) => getAwardList(fundId, foldTerm(term)).length;

/**
 * How many days of the fund have been unlocked. In the first term, a day is unlocked only after the reward of the day
 * before was claimed, so the count waits while the player is away.
 */
function currentDay(player: Player, fundId: number, holding: Holding): number {
  const { term, claimed, claimDay, firstDay } = holding;
  const day = term === 0 ? claimed.length + Number(claimDay !== player.day) : player.day - firstDay + 1;
  return Math.max(0, Math.min(day, lengthOf(fundId, holding)));
}

/** At the end of a term, mails the rewards of all remaining days: the player has paid for them. */
function settle(player: Player): void {
  for (const { fund_id } of fundRows.rows()) {
    const held = holdingOf(player, fund_id);
    const due = held ? getAwardList(fund_id, foldTerm(held.term)).filter(({ id }) => !held.claimed.includes(id)) : [];
    held?.claimed.push(...due.map(({ id }) => id));
    mailUnclaimed(
      player,
      chargeProducts.row(fund_id)?.name ?? '',
      due.flatMap(({ award }) => award),
    );
  }
}

function sendFunds(player: Player): void {
  const term = termOf(player.world);
  const fund_list = fundRows.rows().flatMap(({ fund_id: id }) => {
    const held = holdingOf(player, id);
    const isClaiming = held && (held.claimed.length < lengthOf(id, held) || held.claimDay === player.day);
    if (!term.isSelling && !isClaiming) return [];
    return {
      id,
      day: held ? currentDay(player, id, held) : 0,
      reward_his: (held?.claimed ?? []).map((reward_id) => ({ reward_id })),
      term_id: foldTerm(term.number),
      active_time: held?.boughtAt ?? 0,
      expire_time: term.end - 1,
      fund_status: Number(held !== undefined),
    };
  });
  const afterwards = fund_list.length > 0 ? FundsStatus.claiming : FundsStatus.closed;
  player.send(12303, {
    fund_list,
    card_list: heldMonthCards(player).map((id) => ({ id })),
    buy_start_time: term.start,
    buy_end_time: term.sellingEnd,
    status: term.isSelling ? FundsStatus.selling : afterwards,
  });
}

export const premiumFunds = defineFeature({
  name: 'premiumFunds',

  requests: {
    12303: sendFunds,

    12304(player, { reward_id }) {
      const { fund_id, term_id, day, award } = fundDays.row(reward_id) ?? refuse('没有这个奖励');
      const held = holdingOf(player, fund_id);
      if (!held || foldTerm(held.term) !== term_id) refuse('尚未购买该基金');
      if (held.claimed.includes(reward_id)) refuse('奖励已领取');
      if (day > currentDay(player, fund_id, held)) refuse('未满足领取条件');
      held.claimed.push(reward_id);
      held.claimDay = player.day;
      grant(player, award);
      player.send(12304, { ...DONE, reward_id });
    },
  },

  sells: {
    [ProductKind.premiumFund](player, { id }) {
      const { number, isSelling } = termOf(player.world);
      if (!isSelling) refuse(ACTIVITY_ENDED);
      if (!hasMonthCard(player, (fundRows.row(id) ?? refuse('没有这个商品')).month_id)) refuse(NEEDS_CARD);
      if (holdingOf(player, id)) refuse('本期已购买该基金');
      const { day, world } = player;
      holdings.of(player).byFund[id] = { term: number, boughtAt: world.now, firstDay: day, claimDay: 0, claimed: [] };
    },
  },

  settles: [terms.atCloseForAll('funds.term', settle)],

  // Send the funds after any purchase, as it may have activated a month card.
  on: { purchased: sendFunds, newDay: sendFunds },
});
