// The rewards of a guild war: the boxes, the champion's honours and the cross-server rewards.

import { Border, Bubble, Title } from '#looks/lookIds';
import { crossWarBands, warAwards } from '#modes/guild/tables';
import { HOUR, type Player, refuse, type World } from '#server/core';
import { mailUnclaimed } from '#server/kit/unclaimed';
import { grantLook } from '#server/settings/looks';
import { playersOf } from '#server/social/contacts';
import { sendMail } from '#server/social/mail';
import { guilds, isSimulated } from '../guilds';
import { campaignOf, guildRanksOf, hitsOf, type Spoils, type War, warAt } from './campaign';

/** The type of box for every guild below the third place. */
const CONSOLATION = 4;
/** Simulated members open their boxes within this many seconds after the war. */
const OPENING_SPAN = 6 * HOUR;

/**
 * The rank of every guild, with the players who fought for it, wherever they are now. A dissolved guild gets the rank
 * that it would have had, but does not move other guilds down.
 */
function placesOf(world: World) {
  const all = new Set(campaignOf(world).hits.map(({ guild }) => guild));
  const fallen = [...all].filter((id) => !guilds.find(world, id));
  const placesWith = (gone?: number) => {
    const hits = hitsOf(world, gone);
    const fightersOf = (id: number) => [...new Set(hits.filter(({ guild }) => guild === id).map((hit) => hit.id))];
    return guildRanksOf(hits).map(({ id, rank }) => ({ id, rank, fighters: fightersOf(id) }));
  };
  return [...placesWith(), ...fallen.flatMap((gone) => placesWith(gone).filter(({ id }) => id === gone))];
}

export function settleWar(world: World, war: War): void {
  // If nobody has ever looked at the guilds, none exist yet.
  if (guilds.all(world).length === 0) return;
  const campaign = campaignOf(world, war);
  const places = placesOf(world);
  campaign.hits = hitsOf(world);
  campaign.isSettled = true;
  for (const { id, rank, fighters } of places) {
    // Those who were members before the war began get a box even without fighting.
    const faithful = (guilds.find(world, id)?.members ?? []).filter(({ enter_time }) => enter_time < war.start);
    campaign.spoils[id] = {
      type: Math.min(rank, CONSOLATION),
      heirs: [...new Set([...fighters, ...faithful.map((member) => member.id)])],
      opened: [],
    };
    const rewards =
      war.isCross && crossWarBands.rows().find(({ rank_min, rank_max }) => rank_min <= rank && rank <= rank_max)?.award;
    for (const player of playersOf(world, fighters).filter(({ simulated }) => !simulated)) {
      if (rewards) sendMail(player, { subject: '跨服军团战奖励', content: `您的军团名列第${rank}名。`, rewards });
      if (rank > 1) continue;
      grantLook(player, 'title', Title.guildWar);
      grantLook(player, 'headBorder', Border.guild);
      grantLook(player, 'bubble', Bubble.guild);
    }
  }
}

const mayOpen = ({ heirs, opened }: Spoils, id: number) =>
  heirs.includes(id) && !opened.some(({ role_id }) => role_id === id);

const closedBoxes = ({ heirs, opened }: Spoils) =>
  heirs.map((_, index) => index + 1).filter((pos) => !opened.some((box) => box.pos === pos));

function open(world: World, spoils: Spoils, role_id: number, pos: number) {
  const dice = world.diceFor(`war box ${campaignOf(world).war.start} ${role_id}`);
  const row = dice.weighted(
    warAwards.rows().filter(({ type }) => type === spoils.type),
    ({ weight }) => weight,
  );
  spoils.opened.push({ pos, role_id, award_id: row.id });
  return row;
}

/** The boxes of the player's guild, which can be opened until the next war begins. */
export function spoilsOf({ world, role }: Player): Spoils | undefined {
  const { war, spoils: all } = campaignOf(world);
  const spoils = warAt(world) ? undefined : all[role.guild_id];
  for (const id of spoils?.heirs ?? []) {
    if (!spoils || !isSimulated(world, id) || !mayOpen(spoils, id)) continue;
    const dice = world.diceFor(`war opener ${war.start} ${id}`);
    if (war.end + dice.between(-0.2, 1) * OPENING_SPAN <= world.now)
      open(world, spoils, id, dice.pick(closedBoxes(spoils)));
  }
  return spoils;
}

/**
 * Mails unopened boxes before the next war removes them. They go to everybody who has played since the last war began,
 * whatever guild they are in now.
 */
export function mailBoxes(world: World): void {
  const { war, spoils: all } = campaignOf(world);
  for (const spoils of Object.values(all)) {
    const heirs = spoils.heirs.filter((id) => !isSimulated(world, id) && mayOpen(spoils, id));
    for (const player of playersOf(world, heirs)) {
      const [pos = 0] = closedBoxes(spoils);
      if (player.hasComeSince(war.start)) mailUnclaimed(player, '军团战', open(world, spoils, player.id, pos).award);
    }
  }
}

export function hasBox(player: Player): boolean {
  const spoils = spoilsOf(player);
  return spoils !== undefined && mayOpen(spoils, player.id);
}

export function openBox(player: Player, pos: number) {
  const spoils = spoilsOf(player) ?? refuse('没有可开启的宝箱');
  if (!spoils.heirs.includes(player.id)) refuse('未为本军团参战，不能开启宝箱');
  if (!mayOpen(spoils, player.id)) refuse('每人只能开启一个宝箱');
  if (!closedBoxes(spoils).includes(pos)) refuse('该宝箱已被开启');
  return open(player.world, spoils, player.id, pos);
}
