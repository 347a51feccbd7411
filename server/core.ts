// All that a feature's handlers need of the core. See docs/server.md.

export { dateAt, dayOf, daysAfter, daysInMonth, midnightOf, timeOn } from '#engine/time/calendar';
export { DAY, HOUR, MINUTE } from '#engine/time/units';
export { defineFeature } from './core/feature';
export type { Player } from './core/Player';
export { days, definePeriod, timeInto, weeks } from './core/periods';
export type { Profile } from './core/population/Population';
export { DONE, refuse, wholeNumber } from './core/refusal';
export { CURRENCY_NAMES, type Currency, checkRoleName } from './core/roles';
export { defineCollection, defineDailyState, definePeriodicState, defineState, defineWorldState } from './core/state';
export type { World } from './core/World';
