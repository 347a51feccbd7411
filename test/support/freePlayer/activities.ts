import { FestivalActivity } from '#activities/festivals/MidAutumnActivityConst';
import { LevelGiftStatus } from '#activities/limited/LimitedConst';
import { SpecialItem as Ticket } from '#items/PropsConst';
import { ETaskState } from '#tasks/AcvConst';
import type { FreePlayer } from '../FreePlayer';

const isDone = ({ status }: { status: number }) => status === ETaskState.finish;

/**
 * The draws of the timed activities: the number of free draws, the request for one draw, and the ticket that pays for
 * more.
 */
const DRAWS: [
  free: (bot: FreePlayer) => { left_free_times: number },
  draw: (bot: FreePlayer) => boolean,
  ticket: number,
][] = [
  [(bot) => bot.look(19036, { activity_id: 0 }), (bot) => bot.ask(19037, { times: 1 }), Ticket.BASE_ID_HERO_RECRUIT_ID],
  [(bot) => bot.look(19078), (bot) => bot.ask(19079, { times: 1 }), Ticket.BASE_ID_RAIN_WINE],
  [(bot) => bot.look(19340), (bot) => bot.ask(19341, { times: 1 }), Ticket.BASE_ID_PJSETS_ID],
  [
    (bot) => bot.look(19380, { activity_id: 0 }),
    (bot) => bot.ask(19382, { times: 1 }),
    Ticket.BASE_ID_GODANIMAL_NUGGET,
  ],
  [(bot) => bot.look(30611), (bot) => bot.ask(30612, { times: 1 }), Ticket.BASE_ID_CHARGER_ID],
];

/**
 * Collects what the timed activities give to every visitor. Rewards of goals are not claimed: they come by mail when
 * the activity ends.
 */
export function visitActivities(bot: FreePlayer): void {
  for (const [free, draw, ticket] of DRAWS) {
    for (let left = free(bot).left_free_times + bot.owns(ticket); left > 0 && draw(bot); left--);
  }
  for (const activity_id of FestivalActivity.signIn)
    for (const { day } of bot.look(19145, { activity_id }).list.filter(isDone)) bot.ask(19146, { day });
  for (const { day } of bot.look(19180, { activity_id: 0 }).list.filter(isDone)) bot.ask(19181, { day });
  for (const { lev, status } of bot.look(19011).list) if (status === LevelGiftStatus.claimable) bot.ask(19012, { lev });
  if (bot.ask(19360)) bot.ask(19361);
  for (const { id } of bot.look(31501).gift_list.filter(isDone)) bot.ask(31502, { id });
}
