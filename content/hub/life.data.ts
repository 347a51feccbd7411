/** The ids of the city's own animations. */
export const LifeEffect = {
  girl: 1005011,
  pedlar: 1005012,
  guard: 1005013,
  skyLantern: 1005014,
  slowSkyLantern: 1005015,
  cranes: 1005016,
  smoke: 1005017,
  petals: 1005018,
  fire: 1005019,
  starlight: 1005020,
  vortex: 1005021,
} as const;

/** Where each animation plays on the city's painting, and at what scale. */
export const lifePlaces: [effect: keyof typeof LifeEffect, x: number, y: number, scale?: number][] = [
  ['cranes', -140, 190],
  ['skyLantern', 560, 360],
  ['slowSkyLantern', 640, 330, 0.75],
  ['slowSkyLantern', 120, 350],
  ['skyLantern', 1230, 350, 0.85],
  ['petals', 150, 450],
  ['petals', 596, 450],
  ['petals', 1240, 620],
  ['smoke', 862, 738],
  ['fire', 862, 896],
  ['starlight', 1130, 404],
  ['vortex', 1440, 727],
  ['guard', 40, 944],
  ['girl', 470, 942],
  ['pedlar', 860, 944],
];
