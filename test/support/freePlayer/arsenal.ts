/*
 * Spends what a bot owns on gear, artifacts, tactics, attics and the dragon vein. State is read
 * with `bot.look`, and changes are requested with `bot.ask`, whose result steers the flow: many
 * loops simply repeat a request until it fails, so no costs or limits are worked out here. `equip`
 * runs the steps in order, and most of them do nothing below a certain role level. `unseat` is a
 * separate entry point that shares the `OwnHero` objects of the team with its caller and updates
 * their `isSeated` flag.
 */
import { SEARCH_TYPE } from '#artifacts/GAConst';
import { getPosCfg } from '#artifacts/growth';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { ATTIC_IDS, ATTIC_LEVEL } from '#heroes/attic/HAtticConst';
import { JADE_POSITIONS } from '#heroes/jade/jadeRules';
import { HeroConst } from '#heroes/roster/HeroConst';
import { TACTIC_COLORS } from '#heroes/tactics/TacticsConst';
import { QUICK_STEPS } from '#heroes/treasure/growth';
import { VEIN_ITEM, VeinState } from '#heroes/vein/DgnConst';
import { artifactOfFragment, compoundOf } from '#items/catalogue';
import { ItemGroup, SpecialItem } from '#items/PropsConst';
import { artifactsOf } from '#server/artifacts/positions';
import { configOf, type Entry } from '#server/items/bag';
import type { FreePlayer } from '../FreePlayer';
import { bagOf, bestHeroes, heroesOfBot, type OwnHero } from './growth';

const SLOTS = [1, 2, 3, 4];
const TREASURES = [1, 2];
/**
 * Stones that must be left for a slot to be bought, before the rising part is added: slot 3 is
 * requested with at least 200 + 20 * 1 = 220 stones in the bag, slot 5 with at least 260.
 */
const STONES_KEPT = 200;
/** Heroes for three teams of six. */
const ROSTER = 18;

/**
 * Color outweighs stars as long as stars stay below 10: color 5 with 3 stars gives 53, color 4
 * with 9 stars gives 49. An empty position (undefined or 0) ranks 0, so any piece with a positive
 * rank beats it.
 */
const rankOf = (baseId = 0) => (baseId ? 10 * configOf(baseId).color + configOf(baseId).star : 0);

/** The items of one `ItemGroup` in the bag, the best first. */
const spareOf = (bot: FreePlayer, group: number): Entry[] =>
  bagOf(bot)
    .filter(({ base_id }) => configOf(base_id).group === group)
    .sort((a, b) => rankOf(b.base_id) - rankOf(a.base_id));

/** Puts on the best spare piece wherever it is better than the worn one. Returns the positions that are then filled. */
function wearBest(
  spare: Entry[],
  worn: readonly { pos: number; base_id: number }[],
  positions: readonly number[],
  put: (pos: number, item: Entry) => boolean,
): number[] {
  // The filter callback also sends the requests, one position at a time. `spare` must be sorted
  // best first, because `find` takes the first piece of the right type.
  return positions.filter((pos) => {
    const own = worn.find((piece) => piece.pos === pos);
    const best = spare.find(({ base_id, quantity }) => quantity > 0 && configOf(base_id).type === pos);
    // Counting down keeps a piece from being offered again to the next hero, who gets the same
    // list. If the request fails, the position counts as filled only if something was worn before.
    if (best && rankOf(best.base_id) > rankOf(own?.base_id) && put(pos, best)) best.quantity--;
    else return own !== undefined;
    return true;
  });
}

function dress(bot: FreePlayer, team: readonly OwnHero[]): void {
  // Sent before the bag is read, so that the lists below include whatever these requests change in
  // it.
  for (const type of SLOTS) bot.ask(17053, { type });
  // Read once for the whole team: heroes earlier in `team` choose first.
  const [equipment, treasures, weapons, jade] = [
    ItemGroup.equipment,
    ItemGroup.treasure,
    ItemGroup.divineWeapon,
    ItemGroup.jade,
  ].map((group) => spareOf(bot, group));
  for (const { id: hero_id, realm, base_id } of team) {
    const hero = bot.look(20001, { id: hero_id });
    const wear = (command: 20010 | 20040) => (_pos: number, item: Entry) =>
      bot.ask(command, { hero_id, item_id: item.id });
    wearBest(equipment ?? [], hero.eqm_list, SLOTS, wear(20010));
    if (bot.role.lev >= HeroConst.HSEALOPLV_SGC) {
      // Only treasures of the hero's own realm are considered. The filtered array holds the same
      // entries as `treasures`, so a count lowered here also holds for later heroes.
      const native = (treasures ?? []).filter((item) => configOf(item.base_id).realm === realm);
      for (const pos of wearBest(native, hero.seal_list, TREASURES, wear(20040))) {
        while (bot.ask(20042, { hero_id, pos, up_num: QUICK_STEPS }));
        while (bot.ask(20043, { hero_id, pos }));
      }
    }
    // The last six digits of a weapon's id name its hero: 3205010 would fit hero 205010. A hero
    // who already has a weapon keeps it.
    const own = hero.weapon_list.length === 0 && weapons?.find((item) => item.base_id % 1_000_000 === base_id);
    if (own) bot.ask(20020, { hero_id, item_id: own.id });
    // `hero` was read before the weapon was put on, so `own` has to be checked as well.
    if (own || hero.weapon_list.length > 0) while (bot.ask(20022, { hero_id, pos: 1 }));
    if (bot.role.lev >= HeroConst.HSLIKOPLV_SGC) bot.ask(12911, { hero_id });
    if (bot.role.lev >= HeroConst.YSPAGE_SGC)
      wearBest(jade ?? [], hero.jade_list, JADE_POSITIONS, (pos, item) =>
        bot.ask(20050, { hero_id, pos, item_id: item.id }),
      );
  }
}

