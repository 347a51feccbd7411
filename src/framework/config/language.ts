import { report } from '#engine/report';
import { type FormatArgument, format } from '../util/StringUtil';
import { language } from './tables';

export type LangId = string | number;

/** The language text of an id with its placeholders filled; empty until the table is loaded and for an unknown id. */
export function gLang(id: LangId, ...args: FormatArgument[]): string {
  const row = language.row(id);
  if (!row && language.value) report(`The language table has no text ${id}`);
  return format(row?.des ?? '', ...args);
}
