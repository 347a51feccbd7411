import { ERoundFightType } from '#fight/FightConst';
import type { int64, ReplyRecord } from '#net/protocol';
import {
  DAY,
  DONE,
  defineDailyState,
  defineFeature,
  defineWorldState,
  type Player,
  refuse,
  type World,
} from '#server/core';
import { pinOnly, showRecord, storedRecord } from '#server/fight/records';
import { holdFight } from '#server/fight/runFight';
import { lineUpSide } from '#server/formation/lineUps';
import { getCfgByType, getLsByVType, type VideoList, videoLists } from '#social/replays/tables';
import { EMchType, EOpClct, isPersonal, REGULAR_SEASON, VdoConst } from '#social/replays/VdoConst';
import { playersOf, simulatedNear } from './contacts';

declare module '../core/feature' {
  interface Hooks {
    /**
     * The replay hall is about to list a simulated player's fight under this `EMchType`. If your ladder's fights belong
     * there, fill in the player's rank and division.
     */
    exhibited: [type: number, place: { rank: number; division: number }];
  }
}

const LISTED = 20;
const WEEK = 7 * DAY;
/** If a list in the replay hall has had no new fight for a week, simulated players fight this many times for it. */
const EXHIBITIONS = 3;
const EXHIBITORS = 40;
/**
 * How many friendly fights of one challenger a list contains at most, so that nobody can push out all other records.
 */
const SPARS_OF_ONE_CHALLENGER = 5;

type Listed = ReplyRecord<14040>['record_list'][number];

interface Entry extends Omit<Listed, 'record_id' | 'like_num' | 'had_liked' | 'had_stored'> {
  record_id: number;
  likedBy: number[];
}

const hall = defineWorldState('replayHall', () => ({
  entries: {} as Record<number, Entry>,
  /** The record ids in each list of the replay hall, the newest first. The keys come from `shelfOf`. */
  shelves: {} as Record<string, number[]>,
}));
const today = defineDailyState('replayHall.today', () => ({
  likes: 0,
  /**
   * The records that the player has linked in the chat. A record is removed once the client has reported the link and
   * it has been counted.
   */
  posted: [] as number[],
}));

const personalShelf = (type: number, roleId: number) => `${type} of ${roleId}`;

const shelfOf = ({ id, type }: VideoList, roleId: number) => (isPersonal(type) ? personalShelf(type, roleId) : `${id}`);

const idsOn = (world: World, shelf: string) => hall.of(world).shelves[shelf] ?? [];

/**
 * Deletes the replay hall's entries that are no longer in any list. Pins the fight records of all other entries, so
 * that later fights don't push them out.
 */
function sweep(world: World): void {
  const saved = hall.of(world);
  const held = new Set(Object.values(saved.shelves).flat());
  saved.entries = Object.fromEntries(Object.entries(saved.entries).filter(([id]) => held.has(Number(id))));
  pinOnly(world, 'replay hall', [...held]);
}

function shelve(world: World, shelf: string, recordId: number): void {
  const { entries, shelves } = hall.of(world);
  const challengerOf = (id: number) =>
    entries[id]?.type === EMchType.spar ? entries[id].fighter_list[0]?.role_id_1 : undefined;
  const challenger = challengerOf(recordId);
  const ids = [...new Set([recordId, ...idsOn(world, shelf)])];
  const alike = challenger === undefined ? [] : ids.filter((id) => challengerOf(id) === challenger);
  const surplus = alike.slice(SPARS_OF_ONE_CHALLENGER);
  shelves[shelf] = ids.filter((id) => !surplus.includes(id)).slice(0, LISTED);
}

/** What a mode knows about a fight besides its record. Each pair holds the attacker's value and the defender's. */
export interface Standing {
  /** Each fighter's rank. In a tournament, this is the number of players left in the round. */
  ranks?: readonly [number, number];
  divisions?: readonly [number, number];
  /** Whether this is a match of the league's kings, rather than of its regular season. */
  isKingMatch?: boolean;
}

/** Lists a stored fight between two players in the public list for its type, and among the records of both players. */
export function publishRecord(world: World, recordId: number, type: number, standing: Standing = {}): void {
  const { role_list, round_list, max_round, result } = storedRecord(world, recordId);
  const fighter_list = role_list.map(({ id, name, zone_id, hero_list, ga_list }, side) => {
    const { lev = 0, fc = 0 } = world.profile(Number(id)) ?? {};
    return {
      role_id_1: Number(id),
      name_1: name,
      zone_id_1: zone_id,
      lev_1: lev,
      fc_1: fc,
      rank_1: standing.ranks?.[side] ?? 0,
      dan: standing.divisions?.[side] ?? 0,
      hero_list_1: hero_list.map(({ pos, base_id, star, lev, wake_lev }) => ({ pos, base_id, star, lev, wake_lev })),
      ga_list_1: ga_list.map(({ base_id, change_lev }, index) => ({
        pos: index + 1,
        base_id,
        change_status: Number(change_lev > 0),
      })),
    };
  });
  hall.of(world).entries[recordId] = {
    record_id: recordId,
    type,
    time: world.now,
    fighter_list,
    play_num: 0,
    share_num: 0,
    likedBy: [],
    round_now: round_list.length,
    max_round,
    result: result === 1 ? 1 : 2,
    combat_type: standing.isKingMatch ? REGULAR_SEASON + 1 : REGULAR_SEASON,
  };
  const list = getCfgByType(type, standing.ranks?.[0] ?? 0) ?? getLsByVType(type).at(-1);
  const real = playersOf(
    world,
    fighter_list.map(({ role_id_1 }) => role_id_1),
  ).filter(({ simulated }) => !simulated);
  for (const shelf of [`${list?.id}`, ...real.map(({ id }) => personalShelf(EMchType.own, id))]) {
    shelve(world, shelf, recordId);
  }
  sweep(world);
}

