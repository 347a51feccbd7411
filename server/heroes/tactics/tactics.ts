/*
 * Lets players draw tactics, put them into the slots of suitable heroes and complete handbook
 * sets. Drawing and the command both go through `activate`, which stores the ids and refreshes the
 * sets and the list of heroes that could wear something. Slots are kept by hero id and written
 * through `setSlot`, while `wear` and `takeOff` hold the rules and leave the push to their
 * callers. `heroEntry` copies the slots into a hero's entry, from which `heroAttrs` takes the
 * bonuses of worn tactics before adding those of the sets.
 */
import { HeroConst } from '#heroes/roster/HeroConst';
import { getHName } from '#heroes/roster/rosterRules';
import { BookStatus, TACTIC_COLORS } from '#heroes/tactics/TacticsConst';
import {
  type Tactic,
  type TacticBook,
  tacticBooks,
  tacticLocks,
  tacticLots,
  tactics as tacticRows,
  tacticSteps,
} from '#heroes/tactics/tables';
import { hasGrownTo, idsOf, suits } from '#heroes/tactics/tacticRules';
import { DONE, defineFeature, defineState, type Player, refuse } from '#server/core';
import { pay } from '#server/items/rewards';
import { did } from '#server/tasks/deeds';
import { findHero, type Hero, heroesOf, heroOf, kindOf, pushHeroes } from '../roster';

const state = defineState('tactics', () => ({
  /** The ids of the activated tactics. */
  active: [] as number[],
  /** The ids of the activated handbook sets. */
  books: [] as number[],
  /**
   * By hero id and position: the tactic in each open slot, or 0. A hero is not listed while the first slot is the only
   * open one and still empty.
   */
  slots: {} as Record<number, Record<number, number>>,
}));

/**
 * A hero without a record has the first slot open and empty. This default is not saved until
 * `setSlot` writes.
 */
const slotsOf = (player: Player, heroId: number): Readonly<Record<number, number>> =>
  state.of(player).slots[heroId] ?? { 1: 0 };

function setSlot(player: Player, heroId: number, pos: number, tacticId: number): void {
  // Builds a new record on top of the default, so the first slot is never lost. Opening slot 2 of
  // an unlisted hero gives `{ 1: 0, 2: 0 }`.
  state.of(player).slots[heroId] = { ...slotsOf(player, heroId), [pos]: tacticId };
}

/**
 * Lists empty slots too, with the `base_id` 0. The result is a new array, so callers may change
 * slots while they loop over it.
 */
const wornBy = (player: Player, heroId: number) =>
  Object.entries(slotsOf(player, heroId)).map(([pos, base_id]) => ({ pos: Number(pos), base_id }));

const inSlot = (player: Player, hero: Hero, pos: number): number =>
  slotsOf(player, hero.id)[pos] ?? refuse('战法槽位未解锁');

/**
 * Returns the first match, which is enough because `wear` refuses a tactic that already has a
 * wearer. Unlisted heroes wear nothing and need no search.
 */
function wearerOf(player: Player, tacticId: number): { hero: Hero; pos: number } | undefined {
  for (const heroId of Object.keys(state.of(player).slots).map(Number)) {
    const hero = findHero(player, heroId);
    const slot = wornBy(player, heroId).find(({ base_id }) => base_id === tacticId);
    if (hero && slot) return { hero, pos: slot.pos };
  }
  return undefined;
}

const activeTactics = (player: Player): Tactic[] => state.of(player).active.flatMap((id) => tacticRows.row(id) ?? []);

/** Puts a tactic that nobody wears into a hero's slot. It replaces the tactic that was there. */
function wear(player: Player, hero: Hero, pos: number, tacticId: number): void {
  const tactic = activeTactics(player).find(({ tactics_id }) => tactics_id === tacticId) ?? refuse('战法尚未激活');
  // Called for its refusal alone: a locked slot must stop the request before `setSlot` would
  // create it.
  inSlot(player, hero, pos);
  if (!suits(tactic, hero.base_id)) refuse('该武将无法穿戴此战法');
  if (wearerOf(player, tacticId)) refuse('战法已被穿戴');
  setSlot(player, hero.id, pos, tacticId);
}

function takeOff(player: Player, hero: Hero, pos: number): number {
  // Unlike in `inSlot`, `||` also refuses the 0 of an empty slot.
  const tacticId = inSlot(player, hero, pos) || refuse('该槽位没有战法');
  setSlot(player, hero.id, pos, 0);
  return tacticId;
}

