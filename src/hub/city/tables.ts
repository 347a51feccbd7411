import { defineRows } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

export interface ActivityIconRow {
  /** The name of the button in the city view, and also of its picture. */
  icon_name: string;
  name: string;
  /** The button's group, 1 to 5. Buttons are sorted by group, and group 1 has the top row. */
  icon_type: number;
  /** The button's position within its group. */
  sort: number;
  /** The role level from which the button may be shown. */
  lev: number;
  /** The id of an animation that loops on the button; 0 for none. */
  effect: number;
  /** 1 if the button is always shown, without a feature having to add it. */
  is_always: number;
}

/** The activity buttons. The key is an `EActivityId`. */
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

/** The smoke, flags and townsfolk of the city. Offsets are positions in its picture. */
export const cityEffects = defineRows<CityEffectRow>('effect_data_json', 'cityEffectData');

interface ChannelGiftRow {
  /** The rewards, in any form that `getRewardVo` reads. */
  award: (ConfigReward | string)[];
  link: string;
}

/** The gifts of the distribution channels, by channel id. A channel without a row has no gift. */
export const channelGifts = defineRows<ChannelGiftRow>('service_tips_data_json', 'newyeargift');
