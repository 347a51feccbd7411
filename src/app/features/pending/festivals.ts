/*
 * Opens the festival, luck beast and year beast views and handles the end of an `actBs` fight.
 * Such a fight starts from a saved formation through `afterSave` and ends in `handBack`, which
 * returns to the city and then shows success or failure.
 */
import type { Feature } from '#app/Feature';
import { ERoundFightType as Type } from '#fight/FightConst';
import { returnTo } from '#fight/handBack';
import { embattleSecType as Sign } from '#formation/EmbattleConst';
import { pending } from '#framework';

export default {
  places: {
    festival: () => pending.open('MidAutumnActivityCtrl.openMidAutumnActivityUi'),
    festivalTab12: () => pending.open('MidAutumnActivityCtrl.selectTab(12)'),
    luckBeast: () => pending.open('PropitiousActivityCtrl.openPropitiousActivityUi'),
    luckyBag: () => pending.open('PropitiousActivityCtrl.openPropitiousActivityLuckyBagUi'),
    luckBeastShop: () => pending.open('PropitiousActivityCtrl.openPropitiousActivityShopMainUi'),
    yearBeast: () => pending.open('ActBsCtrl.opActBsUi'),
  },
  fights: {
    [Type.actBs]: {
      handBack({ ctrl, won }) {
        returnTo('city', () => pending.tell('ActBsCtrl.opActBsUi'));
        // The zeros keep the three result fields defined when no stored result is available, so
        // the success view still gets numbers.
        const result = pending.value('ActBsCtrl._rslDt', { hDif: 0, cDif: 0, gSc: 0 });
        const buffs = pending.value('ActBsCtrl.RtSkill (a cell for each unlocked buff)', undefined);
        // `buffs` comes after the spread and therefore replaces any field of that name in
        // `result`. A lost fight uses neither value.
        if (won) ctrl.results.opActBsSucc({ ...result, buffs });
        else ctrl.results.showFightFailUi();
      },
      takesTab: 'always',
    },
  },
  afterSave: { [Sign.actBs]: () => pending.open('ActBsCtrl.send19203') },
} satisfies Feature;
