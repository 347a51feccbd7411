/*
 * Opens the rank views, either the main one or the `fc` ranking.
 */
import type { Feature } from '#app/Feature';
import { pending } from '#framework';

export default {
  places: {
    ranks: () => pending.open('RankCtrl.showRankMainView'),
    powerRank: () => pending.open('RankCtrl.showRankView(fc)'),
  },
} satisfies Feature;