/** How many tactics of a colour are activated, and what the next draw requires and costs. */
function progressOf(player: Player, color: number) {
  // Counts what is activated before the draw, so the third draw of a colour looks for the step
  // whose range, both ends included, contains 2. If no step matches, the target is 0 and the cost
  // is empty.
  const active_num = activeTactics(player).filter((tactic) => tactic.color === color).length;
  const step = tacticSteps
    .rows()
    .find((row) => row.color === color && row.active_min <= active_num && active_num <= row.active_max);
  const need = step?.active_cond.possess_hero;
  return {
    color,
    active_num,
    active_num_max: tacticRows.rows().filter((tactic) => tactic.color === color).length,
    progress: need ? heroesOf(player).filter((hero) => hasGrownTo(hero, need)).length : 0,
    target: need?.count ?? 0,
    loss: [...(step?.loss ?? [])],
  };
}

function bookStatus(player: Player, book: TacticBook): number {
  const { active, books } = state.of(player);
  // Asked first, because a set that has been activated also has all its tactics and would
  // otherwise be reported as ready again.
  if (books.includes(book.handbook_id)) return BookStatus.active;
  return idsOf(book.tactics_id_list).every((id) => active.includes(id)) ? BookStatus.ready : BookStatus.unmet;
}

function sendState(player: Player): void {
  const { active } = state.of(player);
  player.send(12701, {
    tactics_list: tacticRows.rows().map(({ tactics_id: id }) => ({ base_id: id, status: Number(active.includes(id)) })),
    progress_list: TACTIC_COLORS.map((color) => progressOf(player, color)),
  });
}

function sendBooks(player: Player): void {
  const { active } = state.of(player);
  const book_list = tacticBooks.rows().map((book) => ({
    base_id: book.handbook_id,
    status: bookStatus(player, book),
    tactics_list: idsOf(book.tactics_id_list).flatMap((base_id) => (active.includes(base_id) ? [{ base_id }] : [])),
  }));
  player.send(12708, { book_list });
}

/** Sends the heroes with an empty slot for which there is a suitable unworn tactic. */
function sendWearers(player: Player): void {
  // Worked out once, before the heroes are filtered, since it does not depend on the hero.
  const free = activeTactics(player).filter(({ tactics_id }) => !wearerOf(player, tactics_id));
  const list = heroesOf(player)
    .filter(({ id }) => Object.values(slotsOf(player, id)).includes(0))
    .filter(({ base_id }) => free.some((tactic) => suits(tactic, base_id)))
    .map(({ id }) => ({ hero_id: id }));
  player.send(12710, { list });
}

function activate(player: Player, tacticIds: readonly number[]): void {
  const saved = state.of(player);
  // The set drops ids that are already there, so activating a tactic twice does no harm.
  saved.active = [...new Set([...saved.active, ...tacticIds])];
  sendBooks(player);
  sendWearers(player);
}

