/*
 * Opens the gift hub, its tabs and the offers around it, and runs the `hyBs` boss fight from saved
 * formation to closed result. During the fight bossHurt reports progress, `handBack` shows the
 * damage, and resultClosed tells clearJdDat. `wire` keeps the cost up to date from the bag and
 * from shop purchases.
 */
import type { Feature } from '#app/Feature';
import { ERoundFightType as Type } from '#fight/FightConst';
import { returnTo } from '#fight/handBack';
import { embattleSecType as Sign } from '#formation/EmbattleConst';
import { pending } from '#framework';
import { watchBag } from '#items/bag/watchBag';
import { SpecialItem } from '#items/PropsConst';
import { ShopCtrl } from '#shop/ShopCtrl';

/** The hub shows how many of these goods the player has. */
const EVENT_GIFT_GOODS = 701002;

export default {
  places: {
    giftHub: () => pending.open('SwingGiftCtrl.showSwingGiftMainUi'),
    giftHubTab6: () => pending.open('SwingGiftCtrl.selectTab(6)'),
    newHeroRecruit: () => pending.open('SwingGiftCtrl.selectTab(33)'),
    limitedDiscount: () => pending.open('SwingGiftCtrl.openLimitDtUi'),
    newcomerCharge: () => pending.open('SwingGiftCtrl.openXrscActUi'),
    // The tab depends on which id is listed first: with 1102 first it is tab 2 of the festival,
    // with 1103 first it is tab 25 of the hub.
    limitedRecruitFromChat: () =>
      pending.open('SwingGiftCtrl.selectTab by the first listed: 1101 tab 2, 1102 festival tab 2, 1103 tab 25'),
    silkDrawFromChat: () =>
      pending.open('SwingGiftCtrl.selectTab by the first listed: 2001 tab 3, 2002 festival tab 3, 2003 tab 26'),
    newHeroRecruitFromChat: () => pending.open('SwingGiftCtrl.showSwingGiftMainUi(33) unless 2801 has ended'),
    chosenRecruitFromChat: () => pending.open('SwingGiftCtrl.selectTab(2) of the hub that is the entrance of 4401'),
  },
  fights: {
    [Type.hyBs]: {
      // Does not look at `won`: the same damage view closes the fight either way, with 0 as the
      // fallback for the damage.
      handBack({ ctrl }) {
        returnTo('city', () => pending.tell('SwingGiftCtrl.openHyBsUi'));
        ctrl.results.showHyBsFightSuccess(pending.value('SwingGiftCtrl.setFightSuccessInfoHurt', 0));
      },
      takesTab: 'always',
      bossHurt: () => pending.tell('SwingGiftCtrl.uptBossJd'),
      resultClosed: () => pending.tell('SwingGiftCtrl.clearJdDat'),
    },
  },
  afterSave: { [Sign.hyBoss]: () => pending.open('SwingGiftCtrl.send19314') },
  wire() {
    const updateCost = () => pending.tell('SwingGiftCtrl.updateCost');
    watchBag({ ids: [SpecialItem.BASE_ID_SDGC] }, updateCost);
    // The `&&` stops at a different id, so buying other goods leaves the cost alone. This is a
    // second route to the same update as the bag watch above.
    ShopCtrl.gInst().model.on('bought', ({ id }) => id === EVENT_GIFT_GOODS && updateCost());
  },
} satisfies Feature;
