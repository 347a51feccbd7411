/*
 * Registers the windows and tips for the heroes' silk books and jade under the ids by which they
 * are opened. Two of the silk book windows also get a hook that runs after they open and hands
 * over to the scheme objects of `HeroCtrl`.
 */
import { HCSUi } from '#heroes/choice/views/HCSUi';
import { HSIFUi } from '#heroes/jade/views/HSIFUi';
import { HYsSysUi } from '#heroes/jade/views/HYsSysUi';
import { HYsXlAlert } from '#heroes/jade/views/HYsXlAlert';
import { YsTips } from '#heroes/jade/views/YsTips';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { HSBEditUi } from '#heroes/silk/views/HSBEditUi';
import { HSBEquipUi } from '#heroes/silk/views/HSBEquipUi';
import { HSBNameUi } from '#heroes/silk/views/HSBNameUi';
import { HSBoxUi } from '#heroes/silk/views/HSBoxUi';
import { HSilkHBSysUi } from '#heroes/silk/views/HSilkHBSysUi';
import { SilkTips } from '#heroes/silk/views/SilkTips';
import type { Feature } from '../Feature';

const views = {
  heroChoiceSilkUi: HCSUi,
  silkTips: SilkTips,
  heroSilkBookSystemUi: HSilkHBSysUi,
  hsBoxUi: HSBoxUi,
  hsBEditUi: HSBEditUi,
  hsBEquipUi: HSBEquipUi,
  hsBNameUi: HSBNameUi,
  ysTips: YsTips,
  heroSilkInfoUi: HSIFUi,
  hYsQhUi: HYsSysUi,
  hYsXlAlertUi: HYsXlAlert,
};

/**
 * This adds the ids to the registry's types only. At run time the views are known through the
 * default export, and both come from the same table, so a new row there is enough.
 */
declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

export default {
  views,
  hooks: {
    hsBoxUi: () => HeroCtrl.gInst().schemes.sd12901(),
    hsBEditUi: () => HeroCtrl.gInst().schemeEditor.exeEdit(),
  },
} satisfies Feature;
