import { BagBUseUi } from '#bag/dialogs/BagBUseUi';
import { BagDbComUi } from '#bag/dialogs/BagDbComUi';
import { BagGfSUi } from '#bag/dialogs/BagGfSUi';
import { BagSGUi } from '#bag/dialogs/BagSGUi';
import { BagYsBkUi } from '#bag/handbook/BagYsBkUi';
import { BagAlertUi } from '#bag/sale/BagAlertUi';
import { BagSSilkAUi } from '#bag/sale/BagSSilkAUi';
import { BagSSilkUi } from '#bag/sale/BagSSilkUi';
import { BagSSUi } from '#bag/sale/BagSSUi';
import { BagSysUi } from '#bag/window/BagSysUi';
import { BackpackCtrl } from '#items/bag/BackpackCtrl';
import type { Feature } from '../Feature';

const views = {
  backpackSystemUi: BagSysUi,
  backpackBatchUseUi: BagBUseUi,
  backpackGiftSelectUi: BagGfSUi,
  backpackSellGoodsUi: BagSGUi,
  backpackDebrisCompoundUi: BagDbComUi,
  backpackSellSettingUi: BagSSUi,
  backpackSellAlertUi: BagAlertUi,
  sellSilk: BagSSilkUi,
  silkAlert: BagSSilkAUi,
  ysBkui: BagYsBkUi,
};

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

export default {
  views,
  hooks: { backpackSystemUi: () => BackpackCtrl.gInst().exeBagSysUi() },
} satisfies Feature;
