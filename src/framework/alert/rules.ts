import { gLang } from '../config/language';
import { numbered } from '../util/StringUtil';
import type { RuleSection } from './AlertConst';

/** A section of the rules popup, with numbered points. */
export const ruleSection = (title: string, ...points: string[]): RuleSection => ({ title, desc: numbered(...points) });

/**
 * Sections of the rules popup from the language table. Each takes two ids, counted from `firstId`: a title and its
 * text.
 */
export const ruleTexts = (firstId: number, sections = 1): RuleSection[] =>
  Array.from({ length: sections }, (_, index) => {
    const id = firstId + 2 * index;
    return { title: gLang(id), desc: gLang(id + 1) };
  });
