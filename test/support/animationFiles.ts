import type { ClipFile, SheetFile, SkeletonFile } from '#engine/formats';

export const atlas: SheetFile = {
  file: 'atlas.png',
  density: 2,
  frames: { small: { box: [0, 0, 20, 20] }, large: { box: [20, 0, 40, 40] } },
};

/** A clip of ten frames a second. "run" is frames 1 to 4, with a mark on the third; "rest" is frames 5 and 6. */
export const clipFile: ClipFile = {
  ...atlas,
  movies: {
    action: {
      frameRate: 10,
      frames: ['small', 'small', 'large', 'large', 'small', undefined].map((picture, x) => ({ picture, x, y: -5 })),
      labels: [
        { name: 'run', frame: 1, end: 4 },
        { name: 'rest', frame: 5, end: 6 },
      ],
      events: [{ name: 'hit', frame: 3 }],
    },
  },
};

/** A skeleton with an arm on a body, and a flag on its back. Each animation lasts a second. */
export const skeletonFile = (animation = 'attack1'): SkeletonFile => ({
  armatures: [
    {
      name: 'Armature',
      bones: [
        { name: 'body', y: -100 },
        { name: 'arm', parent: 'body', x: 10 },
        { name: 'beishi', parent: 'body' },
        { name: 'flag', parent: 'beishi' },
      ],
      slots: [
        { name: 'flag', bone: 'flag', picture: 'large', pivotX: 0, pivotY: 0 },
        { name: 'arm', bone: 'arm', picture: 'small', x: 30, pivotX: 5, pivotY: 5 },
      ],
      animations: {
        stand: { frameRate: 10, frames: 10, bones: {} },
        [animation]: {
          frameRate: 10,
          frames: 10,
          bones: {
            body: {
              x: [
                [0, 0, 'in'],
                [10, 100],
              ],
            },
            arm: {
              rotation: [
                [0, 0],
                [5, 90, 'hold'],
                [10, 0],
              ],
            },
          },
          slots: {
            arm: [
              [0, 1],
              [10, 0],
            ],
          },
          events: [
            { frame: 10, name: 'end' },
            { frame: 0, name: 'begin' },
            { frame: 4, name: 'hit', ints: [7], strings: ['blade'] },
          ],
        },
      },
    },
  ],
});
