import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';
import type { PassOfferRow } from '#kit/pass/tables';

export interface RelicRow {
  id: number;
  name: string;
  /** 1 common, 2 elite, 3 epic. */
  color: number;
  /** Markup. */
  detail: string;
  /** Of the attribute that it raises. */
  type_icon: string;
  type_desc: string;
  /** With a realm, `attr` counts once for each of its heroes in the line-up. */
  type_realm: number;
  /** Added to every hero. */
  attr: Record<number, number>;
}

/** By `eventId`. What is shown is what a victory pays. */
export const mazeEvents = defineRows<{ type: number; show_award: ConfigReward[] }>('maze_data_json', 'maze_event_data');
/** By type: the hero that stands on its cell, if any, and the units that may fight there. */
export const mazeEventTypes = defineRows<{ model: number; units: number[] }>('maze_data_json', 'maze_event_type');
export const relics = defineRows<RelicRow>('maze_data_json', 'maze_drop_data');
/** The last leader of the hard mode. */
export const specialBoss = defineSection<{ model: number; unit: number }>('maze_data_json', 'special_boss');

export const passTerms = defineRows<PassOfferRow>('maze_order_data_json', 'order_days');
export const passSteps = defineRows<{ term_id: number; value: number; award: ConfigReward[]; award2: ConfigReward[] }>(
  'maze_order_data_json',
  'order_award',
);

/** A layer's chest has the type 0. */
export const eventId = (type: number, layer: number, isHard: boolean) => Number(isHard) * 1000 + layer * 100 + type;

export const typeOf = ({ event_id }: { event_id: number }): number => mazeEvents.row(event_id)?.type ?? 0;

export const stepsOf = (termId: number) =>
  passSteps
    .rows()
    .filter(({ term_id }) => term_id === termId)
    .map(({ value, award, award2 }) => ({ need: value, free: award, advanced: award2 }));
