import { campRealm, EMPTY_TIP, embattleSecType, embattleType, hasAssists, TeamTypes } from '#formation/EmbattleConst';
import type { ReplyRecord } from '#net/protocol';
import { DONE, defineFeature, type Player, refuse } from '../core';
import { type Hero, heroEntry, heroOf, kindOf } from '../heroes/roster';
import {
  bestMembers,
  checkTeams,
  isCard,
  lineUpOf,
  membersOf,
  placesOf,
  powerOf,
  saved,
  setLineUp,
  startingPlaces,
} from './lineUps';

declare module '../core/feature' {
  interface Hooks {
    /**
     * A formation is about to be sent. The mode that uses this `type` adds the wounds (`hp_list`) and the rented
     * heroes.
     */
    formation: [reply: ReplyRecord<14012>];
    /** The player wants to save a formation. Refuse if it belongs to your mode and may not change now. */
    savingLineUp: [type: number];
  }
}

const { base, xsDw, warlords, swdDf } = embattleType;
const MODES: readonly number[] = Object.values(embattleType);
/**
 * The ids by which a formation names the player's two hero cards, each of which copies a hero. They are negative
 * because the ids of cards and heroes share one field.
 */
const CARD_IDS = [-1, -2];

/**
 * Some line-ups for fights against other players. The client can't tell by their type that their heroes are in use, so
 * the server marks these heroes (`arena_status`).
 */
const CONTESTS: readonly number[] = [
  ...[warlords, swdDf],
  ...[TeamTypes.league, TeamTypes.arenaAttack, TeamTypes.arenaDefence].flat(),
];

function sendFormation(player: Player, type: number, sign: number): void {
  const places = startingPlaces(player, type);
  const assist_list = places
    .filter(({ id }) => isCard(id))
    .map(({ pos, id }) => ({ ...heroEntry(player, heroOnCard(player, id)), pos, card_id: id }));
  const pos_list = places.filter(({ id }) => !isCard(id));
  const reply: ReplyRecord<14012> = { ...DONE, type, sign, pos_list, hp_list: [], assist_list };
  player.emit('formation', reply);
  player.send(14012, reply);
}

const heroOnCard = (player: Player, id: number): Hero =>
  heroOf(player, saved.of(player).cards[id] ?? refuse('武将卡尚未设置'));

function sendCards(player: Player): void {
  const list = CARD_IDS.map((id) => ({
    id,
    hero_id: saved.of(player).cards[id] ?? 0,
    pos: placesOf(player, xsDw).find((place) => place.id === id)?.pos ?? 0,
  }));
  player.send(14327, { list });
}

function wipeCard(player: Player, cardId: number): void {
  const others = placesOf(player, xsDw).filter(({ id }) => id !== cardId);
  if (others.length < placesOf(player, xsDw).length) setLineUp(player, xsDw, others);
  delete saved.of(player).cards[cardId];
}

/** Whether another hero with the same `base_id` is in this line-up, or in a team that fights together with it. */
function standsTwice(player: Player, type: number, hero: Hero): boolean {
  const together = Object.values<readonly number[]>(TeamTypes).find((types) => types.includes(type)) ?? [type];
  const places = together.flatMap((each) => placesOf(player, each));
  return places.some(({ id }) => !isCard(id) && id !== hero.id && heroOf(player, id).base_id === hero.base_id);
}

/** Updates the role's power, which is that of the main line-up. */
function recountPower(player: Player): void {
  player.role.fc = powerOf(player, membersOf(player, base));
}

/** Puts the best heroes into the main line-up. */
function fieldTheBest(player: Player): void {
  const list = bestMembers(player).map(({ pos, hero }) => ({ pos, id: hero.id }));
  setLineUp(player, base, list);
  sendFormation(player, base, embattleSecType.none);
}

export const formation = defineFeature({
  name: 'formation',

  requests: {
    14012: (player, { type, sign }) =>
      sendFormation(player, MODES.includes(type) ? type : refuse('没有这种阵容'), sign),

    14010(player, { type, sign, list }) {
      if (!MODES.includes(type) || type === xsDw) refuse('没有这种阵容');
      if (list.length === 0 && !hasAssists(type)) refuse(EMPTY_TIP);
      const camp = campRealm(type);
      const realms = list.map(({ id }) => kindOf(heroOf(player, id).base_id).realm);
      if (camp && realms.some((realm) => realm !== camp)) refuse('只能上阵本阵营的武将');
      checkTeams(player, [list]);
      player.emit('savingLineUp', type);
      setLineUp(player, type, list);
      // Send the main line-up back: the idle map shows it from this message.
      if (type === base) sendFormation(player, type, sign);
      player.send(14010, DONE);
    },

    14327: sendCards,

    14328(player, { id, copy_id }) {
      if (!CARD_IDS.includes(id)) refuse('没有这张武将卡');
      if (id in saved.of(player).cards) refuse('请先删除卡上的武将');
      saved.of(player).cards[id] = heroOf(player, copy_id).id;
      player.send(14328, DONE);
      sendCards(player);
    },

    14329(player, { id }) {
      heroOnCard(player, id);
      wipeCard(player, id);
      player.send(14329, { ...DONE, id });
      sendCards(player);
    },

    14331(player, { list }) {
      if (list.length === 0) refuse(EMPTY_TIP);
      checkTeams(player, [list]);
      for (const { id } of list) if (isCard(id)) heroOnCard(player, id);
      setLineUp(player, xsDw, list);
      player.send(14331, DONE);
    },
  },

  commands: { 一键上阵: fieldTheBest },

  on: {
    created: fieldTheBest,
    veteran: fieldTheBest,
    entered: recountPower,
    heroesChanged: recountPower,

    heroEntry(player, entry) {
      const { places, cards } = saved.of(player);
      const types = Object.keys(places).map(Number);
      const standsIn = (type: number) => places[type]?.some(({ id }) => (cards[id] ?? id) === entry.id);
      const fielded = types.filter(standsIn);
      entry.field_list = fielded.map((type) => ({ type }));
      entry.arena_status ||= Number(fielded.some((type) => CONTESTS.includes(type)));
    },

    heroRemoved(player, hero) {
      const { places, cards } = saved.of(player);
      for (const id of CARD_IDS) if (cards[id] === hero.id) wipeCard(player, id);
      const wasInMainLine = placesOf(player, base).some(({ id }) => id === hero.id);
      for (const [type, list] of Object.entries(places)) places[Number(type)] = list.filter(({ id }) => id !== hero.id);
      if (!wasInMainLine) return;
      recountPower(player);
      sendFormation(player, base, embattleSecType.none);
    },

    kindChanged(player, hero) {
      const { realm } = kindOf(hero.base_id);
      for (const type of Object.keys(saved.of(player).places).map(Number)) {
        const others = placesOf(player, type).filter(({ id }) => id !== hero.id);
        const isMisplaced = (campRealm(type) ?? realm) !== realm || standsTwice(player, type, hero);
        if (others.length < placesOf(player, type).length && isMisplaced) setLineUp(player, type, others);
      }
    },

    card(player, card) {
      const { members } = lineUpOf(player, card.type);
      card.pos_list = members.map(({ pos, hero }) => ({ pos, id: hero.id }));
      card.hero_list = members.map(({ hero }) => heroEntry(player, hero));
    },
  },
});
