/*
 * Runs the dragon vein on the server: opening and filling its slots, activating and raising it,
 * and lending what the envoys have to the heroes in the slots. The requests change the saved state
 * in `vein`, and what the client sees is derived afresh from it: `stateOf` builds the vein's
 * message, and the `heroEntry` hook rewrites a seated hero's entry. Changes reach the client
 * through `settle`, which also runs when heroes or the player's level change. Slot numbers in
 * messages start at 1, array positions at 0.
 */
import { EFunOpenLevel } from '#framework/GlobalConst';
import { stageFor } from '#heroes/growth/levels';
import type { OwnHeroEntry } from '#heroes/roster/HeroData';
import { capOf, colorOf, Track } from '#heroes/treasure/growth';
import { ENVOY_COUNT, VeinSlot, VeinState } from '#heroes/vein/DgnConst';
import { cooldownPrice, slotPrices, veinLevels, veinSetting } from '#heroes/vein/tables';
import { ItemGroup } from '#items/PropsConst';
import { DONE, defineFeature, type Player, refuse } from '#server/core';
import { owned, pay } from '#server/items/rewards';
import { reached } from '#server/tasks/deeds';
import { kindsOf } from '../equipment/stock';
import { findHero, heroesOf, heroOf, pushHeroes } from '../roster';
import { emptySlot, envoysOf, isActivated, levelsOf, type Slot, sharesOf, shownLevel, vein } from './veinState';

/**
 * `put_lev` is the hero's own level, not the raised one from `shownLevel`, and 0 for an empty
 * slot.
 */
const slotList = (player: Player) =>
  vein
    .of(player)
    .slots.map((slot, index) => ({ ...slot, index: index + 1, put_lev: findHero(player, slot.hero_id)?.lev ?? 0 }));

/**
 * Picks the envoys once and passes them on, so that levels, shares and `envoy_list` describe the
 * same heroes.
 */
function stateOf(player: Player) {
  const { slots, unlocks } = vein.of(player);
  const envoys = envoysOf(player);
  return {
    ...levelsOf(player, envoys),
    ...sharesOf(player, envoys),
    slot_num: slots.length,
    player_unlock_num: unlocks,
    envoy_list: envoys.map(({ id }, index) => ({ index: index + 1, hero_id: id })),
    slot_hero_list: slotList(player),
  };
}

/** Tells the client which hero levels belong to the dragon vein, so that no page promises a refund for them. */
function tellKept(player: Player): void {
  const kept_list = heroesOf(player).flatMap(({ id, veinLev }) => (veinLev ? { hero_id: id, lev: veinLev } : []));
  if (kept_list.length > 0) player.send(12610, { kept_list });
}

/** If anything in the vein has changed, sends its heroes and then the vein itself. */
function settle(player: Player): void {
  const saved = vein.of(player);
  const seated = saved.slots.flatMap(({ hero_id }) => findHero(player, hero_id) ?? []);
  if (player.role.lev < EFunOpenLevel.dgn && seated.length === 0) return;
  const state = stateOf(player);
  if (saved.told === JSON.stringify(state)) return;
  // Stored before the sends, so that a `settle` set off while they run finds nothing changed and
  // stops.
  saved.told = JSON.stringify(state);
  pushHeroes(player, seated);
  player.send(12601, state);
}

function slotAt(player: Player, index: number): Slot {
  player.needLevel(EFunOpenLevel.dgn);
  const slot = vein.of(player).slots[index - 1] ?? refuse('槽位未解锁');
  slot.cd = player.world.endOfWait(slot.cd, veinSetting('cd_time'));
  return slot;
}

function slotsChanged(player: Player): void {
  settle(player);
  player.send(12603, { slot_hero_list: slotList(player) });
}

/** Lends the envoys' gear to a hero in a slot of the dragon vein. Equipment is lent only if the hero wears none. */
function lendGear(player: Player, entry: OwnHeroEntry): void {
  const { eqm_color, eqm_star, weapon_lev, seal_lev, destiny_lev_list } = sharesOf(player);
  const set = kindsOf(ItemGroup.equipment).filter(({ color, star }) => color === eqm_color && star === eqm_star);
  if (entry.eqm_list.length === 0)
    entry.dragon_eqm_list = set.map(({ base_id, type }) => ({ id: 0, base_id, pos: type, exattr: [] }));
  entry.dragon_weapon_lev = weapon_lev;
  // Covers just the treasures that the hero wears itself. A shared `seal_lev` of 80 on a treasure
  // whose cap is 60 counts as 60, and a colour that the envoys lack gives destiny level 0.
  entry.dragon_seal_list = entry.seal_list.map(({ base_id, pos }) => ({
    pos,
    dragon_seal_lev: Math.min(seal_lev, capOf(base_id, Track.strengthen)),
    dragon_destiny_lev: destiny_lev_list.find(({ color }) => color === colorOf(base_id))?.lev ?? 0,
  }));
}

