/*
 * Plays the competitive modes for a bot and offers them as a list of modes. The arena modes pick
 * the rival with the lowest fc and fight until a fight is refused or the means run out, then claim
 * the targets reached. The league and the siege first divide the best heroes into teams of six,
 * while a tournament is only bet on and read. Each function reports its results as booleans, and
 * gives undefined when there is nothing to report.
 */
import { TeamTypes } from '#formation/EmbattleConst';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { crossMode, meetsLevels } from '#modes/arenas/hub/hubRules';
import { EAwardStatus, IFightType, TEAM_TOKENS, TOKEN } from '#modes/arenas/LadderConst';
import { openLevel, teamCountAt } from '#modes/siege/siegeRules';
import { cities as siegeCities } from '#modes/siege/tables';
import { Status } from '#modes/tournaments/WarlordsConst';
import { worldLevel } from '#server/core/worldLevel';
import { battle } from '#server/modes/siege/battle';
import { canAttack } from '#server/modes/siege/campaign';
import { realmOf } from '#server/modes/siege/realms';
import { rounds } from '#server/modes/siege/schedule';
import type { FreePlayer } from '../FreePlayer';
import { bestHeroes, heroesOfBot, placesFor } from './growth';
import type { Mode } from './modes';

const TEAM = 6;
const LEAGUE = 1;
/** The longest that the bot waits for a match of a tournament, in minutes. */
const LONGEST_ROUND = 8;

/**
 * Sorts a copy, so the server's list keeps its order. An empty list gives undefined, which callers
 * must check.
 */
const weakest = <Rival extends { fc: number }>(rivals: readonly Rival[]) => rivals.toSorted((a, b) => a.fc - b.fc)[0];

/** Whether the world's level and the player's are high enough for a cross-server mode. */
function isAdmitted(bot: FreePlayer, type: number): boolean {
  const row = crossMode(type);
  // The level in the list of modes covers only the role, so the world's level has to be checked
  // here. A mode without a row is not admitted.
  return row !== undefined && bot.player.act(({ world, role }) => meetsLevels(row, worldLevel(world), role.lev));
}

function playArena(bot: FreePlayer): boolean[] | undefined {
  const outcomes: boolean[] = [];
  for (;;) {
    const { enemy_list, free_count } = bot.look(14201);
    const rival = weakest(enemy_list);
    // Whether there are more tokens than the bot keeps for three matches of the team arena.
    const spare = bot.owns(TOKEN) > 3 * TEAM_TOKENS;
    // Free fights go first, and tokens are used only above the reserve. A missing rival, nothing
    // to spend and a refused fight all give undefined and end the loop.
    const won = rival && (free_count > 0 || spare) ? bot.fight(14202, rival) : undefined;
    if (won === undefined) break;
    outcomes.push(won);
  }
  // The targets are read afresh, so that those reached by the fights above can be claimed at once.
  for (const { num, status } of bot.look(14201).target_awards)
    if (status === EAwardStatus.canGain) bot.ask(14205, { num });
  return outcomes.length > 0 ? outcomes : undefined;
}

function playRing(bot: FreePlayer): boolean[] | undefined {
  const outcomes: boolean[] = [];
  if (!isAdmitted(bot, IFightType.swd)) return undefined;
  // The flag is read only once. After that, the loop ends when there is no rival or a fight is
  // refused.
  for (let isOn = bot.look(14211).can_challenge; isOn; ) {
    bot.look(14211);
    // The rivals are taken from the latest 14214 message and not from the answer to 14211, which
    // is why that answer is dropped.
    const rival = weakest(bot.player.last(14214).enemy_list);
    const won = rival && bot.fight(14212, rival);
    if (won === undefined) break;
    outcomes.push(won);
  }
  return outcomes.length > 0 ? outcomes : undefined;
}

function playTeams(bot: FreePlayer): boolean[] | undefined {
  const outcomes: boolean[] = [];
  if (!isAdmitted(bot, IFightType.dzr)) return undefined;
  while (bot.owns(TOKEN) >= TEAM_TOKENS) {
    const rival = weakest(bot.look(31801).enemy_list);
    if (!rival || !bot.ask(31802, { order: rival.index, id: rival.id })) {
      // The result is read from message 31803, as 31802 itself does not carry it here. If there is
      // no such message, the loop ends.
      const match = bot.player.received(31803).at(-1);
      if (!match) break;
      outcomes.push(match.all_result === 1);
    }
  }
  for (const { num, status } of bot.look(31801).target_awards)
    if (status === EAwardStatus.canGain) bot.ask(31806, { num });
  return outcomes.length > 0 ? outcomes : undefined;
}

