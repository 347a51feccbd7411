import type { LayoutName } from '../Group';
import type { GroupProps, Stateful } from './props';
import { type Child, isChild, type PartMap, type PartsOf } from './SkinNode';

/** Props of the component that wears the skin. */
export type SkinProps = Stateful<GroupProps & { layout?: LayoutName }>;

export interface Skin<Parts extends object = object> {
  readonly path: string;
  readonly props: SkinProps;
  readonly children: readonly Child[];
  /** Never set. It only tells the compiler the types of the parts. */
  readonly partTypes?: Parts;
}

/** The `parts` of a component that wears the skin. */
export type SkinParts<S extends Skin> = NonNullable<S['partTypes']>;

/** Declares a skin. Its named nodes become the typed `parts` of the component that wears it. */
export function defineSkin<C extends Child[]>(path: string, ...children: C): Skin<PartMap<PartsOf<C[number]>>>;
export function defineSkin<C extends Child[]>(
  path: string,
  props: SkinProps,
  ...children: C
): Skin<PartMap<PartsOf<C[number]>>>;
export function defineSkin(path: string, first?: SkinProps | Child, ...rest: Child[]): Skin {
  return isChild(first) ? { path, props: {}, children: [first, ...rest] } : { path, props: first, children: rest };
}
