import { defineSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

/** What converting a hero of a star, wake level and realm takes. */
export interface HeroChangeRow {
  star: number;
  wake_lev: number;
  realm: number;
  /** Five-star heroes of the new kind. */
  five_num: number;
  /** The conversion pills. */
  loss: ConfigReward[];
}

export const heroChanges = defineSection<HeroChangeRow[]>('hero_change_data_json', 'hero_change_data');
