/*
 * Serves a shop page with the wares of the run's own table edition; listing and buying go through
 * one shared run shop, and a purchase is answered once `buy` has returned.
 */
import { GiftActivity } from '#activities/gifts/SwingGiftConst';
import { headerOf } from '#server/calendar/calendar';
import { DONE, defineFeature } from '#server/core';
import { defineRunShop } from '../kinds/runShop';
import { editionOf } from './editions';
import { goldShops } from './tables';

const ids = GiftActivity.goldShop;
const shop = defineRunShop('gifts.goldShop', ids, (run) => editionOf(goldShops, run).wares);

export const eventGoldShop = defineFeature({
  name: 'eventGoldShop',

  requests: {
    19089: (player) => player.send(19089, { ...headerOf(player, ...ids), point: 0, list: shop.list(player) }),

    19090(player, { id, num }) {
      shop.buy(player, id, num);
      player.send(19090, DONE);
    },
  },
});