const entriesOn = (world: World, shelf: string) =>
  idsOn(world, shelf).flatMap((id) => hall.of(world).entries[id] ?? []);

const isRecent = (world: World, { time }: Entry) => world.now - time < WEEK;

/** The ranks and divisions of two simulated players. In a tournament's list, the rank is that list's round. */
function standingOf({ type, ft_cond }: VideoList, fighters: readonly [Player, Player]): Standing {
  const placeOf = (fighter: Player) => {
    const place = { rank: ft_cond, division: 0 };
    fighter.emit('exhibited', type, place);
    return place;
  };
  const attacker = placeOf(fighters[0]);
  const defender = placeOf(fighters[1]);
  return { ranks: [attacker.rank, defender.rank], divisions: [attacker.division, defender.division] };
}

function stageExhibitions({ world, role }: Player, list: VideoList): void {
  if (entriesOn(world, `${list.id}`).some((entry) => isRecent(world, entry))) return;
  const ids = simulatedNear(world, role.lev, EXHIBITORS);
  const topic = `exhibition ${list.id} ${world.today}`;
  const dice = world.diceFor(topic);
  const draw = () => world.player(ids.splice(dice.int(0, ids.length - 1), 1)[0] ?? 0);
  for (let count = 0; count < EXHIBITIONS; count++) {
    const attacker = draw();
    const defender = draw();
    if (!attacker || !defender) return;
    const sides = { attacker: lineUpSide(attacker), defender: lineUpSide(defender) };
    const { recordId } = holdFight(world, { type: ERoundFightType.chanllage, ...sides, topic: `${topic} ${count}` });
    publishRecord(world, recordId, list.type, standingOf(list, [attacker, defender]));
  }
}

function listed(player: Player, list: VideoList): Entry[] {
  const { world } = player;
  if (isPersonal(list.type)) return entriesOn(world, shelfOf(list, player.id));
  if (list.type !== EMchType.hot) {
    stageExhibitions(player, list);
    return entriesOn(world, shelfOf(list, player.id));
  }
  for (const spars of getLsByVType(EMchType.spar)) stageExhibitions(player, spars);
  const heat = ({ likedBy, play_num, share_num }: Entry) => 3 * likedBy.length + 2 * share_num + play_num;
  return Object.values(hall.of(world).entries)
    .filter((entry) => isRecent(world, entry))
    .sort((a, b) => heat(b) - heat(a) || b.record_id - a.record_id)
    .slice(0, LISTED);
}

const entryOf = ({ world }: Player, id: int64) => hall.of(world).entries[id.dataNum] ?? refuse('录像不存在或已过期');

const sendLikesLeft = (player: Player) =>
  player.send(14046, { ...DONE, like_num: VdoConst.SGC1 - today.of(player).likes });

export const replayHall = defineFeature({
  name: 'replayHall',

  requests: {
    14040(player, { id }) {
      const collected = idsOn(player.world, personalShelf(EMchType.collection, player.id));
      const record_list = listed(player, videoLists.row(id) ?? refuse('没有这个分类')).map((entry) => ({
        ...entry,
        like_num: entry.likedBy.length,
        had_liked: Number(entry.likedBy.includes(player.id)),
        had_stored: Number(collected.includes(entry.record_id)),
      }));
      player.send(14040, { ...DONE, id, record_list });
    },

    14041(player, request) {
      const { likedBy, fighter_list } = entryOf(player, request.record_id);
      if (fighter_list.some(({ role_id_1 }) => role_id_1 === player.id)) refuse('不能给自己的录像点赞');
      if (likedBy.includes(player.id)) refuse('您已经点过赞了');
      if (++today.of(player).likes > VdoConst.SGC1) refuse('今日剩余点赞数量不足');
      likedBy.push(player.id);
      sendLikesLeft(player);
      player.send(14041, { ...DONE, ...request, new_like_num: likedBy.length });
    },

    14042(player, request) {
      const { world } = player;
      const { record_id } = entryOf(player, request.record_id);
      const shelf = personalShelf(EMchType.collection, player.id);
      const others = idsOn(world, shelf).filter((id) => id !== record_id);
      const adds = request.type === EOpClct.add;
      if (!adds && request.type !== EOpClct.cancel) refuse('参数错误');
      if (adds && others.length >= VdoConst.SGC5) refuse('收藏已满');
      hall.of(world).shelves[shelf] = adds ? [record_id, ...others] : others;
      sweep(world);
      player.send(14042, { ...DONE, ...request });
    },

    14043(player, request) {
      const entry = entryOf(player, request.record_id);
      const { posted } = today.of(player);
      const post = posted.indexOf(entry.record_id);
      if (post < 0) refuse('分享未能发出');
      posted.splice(post, 1);
      player.send(14043, { ...DONE, ...request, share_num: ++entry.share_num });
    },

    14044(player, request) {
      const entry = entryOf(player, request.record_id);
      player.send(14044, { ...DONE, ...request, share_num: ++entry.play_num });
      showRecord(player, entry.record_id, ERoundFightType.video);
    },

    14045(player, { record_id }) {
      const entry = hall.of(player.world).entries[record_id.dataNum];
      if (entry) entry.play_num++;
      showRecord(player, record_id.dataNum, ERoundFightType.share);
    },

    14046: sendLikesLeft,
  },

  commands: {
    清空录像馆({ world }) {
      hall.reset(world);
      sweep(world);
    },
  },

  on: {
    newDay: sendLikesLeft,

    fightShared(player, recordIds) {
      const { entries } = hall.of(player.world);
      today.of(player).posted.push(...recordIds.filter((id) => entries[id]));
    },
  },
});
