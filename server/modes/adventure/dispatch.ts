/*
 * Sends heroes away on timed events that cost travel points and bring one reward each. An event
 * starts as an offer with a finish time of 0, gets heroes and a real finish time when it is sent
 * out, and leaves the saved list when its reward is collected. Reads that depend on time or on
 * today's offers go through eventsOf, which first stocks the day and updates the finish times.
 * Heroes count as away as long as their event stays in the list, even after it has ended.
 */
import type { SeededRandom } from '#framework/util/SeededRandom';
import type { Amount } from '#items/tables';
import * as rules from '#modes/adventure/dispatch/dispatchRules';
import { type RarityRow, rarities, travelEvents, travelRewards } from '#modes/adventure/dispatch/tables';
import { openRunOf } from '#server/calendar/calendar';
import { DONE, defineDailyState, defineFeature, defineState, type Player, refuse } from '#server/core';
import { type Hero, heroesOf, heroOf, kindOf } from '#server/heroes/roster';
import { grant, owned, pay } from '#server/items/rewards';
import { did, lifetime } from '#server/tasks/deeds';
import { hasPrivilege } from '#server/tasks/welfare/privileges';
import { Privilege } from '#tasks/welfare/WelfareConst';

const OFFERS = 5;
/**
 * Ended events count towards this as well until their reward is collected.
 */
const MOST_UNDER_WAY = 20;
/** Dispatches are cheaper while this activity is open. */
const TRAVEL_CONTEST = 1401;
/** A condition can ask for a hero of a certain realm. Its id is then the realm's number plus this. */
const REALM_CONDITIONS = 5;
const LAST_ID = 0xffff;

interface TravelEvent {
  id: number;
  base_id: number;
  /** When the heroes return. 0 until the player sends some. */
  finish_time: number;
  reward: Amount;
  conditions: number[];
  heroes: number[];
}

const saved = defineState('dispatch', () => ({ lastId: 0, events: [] as TravelEvent[] }));
const today = defineDailyState('dispatch.today', () => ({ isStocked: false, refreshes: 0 }));

const isOffered = ({ finish_time }: TravelEvent) => finish_time === 0;
const hasEnded = (player: Player, event: TravelEvent) => !isOffered(event) && event.finish_time <= player.world.now;
const isDiscounted = (player: Player) => openRunOf(player, TRAVEL_CONTEST) !== undefined;
const rarityOf = ({ base_id }: TravelEvent) => rules.rarityOf(base_id) ?? refuse('事件不存在');
const secondsOf = ({ time }: RarityRow) => 60 * time;
const awayOf = (player: Player) => saved.of(player).events.flatMap(({ heroes }) => heroes);
const traveller = ({ id, base_id, star }: Hero) => ({ id, base_id, star, realm: kindOf(base_id).realm });

/**
 * Refreshes used today are subtracted from the allowance, and the floor of 0 keeps the number from
 * going negative if the privilege ends during the day.
 */
function freeRefreshes(player: Player): number {
  const extra = hasPrivilege(player, Privilege.travel) ? rules.PRIVILEGE_REFRESHES : 0;
  return Math.max(0, rules.FREE_REFRESHES + extra - today.of(player).refreshes);
}

/** Draws the conditions of an event, each at most once. */
function drawConditions(dice: SeededRandom, row: RarityRow): number[] {
  const drawn: number[] = [];
  // Each column lists its choices as {id,weight} pairs. With 3 already drawn, "{3,50}{7,20}"
  // leaves only 7, and a column with nothing left adds no condition.
  for (const text of [row.first_condition, row.second_condition, row.third_condition, row.fourth_condition]) {
    const choices = [...text.matchAll(/\{(\d+),(\d+)\}/g)]
      .map(([, id, weight]) => ({ id: Number(id), weight: Number(weight) }))
      .filter(({ id }) => !drawn.includes(id));
    if (choices.length > 0) drawn.push(dice.weighted(choices, ({ weight }) => weight).id);
  }
  return drawn;
}

/**
 * Draws a rarity by weight among those allowed, then a reward and an event of that same rarity,
 * and saves the result as an open offer.
 */
