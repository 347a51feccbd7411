/*
 * Lets the bot play the daily trials, listed at the end as modes with an opening level and a play
 * function. The dungeon modes share one loop that reads the server's state, fights or sweeps a
 * stage and reads again, because each step can change what is open. The endless trial fields its
 * team once and runs batches until one is refused or lost. Both collect waiting awards last and
 * return the outcomes of their fights, or undefined if there were none.
 */
import { embattleSecType, embattleType } from '#formation/EmbattleConst';
import { dailyDungeonType as Type } from '#modes/trials/dungeons/DailyDungeonConst';
import {
  gDgnBase,
  hasFloors,
  isResource,
  openingLevelOf,
  roadRealmOf,
  unmetCondition,
} from '#modes/trials/dungeons/dungeonRules';
import { ANY_BUFF, BATCH_SIZE, EState, OLV_SGC } from '#modes/trials/endless/ETConst';
import { realmNeedOfStage, realmOfStage } from '#modes/trials/realms/realmRules';
import { type DungeonBaseRow, dungeonTypes } from '#modes/trials/tables';
import type { FreePlayer } from '../FreePlayer';
import { bestHeroes, heroesOfBot, placesFor } from './growth';
import type { Mode } from './modes';

const ROADS = [Type.singCamp_wei, Type.singCamp_shu, Type.singCamp_wu, Type.singCamp_qun];
const TEAM = 6;

function fieldRealm(bot: FreePlayer, type: number, realm: number, need: number): void {
  const own = heroesOfBot(bot);
  const natives = bestHeroes(
    own.filter((hero) => hero.realm === realm),
    need,
  );
  // With a need of 6 the team stays short rather than take in other realms. Otherwise heroes whose
  // base_id is already among the natives are left out: with 4 natives, the next 6 - 4 = 2 fill the
  // team.
  const others =
    need < TEAM ? bestHeroes(own).filter((hero) => !natives.some(({ base_id }) => base_id === hero.base_id)) : [];
  const list = placesFor([...natives, ...others.slice(0, TEAM - natives.length)]);
  bot.ask(14010, { type, sign: embattleSecType.none, list });
}

function challenge(bot: FreePlayer, row: DungeonBaseRow): boolean | undefined {
  if (roadRealmOf(row.type)) return bot.fight(11020, { id: row.id, assist_role_id: 0, assist_pos: 0 });
  const need = realmNeedOfStage(row);
  // Realms count from 1, so realm 1 gets `fairyland_wei` itself and realm 3 the type two above it.
  // Road stages return earlier; `playDungeon` fields their team once, before its loop.
  if (need) fieldRealm(bot, embattleType.fairyland_wei + realmOfStage(row.id) - 1, need.realm, need.count);
  return bot.fight(11001, { dungeon_id: row.id });
}

/**
 * Fights the stages of a dungeon type in order, as far as the team gets. In a resource dungeon, begins with the highest
 * open stage. Then spends the remaining attempts of the day on sweeps.
 */
function playDungeon(bot: FreePlayer, type: number): boolean[] | undefined {
  const outcomes: boolean[] = [];
  const realm = roadRealmOf(type);
  if (realm) fieldRealm(bot, embattleType.singCamp_wei + realm - 1, realm, TEAM);
  // Stages that were lost or could not be fought in this call. Leaving them out of the choice
  // keeps the loop from trying the same stage forever.
  const beaten = new Set<number>();
  for (;;) {
    const { dungeon_list, his_list, enter_count } = bot.look(11004, { type });
    const passed = new Set(his_list.map(({ dungeon_id }) => dungeon_id));
    const hasEntry = enter_count < (dungeonTypes.row(type)?.count ?? 0);
    const open = gDgnBase(type).filter(({ id }) => dungeon_list.some(({ dungeon_id }) => dungeon_id === id));
    const best = open.findLast(({ id }) => passed.has(id));
    const isNext = ({ id, pre_id }: DungeonBaseRow) => !passed.has(id) && (pre_id === 0 || passed.has(pre_id));
    const isBetter = ({ id }: DungeonBaseRow) => id > (best?.id ?? 0);
    const isOpen = (row: DungeonBaseRow) => !beaten.has(row.id) && !unmetCondition(row, bot.role);
    // A resource dungeon is tried from the top down: a lost stage joins `beaten`, and the next
    // lower one above `best` follows. Elsewhere the first unpassed stage whose predecessor is
    // passed comes next.
    const next = isResource(type)
      ? open.findLast((row) => isBetter(row) && isOpen(row))
      : open.find((row) => isNext(row) && isOpen(row));
    const outcome = next && (hasEntry || hasFloors(type)) ? challenge(bot, next) : undefined;
    if (next && outcome !== undefined) outcomes.push(outcome);
    if (outcome) continue;
    if (next) beaten.add(next.id);
    // Sweeps start once no stage is left to try. A successful one leads back to a fresh look at
    // `enter_count`; a refused one ends the loop.
    if (!next && !(hasEntry && best && bot.ask(11005, { dungeon_id: best.id }))) break;
  }
  for (const { dungeon_id, is_pass_award } of bot.look(11004, { type }).his_list)
    if (is_pass_award === 0) bot.ask(11006, { dungeon_id });
  return outcomes.length > 0 ? outcomes : undefined;
}

function playEndless(bot: FreePlayer): boolean[] | undefined {
  const outcomes: boolean[] = [];
  if (bot.look(11030, { sign: 0 }).status === EState.end) return undefined;
  const list = placesFor(bestHeroes(heroesOfBot(bot)));
  bot.ask(14010, { type: embattleType.trial, sign: embattleSecType.none, list });
  bot.ask(11033, { assist_role_id: 0, assist_pos: 0 });
  for (;;) {
    const batch = bot.look(11031, { assist_role_id: 0, assist_pos: 0, buff_id: ANY_BUFF });
    // A refused batch is no fight, so it adds no outcome.
    if (batch.res !== 1) break;
    outcomes.push(batch.is_win === 1);
    if (!batch.is_win) break;
  }
  const { max_id, first_award_ids } = bot.look(11030, { sign: 0 });
  for (let id = BATCH_SIZE; id <= max_id; id += BATCH_SIZE)
    if (!first_award_ids.some((taken) => taken.id === id)) bot.ask(11032, { id });
  return outcomes.length > 0 ? outcomes : undefined;
}

const dungeon = (name: string, type: number): Mode => ({
  name,
  level: () => openingLevelOf(type),
  play: (bot) => playDungeon(bot, type),
});

export const trials: readonly Mode[] = [
  dungeon('coin dungeon', Type.coin),
  dungeon('experience dungeon', Type.exp),
  dungeon('hero dungeon', Type.hero),
  dungeon('weapon dungeon', Type.shenqi),
  dungeon('silk dungeon', Type.fuwen),
  dungeon('tower', Type.runningMan),
  { name: 'endless trial', level: () => OLV_SGC, play: playEndless },
  dungeon('secret realms', Type.fairyland),
  ...ROADS.map((type) => dungeon('four-kingdom road', type)),
];
