/*
 * Plays the guild's daily part, dungeon, boss and war for a bot, and offers them as modes. Each
 * play function first goes through isMember, which finds a guild if the bot has none, and gives
 * undefined without one. The fighting modes ask for fights until one is refused or their limit is
 * reached, and also give undefined if none took place.
 */
import { EFunOpenLevel } from '#framework/GlobalConst';
import { BOSS_TRIES, CAREERS, HELP_FRAGMENTS, HELP_POSITIONS, JoinType } from '#modes/guild/GuildConst';
import { feteChests, rites, warCities } from '#modes/guild/tables';
import type { FreePlayer } from '../FreePlayer';
import type { Mode } from './modes';

/** How long the bot waits for its application to be approved. Simulated leaders take half a minute. */
const APPROVAL_SECONDS = 60;
const BOSS_COOLDOWN = 121;
const WAR_BOXES = 40;

function isMember(bot: FreePlayer): boolean {
  if (bot.role.guild_id) return true;
  const { lev } = bot.role;
  const fits = bot
    .look(18006)
    .guild_list.filter(({ join_lev, mem_num, max_mem_num }) => join_lev <= lev && mem_num < max_mem_num);
  // A guild that anyone may join is preferred, since the others have to approve the application
  // first.
  const guild = fits.find(({ join_type }) => join_type === JoinType.open) ?? fits[0];
  if (guild) bot.ask(18004, { id: guild.guild_id });
  // Still no guild means that the application is pending or that none was sent, so the role is
  // looked at once more after the wait.
  if (!bot.role.guild_id) bot.wait(APPROVAL_SECONDS);
  return bot.role.guild_id > 0;
}

/** Does the day's rite, gives and asks for aid, claims the activeness rewards and learns skills. */
function takePart(bot: FreePlayer): boolean[] | undefined {
  if (!isMember(bot)) return undefined;
  const [rite] = rites.rows();
  if (rite && !bot.look(18035).fate_type) bot.ask(18036, { type: 1 });
  // The state is read again because the rite above may have changed fate_num.
  const { fate_num, raward_list } = bot.look(18035);
  for (const { count } of feteChests.rows())
    if (count <= fate_num && !raward_list.some(({ num }) => num === count)) bot.ask(18037, { num: count });

  for (const [index, pos] of HELP_POSITIONS.entries()) bot.ask(18041, { pos, base_id: HELP_FRAGMENTS[index] ?? 0 });
  bot.ask(18046);
  const { list, my_list, count, max_count } = bot.look(18040);
  // With a max_count of 20 and a count of 17, the first three pleas get aid.
  for (const plea of list.slice(0, max_count - count)) bot.ask(18042, plea);
  for (const { pos, be_count, reward_count } of my_list) if (be_count > reward_count) bot.ask(18043, { pos });
  bot.ask(18044);

  while (bot.ask(18026));
  // map asks for every career in each round, and a single accepted request is enough for another
  // round.
  for (let learnt = true; learnt; ) learnt = CAREERS.map((career) => bot.ask(18031, { career })).includes(true);
  return [];
}

function fightDungeon(bot: FreePlayer): boolean[] | undefined {
  if (!isMember(bot)) return undefined;
  const outcomes: boolean[] = [];
  for (;;) {
    const { fight_count, max_count } = bot.look(18052);
    if (fight_count >= max_count) break;
    if (bot.fight(18053, { id: bot.look(18050).cur_id }) === undefined) break;
    // Any damage counts as a success here, whatever bot.fight returned.
    outcomes.push(bot.player.last(18053).hurt.dataNum > 0);
  }
  return outcomes.length > 0 ? outcomes : undefined;
}

function fightBoss(bot: FreePlayer): boolean[] | undefined {
  if (!isMember(bot)) return undefined;
  const outcomes: boolean[] = [];
  // The wait follows each fight, also the last one. A refusal leaves the loop without waiting.
  for (let tries = 0; tries < BOSS_TRIES; tries++, bot.wait(BOSS_COOLDOWN)) {
    if (bot.fight(31204) === undefined) break;
    outcomes.push(bot.player.last(31204).damage.dataNum > 0);
  }
  // Snatching is only tried if the boss could not be fought at all.
  for (let tries = 0; outcomes.length === 0 && tries < BOSS_TRIES; tries++, bot.wait(BOSS_COOLDOWN)) {
    const weakest = bot.look(31205).snatch_list.toSorted((a, b) => a.fc - b.fc)[0];
    const won = weakest && bot.fight(31206, { id: weakest.id });
    // Undefined stands for an empty list as well as for a refused fight.
    if (won === undefined) break;
    outcomes.push(won);
  }
  return outcomes.length > 0 ? outcomes : undefined;
}

function fightWar(bot: FreePlayer): boolean[] | undefined {
  if (!isMember(bot)) return undefined;
  // Tries the positions in turn and stops at the first box that is granted.
  if (bot.look(18134).has_box) for (let pos = 1; pos <= WAR_BOXES && !bot.ask(18132, { pos }); pos++);
  const outcomes: boolean[] = [];
  const [city] = warCities.rows();
  while (city && bot.fight(18133, { city_id: city.id }) !== undefined)
    outcomes.push(bot.player.last(18133).damage.dataNum > 0);
  return outcomes.length > 0 ? outcomes : undefined;
}

const guildMode = (name: string, play: Mode['play']): Mode => ({ name, level: () => EFunOpenLevel.guild, play });

export const guildModes: readonly Mode[] = [
  guildMode('guild', takePart),
  guildMode('guild dungeon', fightDungeon),
  guildMode('guild boss', fightBoss),
  guildMode('guild war', fightWar),
];
