import { LevelGiftStatus, LimitedActivity, WeekendStatus } from '#activities/limited/LimitedConst';
import { levelGifts, weekendGifts } from '#activities/limited/tables';
import { activityStatus } from '#framework/ComCt';
import { headerOf, needOpen, runOf } from '#server/calendar/calendar';
import type { Run } from '#server/calendar/runs';
import { DONE, dayOf, defineFeature, midnightOf, type Player, refuse, weeks } from '#server/core';
import { grant } from '#server/items/rewards';
import { mailUnclaimed } from '#server/kit/unclaimed';
import { defineClaims } from '#server/tasks/claims';
import { moveClock } from '#server/time/time';
import { defineRunStock } from '../kinds/runShop';

const { levelGift } = LimitedActivity;
const WEEKEND_LEVEL = 12;
/**
 * The page with the weekend's gifts appears on this day, one day before the weekend. Days count from Monday, which is
 * 1.
 */
const FRIDAY = 5;
const SATURDAY = 6;
/** The last day on which the page with the weekend's gifts is shown. */
const NEXT_MONDAY = 8;

const levelClaims = defineClaims('limited.levelGifts');
const takenIn = defineRunStock('limited.levelGiftsTaken');

/** The level gifts, with the number of copies that are left. Every simulated player who has the level has taken one. */
function levelGiftsOf(player: Player, run: Run) {
  const taken = takenIn(player, run);
  return levelGifts.rows().map(({ lev, copies, award }) => {
    const rivals = player.world.simulated.filter((other) => other.lev >= lev).length;
    const left = Math.max(0, copies - rivals - (taken[lev] ?? 0));
    let status: number = LevelGiftStatus.gone;
    if (levelClaims.has(player, lev)) status = LevelGiftStatus.claimed;
    else if (left > 0) status = player.role.lev >= lev ? LevelGiftStatus.claimable : LevelGiftStatus.early;
    return { lev, left, status, award };
  });
}

function takeLevelGift(player: Player, run: Run, lev: number): void {
  levelClaims.take(player, lev);
  const taken = takenIn(player, run);
  taken[lev] = (taken[lev] ?? 0) + 1;
}

function settleLevelGifts(player: Player, run: Run): void {
  const due = levelGiftsOf(player, run).filter(({ status }) => status === LevelGiftStatus.claimable);
  for (const { lev } of due) takeLevelGift(player, run, lev);
  mailUnclaimed(
    player,
    '升级有礼',
    due.flatMap(({ award }) => award),
  );
}

function sendLevelGifts(player: Player): void {
  const run = runOf(player, levelGift);
  player.send(19011, { ...headerOf(player, levelGift), list: run ? levelGiftsOf(player, run) : [] });
}

/** The week whose weekend gifts are on offer. On a Monday, that is still the week before. */
const weekOf = ({ world }: Player) => weeks.at(world, midnightOf(world.now) - 1);
const weekendClaims = defineClaims('limited.weekend', (player) => weekOf(player).number);

function weekendOf(player: Player) {
  const { start } = weekOf(player);
  const today = dayOf(player.world.now) - dayOf(start) + 1;
  const beginningOf = (day: number) => midnightOf(start, day - 1);

  function statusOf(id: number, day: number): number {
    if (weekendClaims.has(player, id)) return WeekendStatus.claimed;
    // A gift for a Monday belongs to the Monday after the weekend.
    const due = day < FRIDAY ? day + 7 : day;
    if (today < due) return WeekendStatus.early;
    return today === due ? WeekendStatus.claimable : WeekendStatus.expired;
  }

  return {
    status: Number(today >= FRIDAY && player.role.lev >= WEEKEND_LEVEL),
    start_time: beginningOf(SATURDAY),
    end_time: beginningOf(NEXT_MONDAY + 1) - 1,
    gift_list: weekendGifts.rows().map(({ id, day, award }) => ({
      id,
      day,
      item_list: award,
      status: statusOf(id, day),
    })),
  };
}

const sendWeekend = (player: Player) => player.send(31501, weekendOf(player));

/** The level gifts, each of which a player can take once, and the gifts of each weekend. */
export const freeGifts = defineFeature({
  name: 'freeGifts',

  requests: {
    19011: sendLevelGifts,
    19012(player, { lev }) {
      const run = needOpen(player, levelGift);
      const { status, award } = levelGiftsOf(player, run).find((gift) => gift.lev === lev) ?? refuse('没有这个奖励');
      if (status === LevelGiftStatus.gone) refuse('礼包已被领完');
      if (status === LevelGiftStatus.early) refuse('尚未达成');
      takeLevelGift(player, run, lev);
      player.send(19012, { ...DONE, lev });
      grant(player, award);
    },

    31501: sendWeekend,
    31502(player, { id }) {
      const { status, gift_list } = weekendOf(player);
      const gift = (status && gift_list.find((each) => each.id === id)) || refuse('活动未开启');
      if (gift.status === WeekendStatus.early) refuse('还没到领取的日子');
      if (gift.status === WeekendStatus.expired) refuse('奖励已过期');
      weekendClaims.take(player, id);
      player.send(31502, { ...DONE, id });
      grant(player, gift.item_list);
    },
  },

  commands: {
    跳到周六: (player) => moveClock(player, midnightOf(weeks.at(player.world).end, SATURDAY - 1)),
  },

  on: {
    newDay: sendWeekend,

    levelChanged(player, from, to) {
      if (from < WEEKEND_LEVEL && to >= WEEKEND_LEVEL) sendWeekend(player);
      if (runOf(player, levelGift)) sendLevelGifts(player);
    },

    activityChanged(player, run) {
      if (run.activity_id !== levelGift) return;
      if (run.status !== activityStatus.open) settleLevelGifts(player, run);
      sendLevelGifts(player);
    },
  },
});
