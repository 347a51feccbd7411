import { START_HOUR } from '#modes/tournaments/WarlordsConst';
import { definePeriod, timeInto, type World } from '#server/core';
import { calendar } from '#server/core/calendar';
import { PROGRAMME } from './run';

export const STEP_SECONDS = 60;
export const STEPS = 2 * PROGRAMME.length;
/** How many seconds before its start a tournament is announced. */
export const NOTICE_SECONDS = timeInto(0, 1);

const steps = Array.from({ length: STEPS + 1 }, (_, step) => [`step ${step}`, NOTICE_SECONDS + step * STEP_SECONDS]);
const phases: Record<string, number> = {
  announced: 0,
  called: NOTICE_SECONDS - STEP_SECONDS,
  ...Object.fromEntries(steps),
};

/**
 * The tournaments on one day of the week, where 0 is Monday. Their last phase lasts until the next one is announced.
 */
export const evenings = (weekday: number) =>
  definePeriod({ days: 7, starts: timeInto(weekday, START_HOUR) - NOTICE_SECONDS, phases });

/**
 * Whether `world.now` is the present. While past events are being settled it is not, and the players need no news of
 * them.
 */
export const isLive = (world: World): boolean =>
  world.server.options.now() / 1000 + calendar.of(world).shift - world.now < STEP_SECONDS;
