/** The colours in which skills appear. They are deep, because fights take place on pale paper. */
export const tints = {
  gold: '#f0a81e',
  fire: '#f2571b',
  blood: '#d81e2c',
  blossom: '#f0609c',
  shadow: '#8a3fd0',
  thunder: '#5f66f2',
  frost: '#2a9ce8',
  jade: '#17b26a',
  venom: '#78b814',
} as const;
