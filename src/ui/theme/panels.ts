import type { Group } from '../Group';
import { type ContainerBuilder, column, picture, row } from '../skin/builders';
import type { GroupProps, Stateful } from '../skin/props';
import { type Child, isChild } from '../skin/SkinNode';

type SurfaceProps<Tone> = Stateful<GroupProps> & { tone?: Tone };

/** Makes a builder for rows or columns with a background picture. You call it just like `row` and `column`. */
function surface<Tone extends string>(
  flow: typeof row,
  groundOf: (tone: Tone | undefined) => string,
  defaults: GroupProps,
): ContainerBuilder<Group, SurfaceProps<Tone>> {
  return (...args: (string | SurfaceProps<Tone> | Child)[]) => {
    const name = args.find((arg) => typeof arg === 'string') ?? '';
    const given = args.find((arg): arg is SurfaceProps<Tone> => typeof arg === 'object' && !isChild(arg));
    const children = args.filter((arg): arg is Child => typeof arg !== 'string' && isChild(arg));
    const { tone, ...props } = given ?? {};
    return flow(name, { ...defaults, ...props }, picture(groundOf(tone), { fill: true }), ...children) as never;
  };
}

/**
 * A column with a background. On parchment use "light", or "well" for a sunken one. Over a scene use "dark", which is
 * framed, for tips, or the thin "shade".
 */
export const panel = surface<'light' | 'well' | 'dark' | 'shade'>(column, (tone = 'light') => `ui_panel_${tone}`, {
  padding: 16,
  gap: 8,
});

/**
 * A row of a list on parchment. "lit" marks the player's own row or a reward that can be claimed, and "dim" a reward
 * that has been claimed.
 */
export const card = surface<'plain' | 'lit' | 'dim'>(row, (tone = 'plain') => `ui_card_${tone}`, {
  width: '100%',
  minHeight: 96,
  padding: [14, 20, 18],
  gap: 16,
  align: 'center',
});

/** A row whose background fades at both ends, for a name or a line of words over a scene. */
export const strip = surface<'dark' | 'red'>(row, (tone = 'dark') => `ui_strip_${tone}`, {
  minWidth: 200,
  minHeight: 44,
  padding: [6, 56],
  gap: 8,
  align: 'center',
  justify: 'center',
});
