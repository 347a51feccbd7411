/*
 * Opens the warlords and cross-server warlords views and returns to the matching one through the
 * city tab after a fight. Neither hand-back reads the outcome.
 */
import type { Feature } from '#app/Feature';
import { ERoundFightType as Type } from '#fight/FightConst';
import { returnTo } from '#fight/handBack';
import { pending } from '#framework';

export default {
  places: {
    warlords: () => pending.open('WarlordsCtrl.openWarMainUi'),
    crossWarlords: () => pending.open('WarlordsKfCtrl.openWarMainUi'),
  },
  fights: {
    [Type.warlords]: { handBack: () => returnTo('city', () => pending.tell('WarlordsCtrl.openWarMainUi')) },
    [Type.warlordsKf]: { handBack: () => returnTo('city', () => pending.tell('WarlordsKfCtrl.openWarMainUi')) },
  },
} satisfies Feature;
