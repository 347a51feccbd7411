import { daysBetween } from '#engine/time/calendar';
import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { Amount, ConfigReward } from '#items/tables';
import type { EType } from '#tasks/AcvConst';
import { type DrawPrize, type DrawRow, poolOf, UP_TYPE } from '../kinds/drawRows';

/** The level gifts. `copies` is how many players on the whole server can claim the gift while the activity runs. */
export const levelGifts = defineRows<{ lev: number; copies: number; award: ConfigReward[] }>(
  'op_lev_award_data_json',
  '1',
);

/** The weekend gifts. `day` is the day of the week; Monday is 1. */
export const weekendGifts = defineRows<{ id: number; day: number; award: ConfigReward[] }>(
  'weekend_gift_data_json',
  '1',
);

interface TaxTask {
  id: number;
  activity_id: number;
  name: string;
  client_value: number;
  type: EType;
  award: ConfigReward[];
}

export const taxTasks = defineRows<TaxTask>('activity_tax_data_json', '2');
export const taxBands = defineRows<{ id: number; lower: number; upper: number; award: ConfigReward[] }>(
  'activity_tax_data_json',
  '3',
);

export const getTaxesList = (activityId: number) => taxTasks.rows().filter((row) => row.activity_id === activityId);
export const taxRankBands = () =>
  taxBands.rows().map(({ lower, upper, award }) => ({ rank1: lower, rank2: upper, rewardList: award }));

interface ExchangeRow {
  activity_id: number;
  /** The item that serves as the exchange's token. */
  item_id: number;
  /** How many minutes of idling it takes to find one token. */
  minutes: number;
  /** The items that the exchange's page shows as samples. */
  show_id: number[];
  /** The ids of the shop's goods, in order. */
  list: number[];
  /** For how many seconds the shop stays open after the exchange has ended. */
  delay: number;
}

interface ExchangeGoodsRow {
  id: number;
  award: ConfigReward[];
  price: number;
  purchase_times: number;
  level: number;
  /** 1 if the shop marks the item as a bargain, otherwise 0. */
  value: number;
}

export const exchanges = defineRows<ExchangeRow>('activity_exchange_data_json', '1');
export const exchangeGoods = defineRows<ExchangeGoodsRow>('activity_exchange_data_json', '2');

/**
 * What an activity offers depends on the day on which it starts, counted from the server's opening. If that day lies
 * between `lower` and `upper`, the activity offers the rows with these `ids`.
 */
interface DayBand {
  lower: number;
  upper: number;
  ids: number[];
}

function idsOfRun(bands: readonly DayBand[], start_time: number, openTime: number): number[] {
  const day = daysBetween(openTime, start_time) + 1;
  return bands.findLast(({ lower, upper }) => lower <= day && day <= upper)?.ids ?? [];
}

interface SnapUpRow {
  id: number;
  /** The id of the product that the player pays for. */
  gift_id: number;
  name: string;
  price: number;
  old_price: number;
  purchase_time: number;
  sort: number;
  lev: number;
  award: ConfigReward[];
}

export const snapUpBands = defineRows<DayBand>('activity_gift_snap_up_data_json', '1');
export const snapUpPacks = defineRows<SnapUpRow>('activity_gift_snap_up_data_json', '2');

export const getGiftSnapUpConfigList = (start_time: number, openTime: number, level: number) =>
  idsOfRun(snapUpBands.rows(), start_time, openTime)
    .flatMap((id) => snapUpPacks.row(id) ?? [])
    .filter(({ lev }) => level >= lev);

/** A goal for recharging `value` yuan. */
interface ChargeGoal {
  id: number;
  value: number;
  award: ConfigReward[];
}

export const amassBands = defineRows<DayBand>('activity_acc_charge_data_json', '1');
export const amassGoals = defineRows<ChargeGoal>('activity_acc_charge_data_json', '2');
export const totalChargeGoals = defineRows<ChargeGoal>('activity_acc_charge_data_json', '3');

export const getAmassChargeConfigList = (start_time: number, openTime: number) =>
  idsOfRun(amassBands.rows(), start_time, openTime).flatMap((id) => amassGoals.row(id) ?? []);

export interface DayReward {
  day: number;
  award: ConfigReward[];
}

export const chargeDays = defineRows<DayReward & { id: number; cycle_start: number; cycle_end: number }>(
  'acc_day_charge_data_json',
  '1',
);
export const chargeRunDays = defineRows<DayReward>('acc_day_charge_data_json', '2');
export const chargeRunTargets = defineRows<DayReward>('acc_day_charge_data_json', '3');

export const getAmassChargeDaysConfigList = (cycle: number) =>
  chargeDays.rows().filter(({ cycle_start, cycle_end }) => cycle_start <= cycle && cycle <= cycle_end);

export const artifactDraws = defineRows<DrawRow>('activity_artifact_data_json', '1');
export const pointHeroDraws = defineRows<DrawRow & { wish_limit: number }>('point_hero_data_json', '1');
export const horseDraws = defineRows<DrawRow>('horse_draw_data_json', '1');
export const jadeDraws = defineRows<JadeDrawRow>('activity_jade_draw_data_json', '2');

/** The role level that each draw requires. */
export const drawLevels = defineSection<Record<'pjSetis' | 'charger' | 'tgys', number>>('point_hero_data_json', '6');

/** What the draw for a wished hero features while the player has no wish: fragments of a random hero. */
export const NO_WISH_PRIZE = 100020;

export const pointHeroPool = (row: DrawRow, wish: number) => poolOf(row, [wish || NO_WISH_PRIZE]);

export interface JadeDrawRow extends DrawRow {
  /** The libraries: groups of red jades. The player can wish for one jade from each library. */
  libs: { lib_id: number; lib_name: string; items: number[] }[];
  /** The wished jade's chance among the jades of its library, from 0 to 1. */
  wish_share: number;
}

export function jadePool({ libs, up_weight, wish_share, pool }: JadeDrawRow, wishes: readonly number[]): DrawPrize[] {
  const reds = libs.flatMap(({ items }) => {
    const hasWish = items.some((id) => wishes.includes(id));
    const other = hasWish ? (1 - wish_share) / (items.length - 1) : 1 / items.length;
    return items.map((item_id) => ({
      type: UP_TYPE,
      item_id,
      number: 1,
      weight: (up_weight / libs.length) * (wishes.includes(item_id) ? wish_share : other),
    }));
  });
  return [...reds, ...pool];
}

/** A skin that is sold for money. The skin itself is the second item of `award`. */
export interface SkinPack {
  id: number;
  gift_id: number;
  award: ConfigReward[];
}

export const skinPacks = defineRows<SkinPack>('skin_gift_data_json', '1');

/** The one-off skin offer. It opens when the player reaches level `lev`, and ends after `days` days. */
export const skinOffer = defineSection<SkinPack & { lev: number; days: number }>('skin_gift_data_json', '2');

export interface HelpWare {
  id: number;
  title: string;
  gives: Amount[];
  costs: Amount[];
  limit?: number;
  dailyLimit?: number;
  serverLimit?: number;
}

export const helpWares = defineRows<HelpWare>('activity_help_shop_data_json', '1');

/** The help points for the first visit to the shop each day, and for each gift to a friend. */
export const HELP_POINTS = { visit: 30, gift: 5 } as const;
