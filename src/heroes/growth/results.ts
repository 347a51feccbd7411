import { attrValue, type HeroData } from '../roster/HeroData';
import { mainAttrs } from './attributes';

/** The rows of a result that are no attribute. */
export const ResultKey = { power: 999, levelCap: 888, starCap: 777, bonus: 666 } as const;

/** One value before and after a step of growth. `key` is an attribute id or a `ResultKey`. */
export interface ResultRow {
  key: number;
  cur_value: number;
  last_value: number;
}

export interface GrowthResult {
  lastHeroData: HeroData;
  curHeroData: HeroData;
  /** An `attrResultUiType`. */
  uitype: number;
  list: ResultRow[];
  /** The talent that the step unlocked, or nothing. */
  tianfuLabel: string;
}

export interface WakeResult {
  hero: HeroData;
  attList: ResultRow[];
  /** The woken texts of its chief talents, with markup. */
  tfList: string[];
}

/** The fighting power, and the level cap where `capOf` gives one for both. */
export function headRows(last: HeroData, now: HeroData, capOf: (hero: HeroData) => number | undefined): ResultRow[] {
  const last_value = capOf(last);
  const cur_value = capOf(now);
  return [
    { key: ResultKey.power, last_value: last.fc, cur_value: now.fc },
    ...(last_value && cur_value ? [{ key: ResultKey.levelCap, last_value, cur_value }] : []),
  ];
}

export const attrRows = (last: HeroData, now: HeroData): ResultRow[] =>
  mainAttrs(now.attr_list).map(({ key, value }) => ({
    key,
    cur_value: value,
    last_value: attrValue(last.attr_list, key) ?? 0,
  }));