export const dragonVein = defineFeature({
  name: 'dragonVein',

  requests: {
    12601(player) {
      player.send(12601, stateOf(player));
      tellKept(player);
    },

    12604(player) {
      player.needLevel(EFunOpenLevel.dgn);
      // Read the envoys before `saved.level` is set: from then on `envoysOf` takes the first six
      // slots, which the envoys don't fill until the `unshift` below.
      const envoys = envoysOf(player);
      const { active_status, dragon_level } = levelsOf(player, envoys);
      if (active_status === VeinState.sec1) refuse('龙脉已激活');
      if (active_status === VeinState.fst) refuse(`六名使者都达到${veinSetting('active_lev')}级才能激活`);
      const saved = vein.of(player);
      // The vein starts at the sixth envoy's level: with envoys at 120, 118, 115, 110, 105 and 102
      // it starts at 102.
      saved.level = dragon_level;
      for (const envoy of envoys) envoy.veinLev = dragon_level;
      // Goes to the front, because a position below `ENVOY_COUNT` marks an envoy. The slots that
      // were open before move back by six, so slot 1 becomes slot 7.
      saved.slots.unshift(...envoys.map(({ id }) => ({ ...emptySlot(), hero_id: id })));
      reached(player, 'veinLevel', dragon_level);
      tellKept(player);
      player.send(12604, DONE);
      settle(player);
    },

    12605(player) {
      if (!isActivated(player)) refuse('龙脉尚未激活');
      const { dragon_level, max_dragon_level } = levelsOf(player);
      // The row of the current level holds the price of the next one. At the maximum there is no
      // step, and the refusal comes before `pay` is called.
      const step = dragon_level < max_dragon_level ? veinLevels.row(dragon_level) : undefined;
      pay(player, step?.upgrade_loss ?? refuse('龙脉等级已达上限'));
      vein.of(player).level++;
      settle(player);
      reached(player, 'veinLevel', dragon_level + 1);
      player.send(12605, { ...DONE, dragon_level: dragon_level + 1 });
    },

    12606(player, { index, hero_id }) {
      const slot = slotAt(player, index);
      const hero = heroOf(player, hero_id);
      if (slot.hero_id) refuse('该槽位已有武将');
      if (slot.cd > player.world.now) refuse('槽位冷却中');
      if (vein.of(player).slots.some((each) => each.hero_id === hero_id)) refuse('该武将在龙脉槽位中已上阵');
      // Matters before activation, when the envoys are in no slot. Afterwards the check above
      // already finds them.
      if (envoysOf(player).includes(hero)) refuse('龙脉使者不能放入槽位');
      slot.hero_id = hero_id;
      slotsChanged(player);
      const shares = sharesOf(player);
      player.send(12606, { ...DONE, ...shares, index, hero_id, all_weapon_lev: shares.weapon_lev });
    },

    12607(player, { index }) {
      const slot = slotAt(player, index);
      const hero = findHero(player, slot.hero_id) ?? refuse('该槽位没有武将');
      slot.hero_id = 0;
      slot.cd = player.world.now + veinSetting('cd_time');
      // Push this hero separately: `settle` sends just the heroes that are still in a slot.
      pushHeroes(player, [hero]);
      slotsChanged(player);
      player.send(12607, { ...DONE, index });
    },

    12608(player, { index }) {
      player.needLevel(EFunOpenLevel.dgn);
      const saved = vein.of(player);
      const { dragon_loss, gold_loss } = slotPrices.row(++saved.unlocks) ?? refuse('槽位已全部解锁');
      // `push` returns the new length, so with two slots open the request must name slot 3.
      if (index !== saved.slots.push(emptySlot())) refuse('请先解锁前面的槽位');
      pay(player, [owned(player, dragon_loss.base_id) >= dragon_loss.num ? dragon_loss : gold_loss]);
      // Send the state after the reply. On the reply the client counts one more slot by itself, so it would otherwise
      // count the new slot twice.
      player.send(12608, { ...DONE, index });
      settle(player);
    },

    12609(player, { index }) {
      const slot = slotAt(player, index);
      pay(player, [cooldownPrice(slot.cd - player.world.now) ?? refuse('该槽位不在冷却中')]);
      slot.cd = 0;
      slotsChanged(player);
      player.send(12609, { ...DONE, index });
    },
  },

  commands: {
    重置龙脉(player) {
      // Collect the heroes first, as the slots no longer name them after the reset.
      const seated = vein.of(player).slots.flatMap(({ hero_id }) => findHero(player, hero_id) ?? []);
      vein.reset(player);
      pushHeroes(player, seated);
      player.send(12601, stateOf(player));
    },
  },

  on: {
    heroEntry(player, entry) {
      const index = vein.of(player).slots.findIndex(({ hero_id }) => hero_id === entry.id);
      if (index < 0) return;
      // Before activation the first positions are ordinary slots, so position alone doesn't make
      // an envoy.
      const isEnvoy = isActivated(player) && index < ENVOY_COUNT;
      // A level 40 hero with a star cap of 80 in a level 102 vein shows level 80. The stage below
      // is worked out from this raised level, so keep the order.
      entry.lev = shownLevel(player, { ...entry, wakeLev: entry.wake_lev });
      entry.stage = Math.max(entry.stage, stageFor(entry.lev, entry.star));
      entry.dragon_vein_status = 1;
      entry.dragon_slot = isEnvoy ? VeinSlot.envoy : VeinSlot.receiver;
      if (!isEnvoy) lendGear(player, entry);
    },

    heroRemoved(player, { id }) {
      // The slot stays in place, so the others keep their numbers, and no cooldown starts.
      for (const slot of vein.of(player).slots) if (slot.hero_id === id) slot.hero_id = 0;
    },

    heroesChanged: settle,
    levelChanged: settle,
  },
});
