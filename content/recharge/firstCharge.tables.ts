import { schedule } from '#content/calendar/schedule';

export default [schedule([{ unique_id: 5501001, activity_id: 5501, first_day: 15, days: 7, every: 28, lev: 20 }])];
