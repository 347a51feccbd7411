import { parseColor } from '../color';
import type { RunStyle, TextRun } from './format';

// None of these patterns may try the same characters again and again, or a long text would take very long to read.
const BRACKETS = /<([^<>]*)>/g;
const TAG = /^(\/?)\s*(font|br|[abiu])(?=[\s/]|$)/i;
const ATTRIBUTE = /\b([a-z]+)\s*=\s*(?:"([^"]*)"|'([^']*)'|["']?([^\s"']*))/gi;
const ENTITIES: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: "'", nbsp: '\u00a0' };
const MAX_SIZE = 200;
/** Tags that are nested deeper than this are ignored. */
const MAX_DEPTH = 32;

/** Makes any text safe to put into markup, as content or as a quoted attribute. */
export function escapeMarkup(text: string): string {
  return text.replace(/[&<>"']/g, (char) => `&${Object.keys(ENTITIES).find((name) => ENTITIES[name] === char)};`);
}

const decode = (text: string) =>
  text.replace(/&(amp|lt|gt|quot|apos|nbsp);/g, (_, name: string) => ENTITIES[name] ?? '');

function readNumber(text: string | undefined, least: number): number | undefined {
  const value = Number.parseFloat(text ?? '');
  return value >= least ? Math.min(value, MAX_SIZE) : undefined;
}

function styleOf(tag: string, source: string): RunStyle {
  const attributes = new Map<string | undefined, string>();
  for (const [, name, double, single, bare] of source.matchAll(ATTRIBUTE)) {
    attributes.set(name?.toLowerCase(), decode(double ?? single ?? bare ?? '').trim());
  }
  const flag = (name: string, ownTag: string) => {
    const value = attributes.get(name) ?? attributes.get(ownTag);
    if (value !== undefined) return value !== 'false' && value !== '0';
    return tag === ownTag || undefined;
  };
  const style: RunStyle = {
    color: parseColor(attributes.get('color') ?? ''),
    size: readNumber(attributes.get('size'), 1),
    bold: flag('bold', 'b'),
    italic: flag('italic', 'i'),
    underline: flag('underline', 'u'),
    stroke: readNumber(attributes.get('stroke'), 0),
    strokeColor: parseColor(attributes.get('strokecolor') ?? ''),
    href: attributes.get('href'),
  };
  return Object.fromEntries(Object.entries(style).filter(([, value]) => value !== undefined));
}

/**
 * Turns markup into runs. The tags are font (color, size, bold, stroke, strokecolor), b, i, u, a (href) and br;
 * anything else in angle brackets is text. A closing tag ends the nearest open tag of its name, if there is one.
 */
export function parseMarkup(markup: string): TextRun[] {
  const runs: TextRun[] = [];
  const open: { tag: string; style: RunStyle }[] = [];
  const write = (text: string) => {
    if (text) runs.push({ text, style: Object.assign({}, ...open.map((entry) => entry.style)) });
  };
  let position = 0;
  for (const { 0: whole, 1: inner = '', index } of markup.matchAll(BRACKETS)) {
    const source = inner.trimStart();
    const [start, closes, name] = TAG.exec(source) ?? [];
    if (start === undefined || name === undefined) continue;
    write(decode(markup.slice(position, index)));
    position = index + whole.length;
    const tag = name.toLowerCase();
    if (tag === 'br') write('\n');
    else if (closes) {
      const last = open.findLastIndex((entry) => entry.tag === tag);
      if (last >= 0) open.splice(last, 1);
    } else if (open.length < MAX_DEPTH) open.push({ tag, style: styleOf(tag, source.slice(start.length)) });
  }
  write(decode(markup.slice(position)));
  return runs;
}
