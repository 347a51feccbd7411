/*
 * Opens the tomb and ends its `adventure` fights, which lead back to the same view.
 */
import type { Feature } from '#app/Feature';
import { ERoundFightType as Type } from '#fight/FightConst';
import { returnTo } from '#fight/handBack';
import { pending } from '#framework';

export default {
  places: {
    tomb: () => pending.open('AdvCtrl.clkAdv'),
  },
  fights: {
    [Type.adventure]: {
      // Only a loss adds a step, the failure view; a win just returns.
      handBack({ won }) {
        returnTo('city', () => pending.tell('AdvCtrl.clkAdv'));
        if (!won) pending.tell('AdvCtrl.openFailUi');
      },
      takesTab: 'always',
    },
  },
} satisfies Feature;
