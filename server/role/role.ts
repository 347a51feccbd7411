/*
 * Serves profile cards, the world's state and renaming, and offers developer commands that change
 * levels and currencies. A card is filled from its owner's role and then passed to the other
 * features through the `card` event before it is sent. VIP changes go through setVipLevel, which
 * updates the role, the deeds and the looks before it tells the other features. World state goes
 * to a player on request, and to everybody when the world's level may have changed.
 */
import { assign } from '#engine/assign';
import { embattleType } from '#formation/EmbattleConst';
import { reached } from '#server/tasks/deeds';
import { FREE_RENAMES, RENAME_GOLD } from '#settings/SettingConst';

import {
  CURRENCY_NAMES,
  type Currency,
  checkRoleName,
  defineFeature,
  type Player,
  refuse,
  type World,
  wholeNumber,
} from '../core';
import { forceNewDay, runOnce } from '../core/lifecycle';
import { blank } from '../core/messages';
import { fixedWorldLevel, worldLevel } from '../core/worldLevel';

const VIP_LOOK = 5;
const HIGHEST_VIP_LEVEL = 13;

/** Sets the VIP level, also in the player's looks, where other players see it. */
export function setVipLevel(player: Player, level: number): void {
  // Must come before `vipChanged`: its listener in the VIP feature reads `vip_lev` from the role
  // to list the tasks of the new level.
  player.role.vip_lev = level;
  reached(player, 'vipLevel', level);
  const look = player.role.looks.find(({ key }) => key === VIP_LOOK);
  if (look) player.send(12202, { list: [assign(look, { val: level })] });
  player.emit('vipChanged');
}

/**
 * The formations that everybody may see on a player's profile card. Seeing the others would help to beat hidden
 * defences.
 */
const ON_CARDS: readonly number[] = [embattleType.base, embattleType.warlords];

/** All cross-server modes are open: this server forms a cross-server group by itself. */
const worldState = (world: World) => ({
  world_lv: worldLevel(world),
  kfwarlords_status: 1,
  kfrank_status: 1,
  kfdan_status: 1,
  kfarena_status: 1,
  kf_multiarena_status: 1,
  kf_siege_status: 1,
});

export const role = defineFeature({
  name: 'role',

  requests: {
    12064(player, { role_id, type: wanted }) {
      const other = player.world.player(role_id.dataNum) ?? refuse('玩家不存在');
      // Players see each of their own formations, but for others a type outside ON_CARDS falls
      // back to the base one without a refusal.
      const type = other === player || ON_CARDS.includes(wanted) ? wanted : embattleType.base;
      const { rid, zone_id, name, sex, reg_pf, lev, fc, guild_name, vip_lev, looks } = other.role;
      const card = { ...blank(12064), rid, zone_id, name, sex, lev, fc, guild_name, looks, type };
      card.platform = reg_pf;
      card.vip = vip_lev;
      // Raised on the card's owner, not on the viewer, so that handlers add the owner's data. What
      // they add must be in place before the send below.
      other.emit('card', card);
      player.send(12064, card);
    },

    12066: (player) => player.send(12067, worldState(player.world)),

    12072(player, { name }) {
      // Checked before paying, so that a bad name costs nothing. The payment in turn precedes the
      // change, so a player short of gold keeps the old name.
      checkRoleName(player.world, name);
      if (player.role.rename_cnt >= FREE_RENAMES) player.pay('gold', RENAME_GOLD);
      player.role.name = name;
      // One rename uses up all the free ones that are left: if FREE_RENAMES were 2, a count of 0
      // would become 2 and not 1.
      player.role.rename_cnt = Math.max(player.role.rename_cnt + 1, FREE_RENAMES);
      player.send(12072, { res: 1, msg: '改名成功' });
    },
  },

  commands: {
    设等级: (player, [level]) => player.setLevel(wholeNumber(level, 1)),
    获得经验: (player, [amount]) => player.gainExp(wholeNumber(amount, 1)),
    设VIP等级: (player, [level]) => setVipLevel(player, wholeNumber(level, 0, HIGHEST_VIP_LEVEL)),
    获得非绑元宝: (player, [amount]) => player.gain('gold', wholeNumber(amount, 1)),
    获得非绑铜钱: (player, [amount]) => player.gain('coin', wholeNumber(amount, 1)),
    '一键全清元宝、铜钱': (player) => assign(player.role, { gold: 0, coin: 0 }),
    一键角色: (player) => runOnce(player, 'veteran'),
    触发角色0点处理: forceNewDay,
    强制断线: (player) => player.disconnect(),
    世界等级({ world }, [level]) {
      fixedWorldLevel.of(world).level = wholeNumber(level, 0, 999);
      world.broadcast(12067, worldState(world));
    },
  },

  on: {
    /** If the player has raised the world's level, tells everybody: that may open modes. */
    levelChanged({ world }, _, level) {
      // Also holds when the player merely reaches a level that the world already had; the same
      // state then goes out again.
      if (level === worldLevel(world)) world.broadcast(12067, worldState(world));
    },

    veteran(player) {
      // The maximum keeps a role that is already beyond level 155 from being lowered, and likewise
      // the VIP level below.
      player.setLevel(Math.max(player.role.lev, 155));
      setVipLevel(player, Math.max(player.role.vip_lev, 10));
      for (const currency of Object.keys(CURRENCY_NAMES) as Currency[]) player.gain(currency, 100_000);
      player.gain('coin', 200_000_000);
      player.gain('hero_exp', 200_000_000);
    },

    newDay(player) {
      player.role.every_day_charge = 0;
      player.role.active = 0;
    },
  },
});
