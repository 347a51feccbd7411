/*
 * Keeps each player's friends, blocks, applications and gifts of friendship points, and answers
 * the client's requests about them. The lasting lists come from `relations`, and the ids of
 * today's givers and receivers from `giftsToday`; handlers and helpers change these arrays
 * directly. An application ends in `befriend`, which writes both sides, and a friendship ends in
 * `part`, which settles gifts and chat threads on both sides before the entries go. Simulated
 * players take part too: they accept at once, return gifts at once, and fill up recommendations
 * and first applications.
 */
import { ERoundFightType } from '#fight/FightConst';
import { EFunOpenLevel } from '#framework/GlobalConst';
import { BASE_ID_ENERGY } from '#items/PropsConst';
import type { int64 } from '#net/protocol';
import { DONE, defineFeature, type Player, refuse } from '#server/core';
import { runFight } from '#server/fight/runFight';
import { lineUpOf, lineUpSide } from '#server/formation/lineUps';
import { grant, Notice } from '#server/items/rewards';
import { did, reached } from '#server/tasks/deeds';
import { FRIEND_MAX_NUM, friendType, GET_VIGOR_MAX_NUM } from '#social/friends/FriendConst';
import { EMchType } from '#social/replays/VdoConst';
import { endThread } from './chat';
import { contactOf, noteSeen, onlinePlayers, otherPlayer, playersOf, simulatedNear } from './contacts';
import { enlist, entryOf, forget, giftsToday, hasBlocked, isFriend, relations } from './relations';
import { publishRecord } from './replays';

/** The friendship points in one gift. */
const GIFT_POINTS = 10;
/**
 * `apply` puts the newest application first and cuts the list here, so the oldest application
 * drops out when a 51st arrives.
 */
const MAX_APPLICANTS = 50;
const RECOMMENDED = 6;
/** Recommendations are drawn from this many simulated players with levels close to the player's own. */
const NEIGHBOURS = 120;
const FIRST_APPLICANTS = 3;
const VETERAN_FRIENDS = 8;
/** The most gifts given today that the message can show: it has only one byte for their number. */
const MAX_GIVEN = 255;

const OK = { res: 1, code: 0 };

/**
 * Checks both limits before touching either list, so a refusal leaves no one-sided friendship.
 */
function befriend(player: Player, other: Player): void {
  if (relations.of(player).friends.length >= FRIEND_MAX_NUM) refuse('您的好友数量已达上限');
  if (relations.of(other).friends.length >= FRIEND_MAX_NUM) refuse('对方的好友数量已达上限');
  enlist(player, other, 'friends');
  enlist(other, player, 'friends');
  // Must follow both `enlist` calls, because the reported totals have to include the new friend.
  for (const each of [player, other]) reached(each, 'friends', relations.of(each).friends.length);
}

/**
 * Checks only the applicant's own limit. The other side's limit matters when the application is
 * accepted, and `befriend` checks it then.
 */
function apply(player: Player, other: Player): void {
  const theirs = relations.of(other);
  if (relations.of(player).friends.length >= FRIEND_MAX_NUM) refuse('您的好友数量已达上限');
  // Applying to somebody the player has blocked lifts that block first.
  if (hasBlocked(player, other.id)) forget(player, other);
  // A repeated application keeps its old place and sends no second 11809.
  if (theirs.applicants.includes(player.id)) return;
  theirs.applicants = [player.id, ...theirs.applicants].slice(0, MAX_APPLICANTS);
  other.send(11809, contactOf(player));
}

/**
 * Claims the waiting gifts of these friends, up to the daily limit. Returns the ids of the friends whose gifts were
 * claimed.
 */
function takeGifts(player: Player, ids: readonly number[]): number[] {
  const lists = relations.of(player);
  const { taken } = giftsToday.of(player);
  // Ids without a waiting gift are dropped before the limit applies, so they use up no claims.
  // With 5 gifts due and 3 claims left, the first 3 in the order of `ids` are paid and 2 stay
  // waiting. `Math.max` matters because a negative end would make `slice` count from the back. An
  // id repeated in `ids` would be paid twice, so callers must pass distinct ones.
  const due = ids.filter((id) => lists.gifts.includes(id)).slice(0, Math.max(0, GET_VIGOR_MAX_NUM - taken.length));
  if (due.length === 0) return [];
  lists.gifts = lists.gifts.filter((id) => !due.includes(id));
  // Changes the stored array in place. The handler of 11813 holds the same array and reads its new
  // length for the reply.
  taken.push(...due);
  grant(player, [{ base_id: BASE_ID_ENERGY, num: GIFT_POINTS * due.length }], Notice.float);
  return due;
}

