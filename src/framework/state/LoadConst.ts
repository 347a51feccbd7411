export interface LoadEvents {
  /** How much of the game has loaded, in percent. */
  UPDATE_PROGRESS_EVENT: [percent: number];
}

/**
 * Shared sheets and fonts that the city doesn't need. An image or a label that needs one of these files earlier loads
 * the file by itself.
 */
export const LATER_GROUP = 'later';

const TUTORIAL_VOICES = 19;
const UI_SOUNDS = 'btnclick recruitfly recruitshow fightsuccess gainsound1 gainsound2 equipcomb resolve viewclick';

/** Sounds to prefetch: those of the interface, and the voices of the tutorial. */
export const PRE_LOAD_SOUND_GROUP = [
  ...UI_SOUNDS.split(' ').map((name) => `ui/${name}`),
  ...Array.from({ length: TUTORIAL_VOICES }, (_, index) => `packin/yindao_${index + 1}`),
];

/** Effects of the interface that stay loaded until the game is closed. */
export const PRE_LOAD_ANI_ID_GROUP = [
  100006301, 100006302, 100006303, 1000064, 1000065, 1000066, 1000067, 1000081, 1000024, 1000025, 1000026, 1000027,
  1000028, 1000023, 1000021, 1000022, 1000050, 100003901, 100003902, 100003903, 100003904, 100003905, 100000201,
];
