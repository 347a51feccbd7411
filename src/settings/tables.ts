import { defineRows } from '#framework/config/ConfigTable';

export interface CityRow {
  cid: number;
  city: string;
  pid: number;
  province: string;
}

export const homeCities = defineRows<CityRow>('city_data_json', '1');

/** The contact lines of a distribution channel: its official account and two more. */
export interface ServiceRow {
  desc1: string;
  desc2: string;
  desc3: string;
}

export interface QuestionRow {
  question: string;
  answer: string;
}

/** The contact lines by the id of the distribution channel. */
export const channelServices = defineRows<ServiceRow>('service_tips_data_json', 'service');
export const commonQuestions = defineRows<QuestionRow>('service_tips_data_json', 'fqa');
