import { defineRows, defineSection } from '#framework/config/ConfigTable';
import type { ConfigReward } from '#items/tables';

const TABLE = 'tomb_rules_json';

export interface Outcome {
  /** An answer that the player can choose. Each has its own outcome. */
  talk: string;
  /** The text that follows this answer. */
  reply: string;
  award?: ConfigReward[];
  /** The share of their life that all living heroes get back. */
  heal?: number;
  buff?: number;
}

export interface Stock {
  gives: ConfigReward;
  price: ConfigReward;
}

/** `fc` is the power of the layer's strongest guard, and `award` the reward for each guard. */
export const layers = defineRows<{ fc: number; award: ConfigReward[] }>(TABLE, 'layers');
export const wardens = defineSection<{ guards: number[]; leaders: number[] }>(TABLE, 'wardens');
/** The first hero in the list is the right answer. */
export const questions = defineSection<{ text: string; heroes: number[] }[]>(TABLE, 'questions');
/** By cell type: the reward for each number of right answers, from 0 on. */
export const quizAwards = defineRows<ConfigReward[][]>(TABLE, 'quizAwards');
/** By cell type: the possible conversations and finds. */
export const encounters = defineRows<{ text: string; outcomes: Outcome[] }[]>(TABLE, 'encounters');
export const finds = defineSection<ConfigReward[]>(TABLE, 'finds');
export const wheel = defineSection<{ prize: ConfigReward; weight: number }[]>(TABLE, 'wheel');
export const stock = defineSection<Stock[]>(TABLE, 'stock');
