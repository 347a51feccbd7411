import { EFunOpenLevel } from '#framework/GlobalConst';
import { BASE_ID_GOLD, BASE_ID_ICON } from '#items/PropsConst';
import { Title } from '#looks/lookIds';
import { canWorship, PAGE_ROWS, RankType } from '#ranks/RankConst';
import { did } from '#server/tasks/deeds';
import {
  DONE,
  days,
  defineDailyState,
  defineFeature,
  defineState,
  MINUTE,
  type Player,
  refuse,
  type World,
  wholeNumber,
} from '../core';
import { grant, Notice } from '../items/rewards';
import { grantLook } from '../settings/looks';
import type { Board, Standing } from './boards';
import { artifactBoard, campaignBoard, heroBoard, powerBoard } from './coreBoards';

const MOST_ROWS = 200;
const WORSHIP_REWARD = [
  { base_id: BASE_ID_GOLD, num: 5 },
  { base_id: BASE_ID_ICON, num: 2000 },
];
/** The titles that the first places of a board get at midnight, for one day. */
const TITLES = [
  { type: RankType.fc, places: 1, title: Title.power },
  { type: RankType.kfHeroTop, places: 10, title: Title.heroBoard },
  { type: RankType.kfGodAnimal, places: 10, title: Title.artifactBoard },
];
const NO_VALUES = { val1: 0, val2: 0, val3: 0, val4: 0, desc: '', extra: [] };

/** A simulated player worships a real player who leads a board, after a random time between `soonest` and `latest`. */
const ADMIRED = { soonest: 20 * MINUTE, latest: 60 * MINUTE };
const admirer = defineState('ranks.admirer', () => ({ next: 0 }));

const worship = defineDailyState('ranks.worship', () => ({ types: [] as number[] }));

const boardOf = ({ server }: World, type: number): Board | undefined =>
  server.options.features.find(({ boards }) => boards?.[type])?.boards?.[type];

function rowOf(world: World, board: Board, standing: Standing) {
  const holder = board.holderOf(world, standing);
  if (!holder) return [];
  const { rid: role_id, name, lev, vip_lev: vip, looks, zone_id } = holder;
  const values = { ...NO_VALUES, ...board.valuesOf(world, standing) };
  return [{ rank: standing.rank, role_id, name, lev, vip, looks, zone_id, ...values }];
}

/** Sends a page of a board. It is empty if no feature has a board of this type. */
function sendBoard(player: Player, type: number, from: number, count: number): void {
  const { world } = player;
  const board = boardOf(world, type);
  const { standings = [], own } = board?.lookedAtBy(player) ?? {};
  const { val1, val2, desc } = { ...NO_VALUES, ...(own && board?.valuesOf(world, own)) };
  player.send(15001, {
    type,
    self_rank: own?.rank ?? 0,
    self_val1: val1,
    self_val2: val2,
    desc,
    is_worship: Number(worship.of(player).types.includes(type)),
    list: standings.slice(from, from + count).flatMap((standing) => (board ? rowOf(world, board, standing) : [])),
  });
}

/**
 * Tells the client that the player may worship again. Only a page of a board can say so. Send the whole first page, as
 * the player may be looking at it.
 */
function sendWorshipBoards(player: Player): void {
  if (!player.online || player.role.lev < EFunOpenLevel.rank) return;
  for (const type of Object.values(RankType).filter(canWorship)) sendBoard(player, type, 0, PAGE_ROWS);
}

function beAdmired(player: Player): void {
  const { world } = player;
  const next = world.endOfWait(admirer.of(player).next, ADMIRED.latest);
  admirer.of(player).next = next;
  if (world.now < next) return;
  const dice = world.diceFor(`admirer ${player.id} ${world.now}`);
  admirer.of(player).next = world.now + dice.int(ADMIRED.soonest, ADMIRED.latest);
  const leads = (type: number) => {
    const board = boardOf(world, type);
    const first = board?.standings(world)[0];
    return first !== undefined && board?.holderOf(world, first)?.rid === player.id;
  };
  // If `next` is 0, no worship was planned yet. Then only plan the first one.
  if (next > 0 && Object.values(RankType).some((type) => canWorship(type) && leads(type)))
    player.send(15007, { from_name: dice.pick(world.simulated).name });
}

/**
 * Measures the player's score for every board. So the order of equal scores is right even if nobody looks at the
 * boards.
 */
function noteScores(player: Player): void {
  for (const { boards = {} } of player.world.server.options.features)
    for (const board of Object.values(boards)) board.noteScore(player);
}

function grantTitles(world: World): void {
  for (const { type, places, title } of TITLES) {
    const winners = boardOf(world, type)?.winners(world, [{ rank1: 1, rank2: places, rewards: [] }]) ?? [];
    for (const { player } of winners) grantLook(player, 'title', title);
  }
}

export const ranks = defineFeature({
  name: 'ranks',

  boards: {
    [RankType.fc]: powerBoard,
    [RankType.campagin]: campaignBoard,
    [RankType.kfHeroTop]: heroBoard,
    [RankType.kfGodAnimal]: artifactBoard,
  },

  requests: {
    15001(player, { type, page, num }) {
      const count = wholeNumber(num, 1, MOST_ROWS);
      sendBoard(player, type, (wholeNumber(page, 1) - 1) * count, count);
    },

    15006(player, { type }) {
      const { world } = player;
      const board = (canWorship(type) && boardOf(world, type)) || refuse('该榜单不能膜拜');
      const first = board.standings(world)[0] ?? refuse('排行榜数据为空');
      const { types } = worship.of(player);
      if (types.includes(type)) refuse('今日已膜拜');
      types.push(type);
      did(player, 'worship');
      player.send(15006, { ...DONE, type });
      grant(player, WORSHIP_REWARD, Notice.float);
      const idol = board.holderOf(world, first)?.rid ?? 0;
      if (idol !== player.id) world.player(idol)?.send(15007, { from_name: player.role.name });
    },
  },

  settles: [days.atEnd('ranks.titles', grantTitles, { missed: 1 })],

  commands: {
    触发排行榜0点处理(player) {
      grantTitles(player.world);
      worship.reset(player);
      sendWorshipBoards(player);
    },
  },

  on: {
    newDay: sendWorshipBoards,
    heartbeat(player) {
      noteScores(player);
      beAdmired(player);
    },
  },
});