/**
 * Claims the gifts of former friends that were over the daily limit when the friendship ended. No list shows these
 * gifts any more.
 */
const takeLateGifts = (player: Player) =>
  takeGifts(
    player,
    relations.of(player).gifts.filter((id) => !isFriend(player, id)),
  );

/**
 * Ends a friendship on both sides. First, both players get each other's waiting gifts. If `other` has blocked the
 * player, the block stays.
 */
function part(player: Player, other: Player): void {
  takeGifts(player, [other.id]);
  takeGifts(other, [player.id]);
  endThread(player, other.id);
  endThread(other, player.id);
  if (isFriend(other, player.id)) forget(other, player);
  // Unconditional, so this removes a block by the player as well as a friendship.
  forget(player, other);
}

/**
 * A giver has at most one waiting gift per friend. If yesterday's gift is still unclaimed, today's
 * adds nothing to the list, though the friend is told again.
 */
function leaveGift(giver: Player, friend: Player): void {
  const { gifts } = relations.of(friend);
  if (!gifts.includes(giver.id)) gifts.push(giver.id);
  friend.send(11814, { id: giver.id });
}

/**
 * Also drops repeated ids, which would otherwise pass the filters for giving and claiming twice
 * and count as two gifts.
 */
const distinct = (ids: readonly { id: int64 }[]) => [...new Set(ids.map(({ id }) => id.dataNum))];

/**
 * Looks only at the player's own lists. Somebody who has blocked the player still counts as a
 * stranger here.
 */
const isStranger = (player: Player, id: number) => id !== player.id && !isFriend(player, id) && !hasBlocked(player, id);

function sendList(player: Player): void {
  const { friends, blocked } = relations.of(player);
  const { given, taken } = giftsToday.of(player);
  player.send(11801, {
    list: playersOf(player.world, [...friends, ...blocked]).map((other) => entryOf(player, other)),
    energy_give_count: Math.min(given.length, MAX_GIVEN),
    energy_accept_count: taken.length,
  });
}

/** Players to recommend as friends: first some real ones, then simulated ones. */
function recommendations(player: Player): number[] {
  const { world, role, dice } = player;
  const real = world.allPlayers().map(({ id }) => id);
  // Draws one lot per id before sorting, so that the comparisons stay consistent during the sort.
  const shuffled = (ids: number[]) =>
    ids
      .filter((id) => isStranger(player, id))
      .map((id) => ({ id, lot: dice.next() }))
      .sort((a, b) => a.lot - b.lot)
      .map(({ id }) => id);
  // At most 3 real players come first, and simulated ones fill the remaining places: with 1 real
  // stranger, up to 5 simulated ones follow.
  return [...shuffled(real).slice(0, RECOMMENDED / 2), ...shuffled(simulatedNear(world, role.lev, NEIGHBOURS))].slice(
    0,
    RECOMMENDED,
  );
}