/** Searches for artifacts, puts fragments together, and lets the best artifacts fight along with the team. */
function tendArtifacts(bot: FreePlayer): void {
  if (bot.role.lev < EFunOpenLevel.godAnimal) return;
  while (bot.look(31401).left_free_times > 0 && bot.ask(31402, { type: SEARCH_TYPE, times: 1 }));
  while (bot.owns(SpecialItem.BASE_ID_GODANIMAL_LOTTO_ID) > 0 && bot.ask(31402, { type: SEARCH_TYPE, times: 1 }));
  for (const { base_id, quantity } of bagOf(bot)) {
    // Whole artifacts only: 25 fragments at 10 each make 2. Items that are not fragments, or have
    // no recipe, give 0.
    const num = artifactOfFragment(base_id) ? Math.floor(quantity / (compoundOf(base_id)?.num ?? Infinity)) : 0;
    if (num > 0) bot.ask(17055, { pieces_bid: base_id, num });
  }
  const owned = bot.player.act(artifactsOf).sort((a, b) => b.color - a.color || b.star - a.star || b.lev - a.lev);
  // Keeps one artifact per base id. As the list is sorted, the first with an id is its best copy.
  const best = owned.filter((artifact) => artifact === owned.find(({ base_id }) => base_id === artifact.base_id));
  const deployed = bot.look(31301).list;
  for (const [index, { id }] of best.slice(0, getPosCfg(bot.role.lev)).entries()) {
    // An artifact that is already deployed is not sent again, even if its rank has changed.
    if (!deployed.some((place) => place.id === id)) bot.ask(31307, { id, pos: index + 1 });
    while (bot.ask(31304, { id }));
    while (bot.ask(31303, { id, to_lev: 0 }));
  }
  for (const { handbood_id, status } of bot.look(31302).handbook_list)
    if (status === 1) bot.ask(31308, { id: handbood_id });
}

function studyTactics(bot: FreePlayer, team: readonly OwnHero[]): void {
  if (bot.role.lev < HeroConst.TACTICS_SGC) return;
  for (const color of TACTIC_COLORS) while (bot.ask(12702, { color }));
  for (const { id: hero_id } of team) {
    if (bot.look(20001, { id: hero_id }).tactics_list.some(({ base_id }) => base_id > 0)) continue;
    // Fetched anew for each hero, since the previous hero may just have taken a tactic.
    const free = bot.look(12704, { hero_id }).list.find((tactic) => tactic.is_suit && tactic.hero_id === 0);
    if (free) bot.ask(12705, { base_id: free.base_id, hero_id, pos: 1 });
  }
}

function raiseAttics(bot: FreePlayer): void {
  if (bot.role.lev < ATTIC_LEVEL) return;
  // The second request is tried only when the first fails. If it succeeds, the first gets another
  // turn; the loop ends when both fail in a row.
  for (const id of ATTIC_IDS) while (bot.ask(12803, { id, times: 1 }) || bot.ask(12804, { id }));
}

/**
 * Puts the best heroes outside the first team into the dragon vein, which lends them the team's level. They are needed
 * in modes with several teams.
 */
function tendVein(bot: FreePlayer, team: readonly OwnHero[]): void {
  if (bot.role.lev < EFunOpenLevel.dgn) return;
  if (bot.look(12601).active_status === VeinState.sec0) bot.ask(12604);
  while (bot.ask(12605));
  // Read after the requests above, which can change the state and the slots.
  const { slot_num, slot_hero_list, envoy_list, active_status } = bot.look(12601);
  // Each slot costs more than the one before. Some stones are kept for the vein's own levels.
  for (
    let index = slot_num + 1;
    bot.owns(VEIN_ITEM) >= STONES_KEPT + 20 * (index - 2) && bot.ask(12608, { index });
    index++
  );
  const taken = new Set([...slot_hero_list, ...envoy_list].map(({ hero_id }) => hero_id));
  // Outside the state `sec1`, team members must stay out of the slots, the same rule that `unseat`
  // enforces.
  if (active_status !== VeinState.sec1) for (const { id } of team) taken.add(id);
  const waiting = bestHeroes(heroesOfBot(bot), ROSTER).filter(({ id }) => !taken.has(id));
  // Looked up again because the loop above may have opened slots that the earlier list lacks.
  for (const { index, hero_id, cd } of bot.look(12601).slot_hero_list) {
    // `shift` runs last, so a hero leaves the queue only for a slot that is empty and past its
    // cooldown.
    const next = hero_id === 0 && cd <= bot.now && waiting.shift();
    if (next) bot.ask(12606, { index, hero_id: next.id });
  }
}

/**
 * Takes heroes who have joined the team out of the dragon vein. Until the vein has a level of its own, it takes its
 * level from the team.
 */
export function unseat(bot: FreePlayer, team: readonly OwnHero[]): void {
  if (!team.some(({ isSeated }) => isSeated)) return;
  const { active_status, slot_hero_list } = bot.look(12601);
  if (active_status === VeinState.sec1) return;
  for (const { index, hero_id } of slot_hero_list)
    if (team.some(({ id }) => id === hero_id) && bot.ask(12607, { index })) {
      // Clears the flag only after the request has succeeded, so a later call can return early
      // without asking for the vein.
      const hero = team.find(({ id }) => id === hero_id);
      if (hero) hero.isSeated = false;
    }
}

/** Strengthens the team by everything except stars and levels. */
export function equip(bot: FreePlayer, team: readonly OwnHero[]): void {
  tendVein(bot, team);
  dress(bot, team);
  tendArtifacts(bot);
  studyTactics(bot, team);
  raiseAttics(bot);
}
