import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

const TABLE = 'tomb_rules_json';

export interface Outcome {
  /** The player's words, and what comes of them. */
  talk: string;
  reply: string;
  award?: ConfigReward[];
  /** The share of their life that the living regain. */
  heal?: number;
  buff?: number;
}

export interface Stock {
  gives: ConfigReward;
  price: ConfigReward;
}

/** `fc` is the power of the strongest guard, and `award` what each guard leaves. */
export const layers = defineRows<{ fc: number; award: ConfigReward[] }>(TABLE, 'layers');
export const wardens = defineSection<{ guards: number[]; leaders: number[] }>(TABLE, 'wardens');
/** The first of the heroes is the answer. */
export const questions = defineSection<{ text: string; heroes: number[] }[]>(TABLE, 'questions');
/** By cell type: what each number of right answers gives, from none. */
export const quizAwards = defineRows<ConfigReward[][]>(TABLE, 'quizAwards');
/** By cell type: the talks and the finds. */
export const encounters = defineRows<{ text: string; outcomes: Outcome[] }[]>(TABLE, 'encounters');
export const finds = defineSection<ConfigReward[]>(TABLE, 'finds');
export const wheel = defineSection<{ prize: ConfigReward; weight: number }[]>(TABLE, 'wheel');
export const stock = defineSection<Stock[]>(TABLE, 'stock');