export const friends = defineFeature({
  name: 'friends',
  errorReply: 11899,

  requests: {
    11801: sendList,

    11804(player, { id }) {
      const other = otherPlayer(player, id.dataNum);
      if (isFriend(player, other.id)) refuse('对方已是您的好友');
      if (hasBlocked(other, player.id)) refuse('对方拒绝了您的申请');
      player.send(11804, { ...OK, id });
      // If the other player has already applied to this one, the two wishes meet and no new
      // application is needed.
      if (other.simulated || relations.of(player).applicants.includes(other.id)) befriend(player, other);
      else apply(player, other);
    },

    11805(player, { flag, id }) {
      const lists = relations.of(player);
      const other = otherPlayer(player, id.dataNum);
      if (!lists.applicants.includes(other.id)) refuse('申请不存在');
      // The application is used up whether it is accepted or rejected. If the applicant has
      // blocked the player in the meantime, accepting only removes it.
      lists.applicants = lists.applicants.filter((applicant) => applicant !== other.id);
      if (flag === 1 && !hasBlocked(other, player.id)) befriend(player, other);
      player.send(11805);
    },

    11806(player, { id }) {
      const other = otherPlayer(player, id.dataNum);
      // Has to come before `enlist`, because `part` drops the player's entry for the other and
      // would erase a new block. It also removes an earlier block of the same person, so blocking
      // twice needs no second place.
      part(player, other);
      if (relations.of(player).blocked.length >= FRIEND_MAX_NUM) refuse('黑名单已满');
      enlist(player, other, 'blocked');
      player.send(11806, { flag: 1 });
    },

    // Serves for unblocking as well as for ending a friendship, since a blocked player is not a
    // stranger either.
    11807(player, { id }) {
      const other = otherPlayer(player, id.dataNum);
      if (isStranger(player, other.id)) refuse('对方不是您的好友');
      part(player, other);
      player.send(11807, { flag: 1, msg: '' });
    },

    11808(player, { name }) {
      const found = player.world.profiles().find((profile) => profile.name === name.trim()) ?? refuse('玩家不存在');
      player.send(11808, contactOf(otherPlayer(player, found.rid)));
    },

    11810(player, { type }) {
      player.send(11810, { type, attrs: playersOf(player.world, recommendations(player)).map(contactOf) });
    },

    11811(player) {
      const { world, role } = player;
      const lists = relations.of(player);
      // Below the required level `greeted` stays false, so a later request tries again. Once set,
      // it keeps the simulated applicants from coming back after they are answered.
      if (!lists.greeted && role.lev >= EFunOpenLevel.friend) {
        const strangers = simulatedNear(world, role.lev, NEIGHBOURS).filter((id) => isStranger(player, id));
        lists.applicants.push(...strangers.slice(0, FIRST_APPLICANTS));
        lists.greeted = true;
      }
      player.send(11811, { friend_request: playersOf(world, lists.applicants).map(contactOf) });
    },

    11812(player, request) {
      const { given } = giftsToday.of(player);
      // If the request names several friends, one of them may just have ended the friendship. Skip those.
      const named = distinct(request.ids).filter((id) => isFriend(player, id));
      if (named.length === 0) refuse('对方不是您的好友');
      // If 5 has had a gift today and the request names friends 5 and 7, only 7 gets one. The
      // request is refused only when nobody is left.
      const ids = named.filter((id) => !given.includes(id));
      if (ids.length === 0) refuse('今日已经赠送过了');
      given.push(...ids);
      did(player, 'friendGift', ids.length);
      const energy_give_count = Math.min(given.length, MAX_GIVEN);
      player.send(11812, { ...OK, ids: ids.map((id) => ({ id })), energy_give_count });
      for (const friend of playersOf(player.world, ids)) {
        // A simulated friend gives a gift back instead of storing one, hence the swapped
        // arguments.
        if (friend.simulated) leaveGift(friend, player);
        else leaveGift(player, friend);
      }
    },

    11813(player, request) {
      const { taken } = giftsToday.of(player);
      if (taken.length >= GET_VIGOR_MAX_NUM) refuse('今日领取次数已达上限');
      const ids = takeGifts(player, distinct(request.ids));
      if (ids.length === 0) refuse('没有可以领取的友情点');
      player.send(11813, { ...OK, ids: ids.map((id) => ({ id })), energy_accept_count: taken.length });
    },

    14030(player, { id }) {
      const other = otherPlayer(player, id.dataNum);
      if (lineUpOf(other).members.length === 0) refuse('对方还没有上阵武将');
      runFight(player, {
        type: ERoundFightType.chanllage,
        attacker: lineUpSide(player),
        defender: lineUpSide(other),
        settle({ recordId }) {
          publishRecord(player.world, recordId, EMchType.spar);
          player.send(14030, { ...DONE, record_id: recordId });
          return [];
        },
      });
    },
  },

  on: {
    veteran(player) {
      const others = simulatedNear(player.world, player.role.lev, VETERAN_FRIENDS).filter((id) =>
        isStranger(player, id),
      );
      // Limits the new friends to the free places, so that `befriend` does not refuse for lack of
      // room on the player's side: with 2 places free, only 2 are added.
      const room = FRIEND_MAX_NUM - relations.of(player).friends.length;
      for (const other of playersOf(player.world, others.slice(0, room))) befriend(player, other);
    },

    entered(player) {
      for (const other of onlinePlayers(player.world)) {
        if (!isFriend(player, other.id)) continue;
        // The player does not count as online before this transaction is committed. So set `online` here.
        other.send(11802, { type: friendType.update, attrs: [{ ...entryOf(other, player), online: 1 }] });
      }
    },

    heartbeat: noteSeen,
    // Late gifts come first, so that the count of claimed gifts in the list already includes them.
    newDay(player) {
      takeLateGifts(player);
      sendList(player);
    },
  },
});
