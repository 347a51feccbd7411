/*
 * Keeps the souls a player has activated, each with its expiry and its wearer. Using an item
 * activates or prolongs a soul, and requests 20701 and 20704 hand it to a hero or take it back
 * through `moveTo`. The wearer is stored on the soul and not on the hero, so `wornBy` searches the
 * list, and `heroEntry` and `heroAttrs` build on its result. Each change of a soul is reported
 * with `tell`, which has to run after the list is up to date.
 */
import { assign } from '#engine/assign';
import { soulItems, soulLevel, soulRows } from '#heroes/soul/tables';
import { DONE, defineFeature, defineState, type Player, refuse } from '#server/core';
import { grant, Notice, owned } from '#server/items/rewards';
import { hasRunOut, prolonged } from '../lease';
import { findHero, heroOf, pushHeroes } from '../roster';

/** An activated soul. `hero_id` is the wearer or 0, and `red_dot_status` is 1 until the player has seen the soul. */
interface Soul {
  soul_id: number;
  expire: number;
  hero_id: number;
  red_dot_status: number;
}

const state = defineState('souls', () => ({ active: [] as Soul[] }));

const findSoul = (player: Player, id: number) => state.of(player).active.find(({ soul_id }) => soul_id === id);

/**
 * Whether this item would be useless: its soul is already activated for good, or the bag already has an item that
 * activates the soul for good.
 */
export function isSpareSoul(player: Player, itemId: number): boolean {
  const soulId = soulItems.row(itemId)?.soul_id;
  // Several items can activate the same soul, so each permanent one counts, not just the item
  // asked about.
  const forGood = soulItems.rows().filter(({ soul_id, time }) => soul_id === soulId && time === 0);
  return forGood.some(({ soul_id, item_id }) => findSoul(player, soul_id)?.expire === 0 || owned(player, item_id) > 0);
}

const wornBy = (player: Player, hero: { id: number }) =>
  state.of(player).active.find(({ hero_id }) => hero_id === hero.id);

const recordOf = (player: Player, soul: Soul) => ({ ...soul, base_id: findHero(player, soul.hero_id)?.base_id ?? 0 });

function tell(player: Player, soul: Soul): void {
  // `type` is 0 while the soul is in the list and 1 once it is gone. Callers therefore add or
  // remove the soul before they call this.
  player.send(20702, { ...recordOf(player, soul), type: Number(!findSoul(player, soul.soul_id)) });
}

/** Lets a hero wear a soul. With the hero id 0, nobody wears it. */
function moveTo(player: Player, soul: Soul, heroId: number): void {
  // Both the old and the new wearer need a push. The id 0 finds no hero and drops out, so a move
  // from hero 3 to 0 pushes hero 3 alone.
  const touched = [...new Set([soul.hero_id, heroId])].flatMap((id) => findHero(player, id) ?? []);
  soul.hero_id = heroId;
  pushHeroes(player, touched);
  tell(player, soul);
}

function dropExpired(player: Player): void {
  const souls = state.of(player);
  const lost = souls.active.filter((soul) => hasRunOut(player, soul));
  // Remove the souls before moving them, or `tell` would still report them as active.
  souls.active = souls.active.filter((soul) => !lost.includes(soul));
  for (const soul of lost) moveTo(player, soul, 0);
}

export const souls = defineFeature({
  name: 'souls',

  requests: {
    20700: (player) =>
      player.send(20700, { active_list: state.of(player).active.map((soul) => recordOf(player, soul)) }),

    20701(player, { soul_id, hero_id }) {
      const soul = findSoul(player, soul_id);
      if (!soul || hasRunOut(player, soul)) return refuse('该兽魂尚未激活');
      const former = wornBy(player, heroOf(player, hero_id));
      // A hero wears one soul at most, and `wornBy` relies on that, so the former soul has to go
      // first.
      if (former) moveTo(player, former, 0);
      moveTo(player, soul, hero_id);
      player.send(20701, DONE);
    },

    20703(player) {
      for (const soul of state.of(player).active) soul.red_dot_status = 0;
    },

    20704(player, { hero_id }) {
      moveTo(player, wornBy(player, heroOf(player, hero_id)) ?? refuse('该武将没有佩戴兽魂'), 0);
      player.send(20704, DONE);
    },
  },

  on: {
    entered: dropExpired,
    heartbeat: dropExpired,

    useItem(player, use) {
      const row = soulItems.row(use.config.base_id);
      if (!row) return;
      player.needLevel(soulLevel());
      use.done = true;
      const held = findSoul(player, row.soul_id);
      // For items that would add nothing, the player gets their value back.
      let spent = use.quantity;
      // One permanent item is enough, and none is needed if the soul is already permanent. Using 3
      // permanent items on a new soul spends 1 and returns the value of 2; on a permanent soul it
      // returns the value of all 3.
      if (row.time === 0) spent = 1;
      if (held?.expire === 0) spent = 0;
      grant(player, row.return, Notice.popup, use.quantity - spent);
      if (spent === 0) return;
      // A soul that is already held keeps its wearer and its red dot; only the expiry changes.
      const soul = held ?? { soul_id: row.soul_id, expire: 0, hero_id: 0, red_dot_status: 1 };
      soul.expire = prolonged(player, held, row.time * spent);
      if (!held) state.of(player).active.push(soul);
      tell(player, soul);
      player.tip(`兽魂【${soulRows.row(row.soul_id)?.name}】已激活`);
    },

    heroEntry(player, entry) {
      entry.soul_id = wornBy(player, entry)?.soul_id ?? 0;
    },

    heroAttrs(_player, { soul_id }, bonuses) {
      bonuses.push(soulRows.row(soul_id)?.attr ?? {});
    },

    heroRemoved(player, hero) {
      const soul = wornBy(player, hero);
      // The soul stays activated without a wearer. This skips `moveTo`, so nothing is pushed for
      // the hero that goes.
      if (soul) tell(player, assign(soul, { hero_id: 0 }));
    },

    veteran(player) {
      const forGood = soulItems.rows().filter(({ time }) => time === 0);
      grant(
        player,
        forGood.map(({ item_id }) => ({ base_id: item_id, num: 1 })),
        Notice.silent,
      );
    },
  },
});
