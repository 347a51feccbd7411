/*
 * Asks the server for the level gifts when the page is shown and turns its reply into claims for
 * `ClaimPage`. `send19011` goes out, `SCMD_19011` comes back to `updateList`, and a claim sends
 * `send19012` with the level of its gift.
 */
import { RoleCtrl } from '#framework';
import { ClaimPage } from '#kit/claim/ClaimPage';
import { stateOf } from '#kit/claim/claimState';
import type { RecvRecord } from '#net/protocol';
import { ClaimsCtrl } from '../ClaimsCtrl';
import { artOf, LevelGiftStatus } from '../LimitedConst';
import { levelGifts } from '../tables';

/** The page of the level gifts. There is only a limited number of each. */
export class UplevelGiftUi extends ClaimPage {
  private readonly ctrl = ClaimsCtrl.gInst();

  constructor() {
    super(artOf('upLevelGift'));
    this.aDEvtLit(this.ctrl, 'SCMD_19011', this.updateList);
  }

  override onShow(): void {
    this.ctrl.send19011();
  }

  private updateList({ list, end_time }: RecvRecord<19011>): void {
    const { level } = RoleCtrl.gInst();
    // The player's level is not capped: at level 140, the gift for level 15 reads 140/15. A level
    // without a row in `levelGifts` shows no rewards.
    const claims = list.map(({ lev, status, left }) => ({
      title: `达到${lev}级（${level}/${lev}）`,
      note: `剩余${left}份`,
      caption: '领取',
      rewards: levelGifts.row(lev)?.award ?? [],
      state: stateOf(status === LevelGiftStatus.claimable, status === LevelGiftStatus.claimed),
      claim: () => this.ctrl.send19012(lev),
    }));
    this.showClaims(claims, end_time);
  }
}
