/*
 * Runs the artifact search, a paid draw whose prices, free draws and pool depend on the player's
 * level. The saved draw progress is the only state here; the lottery is worked out from the level
 * for each call. A search draws first, then counts the deed, then reports what is left.
 */
import { PRIVILEGE_SHARE, SEARCH_TYPE } from '#artifacts/GAConst';
import { searchBand, searchPool } from '#artifacts/growth';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { ECjType } from '#recharge/RechargeConst';
import { Privilege } from '#tasks/welfare/WelfareConst';
import { DONE, defineFeature, defineState, type Player, refuse } from '../core';
import { drawItems, drawState, type Lottery, newDrawProgress } from '../kit/draws';
import { did } from '../tasks/deeds';
import { hasPrivilege } from '../tasks/welfare/privileges';

const progress = defineState('artifactSearch', newDrawProgress);

const hasDiscount = (player: Player) => hasPrivilege(player, Privilege.artifactSearch);

/**
 * Nothing of this is stored, so a new level or the discount privilege counts from the next call. A
 * level without a band is refused here, for the display as well as for the draw.
 */
function lotteryOf(player: Player): Lottery {
  const band = searchBand(player.role.lev) ?? refuse('功能暂未开放');
  return {
    cap: ECjType.sxsq,
    prices: band,
    pool: searchPool(band.id),
    free: { count: band.free_times },
    goldDaily: band.gold_times,
    goldShare: hasDiscount(player) ? PRIVILEGE_SHARE : 1,
  };
}

function searchesOf(player: Player) {
  const { left_free_times, next_free_time, goldLeft } = drawState(player, lotteryOf(player), progress.of(player));
  return { left_free_times, next_free_time, left_buy_times: goldLeft };
}

function sendSearches(player: Player): void {
  player.send(31401, { ...searchesOf(player), active: Number(hasDiscount(player)) });
}

/**
 * The level check keeps these hooks from reaching the refusal in `lotteryOf` when a low level has
 * no band.
 */
function pushSearches(player: Player): void {
  if (player.role.lev >= EFunOpenLevel.godAnimal) sendSearches(player);
}

export const artifactSearch = defineFeature({
  name: 'artifactSearch',

  requests: {
    31401: sendSearches,

    31402(player, { type, times }) {
      player.needLevel(EFunOpenLevel.godAnimal);
      if (type !== SEARCH_TYPE) refuse('参数错误');
      // If the draw is refused, no deed is counted. The reply reads the progress again afterwards,
      // so its counts include this draw.
      const item_list = drawItems(player, lotteryOf(player), progress.of(player), times);
      did(player, 'artifactSearch', times);
      player.send(31402, { ...DONE, ...searchesOf(player), item_list });
    },
  },

  on: { newDay: pushSearches, privilegeGained: pushSearches },
});
