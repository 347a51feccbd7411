/*
 * Keeps each player's month cards, which purchases charge up until they activate, and pays a held
 * card's reward once per player day. A purchase adds its price to each card not held; reaching the
 * row's price calls `activate`, which sets the end and clears the charge. A reward request checks
 * that end first and then takes the day's claim, and the state sent to the client joins both
 * records.
 */
import { assign } from '#engine/assign';
import { DONE, defineFeature, defineState, midnightOf, type Player, refuse, wholeNumber } from '#server/core';
import { grant } from '#server/items/rewards';
import { type MonthCardRow, monthCardRows } from '#tasks/welfare/tables';
import { defineClaims } from '../claims';
import { reached } from '../deeds';

const state = defineState('welfare.monthCards', () => ({
  cards: {} as Record<number, { expire: number; buy_times: number; charge: number }>,
}));
const claims = defineClaims('welfare.monthCards.today', (player) => player.day);

/**
 * Adds an empty entry on first use and returns the stored object itself, so what callers change in
 * it is kept.
 */
function cardOf(player: Player, id: number) {
  const { cards } = state.of(player);
  cards[id] ??= { expire: 0, buy_times: 0, charge: 0 };
  return cards[id];
}

/**
 * `expire` is the last second of the card, hence `>=`: at the midnight that follows, the card is
 * no longer held. A card without an entry counts as 0.
 */
export const hasMonthCard = (player: Player, id: number, time = player.world.now): boolean =>
  (state.of(player).cards[id]?.expire ?? 0) >= time;

export const heldMonthCards = (player: Player): number[] =>
  monthCardRows.rows().flatMap(({ month_id }) => (hasMonthCard(player, month_id) ? month_id : []));

/** Activates a month card. It ends at midnight, so the player can claim its reward exactly `days` times. */
function activate(player: Player, { month_id, days }: MonthCardRow): void {
  const card = cardOf(player, month_id);
  // The end is counted from now and not from the old end, so activating a held card again restarts
  // its days instead of adding to them.
  assign(card, { expire: midnightOf(player.world.now, days) - 1, buy_times: card.buy_times + 1, charge: 0 });
  reached(player, 'monthCards', heldMonthCards(player).length);
}

function sendState(player: Player): void {
  const card_list = monthCardRows.rows().map(({ month_id: card_id }) => ({
    card_id,
    ...cardOf(player, card_id),
    is_award: Number(claims.has(player, card_id)),
  }));
  player.send(30105, { card_list });
}

export const monthCards = defineFeature({
  name: 'monthCards',

  requests: {
    30105: sendState,

    30107(player, { card_id }) {
      const row = monthCardRows.row(card_id) ?? refuse('没有这种月卡');
      if (!hasMonthCard(player, card_id)) refuse('月卡尚未激活');
      claims.take(player, card_id);
      player.send(30107, { ...DONE, card_id });
      grant(player, row.award);
    },
  },

  commands: {
    激活月卡(player, [id]) {
      activate(player, monthCardRows.row(wholeNumber(id, 1)) ?? refuse('没有这种月卡'));
      player.send(30106, DONE);
    },
  },

  on: {
    /** The price of any purchase counts towards every month card that the player does not have. */
    purchased(player, { price }) {
      const waiting = monthCardRows.rows().filter(({ month_id }) => !hasMonthCard(player, month_id));
      for (const row of waiting) {
        const card = cardOf(player, row.month_id);
        card.charge += price;
        // The surplus is not carried over: with a price of 30, two purchases of 18 make 36, and
        // `activate` then sets the charge to 0.
        if (card.charge >= row.price) activate(player, row);
      }
      if (waiting.length > 0) player.send(30106, DONE);
    },

    newDay: sendState,

    veteran(player) {
      for (const row of monthCardRows.rows()) activate(player, row);
    },
  },
});
