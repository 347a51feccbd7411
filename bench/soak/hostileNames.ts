/** The names of other players and guilds during a soak. They reveal code that treats a name as more than plain text. */
import type { TextField } from '#engine';

/** The first character of each hostile name. It appears nowhere else in the game. */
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

/**
 * The label's text without hostile names, and whether one of them differs from how it was written. A name may be cut
 * short.
 */
export function withoutNames(text: string): { rest: string; isAltered: boolean } {
  // Banners write their text from top to bottom, with line breaks.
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

/** What is wrong with the way in which a label shows a name, if anything. */
export function nameFault(label: TextField): string | undefined {
  const isStyled = label.runs.some(({ style }) => style?.color === TELLTALE || style?.href === TELLTALE_LINK);
  if (isStyled) return `The markup of a name takes effect in "${label.text}"`;
  return withoutNames(label.text).isAltered
    ? `A name reads otherwise than it was written in "${label.text}"`
    : undefined;
}
