type Comparator<Item> = (a: Item, b: Item) => number;

/** Sorts by a numeric field, ascending. */
export const compareUp =
  <Key extends PropertyKey>(key: Key): Comparator<Record<Key, number>> =>
  (a, b) =>
    a[key] - b[key];

/** Sorts by a numeric field, descending. */
export const compare =
  <Key extends PropertyKey>(key: Key): Comparator<Record<Key, number>> =>
  (a, b) =>
    b[key] - a[key];

const KINDS = ['boolean', 'number', 'object', 'string', 'undefined'];

function byField<Item>(key: keyof Item, direction: 1 | -1, tieBreak?: Comparator<Item>): Comparator<Item> {
  return (a, b) => {
    const first = a[key];
    const second = b[key];
    if (first === second) return tieBreak?.(a, b) ?? 0;
    if (typeof first === typeof second) return first < second ? -direction : direction;
    return (KINDS.indexOf(typeof first) - KINDS.indexOf(typeof second)) * direction;
  };
}

/** Sorts by any field, ascending. `tieBreak` decides between equal values. Entries without the field come last. */
export const compareUpMore = <Item>(key: NoInfer<keyof Item>, tieBreak?: Comparator<NoInfer<Item>>): Comparator<Item> =>
  byField<Item>(key, 1, tieBreak);

/** Sorts by any field, descending. `tieBreak` decides between equal values. Entries without the field come first. */
export const compareMore = <Item>(key: NoInfer<keyof Item>, tieBreak?: Comparator<NoInfer<Item>>): Comparator<Item> =>
  byField<Item>(key, -1, tieBreak);

/** Sorts figures for drawing: the one that stands higher on the screen is drawn first. */
export const sortActorShield: Comparator<{ y: number }> = (a, b) => Math.sign(a.y - b.y);

/** A random whole number from 0 to n - 1. */
export const randomArrayIndex = (n: number): number => Math.floor(Math.random() * n);
