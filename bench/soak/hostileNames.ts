/** What other players and guilds are called during a soak, to find whoever takes a name for more than plain text. */
import type { TextField } from '#engine';

/** Begins each such name, and appears nowhere else in the game. */
const MARK = '龘';
const TELLTALE = 0xfe01fe;
const TELLTALE_LINK = 'event:hostile';

const NAMES = [
  '<font color="#fe01fe" size="60">大</font>',
  `<a href="${TELLTALE_LINK}">链接</a>`,
  `"'><font color=#fe01fe>`,
  '</font></a></b><br/>',
  '<img src=x onerror=alert(1)>',
  '&lt;b&gt;&amp;nbsp;',
  '%s$&$1\\n',
  'undefined',
  'NaN null [object Object] [0]',
  '👨🐉é',
  '很长的名字'.repeat(8),
].map((name) => MARK + name);

export const hostileName = (index: number): string => `${NAMES[index % NAMES.length]}${index}`;

const sharedLength = (a: string, b: string) => {
  let length = 0;
  while (length < a.length && a[length] === b[length]) length++;
  return length;
};

/** A label's text without these names, and whether one of them reads otherwise than it was written. It may be cut short. */
export function withoutNames(text: string): { rest: string; isAltered: boolean } {
  // Banners write downwards.
  const [before = '', ...others] = text.replaceAll('\n', '').split(MARK);
  let rest = before;
  let isAltered = false;
  for (const other of others) {
    const part = MARK + other;
    const lengths = NAMES.map((name) => sharedLength(name, part));
    const length = Math.max(...lengths);
    const after = part.slice(length);
    const isWhole = NAMES.some((name, index) => lengths[index] === name.length);
    isAltered ||= !isWhole && !/^($|…|\.\.)/.test(after);
    rest += after;
  }
  return { rest, isAltered };
}

/** Why a label is wrong to show what it shows, if it is. */
export function nameFault(label: TextField): string | undefined {
  const isStyled = label.runs.some(({ style }) => style?.color === TELLTALE || style?.href === TELLTALE_LINK);
  if (isStyled) return `The markup of a name takes effect in "${label.text}"`;
  return withoutNames(label.text).isAltered
    ? `A name reads otherwise than it was written in "${label.text}"`
    : undefined;
}
