import { attrValue, type HeroData } from '../roster/HeroData';
import { mainAttrs } from './attributes';

/** The keys of result rows that don't show an attribute. */
export const ResultKey = { power: 999, levelCap: 888, starCap: 777, bonus: 666 } as const;

/** One value before and after an upgrade. `key` is an attribute id or a `ResultKey`. */
export interface ResultRow {
  key: number;
  cur_value: number;
  last_value: number;
}

export interface GrowthResult {
  lastHeroData: HeroData;
  curHeroData: HeroData;
  /** Whether this is the result of a stage-up or of a star-up: one of `attrResultUiType`. */
  uitype: number;
  list: ResultRow[];
  /** The text of the talent that the upgrade has unlocked. If it is empty, the view shows no talent. */
  tianfuLabel: string;
}

export interface WakeResult {
  hero: HeroData;
  attList: ResultRow[];
  /** What the hero's chief talents do after waking, as markup. */
  tfList: string[];
}

/**
 * The row for the fighting power, and one for the level cap if `capOf` knows it for the hero before and after the
 * upgrade.
 */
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
