/** Where the pictures of the cast are written. The hero tables refer to the same places. */

/** The id of a hero's model and portrait. A skin's id is made from the hero's. */
export const modelIdOf = (heroId: number, skin = 0) => (skin === 0 ? heroId : heroId * 100 + 20 + skin);

/** The `filePath` of a model row, relative to "assets/model/". */
export const skeletonPath = (modelId: number) => `hero/${modelId}`;

/** The `front_path` or `back_path` of a map model row, relative to "assets/model/". The row's `scale` is 1. */
export const mapFigurePath = (modelId: number, side: 'front' | 'back') => `hangup/${side}/${modelId}`;

/**
 * The `rect` of every model row: the left edge, the line of the feet, and the size of the body without weapon and
 * plumes.
 */
export const MODEL_RECT = '-45;0;90;170';
