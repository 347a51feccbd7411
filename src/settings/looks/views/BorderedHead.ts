import { RoleCtrl } from '#framework';
import { HeadSlot } from '#items/widgets/HeadSlot';
import { lookOf } from '#looks/catalogues';
import { lookType } from '#looks/lookIds';

/** The player's own portrait, in one of the borders to choose from. */
export class BorderedHead extends HeadSlot {
  constructor() {
    super(true);
  }

  show(borderId: number): void {
    const head = lookOf(RoleCtrl.gInst().getRoleInfo()?.looks, lookType.head);
    this.updateData({
      looks: [
        { key: lookType.head, val: head },
        { key: lookType.headBorder, val: borderId },
      ],
    });
  }
}
