import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { PassOfferRow } from '#kit/pass/tables';

export interface RelicRow {
  id: number;
  name: string;
  /** The rarity: 1 common, 2 elite, 3 epic. */
  color: number;
  /** The description, as markup. */
  detail: string;
  /** The icon of the attribute that the relic raises. */
  type_icon: string;
  type_desc: string;
  /** If this is a realm, `attr` counts once for each of its heroes in the line-up. */
  type_realm: number;
  /** The attributes that the relic adds to every hero. */
  attr: Record<number, number>;
}

/** Keyed by `eventId`. `show_award` is the reward for a victory. */
export const mazeEvents = defineRows<{ type: number; show_award: ConfigReward[] }>('maze_data_json', 'maze_event_data');
/** Keyed by event type. `model` is the hero who stands on the cell, or 0; `units` are the possible enemies. */
export const mazeEventTypes = defineRows<{ model: number; units: number[] }>('maze_data_json', 'maze_event_type');
export const relics = defineRows<RelicRow>('maze_data_json', 'maze_drop_data');
/** The boss of the last layer in the hard mode. */
export const specialBoss = defineSection<{ model: number; unit: number }>('maze_data_json', 'special_boss');

export const passTerms = defineRows<PassOfferRow>('maze_order_data_json', 'order_days');
export const passSteps = defineRows<{ term_id: number; value: number; award: ConfigReward[]; award2: ConfigReward[] }>(
  'maze_order_data_json',
  'order_award',
);

/** The key of a row in `mazeEvents`. The chest at the end of a layer has the type 0. */
export const eventId = (type: number, layer: number, isHard: boolean) => Number(isHard) * 1000 + layer * 100 + type;

export const typeOf = ({ event_id }: { event_id: number }): number => mazeEvents.row(event_id)?.type ?? 0;

export const stepsOf = (termId: number) =>
  passSteps
    .rows()
    .filter(({ term_id }) => term_id === termId)
    .map(({ value, award, award2 }) => ({ need: value, free: award, advanced: award2 }));
