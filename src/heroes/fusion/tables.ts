import { defineSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/** What it costs to convert a hero of this star, wake level and realm. */
export interface HeroChangeRow {
  star: number;
  wake_lev: number;
  realm: number;
  /** How many five-star copies of the new hero the conversion uses up. */
  five_num: number;
  /** The cost in conversion pills. */
  loss: ConfigReward[];
}

export const heroChanges = defineSection<HeroChangeRow[]>('hero_change_data_json', 'hero_change_data');
