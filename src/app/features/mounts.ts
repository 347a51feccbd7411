/*
 * Registers the horse, hero skin and soul views and ties six of them to a HeroCtrl call through
 * `hooks`. A hook is matched to its view by using the same key, so renaming one means renaming the
 * other. Apart from the views, a bag watch on the horse group passes changes on to the horse book.
 */
import { HrsBookUi } from '#heroes/horse/views/HrsBookUi';
import { HrsStarSuc } from '#heroes/horse/views/HrsStarSuc';
import { HrsTips } from '#heroes/horse/views/HrsTips';
import { HrsTrn } from '#heroes/horse/views/HrsTrn';
import { HeroCtrl } from '#heroes/roster/HeroCtrl';
import { HSkinShowUi } from '#heroes/skin/views/HSkinShowUi';
import { HSkinUi } from '#heroes/skin/views/HSkinUi';
import { HASTips } from '#heroes/soul/views/HASTips';
import { HASUi } from '#heroes/soul/views/HASUi';
import { watchBag } from '#items/bag/watchBag';
import { ItemGroup } from '#items/PropsConst';
import type { Feature } from '../Feature';

const views = {
  hrsTips: HrsTips,
  hrsTrn: HrsTrn,
  hrsStarSuc: HrsStarSuc,
  hrsBookUi: HrsBookUi,
  heroSkinUi: HSkinUi,
  heroSkinShowUi: HSkinShowUi,
  hASUi: HASUi,
  hASTips: HASTips,
};

declare module '#framework/view/viewRegistry' {
  // Merges the keys of `views` into the registry's type, so a view added to that object needs no
  // second entry here.
  interface ViewClasses extends Rows<typeof views> {}
}

export default {
  views,
  hooks: {
    // HeroCtrl is fetched inside each arrow, so gInst() runs when a hook is called and not while
    // this module loads.
    hrsTrn: () => HeroCtrl.gInst().horseTraining.upHrsLs(),
    hrsBookUi: () => HeroCtrl.gInst().horseBook.sd20063(),
    heroSkinUi: () => HeroCtrl.gInst().skin.exeSkinUi(),
    heroSkinShowUi: () => HeroCtrl.gInst().skin.exeSkinShowUi(),
    hASUi: () => HeroCtrl.gInst().soul.exeASUi(),
    hASTips: () => HeroCtrl.gInst().soul.exeASTips(),
  },
  wire: () => watchBag({ group: ItemGroup.horse }, () => HeroCtrl.gInst().horseBook.horsesChanged()),
} satisfies Feature;
