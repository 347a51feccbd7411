/*
 * Offers the developer panel as a place, opened through `pending`.
 */
import type { Feature } from '#app/Feature';
import { pending } from '#framework';

export default {
  places: {
    developerPanel: () => pending.open('GmCtrl.showUi'),
  },
} satisfies Feature;
