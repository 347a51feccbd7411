/*
 * Stores what players link to in the chat, so that a link still opens after the original has
 * changed. Sharing a hero or a piece saves a copy under a new id, the client gets that id, and a
 * later query reads the copy back by it. Fight records aren't copied but pinned, and only the
 * latest ones.
 */
import type { OwnHeroEntry } from '#heroes/roster/HeroData';
import type { ReplyRecord } from '#net/protocol';
import { DONE, defineCollection, defineFeature, defineWorldState, type Player, refuse, type World } from '#server/core';
import { blank } from '#server/core/messages';
import { findRecord, pinOnly } from '#server/fight/records';
import { lineUpOf } from '#server/formation/lineUps';
import { type Hero, heroEntry, heroOf } from '#server/heroes/roster';
import { configOf, entryOf, type Piece } from '#server/items/bag';
import { sharedRecordIds } from '#social/chat/tokens';

/** How many shared heroes and pieces are kept. Links to older ones no longer work. */
const SHOWN_KEPT = 200;
const RECORDS_KEPT = 100;

/**
 * An entry holds either a piece, or a hero with the guild skills of that moment. Both kinds count
 * towards `SHOWN_KEPT` together.
 */
interface Shown {
  id: number;
  piece?: Piece;
  hero?: OwnHeroEntry;
  guildSkills?: ReplyRecord<12064>['guild_skill_list'];
}

/** Heroes and pieces of gear, as they were when a player shared them. */
const shown = defineCollection<Shown>('chat.shown', 1, () => ({ id: 0 }));
const sharedRecords = defineWorldState('chat.records', () => ({ ids: [] as number[] }));

function keep(world: World, what: Omit<Shown, 'id'>): number {
  // The clone cuts the copy off from live objects, so later upgrades don't show in an old link.
  const { id } = shown.add(world, (id) => ({ id, ...structuredClone(what) }));
  shown.remove(world, id - SHOWN_KEPT);
  return id;
}

/** Pins the fight records that a message links to, so that later fights don't push them out. Returns their ids. */
export function keepSharedRecords(world: World, msg: string): number[] {
  const linked = sharedRecordIds(msg).filter((id) => findRecord(world, id));
  if (linked.length === 0) return linked;
  const kept = sharedRecords.of(world);
  // The set keeps the first of two equal ids, so a record shared again moves to the front: 5
  // linked with [7, 5] kept gives [5, 7]. The oldest fall off the end and lose their pin.
  kept.ids = [...new Set([...linked, ...kept.ids])].slice(0, RECORDS_KEPT);
  pinOnly(world, 'chat', kept.ids);
  return linked;
}

function wornBy(player: Player, hero: Hero) {
  const { weapon_list, seal_list, jade_list, eqm_list, jinnang_list } = heroEntry(player, hero);
  const worn = [...weapon_list, ...seal_list, ...jade_list, ...eqm_list, ...jinnang_list];
  return worn.map((piece) => ({ ...piece, hero_id: hero.id, group: configOf(piece.base_id).group }));
}

/** Lets players share heroes and gear in the chat. */
export const chatShares = defineFeature({
  name: 'chatShares',

  requests: {
    10411(player, { hero_id, sign }) {
      const card = blank(12064);
      player.emit('card', card);
      const hero = heroEntry(player, heroOf(player, hero_id));
      const id = keep(player.world, { hero, guildSkills: card.guild_skill_list });
      player.send(10411, { ...DONE, hero_id, id, sign });
    },

    12091(player, { query_id }) {
      // An expired id and the id of a shared piece both leave `hero` undefined, so both are
      // refused.
      const { hero, guildSkills = [] } = shown.find(player.world, query_id) ?? {};
      player.send(12091, { ...DONE, hero_list: [hero ?? refuse('分享已过期')], guild_skill_list: guildSkills });
    },

    10415(player) {
      player.send(10415, { eqm_list: lineUpOf(player).members.flatMap(({ hero }) => wornBy(player, hero)) });
    },

    /** If `hero_id` is 0, the piece is in the bag. */
    10416(player, { hero_id, group, id }) {
      const isIt = (worn: { id: number; group: number }) => worn.id === id && worn.group === group;
      // Gear on a hero must match in `id` and `group`. In the bag, the `id` alone decides.
      const found = hero_id ? wornBy(player, heroOf(player, hero_id)).find(isIt) : entryOf(player, id);
      const { base_id, exattr } = found ?? refuse('物品缓存失败');
      const cache_id = keep(player.world, { piece: { id, base_id, exattr } });
      const { reg_pf: platform, zone_id } = player.role;
      player.send(10416, { ...DONE, base_id, platform, zone_id, id, cache_id });
    },

    10417(player, { query_id }) {
      const piece = shown.find(player.world, query_id)?.piece ?? refuse('分享已过期');
      // The copy has no `group`, so it is looked up again from `base_id`.
      player.send(10417, { ...DONE, ...piece, group: configOf(piece.base_id).group });
    },
  },
});