function offer(player: Player, dice: SeededRandom, allows = (_rarity: number) => true): TravelEvent {
  const state = saved.of(player);
  const allowed = rarities.rows().filter(({ rare_id }) => allows(rare_id));
  const rarity = dice.weighted(allowed, ({ weight }) => weight);
  const isOfRarity = ({ rare_id }: { rare_id: number }) => rare_id === rarity.rare_id;
  const { base_id, num } = dice.pick(travelRewards.rows().filter(isOfRarity)).award;
  // Ids run from 1 to 65535 and then wrap: 65534 gives 65535, which gives 1. The loop skips ids
  // still in the list, and as the counter never returns to 0, a lastId of 0 means that nothing has
  // been offered yet.
  do state.lastId = (state.lastId % LAST_ID) + 1;
  while (state.events.some(({ id }) => id === state.lastId));
  const event: TravelEvent = {
    id: state.lastId,
    base_id: dice.pick(travelEvents.rows().filter(isOfRarity)).base_id,
    finish_time: 0,
    reward: { base_id, num },
    conditions: drawConditions(dice, rarity),
    heroes: [],
  };
  state.events.push(event);
  return event;
}

function fillOffers(player: Player, dice: SeededRandom): void {
  while (saved.of(player).events.filter(isOffered).length < OFFERS) offer(player, dice);
}

/**
 * Offers the very first event, one for which the player has a suitable hero. Leaves enough travel points for another
 * event.
 */
function offerFirst(player: Player, dice: SeededRandom): void {
  const event = offer(player, dice, (rarity) => rarity === rules.Rarity.common);
  const [hero] = heroesOf(player);
  // The second condition asks for a realm. Make that the realm of a hero whom the player has.
  if (hero) event.conditions.splice(1, 1, REALM_CONDITIONS + traveller(hero).realm);
  // This only tops up: with a travel_value of 5, a player with 3 points gets 10, and one with 12
  // keeps 12.
  player.role.travel = Math.max(player.role.travel, 2 * rarityOf(event).travel_value);
}

/** The player's events. Each day, new offers fill the free places. Offers that the player has not taken stay. */
function eventsOf(player: Player): TravelEvent[] {
  const state = saved.of(player);
  const day = today.of(player);
  // Below the opening level the day stays unstocked, so a player who reaches that level later in
  // the day still gets offers on the next read.
  if (!day.isStocked && player.role.lev >= rules.TRAVEL_OPEN_LEV) {
    const dice = player.world.diceFor(`dispatch ${player.role.rid} ${player.world.today}`);
    day.isStocked = true;
    if (state.lastId === 0) offerFirst(player, dice);
    fillOffers(player, dice);
  }
  for (const event of state.events)
    event.finish_time = player.world.endOfWait(event.finish_time, secondsOf(rarityOf(event)));
  return state.events;
}

/** The events for the client's list: first those with a reward to collect, then the offers, then those under way. */
function listed(player: Player): TravelEvent[] {
  const rank = (event: TravelEvent) => {
    if (hasEnded(player, event)) return 0;
    return isOffered(event) ? 1 : 2;
  };
  // Sorts a copy, since sort works in place and would reorder the saved list. Events of equal rank
  // keep their saved order.
  return [...eventsOf(player)].sort((a, b) => rank(a) - rank(b));
}

const eventOf = (player: Player, id: number) =>
  eventsOf(player).find((event) => event.id === id) ?? refuse('事件不存在');

/**
 * Whether the dispatch guide can run: the player has never sent anybody, and the automatic choice works for the first
 * event of the list.
 */
function fitsDispatchGuide(player: Player): boolean {
  if (lifetime.of(player, 'travel') > 0) return false;
  const [first] = listed(player);
  if (!first || !isOffered(first) || player.role.travel < rarityOf(first).travel_value) return false;
  const conditions = rules.conditionsOf(first.conditions);
  const away = awayOf(player);
  const free = heroesOf(player).flatMap((hero) => (away.includes(hero.id) ? [] : traveller(hero)));
  return conditions.every((condition) => rules.isMet(condition, free));
}

