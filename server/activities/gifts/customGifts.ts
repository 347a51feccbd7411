/*
 * Sells packs in which the player fills some places with items of their own choice. The choices
 * are stored by product for the run, and `packsOf` merges them with the fixed items into the award
 * that the shared pack code lists and sells. Choosing must therefore come before buying, and a
 * pack with an open place is refused at the sale.
 */
import { GiftActivity } from '#activities/gifts/SwingGiftConst';
import { FREE_GIFT } from '#activities/gifts/tables';
import { ProductKind } from '#recharge/products';
import { defineRunState, headerOf, needOpen } from '#server/calendar/calendar';
import type { Run } from '#server/calendar/runs';
import { defineFeature, type Player, refuse, wholeNumber } from '#server/core';
import { toGoods } from '#server/tasks/claims';
import { defineRunPacks } from '../kinds/runPacks';
import { editionOf } from './editions';
import { customGifts } from './tables';

const ids = GiftActivity.customGift;

/** By product: which option the player chose for each free place of the pack, counted from 1. 0 for none. */
const choices = defineRunState('gifts.customChoices', () => ({ byGift: {} as Record<number, number[]> }));

function packsOf(run: Run, player: Player) {
  return editionOf(customGifts, run).gifts.map((gift) => {
    const picks = choices.of(player, run).byGift[gift.charge_id] ?? [];
    // A pick of 0 looks up position -1, finds nothing and adds no item. Picks of 1, 0, 1 for three
    // places thus yield two items, and the differing lengths mark the pack as incomplete.
    const chosen = gift.grids.flatMap((options, grid) => options[(picks[grid] ?? 0) - 1] ?? []);
    return { ...gift, picks, isComplete: chosen.length === gift.grids.length, award: [...gift.fixed, ...chosen] };
  });
}

const packs = defineRunPacks('gifts.custom', {
  ids,
  packsOf,
  sold(player, _run, { charge_id, isComplete }, buy_times) {
    if (!isComplete) refuse('请先选择您心仪的道具！');
    player.send(19402, { charge_id, buy_times });
  },
});

function sendGifts(player: Player): void {
  const header = headerOf(player, ...ids);
  const gift_list = packs.list(player).map((gift) => ({
    ...gift,
    fix_list: toGoods(gift.fixed),
    gird_list: gift.grids.map((options, grid) => ({
      index: grid + 1,
      select_id: gift.picks[grid] ?? 0,
      option_list: toGoods(options).map((option, index) => ({ ...option, id: index + 1 })),
    })),
  }));
  player.send(19401, { ...header, tips: editionOf(customGifts, header).tips, gift_list });
}

export const eventCustomGifts = defineFeature({
  name: 'eventCustomGifts',

  requests: {
    19401: sendGifts,

    19403(player) {
      needOpen(player, ...ids);
      // A truthy result from `sell` is treated as there being no such pack.
      if (packs.sell(player, { id: FREE_GIFT })) refuse('没有这个礼包');
      player.send(19403, { res: 1, msg: '领取成功' });
    },

    19404(player, { charge_id, gird_list }) {
      const run = needOpen(player, ...ids);
      const { grids } = packsOf(run, player).find((gift) => gift.charge_id === charge_id) ?? refuse('没有这个礼包');
      // All picks are checked before the list is stored, so one bad pick leaves the earlier choice
      // in place. A place absent from the request is refused, whereas an explicit 0 is accepted
      // and clears that place.
      choices.of(player, run).byGift[charge_id] = grids.map((options, grid) =>
        wholeNumber(gird_list.find(({ index }) => index === grid + 1)?.select_id, 0, options.length),
      );
      player.send(19404, { res: 1, msg: '已保存' });
      sendGifts(player);
    },
  },

  sells: { [ProductKind.customGift]: packs.sell },
});
