import { report } from '#engine/report';
import { type FormatArgument, format } from '../util/StringUtil';
import { language } from './tables';

export type LangId = string | number;

/**
 * The text of the language table with this id, with its placeholders filled in. Empty for an unknown id, and until the
 * table has loaded.
 */
export function gLang(id: LangId, ...args: FormatArgument[]): string {
  const row = language.row(id);
  if (!row && language.value) report(`The language table has no text ${id}`);
  return format(row?.des ?? '', ...args);
}