function sendState(player: Player): void {
  player.send(30201, {
    is_activity_open: Number(isDiscounted(player)),
    left_ref_times: freeRefreshes(player),
    event_list: listed(player).map((event) => ({
      ...event,
      item_list: [event.reward],
      cond_list: event.conditions.map((id) => ({ id })),
    })),
    exe_id_list: awayOf(player).map((id) => ({ id })),
  });
}

function collect(player: Player, ended: readonly TravelEvent[]): void {
  const state = saved.of(player);
  // Matches by object identity, so callers must pass the events that eventsOf returned, not
  // copies. The filter builds a new array, and arrays fetched earlier still hold the removed
  // events.
  state.events = state.events.filter((event) => !ended.includes(event));
  const rewards = ended.map(({ reward }) => reward);
  grant(player, rewards);
}

export const heroDispatch = defineFeature({
  name: 'dispatch',
  guideNeeds: { 100190: fitsDispatchGuide },

  requests: {
    30201: sendState,

    30202(player, { id, hero_id_list }) {
      const event = eventOf(player, id);
      const rarity = rarityOf(event);
      const away = awayOf(player);
      const heroes = hero_id_list.map((hero) => hero.id);
      if (!isOffered(event)) refuse('该游历已经出发');
      if (eventsOf(player).filter((each) => !isOffered(each)).length >= MOST_UNDER_WAY) refuse('进行中的游历已达上限');
      // A party may be smaller than the limit, but no hero may appear twice: [4, 4] makes a set of
      // size 1, which is less than 2.
      if (heroes.length > rarity.number || new Set(heroes).size < heroes.length) refuse('派遣的武将有误');
      if (heroes.some((hero) => away.includes(hero))) refuse('武将正在游历中');
      const party = heroes.map((hero) => traveller(heroOf(player, hero)));
      if (!rules.conditionsOf(event.conditions).every((each) => rules.isMet(each, party))) refuse('未满足派遣条件');
      // Payment comes after all the checks above, so a request refused there costs nothing and
      // leaves the event an offer.
      player.pay('travel', rules.costOf(rarity, isDiscounted(player)));
      event.heroes = heroes;
      event.finish_time = player.world.now + secondsOf(rarity);
      did(player, 'travel');
      if (rarity.rare_id >= rules.Rarity.epic) did(player, 'purpleTravel');
      if (rarity.rare_id >= rules.Rarity.legendary) did(player, 'orangeTravel');
      player.send(30202, { ...DONE, id, finish_time: event.finish_time, hero_id_list });
    },

    30203(player, { id }) {
      const event = eventOf(player, id);
      if (isOffered(event)) refuse('该游历尚未出发');
      if (hasEnded(player, event)) collect(player, [event]);
      else {
        // Gold is charged for the seconds still left, so the price must be taken before the finish
        // time moves to now. This only ends the event; another request collects the reward.
        player.pay('gold', rules.getCostByTime(event.finish_time - player.world.now));
        event.finish_time = player.world.now;
      }
      player.send(30203, DONE);
    },

    30204(player) {
      player.needLevel(rules.TRAVEL_OPEN_LEV);
      // Uses up the free refreshes first, then a refresh item, and gold only when the player has
      // neither.
      if (freeRefreshes(player) > 0) today.of(player).refreshes++;
      else if (owned(player, rules.REFRESH_ORDER) > 0) pay(player, [{ base_id: rules.REFRESH_ORDER, num: 1 }]);
      else player.pay('gold', rules.REFRESH_GOLD);
      saved.of(player).events = eventsOf(player).filter((event) => !isOffered(event));
      // The privileged offer is added before the filling and so takes one of the five places,
      // leaving four for ordinary draws.
      if (hasPrivilege(player, Privilege.grandTravel))
        offer(player, player.dice, (rarity) => rarity >= rules.Rarity.epic);
      fillOffers(player, player.dice);
      player.send(30204, DONE);
    },

    30205(player) {
      const ended = eventsOf(player).filter((event) => hasEnded(player, event));
      if (ended.length === 0) refuse('没有已完成的游历');
      collect(player, ended);
      player.send(30205, DONE);
    },
  },

  on: {
    newDay: sendState,

    // This privilege affects the number of free refreshes, which the client has to be told.
    privilegeGained(player, id) {
      if (id === Privilege.travel) sendState(player);
    },
  },
});
