/*
 * Serves the hero list and single heroes, sells roster slots, switches locks, and gives players
 * their heroes at creation, as veterans and as grants. The stored heroes live in the roster
 * module; this code changes them there and pushes the result to the client. The developer commands
 * and the veteran set-up share `fullyGrown`, so both give a hero a stage and level that match its
 * stars.
 */
import { assign } from '#engine/assign';
import { levelCapOf } from '#heroes/growth/levels';
import { WAKE_STAR } from '#heroes/growth/materials';
import { HeroConst } from '#heroes/roster/HeroConst';
import { ALL_SLOTS_BOUGHT, MOST_SLOTS, slotPrice } from '#heroes/roster/rosterRules';
import { heroBases } from '#heroes/roster/tables';
import { DONE, defineFeature, type Player, refuse, wholeNumber } from '../core';
import {
  addHeroes,
  capacityOf,
  collection,
  type Growth,
  heroEntry,
  heroesOf,
  heroOf,
  kindOf,
  needRoom,
  pushHeroes,
  removeHeroes,
  roster,
} from './roster';

/** 赵云, the first hero of every player. */
const FIRST_HERO = 205050;
/** What a new player owns: enough for the tutorial's first lessons in levelling up. */
const FIRST_PURSE = { coin: 5000, hero_exp: 3000 };
/** 关羽, 诸葛亮, 刘备, 张飞, 吕布 and 周瑜. */
const VETERAN_TEAM = [205010, 205020, 205030, 205040, 405020, 305020];

const capacity = (player: Player) => ({ max_num: capacityOf(player), buy_count: roster.of(player).purchases });

/**
 * Only kinds with a truthy `manual` are taken; the others yield an empty list, which `flatMap`
 * drops.
 */
const namedKinds = () => heroBases.rows().flatMap((kind) => (kind.manual ? kind.base_id : []));

/** The highest growth that a number of stars allows. */
function fullyGrown(star: number, wakeLev = 0): Growth {
  // The stage follows the stars up to its own limit. The level cap depends on all three values,
  // and where the rules give none the hero stays at level 1.
  const stage = Math.min(star, HeroConst.HSTAGEM_SGC);
  return { star, stage, wakeLev, lev: levelCapOf({ star, stage, wakeLev }) ?? 1 };
}

/** Finds the hero that a developer command names, either by the `base_id` that screens show or by the hero's own id. */
const namedHero = (player: Player, id: string | undefined) =>
  heroesOf(player).find(({ base_id }) => base_id === Number(id)) ?? heroOf(player, wholeNumber(id, 1));

export const heroes = defineFeature({
  name: 'heroes',
  errorReply: 20099,

  requests: {
    20000(player) {
      player.send(20000, { list: heroesOf(player).map((hero) => heroEntry(player, hero)), ...capacity(player) });
    },

    20001: (player, { id }) => player.send(20001, heroEntry(player, heroOf(player, id))),

    20007(player) {
      if (capacityOf(player) >= MOST_SLOTS) refuse(ALL_SLOTS_BOUGHT);
      // The price uses the number of earlier purchases, so the first costs `slotPrice(0)`. The
      // count rises before the gold is taken; if the player is short of gold, the refusal undoes
      // that too.
      player.pay('gold', slotPrice(roster.of(player).purchases++));
      player.send(20007, { res: 1, msg: '扩充成功', ...capacity(player) });
    },

    20013: (player) => player.send(20013, collection.of(player)),

    20014(player, { hero_id, status }) {
      const hero = heroOf(player, hero_id);
      hero.locked = wholeNumber(status, 0, 1) === 1;
      pushHeroes(player, [hero]);
      player.send(20014, { ...DONE, hero_id, status });
    },
  },

  commands: {
    /** Arguments: the hero's base id, then optionally the count and the stars. */
    激活武将(player, [baseId, count = '1', star]) {
      const kind = kindOf(wholeNumber(baseId, 1));
      // A hero cannot be made with fewer stars than its kind starts with, nor more than it can
      // reach.
      const growth = { star: wholeNumber(star ?? kind.star, kind.star, kind.max_star) };
      addHeroes(player, Array(wholeNumber(count, 1, 1000)).fill(kind.base_id), growth);
    },
    激活全部武将(player) {
      addHeroes(player, namedKinds());
    },
    清空武将和阵容(player) {
      removeHeroes(player, heroesOf(player));
    },
    一键武将(player, [id]) {
      const hero = namedHero(player, id);
      // Never lowers the hero: one with 11 stars keeps them, and a kind that cannot reach the
      // waking star stops at its own maximum.
      const star = Math.max(hero.star, Math.min(WAKE_STAR, kindOf(hero.base_id).max_star));
      // Writes star, stage, awakening and level into the stored hero itself, which `Object.assign`
      // also returns for the push.
      pushHeroes(player, [Object.assign(hero, fullyGrown(star, hero.wakeLev))]);
    },
    设置武将觉醒(player, [id]) {
      const hero = namedHero(player, id);
      if (!kindOf(hero.base_id).wake_lev) refuse('该武将不能觉醒');
      // Only stars and awakening change here; level and stage stay as they were.
      pushHeroes(player, [assign(hero, { star: Math.max(hero.star, WAKE_STAR), wakeLev: 1 })]);
    },
  },

  on: {
    created(player) {
      addHeroes(player, [FIRST_HERO]);
      player.gain('coin', FIRST_PURSE.coin);
      player.gain('hero_exp', FIRST_PURSE.hero_exp);
    },

    veteran(player) {
      // The leader is awakened and one star past the waking star, the next two stand at it, and
      // the last three have eight stars.
      addHeroes(player, VETERAN_TEAM.slice(0, 1), fullyGrown(WAKE_STAR + 1, 1));
      addHeroes(player, VETERAN_TEAM.slice(1, 3), fullyGrown(WAKE_STAR));
      addHeroes(player, VETERAN_TEAM.slice(3), fullyGrown(8));
      // Ungrown copies of the named kinds and of the team serve as spare heroes.
      addHeroes(player, [...namedKinds(), ...VETERAN_TEAM]);
      addHeroes(player, [101010, 102010, 201010, 202010, 301010, 302010, 401010, 402010]);
    },

    grantHero(player, baseId) {
      // Asked first, so that a full roster refuses the grant before a hero is added.
      needRoom(player);
      addHeroes(player, [baseId]);
    },
  },
});
