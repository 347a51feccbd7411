import type { RecvRecord } from '#net/protocol';
import type { WornChoiceRow } from '../choice/ChoiceConst';

type ListedScheme = RecvRecord<12901>['scheme_list'][number];

/** A position in a scheme, and where its silk bag is now. An empty position has 0 for its ids. */
export type SilkSchemeEntry = Omit<ListedScheme['jinnang_list'][number], 'src_type'>;

export interface SilkScheme {
  id: number;
  name: string;
  /** The wearer's name in brackets, if one hero wears all the silk bags of the scheme. */
  hero_name: string;
  jinnang_list: SilkSchemeEntry[];
  /** Whether the scheme is exactly what the current hero wears. */
  isCur: boolean;
}

export const MAX_SCHEME_NAME = 8;
const PROPOSED_NAMES = 20;

export const emptyEntry = (pos: number): SilkSchemeEntry => ({
  pos,
  id: 0,
  base_id: 0,
  hero_id: 0,
  hero_name: '',
  src_hero_id: 0,
  src_pos: 0,
});

export const filled = (entries: readonly SilkSchemeEntry[]): SilkSchemeEntry[] =>
  entries.filter(({ base_id }) => base_id > 0);

export function schemeOf(
  { id, name, jinnang_list }: ListedScheme,
  hero: { id: number; jinnang_list: readonly { id: number }[] },
): SilkScheme {
  const bags = filled(jinnang_list);
  const wearer = bags[0]?.hero_name;
  const worn = hero.jinnang_list;
  const isOnHero = (bag: { id: number }) => bags.some((entry) => entry.id === bag.id && entry.hero_id === hero.id);
  return {
    id,
    name,
    jinnang_list,
    hero_name: wearer && bags.every(({ hero_name }) => hero_name === wearer) ? `(${wearer})` : '',
    isCur: worn.length > 0 && worn.length === bags.length && worn.every(isOnHero),
  };
}

/** The lowest number that isn't the name of a scheme yet. */
export const proposedName = (schemes: readonly { name: string }[]): string | undefined =>
  Array.from({ length: PROPOSED_NAMES }, (_, index) => String(index + 1)).find(
    (text) => !schemes.some(({ name }) => name === text),
  );

/** Whether two lists of positions contain the same silk bags, in any order. */
export function sameBags(before: readonly SilkSchemeEntry[], after: readonly SilkSchemeEntry[]): boolean {
  const old = filled(before);
  const now = filled(after);
  return old.length === now.length && old.every(({ id }) => now.some((entry) => entry.id === id));
}

const rank = (row: WornChoiceRow) =>
  4 * Number(!row.is_CurEdit) + 2 * Number(!row.scheme_list?.length) + Number(row.is_sy);

/**
 * Sorts the silk bags that could fill a position of a scheme: first those that aren't in the edited scheme, then those
 * in no scheme, then those that suit the hero, then by descending base id.
 */
export const candidateOrder = (a: WornChoiceRow, b: WornChoiceRow): number =>
  rank(b) - rank(a) || b.silk_base_id - a.silk_base_id;
