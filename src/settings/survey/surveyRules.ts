import type { RecvRecord } from '#net/protocol';
import { EType, Topic } from './SyConst';

export type Questionnaire = RecvRecord<11142>;
export type Question = Questionnaire['answer_list'][number];

export interface Answer {
  option_id: number;
  type: number;
  option: string;
}

/** Parses the options of a question, from a text such as `{1,"魏"},{2,"蜀"}`. */
export function optionsOf({ option }: Pick<Question, 'option'>): { id: string; label: string }[] {
  if (!option) return [];
  return option.split('},{').map((piece) => {
    const [id = '', label = ''] = piece.replace(/[{}"]|\\r/g, '').split(',');
    return { id, label };
  });
}

/** The kind of page that a question needs; undefined if there is none for its type. */
export function pageOf({ topic_type, specific_type }: Pick<Question, 'topic_type' | 'specific_type'>) {
  if (topic_type === Topic.text) return 'write';
  if (topic_type !== Topic.choice) return undefined;
  if (specific_type === EType.single) return 'single';
  return specific_type === EType.many ? 'many' : undefined;
}

/** The answers to all questions, in order. A question that was not asked gets an empty answer. */
export const answerSheet = (questions: readonly Question[], given: ReadonlyMap<Question, string>): Answer[] =>
  questions.map((question) => ({
    option_id: question.id,
    type: question.specific_type,
    option: given.get(question) ?? '',
  }));
