/** Where the pictures of the cast are written; the hero tables point at the same places. */

/** The model id and portrait number of a look: the base id for a hero's own, else its hero-quality key. */
export const modelIdOf = (heroId: number, skin = 0) => (skin === 0 ? heroId : heroId * 100 + 20 + skin);

/** Below "assets/model/": `filePath` of a model row. */
export const skeletonPath = (modelId: number) => `hero/${modelId}`;

/** Below "assets/model/": `front_path` and `back_path` of a map model row, whose `scale` is 1. */
export const mapFigurePath = (modelId: number, side: 'front' | 'back') => `hangup/${side}/${modelId}`;

/** `rect` of every model row: the left edge, the line of the feet and the size of the body, without weapon and plumes. */
export const MODEL_RECT = '-45;0;90;170';
