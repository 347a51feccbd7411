/*
 * Opens the limited-time activities, either by a named tab of the hub or by activity id, and
 * returns the player to the activity after an `xsFsn` fight. It also forwards bag changes to the
 * activity controller.
 */
import type { Feature } from '#app/Feature';
import { ERoundFightType as Type } from '#fight/FightConst';
import { selectTab } from '#fight/mainFrame';
import { pending } from '#framework';
import { watchBag } from '#items/bag/watchBag';

export default {
  places: {
    limitedHub: () => pending.open('DesenoActivityCtrl.openDesenoActivityUi'),
    packRush: () => pending.open('DesenoActivityCtrl.openDesenoActivityUi(giftBagSnapUp)'),
    heroRollCall: () => pending.open('DesenoActivityCtrl.openDesenoActivityUi(pjSetis)'),
    horseDraw: () => pending.open('DesenoActivityCtrl.openDesenoActivityUi(charger)'),
    jadeDraw: () => pending.open('DesenoActivityCtrl.openDesenoActivityUi(tgys)'),
    cycleShop: () => pending.open('DesenoActivityCtrl.openCycleExchangeShopMainUi(103)'),
    limitedChallenge: () => pending.open('DesenoActivityCtrl.opXsFsn'),
    // Several ids go into one call here, whereas `floorTreasure` and `lottery` pass a single one.
    limitedRecruit: () => pending.open('DesenoActivityCtrl.openActivity(1101, 1102, 1103)'),
    chosenArtifactDraw: () => pending.open('DesenoActivityCtrl.openActivity(5101, 5102, 5103)'),
    floorTreasure: () => pending.open('DesenoActivityCtrl.openActivity(3501)'),
    lottery: () => pending.open('DesenoActivityCtrl.openActivity(3601)'),
    chosenRecruit: () => pending.open('DesenoActivityCtrl.openActivity(4401)'),
  },
  fights: {
    [Type.xsFsn]: {
      // Ignores the outcome and shows no result view of its own: it selects the city tab, then
      // tells opXsFsn.
      handBack() {
        selectTab('city');
        pending.tell('DesenoActivityCtrl.opXsFsn');
      },
    },
  },
  wire() {
    // The empty filter names no group, type or ids, so the update is not tied to one kind of
    // goods. Keep uptChaGoods cheap.
    watchBag({}, () => pending.tell('DesenoActivityCtrl.uptChaGoods'));
  },
} satisfies Feature;