function playLeague(bot: FreePlayer): boolean[] | undefined {
  const outcomes: boolean[] = [];
  // Two teams' worth of heroes in order of strength, so the first team gets places 0 to 5 of the
  // ranking and the second gets 6 to 11. With fewer heroes, the later team is short or empty.
  const own = bestHeroes(heroesOfBot(bot), 2 * TEAM);
  const list = TeamTypes.league.map((type, team) => ({
    type,
    pos_list: placesFor(own.slice(team * TEAM, (team + 1) * TEAM)),
  }));
  bot.ask(14311, { list });
  // The loop goes on if the request is accepted or if a 14309 message has come in.
  while (bot.ask(14302, { type: 0, is_skip: 1, sys_type: LEAGUE }) || bot.player.received(14309).length > 0) {
    bot.wait(5);
    bot.player.send(14319, { sys_type: LEAGUE });
    const match = bot.player.received(14306).at(-1);
    if (!match) break;
    outcomes.push(match.result === 1);
  }
  const { max_level, level_rewards } = bot.look(14301, { sys_type: LEAGUE });
  // With two entries in level_rewards and a max_level of 6, this asks for levels 4, 5 and 6. With
  // no entries it starts at level 2, so level 1 is never asked for.
  for (let level = level_rewards.length + 2; level <= max_level; level++) bot.ask(14312, { level, sys_type: LEAGUE });
  return outcomes.length > 0 ? outcomes : undefined;
}

/**
 * The server plays a tournament's matches. The bot bets on the stronger side of the featured match, and reads its own
 * results.
 */
const playTournament =
  (state: 14241 | 14271, guess: 14243 | 14273, bet: 14245 | 14275, latest: 14249 | 14279): Mode['play'] =>
  (bot) => {
    // Looks once a minute while the tournament is running, and stops as soon as a bet is accepted.
    let isBacked = false;
    for (let minutes = 0; minutes < LONGEST_ROUND && bot.look(state).status === Status.running; minutes++) {
      const { list, guess_coin } = bot.look(guess);
      const [favourite] = list.toSorted((a, b) => b.fc - a.fc);
      // Stakes all the coins at once. With no coins or no match to bet on, no request is sent and
      // the next minute brings another try.
      isBacked = favourite !== undefined && guess_coin > 0 && bot.ask(bet, { id: favourite.role_id, num: guess_coin });
      if (isBacked) break;
      bot.wait(60);
    }
    const { join, win } = bot.look(latest);
    // Only the number of wins is known, not their order: a join of 3 and a win of 2 give true,
    // true, false. A bet without own matches gives an empty list, which still counts as having
    // played.
    return isBacked || join > 0 ? Array.from({ length: join }, (_, game) => game < win) : undefined;
  };

/**
 * Sends the teams against the outermost cities, whose defenders are the weakest. Returns the results of the last
 * battle.
 */
function playSiege(bot: FreePlayer): boolean[] | undefined {
  const count = teamCountAt(bot.role.lev);
  const own = bestHeroes(heroesOfBot(bot), count * TEAM);
  // Each type needs an entry, so teams beyond those open at this level are sent with no heroes.
  const list = TeamTypes.siege.map((type, team) => ({
    type,
    city_id: 0,
    pos_list: team < count ? placesFor(own.slice(team * TEAM, (team + 1) * TEAM)) : [],
  }));
  bot.ask(31901, { type: 1 });
  bot.ask(31911, { list });
  for (const type of TeamTypes.siege.slice(0, count)) {
    // A refused request leaves no cities, and the team then stays where it is.
    const cities = bot.ask(31913, { city_id: 0, type }) ? bot.player.last(31913).embattle_city_list : [];
    // Cities without a table row are dropped, then those that the bot's realm may not attack. The
    // highest city_type comes first.
    const [city] = bot.player.act((self) => {
      const rows = cities.flatMap(({ city_id }) => siegeCities.row(city_id) ?? []);
      return rows
        .filter((row) => canAttack(self.world, realmOf(self), row))
        .toSorted((a, b) => b.city_type - a.city_type);
    });
    if (city) bot.ask(31914, { city_id: city.id, type });
  }
  // A battle's results can be read until the next one. Return them only on the evening of the battle, so that they
  // count once.
  const outcomes = bot.player.act(({ world, id }) =>
    rounds.at(world).phase !== 'truce'
      ? []
      : Object.values(battle.of(world).fronts).flatMap((front) =>
          (front?.fights ?? []).flatMap(({ feats }) =>
            feats.filter(({ team }) => front?.teams[team]?.rid === id).map(({ won }) => won),
          ),
        ),
  );
  // During a truce the list is empty, so the mode reports undefined.
  return outcomes.length > 0 ? outcomes : undefined;
}

export const ladders: readonly Mode[] = [
  { name: 'arena', level: () => EFunOpenLevel.arena, play: playArena },
  { name: 'ring', level: () => EFunOpenLevel.swd, play: playRing },
  { name: 'team arena', level: () => EFunOpenLevel.dzr, play: playTeams },
  { name: 'division league', level: () => EFunOpenLevel.kflol, play: playLeague },
  { name: 'tournament', level: () => EFunOpenLevel.warlords, play: playTournament(14241, 14243, 14245, 14249) },
  {
    name: 'cross-server tournament',
    // Shares its level with the tournament above, and differs only in the message numbers.
    level: () => EFunOpenLevel.warlords,
    play: playTournament(14271, 14273, 14275, 14279),
  },
  { name: 'siege', level: openLevel, play: playSiege },
];
