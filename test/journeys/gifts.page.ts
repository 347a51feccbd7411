import { XjRecruitUi } from '#activities/gifts/draws/views/drawPages';
import { LjwxActUi } from '#activities/gifts/goals/views/goalPages';
import { JadeDrawLimitTimeGiftUi } from '#activities/gifts/packs/views/giftPages';
import { YbShop } from '#activities/gifts/shop/views/YbShop';
import { ViewMgr } from '#framework';
import { mapClass } from '#framework/view/viewRegistry';
import { TabbedHub } from '#kit/hub/TabbedHub';

/** The pages to which no button of the gift hub leads. */
class SparePages extends TabbedHub {
  constructor() {
    super('活动', [
      { id: 1, caption: '自选招募', page: () => new XjRecruitUi(4401) },
      { id: 2, caption: '礼贤下士', page: () => new LjwxActUi(4901) },
      { id: 3, caption: '玉石礼包', page: () => new JadeDrawLimitTimeGiftUi(4101) },
      { id: 4, caption: '元宝商店', page: () => new YbShop(3301) },
    ]);
  }
}

export function openSparePages(): void {
  mapClass.glShtUpUi = SparePages;
  ViewMgr.gInst().showView('glShtUpUi');
}
