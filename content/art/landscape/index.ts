/**
 * Blue-green landscape painting. `landscape` gives a whole picture. For your own composition, get a brush from
 * `makeBrush` and paint from back to front, ending with `grain` and `lampGlow`.
 */
export * from './brush';
export * from './buildings';
export * from './finish';
export * from './land';
export * from './moods';
export * from './mountains';
export * from './scene';
export * from './sky';
export * from './trees';
