/*
 * Lists when each gift activity runs, and spreads content rows over those runs. `run` completes a
 * calendar row from defaults, `RUNS` holds the rows, and `forRuns` turns a table keyed by activity
 * into one keyed by run. A run's `unique_id` is its `activity_id` unless it is given another,
 * which a second run of the same activity needs: 3002 also runs as 30022.
 */
import { GiftLevel } from '#activities/gifts/SwingGiftConst';
import { EEnterType } from '#calendar/DesenoActivityConst';
import { HeroConst } from '#heroes/roster/HeroConst';

const { swing: GIFTS, midm: FESTIVAL, propi: BEAST } = EEnterType;
const CITY = 0;
/**
 * The default `lev` by entrance. An entrance without an entry falls back to 0 in `run`.
 */
const LEVELS: Record<number, number> = { [CITY]: 30, [GIFTS]: 20, [FESTIVAL]: 25, [BEAST]: 30 };
const CYCLE = 28;
/** A first day that never comes, for activities that no hub has a button for. Only a developer can open them. */
const NEVER = 100_000;

interface More {
  days?: number;
  every?: number;
  lev?: number;
  settle_days?: number;
  kind?: number;
  unique_id?: number;
}

/**
 * `more` is spread last, so that it overrides the defaults, `unique_id` included.
 */
const run = (activity_id: number, entrance: number, first_day: number, more: More = {}) => ({
  activity_id,
  unique_id: activity_id,
  entrance,
  first_day,
  days: 7,
  every: CYCLE,
  lev: LEVELS[entrance] ?? 0,
  ...more,
});

/**
 * Halves the cycle to 14 days: a first day of 8 brings starts on days 8 and 22.
 */
const twice = { every: CYCLE / 2 };
const beastDays = { days: 4 };
/**
 * These three are passed as `lev` and replace the level of the entrance.
 */
const pack = GiftLevel.limitedGift;
const artifact = GiftLevel.chosenArtifact;
const jade = GiftLevel.jadeGift;

// biome-ignore format: a table
export const RUNS = [
  run(1101, GIFTS, 1), run(5102, GIFTS, 1, { lev: artifact }), run(2601, GIFTS, 1, { lev: pack }), run(1001, GIFTS, 1),
  run(802, GIFTS, 1), run(1202, GIFTS, 1), run(2701, CITY, 1, { days: 3 }),
  run(3101, GIFTS, 1, twice), run(3501, GIFTS, 1, twice), run(5201, GIFTS, 1, twice),
  run(4201, GIFTS, 1, { ...twice, days: 6, settle_days: 1 }),
  run(4901, FESTIVAL, 1, { days: 14 }), run(3002, FESTIVAL, 1),
  run(3902, FESTIVAL, 1, { lev: HeroConst.HRS_SGC }),
  run(4101, FESTIVAL, 1, { ...twice, lev: jade }),

  run(1102, FESTIVAL, 8), run(5101, FESTIVAL, 8, { lev: artifact }), run(1003, FESTIVAL, 8),
  run(2602, FESTIVAL, 8, { lev: pack }), run(801, FESTIVAL, 8), run(1201, FESTIVAL, 8), run(3301, FESTIVAL, 8),
  run(2901, GIFTS, 8, twice), run(3601, GIFTS, 8, twice), run(3901, GIFTS, 8, twice), run(4301, GIFTS, 8, twice),

  run(2801, GIFTS, 15), run(1002, GIFTS, 15), run(803, GIFTS, 15), run(3001, GIFTS, 15), run(3201, CITY, 15, { days: 3 }),

  run(1103, BEAST, 22, beastDays), run(1006, BEAST, 22, beastDays), run(804, BEAST, 22, beastDays),
  run(2604, BEAST, 22, { ...beastDays, lev: pack }), run(3002, BEAST, 22, { ...beastDays, unique_id: 30022 }),
  run(1004, FESTIVAL, 26, { days: 3, lev: 160 }),

  run(1005, FESTIVAL, NEVER), run(1010, CITY, NEVER, { kind: 1010 }), run(2603, GIFTS, NEVER, { lev: pack }),
  run(4102, FESTIVAL, NEVER, { lev: jade }), run(4401, GIFTS, NEVER),
];

/**
 * Copies the row of each activity for every run of that activity. The result is keyed by the `unique_id` of the run.
 */
export const forRuns = <Row>(rows: Record<number, Row>): Record<number, Row> =>
  Object.fromEntries(
    RUNS.flatMap(({ activity_id, unique_id }) => {
      const row = rows[activity_id];
      // An activity without a row adds nothing, so a table needs to cover only its own activities.
      // Runs of one activity share the same row object.
      return row ? [[unique_id, row]] : [];
    }),
  );
