/*
 * Draws the hub's mode menu from the entries that EpncCtrl sends with SLST_EVT. Each event passes
 * a whole new list to the menu, and opening a row hands its entry back to EpncCtrl.clickItem.
 */
import { selectTab } from '#fight/mainFrame';
import { ModeMenu } from '#kit/menu/ModeMenu';
import { HUB_SCENE, sourceOf } from '../paintings';
import { IType } from './EpncConst';
import { EpncCtrl } from './EpncCtrl';

/**
 * Entries without a name here get an undefined guide.
 */
const GUIDE_NAMES: Record<number, string> = { [IType.daily]: 'DailyDongeon', [IType.ggzj]: 'RunningManUi' };

/** The menu of the training hub. */
export class EpncUi extends ModeMenu {
  constructor() {
    super('历练', sourceOf(HUB_SCENE), () => selectTab('city'));
    const ctrl = EpncCtrl.gInst();
    this.aDEvtLit(ctrl, 'SLST_EVT', (entries) =>
      this.show(
        entries.map((entry) => ({
          picture: `experience/${entry.bgImg}.png`,
          note: entry.desc,
          lock: entry.lock,
          isRed: entry.isRed,
          guide: GUIDE_NAMES[entry.type],
          open: () => ctrl.clickItem(entry),
        })),
      ),
    );
  }
}