export const tactics = defineFeature({
  name: 'tactics',

  requests: {
    12701: sendState,

    12702(player, { color }) {
      player.needLevel(HeroConst.TACTICS_SGC);
      const { active_num, progress, target, loss } = progressOf(player, color);
      // A lot takes part once `first_limit` tactics of its colour are activated: with a limit of 3
      // it is left out while there are 2. Tactics the player already has are removed, so a draw
      // never repeats one.
      const lots = tacticLots
        .rows()
        .filter((lot) => lot.color === color && lot.first_limit <= active_num)
        .filter((lot) => !state.of(player).active.includes(lot.tactics_id));
      if (lots.length === 0) refuse('该品质的战法已全部激活');
      if (progress < target) refuse('所需武将数量不足');
      // Comes after the other refusals and before the dice, so nothing is drawn that has not been
      // paid for.
      pay(player, loss);
      const base_id = player.dice.weighted(lots, ({ weight }) => weight).tactics_id;
      activate(player, [base_id]);
      did(player, 'tacticActivate');
      player.send(12702, { ...DONE, base_id });
    },

    12703(player, { hero_id, pos }) {
      player.needLevel(HeroConst.TACTICS_SGC);
      const hero = heroOf(player, hero_id);
      const lock = tacticLocks.row(pos) ?? refuse('没有这个槽位');
      // Tests for the key and not its value, as an open slot may hold 0.
      if (pos in slotsOf(player, hero_id)) refuse('该槽位已解锁');
      if (!hasGrownTo(hero, lock.unlock_cond.current_hero)) refuse('解锁条件未满足！');
      pay(player, lock.loss);
      setSlot(player, hero_id, pos, 0);
      pushHeroes(player, [hero]);
      did(player, 'tacticSlot');
      player.send(12703, { ...DONE, hero_id, pos });
    },

    12704(player, { hero_id }) {
      // `is_suit` refers to the hero asked about, whereas `hero_id` and `pos` name the current
      // wearer, who may be another hero. Both are 0 if nobody wears the tactic.
      const kind = heroOf(player, hero_id).base_id;
      const list = activeTactics(player).map((tactic) => {
        const { hero, pos = 0 } = wearerOf(player, tactic.tactics_id) ?? {};
        const hero_name = hero ? getHName(hero.wakeLev, kindOf(hero.base_id).name) : '';
        return {
          base_id: tactic.tactics_id,
          hero_id: hero?.id ?? 0,
          hero_name,
          pos,
          is_suit: Number(suits(tactic, kind)),
        };
      });
      player.send(12704, { list });
    },

    12705(player, { base_id, hero_id, pos }) {
      const hero = heroOf(player, hero_id);
      wear(player, hero, pos, base_id);
      pushHeroes(player, [hero]);
      player.send(12705, { ...DONE, base_id, hero_id, pos });
    },

    12706(player, { src_hero_id, src_pos, tar_hero_id, tar_pos }) {
      const source = heroOf(player, src_hero_id);
      const target = heroOf(player, tar_hero_id);
      // The argument is evaluated first, so the tactic is already off when `wear` checks it.
      // Otherwise `wear` would refuse it as worn.
      wear(player, target, tar_pos, takeOff(player, source, src_pos));
      // A move between two slots of one hero should push that hero once.
      pushHeroes(player, [...new Set([source, target])]);
      player.send(12706, DONE);
    },

    12707(player, { hero_id, pos }) {
      const hero = heroOf(player, hero_id);
      takeOff(player, hero, pos);
      pushHeroes(player, [hero]);
      player.send(12707, { ...DONE, hero_id, pos });
    },

    12708: sendBooks,

    12709(player, { base_id }) {
      const status = bookStatus(player, tacticBooks.row(base_id) ?? refuse('没有这个图鉴'));
      if (status !== BookStatus.ready) refuse(status === BookStatus.active ? '图鉴已激活' : '战法尚未集齐');
      state.of(player).books.push(base_id);
      // A set strengthens every hero, whether it wears a tactic or not, so all are pushed.
      pushHeroes(player, heroesOf(player));
      player.send(12709, { ...DONE, base_id });
    },

    12710: sendWearers,
  },

  commands: {
    /** Arguments: the ids of the tactics. Without any, all are activated. */
    激活战法(player, ids) {
      // All ids are looked up before anything is activated, so one unknown id refuses the whole
      // command.
      const named = ids.map((id) => tacticRows.row(id) ?? refuse('没有这个战法'));
      activate(
        player,
        (named.length > 0 ? named : tacticRows.rows()).map(({ tactics_id }) => tactics_id),
      );
      sendState(player);
    },
  },

  on: {
    veteran: (player) => activate(player, [8000101, 8000102, 8000103, 8000106, 8000111, 8000201, 8000203, 8000301]),

    heroEntry(player, entry) {
      entry.tactics_list = wornBy(player, entry.id);
    },

    heroAttrs(player, entry, bonuses) {
      bonuses.push(...entry.tactics_list.map(({ base_id }) => tacticRows.row(base_id)?.attr ?? {}));
      // Added for each hero, regardless of its slots.
      bonuses.push(...state.of(player).books.map((id) => tacticBooks.row(id)?.attr ?? {}));
    },

    kindChanged(player, hero) {
      for (const { pos, base_id } of wornBy(player, hero.id)) {
        const tactic = tacticRows.row(base_id);
        // Skips empty slots, for which `takeOff` would refuse.
        if (tactic && !suits(tactic, hero.base_id)) takeOff(player, hero, pos);
      }
    },

    heroesChanged(player) {
      // Without activated tactics the list of possible wearers is empty, so there is nothing to
      // work out.
      if (state.of(player).active.length > 0) sendWearers(player);
    },

    heroRemoved(player, { id }) {
      // Dropping the record also frees the hero's tactics, since `wearerOf` searches these
      // records.
      delete state.of(player).slots[id];
    },
  },
});
