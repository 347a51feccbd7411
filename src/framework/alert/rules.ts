import { gLang } from '../config/language';
import { numbered } from '../util/StringUtil';
import type { RuleSection } from './AlertConst';

/** A section of the rules popup whose points are numbered. */
export const ruleSection = (title: string, ...points: string[]): RuleSection => ({ title, desc: numbered(...points) });

/** Sections that are language texts from `firstId` on: a title, then its text. */
export const ruleTexts = (firstId: number, sections = 1): RuleSection[] =>
  Array.from({ length: sections }, (_, index) => {
    const id = firstId + 2 * index;
    return { title: gLang(id), desc: gLang(id + 1) };
  });
