/*
 * Registers the dragon vein windows, the place that opens the main one, and the check of its red
 * dot. That check has two triggers, which `wire` connects: a change of the dragon vein material in
 * the bag, and a call from the role module through its port.
 */
import { EFunOpenLevel, RoleCtrl } from '#framework';
import { fillPort } from '#framework/ports';
import { rolePort } from '#framework/role/rolePort';
import { DgnCtrl } from '#heroes/vein/DgnCtrl';
import { DgnConTips } from '#heroes/vein/views/DgnConTips';
import { DgnDmt } from '#heroes/vein/views/DgnDmt';
import { DgnRslt } from '#heroes/vein/views/DgnRslt';
import { DgnSel } from '#heroes/vein/views/DgnSel';
import { DgnUi } from '#heroes/vein/views/DgnUi';
import { Material, watchBag } from '#items/bag/watchBag';
import { ItemGroup } from '#items/PropsConst';
import type { Feature } from '../Feature';

const views = { dgnUi: DgnUi, dgnSel: DgnSel, dgnDmt: DgnDmt, dgnRslt: DgnRslt, dngTips: DgnConTips };

declare module '#framework/view/viewRegistry' {
  interface ViewClasses extends Rows<typeof views> {}
}

export default {
  controllers: { DgnCtrl },
  views,
  hooks: { dgnUi: () => DgnCtrl.gInst().exeMain() },
  places: {
    dragonVein: {
      open: () => DgnCtrl.gInst().opMain(),
      // The refusal is worked out at each call, so the place opens as soon as the level is
      // reached.
      refusal: () => RoleCtrl.gInst().levelRefusal(EFunOpenLevel.dgn),
    },
  },
  wire() {
    watchBag({ group: ItemGroup.material, type: Material.dragonVein }, () => DgnCtrl.gInst().chkDgnRed());
    // The role module calls the check through the port and so doesn't have to import this
    // feature's controller.
    fillPort(rolePort, { chkDgnRed: () => DgnCtrl.gInst().chkDgnRed() });
  },
} satisfies Feature;
