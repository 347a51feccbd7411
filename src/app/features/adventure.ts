/*
 * Ties the adventure screens to the rest of the client. Only the relics screen is called directly:
 * the other destinations are reached through `pending`, by a name in a string. `wire` passes on
 * what happens in the city, the campaign, the shop and the bag, so that those modules needn't know
 * who is interested.
 */
import { pending } from '#framework';
import { fillPort } from '#framework/ports';
import { rolePort } from '#framework/role/rolePort';
import { CityCtrl } from '#hub/city/CityCtrl';
import { EActivityId } from '#hub/city/NCityConst';
import { HangupCtrl } from '#idle/HangupCtrl';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import { watchBag } from '#items/bag/watchBag';
import { ItemGroup } from '#items/PropsConst';
import { RelicsAdvCtrl } from '#modes/adventure/hub/RelicsAdvCtrl';
import { RelicsAdvUi } from '#modes/adventure/hub/RelicsAdvUi';
import { shopType } from '#shop/ShopConst';
import { ShopCtrl } from '#shop/ShopCtrl';
import type { Feature } from '../Feature';

const views = { relicsAdvUi: RelicsAdvUi };

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

export default {
  controllers: { RelicsAdvCtrl },
  views,
  hooks: { relicsAdvUi: () => RelicsAdvCtrl.gInst().exeRelAdvUi() },
  places: {
    adventure: () => RelicsAdvCtrl.gInst().openRelAdvUi(),
    // No import links these rows to the controllers they name, so the string is the only
    // connection and has to match exactly. The part in brackets belongs to it: it alone tells the
    // two treasure hunts apart.
    dispatch: () => pending.open('TravelCtrl.openTravelViewWithOut'),
    treasureHunt: () => pending.open('XunBCtrl.showTreasureView(normal)'),
    advancedTreasureHunt: () => pending.open('XunBCtrl.showTreasureView(advanced)'),
    dice: () => pending.open('DiceCtrl.opDiceUi'),
    jadeMine: () => pending.open('YsEctCtrl.opYsEct'),
  },
  wire() {
    const [city, campaign] = [CityCtrl.gInst(), HangupCtrl.gInst()];
    // Both dots are set again whenever their screen is shown, with `false` given as the value to
    // fall back on.
    city.model.on('shown', () =>
      city.setAcivityBtnRed(EActivityId.luckyRoulette, pending.value('XunBCtrl.RedSta', false)),
    );
    campaign.model.on('shown', () => campaign.setTravelRed(pending.value('TravelCtrl.TrlRed', false)));
    fillPort(rolePort, { rechargeChange: () => pending.tell('DiceCtrl.rechargeChange') });
    // The event comes for purchases in other shops too, so the type is compared first and only the
    // dice shop's purchases are passed on.
    ShopCtrl.gInst().model.on('bought', ({ type }) => type === shopType.dice && pending.tell('DiceCtrl.buyBack'));
    BackpackCtrl.gInst().model.on('huntAgain', () => pending.open('XunBCtrl.startTreasure'));
    watchBag({ group: ItemGroup.jadeMine }, () => pending.tell('YsEctCtrl.upItems'));
  },
} satisfies Feature;
