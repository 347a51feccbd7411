/*
 * Sells hero skins for money, some in a permanent shop and one as an offer that runs for a few
 * days per player. `keepOffer` starts the offer and watches its end, `sendOffer` and `sendSkins`
 * tell the client the state, and the sale handler checks and records a purchase before it grants
 * the pack. All of them share the `sales` state, and `isOnSale` is the one test for whether a pack
 * can still be bought.
 */
import { type SkinPack, skinOffer, skinPacks } from '#activities/limited/tables';
import { ERoundFightType } from '#fight/FightConst';
import { chargeProducts, GlobalParam, globalParam } from '#framework/global/tables';
import { gskCfg } from '#heroes/skin/tables';
import { ProductKind } from '#recharge/products';
import { DAY, DONE, defineFeature, defineState, type Player, refuse } from '#server/core';
import { heroShowcase } from '#server/fight/showcases';
import { heroesOf, kindOf } from '#server/heroes/roster';
import { isSpareSkin } from '#server/heroes/skin/skins';
import { grant } from '#server/items/rewards';
import { toGoods } from '#server/tasks/claims';

/** `offerEnd` is 0 until the one-off offer opens. `isOfferOpen` is what the client was last told. */
const sales = defineState('limited.skins', () => ({ bought: [] as number[], offerEnd: 0, isOfferOpen: false }));

/**
 * The skin is the second item of a pack's award, so the order of the award matters. A pack without
 * a known skin is refused.
 */
const skinOf = ({ award }: SkinPack) => gskCfg(award[1]?.base_id ?? 0) ?? refuse('没有这个时装');

function isOnSale(player: Player, pack: SkinPack): boolean {
  // A recorded purchase is not the only bar: a skin that `isSpareSkin` reports for this player is
  // not sold either.
  return !sales.of(player).bought.includes(pack.gift_id) && !isSpareSkin(player, skinOf(pack).item_id);
}

function sendSkins(player: Player): void {
  const skin_list = skinPacks.rows().map((pack) => {
    const { hero_id, name, item_id } = skinOf(pack);
    const hero = kindOf(hero_id);
    return {
      id: pack.id,
      sort: pack.id,
      gift_id: pack.gift_id,
      gift_name: `${hero.name}·${name}`,
      realm: hero.realm,
      price: chargeProducts.row(pack.gift_id)?.price ?? 0,
      resource: `skin_${item_id}`,
      items: toGoods(pack.award),
      is_buy: Number(isOnSale(player, pack)),
      has_hero: Number(heroesOf(player).some(({ base_id }) => base_id === hero_id)),
    };
  });
  player.send(19336, { ...DONE, skin_list });
}

const theOffer = () => skinOffer.value ?? refuse('活动未开启');

function sendOffer(player: Player): void {
  const offer = theOffer();
  const state = sales.of(player);
  // Notes what the client is about to be told, which keeps `keepOffer` from sending the same state
  // again.
  state.isOfferOpen = player.world.now < state.offerEnd;
  player.send(20305, {
    ...DONE,
    is_open: Number(state.isOfferOpen),
    is_charge: Number(!isOnSale(player, offer)),
    end_time: state.offerEnd,
    record_id: skinOf(offer).item_id,
    charge_id: offer.gift_id,
    item_list: offer.award.map(({ base_id, num }) => ({ item_id: base_id, item_num: num })),
  });
}

/** Opens the one-off offer when the player reaches its level, and tells the client when it opens or ends. */
function keepOffer(player: Player): void {
  const { lev, days } = theOffer();
  const state = sales.of(player);
  // The end is set only while it is 0, so neither a later level nor a heartbeat can restart an
  // offer that has run out.
  if (state.offerEnd === 0 && player.role.lev >= lev) state.offerEnd = Math.floor(player.world.now) + days * DAY;
  // Compares the last state sent with the current one, so the frequent heartbeat sends a message
  // only when the offer opens or ends.
  if (state.isOfferOpen !== player.world.now < state.offerEnd) sendOffer(player);
}

/** Sells skins for money, in a shop and as a one-off offer. */
export const skinSales = defineFeature({
  name: 'skinSales',

  requests: { 19336: sendSkins, 20305: sendOffer },

  sells: {
    [ProductKind.skinShop](player, { id }) {
      const offer = theOffer();
      // The offer comes first in the search and so wins if a shop pack has the same gift id.
      const pack = [offer, ...skinPacks.rows()].find(({ gift_id }) => gift_id === id) ?? refuse('没有这个时装');
      if (pack !== offer) player.needLevel(globalParam(GlobalParam.skinShopLevel) ?? 0);
      else if (player.world.now >= sales.of(player).offerEnd) refuse('活动已结束');
      if (!isOnSale(player, pack)) refuse('已拥有该时装');
      // Recorded before the messages below are built, so that they already show the pack as
      // bought.
      sales.of(player).bought.push(id);
      grant(player, pack.award);
      if (pack === offer) sendOffer(player);
      else sendSkins(player);
    },
  },

  /** The showcase fight for the one-off offer. `id` is the item of the offered skin. */
  showcase(id) {
    const { item_id, hero_id, skin_id } = skinOf(theOffer());
    if (id !== item_id) return undefined;
    const { attacker, ...bout } = heroShowcase(hero_id);
    // Only the skin's own hero is changed, and as a copy, so the showcase's hero objects stay as
    // they were.
    const heroes = attacker.heroes.map((hero) => (hero.base_id === hero_id ? { ...hero, skin_id } : hero));
    return { ...bout, type: ERoundFightType.xsFsn, attacker: { ...attacker, heroes } };
  },

  on: { entered: keepOffer, levelChanged: keepOffer, heartbeat: keepOffer },
});
