import { Container, type DisplayObject } from '#engine';
import { numbers } from '#framework/util/numbers';
import { Button, CheckBox, Image, Label } from '#ui';
import { find, findAll, type Scope } from './page/find';
import { pictures } from './shown';

// Helpers that tell how the parts of a `TestClient`'s screen look.

/** One property of all matching parts, such as a colour. */
export const traits = (scope: Scope, path: string, name: string): unknown[] =>
  findAll({ scope, path }).map((part) => Reflect.get(part, name));

/** For each matching part, whether it is greyed out. */
export const areGrey = (scope: Scope, path: string) =>
  findAll({ scope, path }).map(({ colorMatrix }) => colorMatrix !== undefined);

/** The paths whose parts look disabled. */
export const dull = (scope: Scope, ...paths: string[]) =>
  paths.filter((path) => {
    const part = find({ scope, path });
    return part?.colorMatrix !== undefined || (part instanceof Button && !part.enabled);
  });

/** The indexes of the ticked boxes, from 0. */
export const ticked = (scope: Scope, path: string) =>
  findAll({ scope, path }).flatMap((box, at) => (box instanceof CheckBox && box.selected ? at : []));

/** The lines that are lit because their bonus is active. */
export const litLines = (scope: Scope, path: string) =>
  findAll({ scope, path }).flatMap((line) =>
    line instanceof Label && line.style === 'newfontStyle28' ? line.text : [],
  );

/** How many of a row of stars or lanterns are lit. */
export const countLit = (scope: Scope, path: string) =>
  numbers(0, 6).filter((place) => {
    const mark = find({ scope, path: `${path}${place}` });
    return mark instanceof Image && !['sys_icon_star0', 'sys_icon_pinzhitb'].includes(String(mark.source));
  }).length;

/** Fights as a text: "+" for a side that won, "-" for one that lost. */
export const verdicts = (scope: Scope, path: string) =>
  pictures(scope, path)
    .map((picture) => (picture === 'lt_icon_1sheng' ? '+' : '-'))
    .join('');

/** All texts that are written in red. */
export const inRed = (scope: Scope, path: string) => findAll({ scope, path }).flatMap(redRuns);

function redRuns(part: DisplayObject): string[] {
  if (!part.visible) return [];
  if (!(part instanceof Label)) return part instanceof Container ? part.children.flatMap(redRuns) : [];
  return part.runs.flatMap(({ text, style }) => {
    const color = Number(style?.color ?? part.color ?? 0);
    return (color >> 16) - ((color >> 8) & 0xff) > 100 ? text : [];
  });
}

/**
 * All texts and pictures that are visible in the matching parts, and which of them are greyed out. Compare the result
 * before and after a redraw, to find leftovers.
 */
export const looks = (scope: Scope, path = '') => findAll({ scope, path }).flatMap(looksOf);

export function looksOf(part: DisplayObject): string[] {
  if (!part.visible || /effect/i.test(part.name)) return [];
  if (/figure/i.test(part.name)) return part instanceof Container && part.children.length > 0 ? ['figure'] : [];
  const grey = part.colorMatrix ? 'grey' : '';
  const text: unknown = Reflect.get(part, 'text');
  if (typeof text === 'string')
    return [part instanceof Label && text ? `${text} ${part.style}` : text, grey].filter(Boolean);
  const picture = part instanceof Image && part.source ? String(part.source) : '';
  const children = part instanceof Container ? part.children.flatMap(looksOf) : [];
  return [grey, picture, ...children].filter(Boolean);
}
