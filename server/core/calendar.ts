import { defineWorldState } from './state';

/** `shift` is how far developers have moved the server's time; both are seconds. */
export const calendar = defineWorldState('calendar', () => ({ shift: 0, openTime: 0 }));
