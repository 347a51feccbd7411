import { gain } from '#content/items/rewards';
import { wares as common } from '#content/recharge/wares';
import { SpecialItem } from '#items/PropsConst';

const ware = (what: number | string) => (count: number) => gain(what, count);

/** What the hub's pages pay in. */
export const wares = {
  ...common,
  heroTickets: ware(SpecialItem.BASE_ID_PJSETS_ID),
  horseTickets: ware(SpecialItem.BASE_ID_CHARGER_ID),
  jadeTickets: ware(SpecialItem.BASE_ID_JADE_ID),
  artifactTickets: ware(SpecialItem.BASE_ID_GODANIMAL_NUGGET),
  travelOrders: ware(SpecialItem.BASE_ID_REFRESH_GOODS),
  tombKeys: ware(1001080),
  horseSouls: ware('horse_soul'),
  grass: ware('horse_exp'),
  stones: ware('knife_stone'),
  artifactSouls: ware(1000260),
  cloth: ware('cloth'),
};

/** The days of the calendar's cycle, and a first day that never comes, for what has no page to show it. */
export const CYCLE = 28;
export const NEVER = 100_000;

/** Rows keyed by their place, from `first`. */
export const numbered = <Row>(rows: readonly Row[], first = 1) =>
  Object.fromEntries(rows.map((row, index) => [first + index, { ...row, id: first + index }]));
