import { HeroFuseCtrl } from '#heroes/fusion/HeroFuseCtrl';
import { HAtticCtrl } from '#heroes/attic/HAtticCtrl';
import { HFuUi } from '#heroes/fusion/views/HFuUi';
import { HFuChUi } from '#heroes/fusion/views/HFuChUi';
import { HTranTip } from '#heroes/fusion/views/HTranTip';
import { HAtticDsUi } from '#heroes/attic/views/HAtticDsUi';
import { HAtticTips } from '#heroes/attic/views/HAtticTips';
import { HAtticStarUi } from '#heroes/attic/views/HAtticStarUi';
import { ViewConst } from '#framework';
import { HeroTips } from '#heroes/details/views/HeroTips';
import { GnrlCtrl } from '#heroes/office/GnrlCtrl';
import { GnrlMain } from '#heroes/office/views/GnrlMain';
import { GnrlPro } from '#heroes/office/views/GnrlPro';
import type { Feature } from '../Feature';

const views = { heroTips: HeroTips, [ViewConst.gnrlMain]: GnrlMain, gnrlPro: GnrlPro, heroFuseUi: HFuUi, heroFuseChoiceUi: HFuChUi, heroTranSuccessUi: HTranTip, hADsUi: HAtticDsUi, hAtticTip: HAtticTips, hAtticStarUi: HAtticStarUi };

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

export default {
  controllers: { GnrlCtrl, HeroFuseCtrl, HAtticCtrl },
  views,
  hooks: {
    heroTips: () => GnrlCtrl.gInst().exeHeroTips(),
    [ViewConst.gnrlMain]: () => GnrlCtrl.gInst().exeMainUi(),
    heroTranSuccessUi: () => HeroFuseCtrl.gInst().exeHTranTip(),
  },
} satisfies Feature;
