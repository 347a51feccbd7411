/*
 * Registers the windows of the bag, its sale and gift dialogs, and the smithy, where goods are
 * combined. `CombCtrl` is the controller that this feature brings along, while `BackpackCtrl` is
 * only used here. A change in the bag flows from the latter to the former, so that the smithy's
 * counts follow what the player owns.
 */
import { CombCtrl } from '#bag/compose/CombCtrl';
import { CbAuEqUi } from '#bag/compose/views/CbAuEqUi';
import { CbSilkCUi } from '#bag/compose/views/CbSilkCUi';
import { CbSysUi } from '#bag/compose/views/CbSysUi';
import { BagBUseUi } from '#bag/dialogs/BagBUseUi';
import { BagDbComUi } from '#bag/dialogs/BagDbComUi';
import { BagGfSUi } from '#bag/dialogs/BagGfSUi';
import { BagSGUi } from '#bag/dialogs/BagSGUi';
import { BagYsBkUi } from '#bag/handbook/BagYsBkUi';
import { BagGAwTips } from '#bag/rewards/BagGAwTips';
import { BagAlertUi } from '#bag/sale/BagAlertUi';
import { BagSSilkAUi } from '#bag/sale/BagSSilkAUi';
import { BagSSilkUi } from '#bag/sale/BagSSilkUi';
import { BagSSUi } from '#bag/sale/BagSSUi';
import { BagDbTipsUi } from '#bag/tips/BagDbTipsUi';
import { BagNorTips } from '#bag/tips/BagNorTips';
import { BagSysUi } from '#bag/window/BagSysUi';
import { EFunOpenLevel, RoleCtrl } from '#framework';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import type { Feature } from '../Feature';

const views = {
  backpackSystemUi: BagSysUi,
  backpackGetAwardTipsUi: BagGAwTips,
  backpackNormalItemTips: BagNorTips,
  backpackDebrisTipsUi: BagDbTipsUi,
  backpackBatchUseUi: BagBUseUi,
  backpackGiftSelectUi: BagGfSUi,
  backpackSellGoodsUi: BagSGUi,
  backpackDebrisCompoundUi: BagDbComUi,
  backpackSellSettingUi: BagSSUi,
  backpackSellAlertUi: BagAlertUi,
  sellSilk: BagSSilkUi,
  silkAlert: BagSSilkAUi,
  ysBkui: BagYsBkUi,
  combSystemUi: CbSysUi,
  combEquipAutoUi: CbAuEqUi,
  combSilkChoiceUi: CbSilkCUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

export default {
  controllers: { CombCtrl },
  views,
  hooks: {
    // A hook runs after its window has opened, so the controller can count on the window being
    // there. The two windows belong to different controllers.
    combSystemUi: () => CombCtrl.gInst().exeCombUi(),
    backpackSystemUi: () => BackpackCtrl.gInst().exeBagSysUi(),
  },
  places: {
    smithy: {
      open: () => CombCtrl.gInst().openCombUi(),
      // The level is checked apart from `open`, which has no check of its own in this row. It is
      // asked for at each call, since the player's level rises during the game.
      refusal: () => RoleCtrl.gInst().levelRefusal(EFunOpenLevel.tie),
    },
  },
  wire() {
    // The listener takes every change, whatever the item, because it has no filter for a group or
    // type.
    BackpackCtrl.gInst().model.on('change', () => CombCtrl.gInst().upGoods());
  },
} satisfies Feature;
