/*
 * Lists the hero targets with their progress and rewards. `onShow` sends 19425, and each `EVT3`
 * from the controller rebuilds all the rows from the targets it carries.
 */
import { escapeMarkup } from '#engine';
import { openPlace } from '#framework';
import { ClaimPage } from '#kit/claim/ClaimPage';
import type { Claim } from '#kit/claim/ClaimRow';
import { FestivalActivity, festivalBanner } from '../MidAutumnActivityConst';
import { MidAutumnActivityCtrl, targetState } from '../MidAutumnActivityCtrl';

/** The page with the rewards for upgrading and collecting heroes. */
export class MidAutumnActivityPage6 extends ClaimPage {
  private readonly ctrl = MidAutumnActivityCtrl.gInst();

  constructor() {
    super(festivalBanner(FestivalActivity.targets[0]));
    // The progress is part of the title, as in `desc（2/5）`. Only `desc` is escaped, since the two
    // counts are numbers.
    this.aDEvtLit(this.ctrl, 'EVT3', ({ list, end_time }) => {
      const claims = list.map(
        (target): Claim => ({
          title: `${escapeMarkup(target.desc)}（${target.finish_times}/${target.all_times}）`,
          rewards: target.items,
          state: targetState(target),
          claim: () => this.ctrl.send19426(target.id),
          // Every target leads to the same place, whatever it asks for.
          go: () => openPlace('heroes'),
        }),
      );
      this.showClaims(claims, end_time);
    });
  }

  override onShow(): void {
    this.ctrl.send19425();
  }
}
