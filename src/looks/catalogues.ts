import { HeroModels, type ModelResInfo } from '#framework/anim/HeroModels';
import { Bubble, lookType } from './lookIds';
import { figures } from './tables';

type Looks = readonly { key: number; val: number }[] | undefined;

/** The figure of a player who hasn't chosen one. */
const DEFAULT_FIGURE = 10501001;

/** The size of a title's picture on screen. */
export const TITLE_SIZE = { width: 180, height: 48 } as const;

/** The id of the look that a player wears, by its `lookType`; 0 for none. */
export const lookOf = (looks: Looks, key: number): number => looks?.find((look) => look.key === key)?.val ?? 0;

/** The picture of a title; the path is relative to the icon folder. Undefined if `id` is 0, for no title. */
export const titleIcon = (id: number): string | undefined => (id ? `designation/${id}.png` : undefined);

/**
 * The picture of a chat bubble; the path is relative to the icon folder. Stretch it as a nine-slice picture with an
 * inset of 30.
 */
export const bubbleIcon = (id: number): string => `bubble/${id || Bubble.first}.png`;

export const bonesNameOf = (figureId: number): string => String(figures.row(figureId)?.base_id ?? '');

/** The model of the animated figure that represents a player. */
export function figureModel(looks: Looks): ModelResInfo | undefined {
  const id = lookOf(looks, lookType.figure) || DEFAULT_FIGURE;
  return new HeroModels().getSkinModelRes(id, bonesNameOf(id));
}
