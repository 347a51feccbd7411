import { ACTIVITY_ENDED } from '#calendar/DesenoActivityConst';
import { assign } from '#engine/assign';
import { chargeProducts } from '#framework/global/tables';
import type { Amount } from '#items/tables';
import { listedOffers, oneOffGifts, timedOffers } from '#recharge/offers/tables';
import { ProductKind } from '#recharge/products';
import { DONE, defineFeature, defineState, HOUR, type Player, refuse, wholeNumber } from '../core';
import { grant } from '../items/rewards';
import { lifetime } from '../tasks/deeds';

const KINDS = {
  timed: { table: timedOffers, hours: 2 },
  oneOff: { table: oneOffGifts, hours: 24 },
  listed: { table: listedOffers, hours: 12 },
};
type Kind = keyof typeof KINDS;

interface Offer {
  kind: Kind;
  id: number;
  expire: number;
  /** Whether the client has not been told of the offer yet. */
  isNew: boolean;
}

/**
 * Every offer that the player has ever had. They are all kept, because no offer comes twice. Buying an offer makes it
 * expire at once.
 */
const made = defineState('recharge.offers', () => ({ list: [] as Offer[] }));

/**
 * The current offers of this kind, the latest first. Of timed offers and one-off gifts, the client shows only the
 * first.
 */
const live = (player: Player, kind: Kind) =>
  made
    .of(player)
    .list.filter((offer) => offer.kind === kind && offer.expire > player.world.now)
    .reverse();

function make(player: Player, kind: Kind, id: number, isNew = true): boolean {
  const { list } = made.of(player);
  if (list.some((offer) => offer.kind === kind && offer.id === id)) return false;
  list.push({ kind, id, expire: player.world.now + KINDS[kind].hours * HOUR, isNew });
  return true;
}

const itemsOf = (award: readonly Amount[] = []) =>
  award.map(({ base_id, num }) => ({ item_id: base_id, item_num: num }));

const timedEntry = ({ id, expire }: Offer) => ({ gift_id: id, expire, buy_times: 0 });

function oneOffEntry({ id, expire }: Offer) {
  const row = oneOffGifts.row(id);
  return { gift_id: id, expire, consume_num: row?.gold ?? 0, item_list: itemsOf(row?.award) };
}

function listedEntry({ id, expire }: Offer) {
  const { desc = '', worth = 0, award } = listedOffers.row(id) ?? {};
  const price = chargeProducts.row(id)?.price ?? 1;
  const value = Math.floor((worth * 100) / price);
  return { charge_id: id, price, origin_price: worth, value, desc, expire, item_list: itemsOf(award) };
}

const sendTimed = (player: Player) => player.send(31601, { gift_list: live(player, 'timed').map(timedEntry) });
const sendOneOff = (player: Player) => player.send(20301, { gift_list: live(player, 'oneOff').map(oneOffEntry) });
const sendListed = (player: Player) => player.send(20401, { gift_list: live(player, 'listed').map(listedEntry) });

function pushNew(player: Player): void {
  const take = (kind: Kind) =>
    live(player, kind)
      .filter(({ isNew }) => isNew)
      .map((offer) => assign(offer, { isNew: false }));
  const [timed] = take('timed');
  const oneOff = take('oneOff');
  const listed = take('listed');
  if (timed) player.send(31602, timedEntry(timed));
  if (oneOff.length > 0) player.send(20302, { gift_list: oneOff.map(oneOffEntry) });
  if (listed.length > 0) player.send(20402, { gift_list: listed.map(listedEntry) });
}

/** Gives the player a current offer's goods, and ends the offer. */
function close(player: Player, kind: Kind, id: number | undefined): void {
  const offer = live(player, kind).find((each) => each.id === id) ?? refuse(ACTIVITY_ENDED);
  offer.expire = 0;
  grant(player, KINDS[kind].table.row(offer.id)?.award ?? []);
}

function sellListed(player: Player, { id }: { id: number }): void {
  close(player, 'listed', id);
  sendListed(player);
}

export const pushedOffers = defineFeature({
  name: 'pushedOffers',

  requests: {
    31601: sendTimed,
    20301: sendOneOff,
    20401: sendListed,

    20303(player, { gift_id }) {
      player.pay('gold', (oneOffGifts.row(gift_id) ?? refuse(ACTIVITY_ENDED)).gold);
      close(player, 'oneOff', gift_id);
      player.send(20303, DONE);
      sendOneOff(player);
    },
  },

  sells: {
    [ProductKind.luoyangCaravan](player, { id }) {
      close(player, 'timed', timedOffers.rows().find(({ charge_id }) => charge_id === id)?.id);
      sendTimed(player);
    },
    [ProductKind.levelGift]: sellListed,
    [ProductKind.starGift]: sellListed,
  },

  commands: {
    推送礼包(player, [word]) {
      const id = wholeNumber(word, 1);
      const kinds: Kind[] = ['oneOff', 'timed', 'listed'];
      make(player, kinds.find((kind) => KINDS[kind].table.row(id)) ?? refuse('没有这个礼包'), id);
      pushNew(player);
    },
  },

  on: {
    stageWon(player, stageId) {
      for (const { id, stage } of timedOffers.rows()) if (stage === stageId) make(player, 'timed', id);
      if (oneOffGifts.row(stageId)) make(player, 'oneOff', stageId);
    },

    levelledUp(player, from, to) {
      const latest = listedOffers.rows().findLast(({ lev }) => lev > from && lev <= to);
      if (latest) make(player, 'listed', latest.id);
    },

    // Don't push the offer for a hero's stars: its popup would cover the animation of the hero. The city's button is
    // enough.
    deed(player, deed) {
      if (deed !== 'heroStar') return;
      const row = listedOffers.rows().find(({ star }) => star > 0 && star === lifetime.of(player, deed));
      if (row && make(player, 'listed', row.id, false)) sendListed(player);
    },

    // Wait for the heartbeat: by then the client knows of the fight that earned the offer, and can hold the popup back.
    heartbeat: pushNew,

    // When entering, the client asks for the lists of all offers, so none needs a push.
    entered(player) {
      for (const offer of made.of(player).list) offer.isNew = false;
    },
  },
});
