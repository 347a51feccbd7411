/*
 * Keeps the skins a player owns, listed by hero kind, and the one skin that all heroes of a kind
 * show. Using a skin item adds or prolongs an entry, and request 20046 chooses among the entries.
 * Expiry, checked on entering and on heartbeats, and the reset command both remove entries through
 * `takeAway`. Choosing and removing both end in `wear`, which stores the choice before it informs
 * the client. `heroEntry` copies that choice into a hero's entry, and `heroAttrs` turns it into
 * bonuses.
 */
import { getSkinList, gskCfg, SKIN_OWNED, skinRows } from '#heroes/skin/tables';
import { DONE, defineFeature, defineState, type Player, refuse } from '#server/core';
import { grant, Notice, owned } from '#server/items/rewards';
import { hasRunOut, prolonged } from '../lease';
import { heroesOf, pushHeroes } from '../roster';

/**
 * This look heads every skin list, so request 20046 accepts the id 0 and a player can return to it
 * without owning anything.
 */
const DEFAULT_LOOK = { skin_id: 0, expire: 0 };
const PROMPT_AT_ONCE = 1;

const state = defineState('skins', () => ({
  owned: [] as { kind: number; skin_id: number; expire: number }[],
  /** By the heroes' `base_id`: the id of the skin that all these heroes wear. */
  worn: {} as Record<number, number>,
}));

const wornBy = (player: Player, kind: number) => state.of(player).worn[kind] ?? 0;

export const hasSkinForGood = (player: Player, kind: number, skinId: number): boolean =>
  state.of(player).owned.some((skin) => skin.kind === kind && skin.skin_id === skinId && skin.expire === 0);

/** Whether this item is a permanent skin that the player already owns, or already has in the bag. */
export function isSpareSkin(player: Player, itemId: number): boolean {
  const row = gskCfg(itemId);
  // An `expire` or `time` of 0 means for good. An item without a skin row yields `undefined`,
  // which is not 0, so it is never spare.
  return row?.time === 0 && (hasSkinForGood(player, row.hero_id, row.skin_id) || owned(player, itemId) > 0);
}

function ownedOf(player: Player, hero_base_id: number) {
  // A skin can run out between two heartbeats and still be stored, so it is filtered here as well.
  const owned = state.of(player).owned.filter((skin) => skin.kind === hero_base_id && !hasRunOut(player, skin));
  return {
    ...DONE,
    hero_base_id,
    active_skin_list: [DEFAULT_LOOK, ...owned.map(({ skin_id, expire }) => ({ skin_id, expire }))],
  };
}

function wear(player: Player, kind: number, skin_id: number): void {
  // Must come before the push, because `heroEntry` reads the worn skin from here.
  state.of(player).worn[kind] = skin_id;
  pushHeroes(
    player,
    heroesOf(player).filter(({ base_id }) => base_id === kind),
  );
  player.send(20047, { ...ownedOf(player, kind), skin_id });
}

/** Takes skins away. Heroes that wore one go back to their default look. */
function takeAway(player: Player, isLost: (skin: { expire: number }) => boolean): void {
  const skins = state.of(player);
  const lost = skins.owned.filter(isLost);
  // Shorten the list first: `wear` sends what is left of it.
  skins.owned = skins.owned.filter((skin) => !lost.includes(skin));
  // Even a skin that nobody wore goes through `wear`, so that the client gets the new list. If a
  // kind wears 2 and loses 1, it keeps 2; if it loses 2, it gets 0.
  for (const { kind, skin_id } of lost) wear(player, kind, wornBy(player, kind) === skin_id ? 0 : wornBy(player, kind));
}

const dropExpired = (player: Player) => takeAway(player, (skin) => hasRunOut(player, skin));

export const skins = defineFeature({
  name: 'skins',

  requests: {
    20045: (player, { hero_base_id }) => player.send(20045, ownedOf(player, hero_base_id)),

    20046(player, { hero_base_id: kind, skin_id }) {
      if (getSkinList(kind).length === 0) refuse('该武将没有时装');
      if (!ownedOf(player, kind).active_skin_list.some((skin) => skin.skin_id === skin_id)) refuse('尚未获得该时装');
      wear(player, kind, skin_id);
      player.send(20046, DONE);
    },
  },

  commands: {
    重置武将皮肤: (player) => takeAway(player, () => true),
  },

  on: {
    entered: dropExpired,
    heartbeat: dropExpired,

    useItem(player, use) {
      const row = gskCfg(use.config.base_id);
      if (!row) return;
      const { hero_id: kind, skin_id, time } = row;
      const { owned } = state.of(player);
      const held = owned.find((skin) => skin.kind === kind && skin.skin_id === skin_id);
      // A permanent skin cannot be gained twice, neither on top of an owned one nor by using
      // several items at once.
      if (held?.expire === 0 || (time === 0 && use.quantity > 1)) refuse(SKIN_OWNED);
      const expire = prolonged(player, held, time * use.quantity);
      if (held) held.expire = expire;
      else owned.push({ kind, skin_id, expire });
      use.done = true;
      player.send(20045, ownedOf(player, kind));
      player.send(20049, { op_type: PROMPT_AT_ONCE, base_id: row.item_id });
    },

    heroEntry(player, entry) {
      entry.skin_id = wornBy(player, entry.base_id);
    },

    heroAttrs(_player, { base_id, skin_id }, bonuses) {
      if (skin_id > 0) bonuses.push(getSkinList(base_id).find((row) => row.skin_id === skin_id)?.attr ?? {});
    },

    veteran(player) {
      // Skins with the id 1 become owned at once and replace the whole list, while those with
      // higher ids arrive as items to be used.
      const forGood = skinRows.rows().filter(({ item_id, time }) => item_id && time === 0);
      const seconds = forGood.filter(({ skin_id }) => skin_id > 1);
      const firsts = forGood.filter(({ skin_id }) => skin_id === 1);
      state.of(player).owned = firsts.map(({ hero_id, skin_id }) => ({ kind: hero_id, skin_id, expire: 0 }));
      grant(
        player,
        seconds.map(({ item_id }) => ({ base_id: item_id, num: 1 })),
        Notice.silent,
      );
    },
  },
});
