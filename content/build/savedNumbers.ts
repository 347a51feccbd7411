import { ConfigRows } from '#framework/config/ConfigTable';

/** A list's name and a number in it, such as "achievements 101", and what the number stands for. */
type Entry = readonly [number: string, meaning: string];

export interface SavedRows {
  entries(): Entry[];
}

const HEADER = `# What the numbers in saves stand for. The content build adds new rows, and fails when a number comes to stand for something
# else. What is in brackets may change. If you mean a change, delete the line, and the build writes it anew. Where a row is
# gone for good, write "nothing" instead, so that no other takes its number.
`;
const LINE = /^(\w+ \d+): (.*)$/gm;
const NOTHING = 'nothing';
/**
 * Marks goods without a purchase limit. Saves don't count how often such goods were bought, so the goods may later get
 * a limit or be replaced.
 */
export const UNLIMITED = 'unlimited';
const ADVICE =
  'Saves hold these numbers: keep old rows in their places, and put new ones last. If nobody has played with these yet, ' +
  'delete their lines from content/savedNumbers.txt. Its head says how to change others.';

/**
 * Declares rows whose numbers appear in saves. Each number must always stand for the same thing, so `savedNumbers.txt`
 * records what `meaningOf` returns. Put what may change, such as a name, an amount or a target, into brackets.
 */
export function saved<Row>(
  list: string,
  rows: ConfigRows<Row> | Record<number, Row>,
  meaningOf: (row: Row) => string,
): SavedRows {
  const byNumber = () => (rows instanceof ConfigRows ? (rows.value ?? {}) : rows);
  return { entries: () => Object.entries(byNumber()).map(([number, row]) => [`${list} ${number}`, meaningOf(row)]) };
}

const listOf = (number: string) => number.split(' ', 1)[0];
const fixedPart = (meaning: string) => meaning.replace(/ ?\(.*/, '');

/**
 * Compares the tables with the text of `savedNumbers.txt`. Returns the differences, and a new text that includes the
 * missing numbers.
 */
export function compareNumbers(text: string, savedRows: readonly SavedRows[]) {
  const then = new Map([...text.matchAll(LINE)].map(([, number = '', meaning = '']): Entry => [number, meaning]));
  const now = new Map(savedRows.flatMap((rows) => rows.entries()));

  /**
   * Whether the row that had this number now has another number. Without this check, rows that only differ in their
   * brackets could swap their numbers unnoticed.
   */
  const hasMoved = (number: string, meaning: string) =>
    [...now].some(([other, its]) => its === meaning && then.get(other) !== meaning && listOf(other) === listOf(number));
  const changed = [...then].flatMap(([number, meaning]) => {
    const present = now.get(number) ?? NOTHING;
    const isTuned = fixedPart(present) === fixedPart(meaning) && !hasMoved(number, meaning);
    const isKept = present === meaning || meaning === UNLIMITED || isTuned;
    return isKept ? [] : { list: listOf(number), problem: `${number} stood for ${meaning} and now for ${present}` };
  });

  const problems = [...new Set(changed.map(({ list }) => list))].map((list) => {
    const [first, ...others] = changed.filter((each) => each.list === list);
    const more = others.length > 0 ? `, and so on for ${others.length} more` : '';
    return `${first?.problem}${more}. ${ADVICE}`;
  });
  const byNumber = new Intl.Collator('en', { numeric: true });
  const lines = [...new Map([...then, ...now])].sort(([a], [b]) => byNumber.compare(a, b));
  const isNew = ([number, meaning]: Entry) =>
    !then.has(number) || (then.get(number) === UNLIMITED && meaning !== UNLIMITED);
  const added = [...now].filter(isNew).map(([number]) => number);
  return { problems, added, text: HEADER + lines.map(([number, meaning]) => `${number}: ${meaning}\n`).join('') };
}
