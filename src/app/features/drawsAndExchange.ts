import { OddsUi } from '#kit/draw/OddsUi';
import { ShopBatchBuyUi } from '#shop/views/ShopBatchBuyUi';
import type { Feature } from '../Feature';

const views = { oddsUi: OddsUi, shopBatchBuyUi: ShopBatchBuyUi };

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

/** The popups that all draws and all shops share. */
export default { views } satisfies Feature;
