import { ConfigRows } from '#framework/config/ConfigTable';

/** A number with the name of its list, such as "achievements 101", and what it stands for. */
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
/** Goods that never sell out. They may get a limit, or give way to others. */
export const UNLIMITED = 'unlimited';
const ADVICE =
  'Saves hold these numbers: keep old rows in their places, and put new ones last. If nobody has played with these yet, ' +
  'delete their lines from content/savedNumbers.txt. Its head says how to change others.';

/**
 * Saves hold the numbers of these rows, so each must go on standing for the same thing: savedNumbers.txt keeps what
 * `meaningOf` says of it. What may change, such as a name, an amount or a target, goes into brackets.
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

/** Compares the tables with what savedNumbers.txt says, and gives that text anew, with the numbers that it lacks. */
export function compareNumbers(text: string, savedRows: readonly SavedRows[]) {
  const then = new Map([...text.matchAll(LINE)].map(([, number = '', meaning = '']): Entry => [number, meaning]));
  const now = new Map(savedRows.flatMap((rows) => rows.entries()));

  /** Rows that differ in their brackets alone have moved when another number has taken these over. */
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
