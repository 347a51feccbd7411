import { defineWorldState } from './state';

/** `shift` is how far developers have moved the server's time, in seconds. `openTime` is when the server opened. */
export const calendar = defineWorldState('calendar', () => ({ shift: 0, openTime: 0 }));
