import { HeroModels, type ModelResInfo } from '#framework/anim/HeroModels';
import { Bubble, lookType } from './lookIds';
import { figures } from './tables';

type Looks = readonly { key: number; val: number }[] | undefined;

/** Stands for a player whose looks name no figure. */
const DEFAULT_FIGURE = 10501001;

/** The size at which a title's picture is shown. */
export const TITLE_SIZE = { width: 180, height: 48 } as const;

/** The value of one of a player's looks; 0 for none. */
export const lookOf = (looks: Looks, key: number): number => looks?.find((look) => look.key === key)?.val ?? 0;

/** Below the icon folder; nothing for no title. */
export const titleIcon = (id: number): string | undefined => (id ? `designation/${id}.png` : undefined);

/** Below the icon folder. It stretches as a nine-slice picture with an inset of 30. */
export const bubbleIcon = (id: number): string => `bubble/${id || Bubble.first}.png`;

export const bonesNameOf = (figureId: number): string => String(figures.row(figureId)?.base_id ?? '');

/** The puppet that shows a player. */
export function figureModel(looks: Looks): ModelResInfo | undefined {
  const id = lookOf(looks, lookType.figure) || DEFAULT_FIGURE;
  return new HeroModels().getSkinModelRes(id, bonesNameOf(id));
}
