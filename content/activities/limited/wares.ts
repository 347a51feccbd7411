import { some } from '#content/items/prizes';
import { SpecialItem } from '#items/PropsConst';

export const heroTickets = some(SpecialItem.BASE_ID_PJSETS_ID);
export const horseTickets = some(SpecialItem.BASE_ID_CHARGER_ID);
export const jadeTickets = some(SpecialItem.BASE_ID_JADE_ID);
export const artifactTickets = some(SpecialItem.BASE_ID_GODANIMAL_NUGGET);
export const travelOrders = some(SpecialItem.BASE_ID_REFRESH_GOODS);
export const tombKeys = some(1001080);
export const horseSouls = some('horse_soul');
export const grass = some('horse_exp');
export const stones = some('knife_stone');
export const artifactSouls = some(1000260);
export const cloth = some('cloth');

/** The days of the calendar's cycle, and a first day that never comes, for what has no page to show it. */
export const CYCLE = 28;
export const NEVER = 100_000;

/** Rows keyed by their place, from `first`. Saves hold many of these keys, so a new row comes last. */
export const numbered = <Row>(rows: readonly Row[], first = 1) =>
  Object.fromEntries(rows.map((row, index) => [first + index, { ...row, id: first + index }]));
