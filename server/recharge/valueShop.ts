/*
 * Sells a new player limited packs while the shop is open, and one gift for spending there. A sale
 * adds its price to `spent` and hands the `bought` counts to sellPack; the gift's status follows
 * from `spent` and `tookGift`. The shop and the gift are sent again after a sale and on a new day.
 * Sales stop at `end`, but a gift that has been earned can still be claimed.
 */
import { ACTIVITY_ENDED } from '#calendar/DesenoActivityConst';
import { chargeProducts } from '#framework/global/tables';
import { heroGift, valuePacks } from '#recharge/hall/tables';
import { ProductKind } from '#recharge/products';
import { EDbgType } from '#recharge/RechargeConst';
import { DONE, defineFeature, defineState, midnightOf, type Player, refuse } from '../core';
import { grant } from '../items/rewards';
import { toGoods } from '../tasks/claims';
import { sellPack, type Tally } from './purchase';

/** For how many days after joining a player sees the shop. */
const DAYS = 7;

/**
 * `end` stays 0 until `created` sets it, and with 0 the shop counts as closed. A pack id missing
 * from `bought` means that none was bought.
 */
const shop = defineState('recharge.valueShop', () => ({ end: 0, bought: {} as Tally, spent: 0, tookGift: false }));

const isOpen = (player: Player) => player.world.now < shop.of(player).end;

function sendShop(player: Player): void {
  const { end, bought } = shop.of(player);
  const show_list = (isOpen(player) ? valuePacks.rows() : []).map(({ id, name, limit, worth, award }) => ({
    gift_id: id,
    gift_name: name,
    buy_num: bought[id] ?? 0,
    limit_num: limit,
    worth,
    cost: chargeProducts.row(id)?.price ?? 0,
    items: toGoods(award),
  }));
  player.send(19328, { ...DONE, stutas: Number(isOpen(player)), end_time: end, show_list });
}

const gift = () => heroGift.value ?? refuse(ACTIVITY_ENDED);

/**
 * `tookGift` is checked first because `spent` stays at or above `need` after the claim. With a
 * need of 100, spending 0 gives `none`, 60 gives `six` and 100 gives `act`.
 */
function giftStatus(player: Player): number {
  const { spent, tookGift } = shop.of(player);
  if (tookGift) return EDbgType.gain;
  if (spent >= gift().need) return EDbgType.act;
  return spent > 0 ? EDbgType.six : EDbgType.none;
}

function sendGift(player: Player, alerts = false): void {
  const status = giftStatus(player);
  player.send(12310, {
    // Keep showing an unclaimed gift after the shop has closed: the player has earned it and can still claim it.
    is_show: Number(status === EDbgType.act || (isOpen(player) && status !== EDbgType.gain)),
    status,
    record_id: gift().record_id,
    list: gift().award.map(({ base_id, num }) => ({ item_id: base_id, num })),
    is_alert: Number(alerts),
    end_time: shop.of(player).end,
  });
}

export const valueShop = defineFeature({
  name: 'valueShop',

  requests: {
    19328: sendShop,
    12310: (player) => sendGift(player),

    12311(player) {
      if (giftStatus(player) !== EDbgType.act) refuse(shop.of(player).tookGift ? '奖励已领取' : '未满足领取条件');
      shop.of(player).tookGift = true;
      player.send(12311, DONE);
      grant(player, gift().award);
      sendGift(player);
    },
  },

  sells: {
    // The sold id serves as the pack id too, just as sendShop looks up a pack's price by the
    // pack's own id.
    [ProductKind.valueShop](player, { id, price }) {
      if (!isOpen(player)) refuse(ACTIVITY_ENDED);
      const { limit, award } = valuePacks.row(id) ?? refuse('没有这个商品');
      const state = shop.of(player);
      // Taken before the price is added, so that the alert comes only with the sale that reaches
      // the need. With a need of 100 and 60 spent, a sale of 50 alerts; the next one finds `act`
      // already and does not.
      const before = giftStatus(player);
      state.spent += price;
      sendGift(player, before !== EDbgType.act && giftStatus(player) === EDbgType.act);
      sellPack(player, state.bought, id, limit, award);
      sendShop(player);
    },
  },

  on: {
    created(player) {
      shop.of(player).end = midnightOf(player.world.now, DAYS);
    },

    newDay(player) {
      sendShop(player);
      sendGift(player);
    },
  },
});
