import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

export interface ActivityIconRow {
  /** The name of the button in the city view, and of its picture. */
  icon_name: string;
  name: string;
  /** The group, 1 to 5; each begins a new row. */
  icon_type: number;
  /** The order within the group. */
  sort: number;
  /** The role level from which it may show. */
  lev: number;
  /** A looping animation on the button; 0 for none. */
  effect: number;
  /** 1 shows it without being added by a feature. */
  is_always: number;
}

/** Keyed by `EActivityId`. */
export const activityIcons = defineRows<ActivityIconRow>('system_data_json', 'system_icon');

export const activityIconPath = (iconName: string) => `assets/icon/activity/${iconName}.webp`;

interface CityEffectRow {
  ani_id: number;
  offsetX: number;
  offsetY: number;
  scaleX: number;
  scaleY: number;
  blend_type: number;
}

/** The smoke, flags and townsfolk of the city, placed on its painting. */
export const cityEffects = defineRows<CityEffectRow>('effect_data_json', 'cityEffectData');

interface ChannelGiftRow {
  /** Reward entries, as `getRewardVo` reads them. */
  award: (ConfigReward | string)[];
  link: string;
}

/** By channel id. A channel without a row offers no gift. */
export const channelGifts = defineRows<ChannelGiftRow>('service_tips_data_json', 'newyeargift');
