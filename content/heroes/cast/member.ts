import type { Recipe } from '#content/art/puppet/recipe';

/** The realms: 1 魏, 2 蜀, 3 吴, 4 群. */
export type Realm = 1 | 2 | 3 | 4;

const careers = { output: 1, control: 2, tank: 3, support: 4, healer: 4 } as const;

export interface CastMember {
  /** The base id. Its digits are the realm, 0, the base star, a two-digit number and 0. */
  id: number;
  name: string;
  realm: Realm;
  career: (typeof careers)[keyof typeof careers];
  star: number;
  /** Players can own heroes and materials, but not enemies and bosses. */
  kind: 'hero' | 'material' | 'enemy' | 'boss';
  /** Whether the rage action heals instead of striking. */
  heals: boolean;
  recipe: Recipe;
}

export type CastRow = [id: number, name: string, career: keyof typeof careers, recipe: Recipe];

export const troupe = (realm: Realm, kind: CastMember['kind'], rows: CastRow[]): CastMember[] =>
  rows.map(([id, name, career, recipe]) => ({
    id,
    name,
    realm,
    career: careers[career],
    star: Math.floor(id / 1000) % 10,
    kind,
    heals: career === 'healer',
    recipe,
  }));
